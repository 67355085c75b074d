import {closeRoute} from '../../../design/navigation'
import {RetryPage} from '../../../design/RetryPage'
import {openBillPayment} from '../openBillPayment'

const retry = () => {
  closeRoute()
  return openBillPayment()
}

export const AccountsUnavailableScreen = () => (
  <RetryPage
    barTitle="Pago de cuentas"
    title="Por el momento no podemos actualizar la información de tus cuentas"
    text="Porfavor inténtalo más tarde."
    onPress={retry}
  />
)
