import {readOrderResponse, type PaymentAdapter} from '@/session/payments/paymentAdapter'
import {fetchParkingDebts, payParkingDebt} from '../parkingApi'

export type DebtRefusal = {code: number; title: string; text: string}

/** Shown when the back end gives no reason. */
export const noConnection = {
  title: 'Error de conexión',
  text: 'Lo sentimos, hubo un error de conexión. Por favor, inténtalo más tarde.',
}

/** The back end's codes: the user may repeat the payment, or has to choose another payment method first. */
export const refusalCodes = {canRepeat: 3, needsOtherMethod: 5}

/** Identifies the stay. */
type DebtOrder = {tipo: string; leftAt: number}

function refusalOf({code, message: title, detail: text = ''}: {code: number; message: string; detail?: string}) {
  return {code, ...(title || text ? {title, text} : noConnection)}
}

/** The manual payment of a stay. The response to the order already contains the result. */
export const debtAdapter: PaymentAdapter<DebtOrder, undefined, DebtRefusal> = {
  idOf: 'item',
  isOnce: true,
  seconds: 12,
  every: 3000,
  async post({tipo}) {
    const answer = await payParkingDebt(tipo)
    if (answer.kind !== 'answer') {
      const response = readOrderResponse(answer, ({message}) => refusalOf({code: 0, message}))
      return response.kind === 'taken' ? {kind: 'nothing'} : response
    }
    const {code, message, detail} = answer.data
    if (code === undefined) return {kind: 'nothing', message: message || detail}
    return code === 1
      ? {kind: 'paid', receipt: undefined}
      : {kind: 'refused', refusal: refusalOf({code, message, detail}), message: message || detail}
  },
  async ask({order}) {
    const answer = await fetchParkingDebts()
    if (!answer) return {kind: 'nothing', noResponse: true}
    const {codigo_respuesta: code, deudas = []} = answer
    if (deudas.some(({fechaSalida}) => fechaSalida.getTime() === order.leftAt)) return {kind: 'nothing', notFound: true}
    // With code 2 and no list, there are debts, but it is unknown which ones.
    return code === 1 || deudas.length ? {kind: 'paid', receipt: undefined} : {kind: 'nothing'}
  },
}
