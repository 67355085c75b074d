import {showMessage} from '../../../design/dialogs'
import {showWaiting} from '../../../design/waiting'
import {fetchPaymentMethods} from '../../../session/fetchPaymentMethods'

/** Brings the ways to pay up to date while the person waits; false when that has failed, of which they are told. */
export async function loadPaymentMethods(): Promise<boolean> {
  const stopWaiting = showWaiting()
  const hasLoaded = await fetchPaymentMethods()
  stopWaiting()
  if (!hasLoaded) {
    await showMessage({
      message: '😕 Lo sentimos ha ocurrido un error obteniendo los métodos de pago, por favor revisa tu conexión',
      primaryLabel: 'Entendido',
    })
  }
  return hasLoaded
}
