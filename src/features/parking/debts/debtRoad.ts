import type {Road} from '@/session/payments/road'
import {fetchParkingDebts, payParkingDebt, type Debt} from '../parkingApi'

export type DebtRefusal = {code: number; title: string; text: string}

/** A refusal after which the person may try the same again, and one that asks for another way to pay. */
export const tryAgain = 3
export const payOtherwise = 5

/** Which stay it is for. */
type DebtOrder = {tipo: string; leftAt: number}

export const isOf =
  ({tipo, leftAt}: DebtOrder) =>
  (debt: Debt) =>
    debt.tipo === tipo && debt.fechaSalida.getTime() === leftAt

/** A stay that is paid by hand. What is owed no more has been paid. */
export const debtRoad: Road<DebtOrder, undefined, DebtRefusal> = {
  idOf: 'thing',
  isOnce: true,
  seconds: 12,
  every: 3000,
  async post({tipo}) {
    const answer = await payParkingDebt(tipo)
    if (answer?.code === 1) return {kind: 'paid', receipt: undefined}
    // A code that nobody knows proves nothing.
    if (!answer || ![tryAgain, payOtherwise].includes(answer.code)) return {kind: 'silent'}
    const {code, message: title, detail: text} = answer
    return {kind: 'refused', refusal: {code, title, text}}
  },
  async ask({order}) {
    const answer = await fetchParkingDebts()
    if (!answer) return {kind: 'silent'}
    return answer.deudas?.some(isOf(order)) ? {kind: 'unknown'} : {kind: 'paid', receipt: undefined}
  },
}
