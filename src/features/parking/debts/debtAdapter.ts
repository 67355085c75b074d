import {stateAfterOrder, type PaymentAdapter} from '@/session/payments/paymentAdapter'
import {fetchParkingDebts, payParkingDebt, type Debt} from '../parkingApi'

export type DebtRefusal = {code: number; title: string; text: string}

/** Where nobody says what went wrong. */
export const noConnection = {
  title: 'Error de conexión',
  text: 'Lo sentimos, hubo un error de conexión. Por favor, inténtalo más tarde.',
}

/** A refusal after which the person may try the same again, and one that asks for another way to pay. */
export const tryAgain = 3
export const payOtherwise = 5

/** Which stay it is for. */
type DebtOrder = {tipo: string; leftAt: number}

export const isOf =
  ({tipo, leftAt}: DebtOrder) =>
  (debt: Debt) =>
    debt.tipo === tipo && debt.fechaSalida.getTime() === leftAt

function refusalOf({code, message: title, detail: text = ''}: {code: number; message: string; detail?: string}) {
  return {code, ...(title || text ? {title, text} : noConnection)}
}

/** A stay that is paid by hand. What is owed no more has been paid. */
export const debtAdapter: PaymentAdapter<DebtOrder, undefined, DebtRefusal> = {
  idOf: 'item',
  isOnce: true,
  seconds: 12,
  every: 3000,
  async post({tipo}) {
    const answer = await payParkingDebt(tipo)
    if (answer.kind !== 'answer') return stateAfterOrder(answer, ({message}) => refusalOf({code: 0, message}))
    return answer.data.code === 1
      ? {kind: 'paid', receipt: undefined}
      : {kind: 'refused', refusal: refusalOf(answer.data)}
  },
  async ask({order}) {
    const answer = await fetchParkingDebts()
    if (!answer) return {kind: 'silent'}
    return answer.deudas?.some(isOf(order)) ? {kind: 'unknown'} : {kind: 'paid', receipt: undefined}
  },
}
