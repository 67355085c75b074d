import {PicturePage} from '../../../design/PicturePage'
import {CloseControl} from '../../../design/controls/CloseControl'

export const AccountsUnavailableScreen = () => (
  <PicturePage
    picture="service-error-landscape.svg"
    title="Por el momento no podemos actualizar la información de tus cuentas"
    text="Porfavor inténtalo más tarde."
    action={<CloseControl />}
  />
)
