import {showAlert} from '../../../design/dialogs'
import {showWaiting} from '../../../design/waiting'
import {signedJsonPost} from '../../../network/apiClient'
import type {Json} from '../../../network/http'
import {moduleEndpoints} from '../../../network/moduleEndpoints'
import {userDataState} from '../../../session/appState'
import {fetchPaymentMethods} from '../../../session/payments/fetchPaymentMethods'
import {wireMethodOf, type PaymentMethod} from '../../../session/payments/paymentMethods'
import {isFavouritePaymentMethod} from '../../../session/payments/paymentSelection'

type Method = Pick<PaymentMethod, 'code' | 'kind'>

const complain = (message: string) => showAlert({kind: 'error', message, primaryLabel: 'Entendido'})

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
  change(method, {
    operation: 'favourite',
    body: wireMethodOf(method),
    isDone: now => !!now && isFavouritePaymentMethod(now),
    complaint: '😕 Lo sentimos ha ocurrido un error haciendo favorito su método de pago',
  })

export const deletePaymentMethod = (method: Method) =>
  change(method, {
    operation: 'remove',
    body: {idFormaPago: method.code},
    isDone: now => !now,
    complaint: '😕 Lo sentimos ha ocurrido un error eliminando su método de pago',
  })

type Change = {
  operation: 'favourite' | 'remove'
  body: Json
  /** Whether the method, as the list has it now, shows it. */
  isDone: (now: PaymentMethod | undefined) => boolean
  complaint: string
}

/** Asks for one change, then for the whole list: only the back end knows what has become of it. */
async function change({code}: Method, {operation, body, isDone, complaint}: Change): Promise<boolean> {
  const {peopleBase, [operation]: path} = moduleEndpoints('prod').paymentMethods
  const {hasError} = await signedJsonPost({baseUrl: peopleBase, showLoader: true}, path, body)
  if (!hasError) {
    await loadPaymentMethods()
    return true
  }
  const stopWaiting = showWaiting()
  const hasLoaded = await fetchPaymentMethods()
  stopWaiting()
  // Only the answer was lost.
  if (hasLoaded && isDone(userDataState.current.formasDePago.find(method => method.code === code))) return true
  await complain(complaint)
  return false
}
