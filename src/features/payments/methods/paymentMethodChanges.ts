import {showMessage} from '../../../design/dialogs'
import {showWaiting} from '../../../design/waiting'
import {signedJsonPost} from '../../../network/apiClient'
import type {Json} from '../../../network/http'
import {moduleEndpoints} from '../../../network/moduleEndpoints'
import {fetchPaymentMethods} from '../../../session/payments/fetchPaymentMethods'
import {wireMethodOf, type PaymentMethod} from '../../../session/payments/paymentMethods'

type Method = Pick<PaymentMethod, 'code' | 'kind'>

const complain = (message: string) => showMessage({message, primaryLabel: 'Entendido'})

/** Brings the ways to pay up to date; false when that has failed, of which the person is told. */
export async function loadPaymentMethods({isWaitedFor = true} = {}): Promise<boolean> {
  const stopWaiting = isWaitedFor ? showWaiting() : undefined
  const hasLoaded = await fetchPaymentMethods()
  stopWaiting?.()
  if (!hasLoaded) {
    await complain('😕 Lo sentimos ha ocurrido un error obteniendo los métodos de pago, por favor revisa tu conexión')
  }
  return hasLoaded
}

export const setFavouritePaymentMethod = (method: Method) =>
  change('favourite', wireMethodOf(method), '😕 Lo sentimos ha ocurrido un error haciendo favorito su método de pago')

export const deletePaymentMethod = ({code: idFormaPago}: Method) =>
  change('remove', {idFormaPago}, '😕 Lo sentimos ha ocurrido un error eliminando su método de pago')

/** Asks for one change, then for the whole list: only the back end knows what has become of it. */
async function change(operation: 'favourite' | 'remove', body: Json, complaint: string): Promise<boolean> {
  const {peopleBase, [operation]: path} = moduleEndpoints('prod').paymentMethods
  const {hasError} = await signedJsonPost({baseUrl: peopleBase, showLoader: true}, path, body)
  if (!hasError) await loadPaymentMethods()
  else await Promise.all([complain(complaint), fetchPaymentMethods()])
  return !hasError
}
