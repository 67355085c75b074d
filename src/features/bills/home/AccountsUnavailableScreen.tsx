import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {openBillPayment} from '../openBillPayment'

export const AccountsUnavailableScreen = () => (
  <PicturePage
    picture="service-error-landscape.svg"
    title="Por el momento no podemos actualizar la información de tus cuentas"
    text="Porfavor inténtalo más tarde."
    hasBack
    bottom={<OrvelButton label="Reintentar" wide onPressed={openBillPayment} />}
  />
)
