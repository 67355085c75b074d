import {pause} from '../../values/pause'
import {perUser, rememberPerson} from '../perUser'

/** What the back end says of a payment. */
export type PaymentState<Receipt, Refusal> =
  /** Also when an answer was lost, came too late or could not be read: the money may have moved. */
  | {kind: 'running'}
  | {kind: 'paid'; receipt: Receipt}
  /** Nothing was paid, and nothing will be. */
  | {kind: 'refused'; refusal: Refusal}
  /** The back end has never heard of it. */
  | {kind: 'unknown'}

type Payment<Receipt, Refusal> = {
  /** Names what is being paid, "cuenta:123" or "pedido:77": nobody pays that twice. */
  what: string
  newId: () => string
  /** Sent once for each id. */
  send: (id: string) => Promise<PaymentState<Receipt, Refusal>>
  ask: (id: string) => Promise<PaymentState<Receipt, Refusal>>
  /** Milliseconds from one answer to the next question. */
  every: number
  /** No more than this many questions. */
  times?: number
  /** No question after this many milliseconds. */
  within?: number
}

type Outcome<Receipt, Refusal> = Exclude<PaymentState<Receipt, Refusal>, {kind: 'unknown'}>

type Attempt = {id: string; course?: Promise<Outcome<unknown, unknown>>}

/** Attempts without a clear end. A new one of the same thing goes on with them. */
const attempts = perUser(() => new Map<string, Attempt>())

/** What the person finds in their history has ended, even if nobody heard of it: the same again is a new payment. */
export function endSeenPayments(ids: string[]): void {
  for (const [what, {id, course}] of attempts()) if (!course && ids.includes(id)) attempts().delete(what)
}

/**
 * Sends a payment and follows it to its end. `running` means that the limit was reached without one: paying again then
 * asks for the same payment first, and only a clear refusal leads to a new one.
 */
export function pay<Receipt, Refusal>(payment: Payment<Receipt, Refusal>): Promise<Outcome<Receipt, Refusal>> {
  const open = attempts()
  const earlier = open.get(payment.what)
  if (earlier?.course) return earlier.course as Promise<Outcome<Receipt, Refusal>>
  const attempt: Attempt = earlier ?? {id: payment.newId()}
  open.set(payment.what, attempt)
  const course = follow(payment, attempt.id, !!earlier).then(
    outcome => {
      attempt.course = undefined
      if (outcome.kind !== 'running') open.delete(payment.what)
      return outcome
    },
    (error: unknown) => {
      attempt.course = undefined
      throw error
    },
  )
  attempt.course = course
  return course
}

async function follow<Receipt, Refusal>(
  {send, ask, every, times = Infinity, within = Infinity}: Payment<Receipt, Refusal>,
  id: string,
  wasSent: boolean,
): Promise<Outcome<Receipt, Refusal>> {
  const isSamePerson = rememberPerson()
  const begun = Date.now()
  let state = wasSent ? await ask(id) : await send(id)
  if (wasSent && state.kind === 'unknown') state = await send(id)
  for (let asked = 0; state.kind === 'running' || state.kind === 'unknown'; asked++) {
    if (asked >= times || Date.now() - begun >= within || !isSamePerson()) return {kind: 'running'}
    if (asked > 0) await pause(every)
    state = await ask(id)
  }
  return state
}
