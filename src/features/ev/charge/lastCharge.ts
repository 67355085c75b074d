import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {getChargeStatus, tellProblem, userRequest, type ChargeSession, type EvUserStatus} from '../evApi'
import {isUnderWay} from './stageOf'

export type LastCharge = {
  id: string | undefined
  payment: EvUserStatus['payment']
  termsUrl: string | undefined
  /** Only for charges that the caller is interested in. */
  session?: ChargeSession
}

type Interest = (status: EvUserStatus) => boolean

/**
 * Returns whether the last charge has to be finished or paid before the next one begins. A payment that the bank still
 * processes does not block the next charge.
 */
export const blocksNextCharge: Interest = ({state, payment}) =>
  payment === 'init' || payment === 'pending' || isUnderWay(state)

/**
 * Returns `undetermined` when there is a last charge, but its state can't be loaded, and `undefined` when it is unknown
 * whether there is one.
 */
export async function askLastCharge(
  isOfInterest: Interest = () => true,
): Promise<LastCharge | 'undetermined' | undefined> {
  const answer = await userRequest()
  if (answer.kind !== 'answer') return undefined
  const {payment, chargeId: id, termsUrl} = answer.data
  if (id === '' || !isOfInterest(answer.data)) return {payment, id, termsUrl}
  if (id === undefined) return 'undetermined'
  const charge = await getChargeStatus(id)
  return charge.kind === 'answer' ? {payment, id, termsUrl, session: charge.data} : 'undetermined'
}

/**
 * Like `askLastCharge`. Also returns `undefined` when the user has left; otherwise it tells them what is unknown.
 * `prepare` loads what the next page needs, so that the user waits only once.
 */
export async function fetchLastCharge(isOfInterest?: Interest, prepare?: (last: LastCharge) => unknown) {
  const ask = async () => {
    const last = await askLastCharge(isOfInterest)
    if (last && last !== 'undetermined') await prepare?.(last)
    return last
  }
  const fetched = await fetchOnPage(ask, 'Orvel Ambrel')
  if (fetched && !fetched.answer) await tellProblem('Lo sentimos, ha ocurrido un error')
  return fetched?.answer
}
