import {showAlert} from '@/design/dialogs'
import {showWaiting} from '@/design/waiting'
import {pause} from '@/values/pause'
import {rememberPerson} from './credentials'
import {reasonOf, type Answer, type Lost, type Refused} from './operation'

/** How to find out whether a change was made when its response is lost, or contradicts what the back end shows. */
export type Proof<Data, Now> =
  | {
      /**
       * The state that the phone knows already. A refusal counts unless the change has appeared since then. Without
       * `before`, `look` runs before the request, too. Leave it out where `shows` compares the two states, because an
       * old one would prove nothing.
       */
      before?: Now
      /**
       * Loads what the change affects, or returns `undefined` when that can't be loaded. Runs after every response,
       * because it also updates the pages below.
       */
      look: () => Promise<Now | undefined>
      /**
       * Finds the change in the loaded state. Returns the data of a successful response, `false` when the state lacks
       * the change, or `undefined` when the state does not tell.
       */
      shows: (now: Now, before?: Now) => Data | false | undefined
      /**
       * Idempotent: it is sent again after a lost response, as with `'again'`. The state is only loaded when that has
       * brought no success, and proves nothing if it lacks the change.
       */
      isIdempotent?: boolean
      /** Milliseconds that the back end may take to show the change. */
      settles?: number
      /** Called when the state could not be loaded: brings it up to date as soon as the connection is back. */
      catchUp?: () => unknown
    }
  /**
   * Idempotent: it is sent again until a response arrives or the time is up. A refusal after a lost response proves
   * nothing, because the first request may have used up the code, or have created what "already exists".
   */
  | 'again'
  /** Like `'again'`, but a refusal always counts: a repetition finds what the first request found. */
  | 'anyResponse'
  /** No request shows whether the change was made. The app tells the user so, and what they can do. */
  | 'unverifiable'

type Options = {
  /** Keeps the user from acting until the change has ended. */
  showLoader?: boolean
  /** Milliseconds to search for the result after a lost response, also while offline. */
  maxSearchMs?: number
}

/** Milliseconds to search for the result while offline, where each request fails at once. */
const maxOfflineMs = 5000
/** Milliseconds that a successful change waits for the pages below to be up to date. */
const maxRefreshMs = 1500
/** Milliseconds that a request waits for the state before it, and a refusal for the state after it. */
const maxCheckMs = 5000
const pauseMs = 1500
const usuallySettles = 2500

/**
 * Changes data of the back end. `refused` means that the change was certainly not made, and `lost` that its result is
 * unknown. The state that the back end shows afterwards counts more than its response, but only a change that was not
 * there before contradicts a refusal.
 */
export async function makeChange<Data, Now = never>(
  send: () => Promise<Answer<Data>>,
  proof: Proof<Data, Now>,
  {showLoader = true, maxSearchMs}: Options = {},
): Promise<Answer<Data>> {
  const stopWaiting = showLoader ? showWaiting() : undefined
  const isSamePerson = rememberPerson()
  const search: Search<Data> = (lost, ask) => findOut(lost, ask, isSamePerson, maxSearchMs)
  try {
    const answer = await (typeof proof === 'string'
      ? sendAlone(send, proof, search)
      : sendAndLook(send, proof, search, isSamePerson))
    return isSamePerson() ? answer : {...notMade, isSignedOut: true}
  } finally {
    stopWaiting?.()
  }
}

/** Finds out what has happened after a lost response. */
type Search<Data> = (lost: Lost, ask: () => Promise<Finding<Data>>) => Promise<Answer<Data>>

/** Makes a change of which only the responses tell whether it was made. */
async function sendAlone<Data>(
  send: () => Promise<Answer<Data>>,
  proof: Extract<Proof<Data, never>, string>,
  search: Search<Data>,
): Promise<Answer<Data>> {
  const response = await send()
  if (response.kind === 'lost' && proof !== 'unverifiable') return search(response, sendAgain(send, response, proof))
  // An unclear response is not repeated, because another request would only bring the same.
  return proof === 'anyResponse' ? response : unlessUnclear(response)
}

/** "202" in place of "200" becomes `lost`: the operation may have been carried out, or still be under way. */
const unlessUnclear = <Data>(response: Answer<Data>): Answer<Data> =>
  response.kind === 'refused' && !response.isOfStep && /^2\d\d$/.test(response.code)
    ? {kind: 'lost', message: response.message}
    : response

type Visible<Data, Now> = Exclude<Proof<Data, Now>, string>

/** Makes a change that can be found in the state of the back end. */
async function sendAndLook<Data, Now>(
  send: () => Promise<Answer<Data>>,
  {before, look, shows, isIdempotent, settles, catchUp}: Visible<Data, Now>,
  search: Search<Data>,
  isSamePerson: () => boolean,
): Promise<Answer<Data>> {
  const known = before ?? (await within(maxCheckMs, look()))
  // Called before the request, because the app may change the known state itself.
  const shownBefore = known === undefined ? undefined : shows(known, known)
  // The request of `look` may have ended the session.
  if (!isSamePerson()) return notMade
  const response = await (isIdempotent ? sendAlone(send, 'again', search) : send())
  if (isSignedOutOrCancelled(response) || (response.kind === 'refused' && response.hasNotBegun)) return response
  if (isIdempotent && response.kind === 'answer') return response

  const answer = unlessUnclear(response)
  const hasReason = answer.kind === 'refused' || (response.kind === 'lost' && !!response.message)
  const find = (now: Now) => {
    const data = shows(now, known)
    return hasReason ? despiteReason(data, shownBefore) : data
  }
  const load = async () => {
    const now = await look()
    if (now === undefined && isSamePerson()) catchUp?.()
    return now
  }
  if (answer.kind === 'answer') {
    await within(maxRefreshMs, load())
    return answer
  }
  if (answer.kind === 'lost' && !isIdempotent) {
    const end = await search(answer, lookFor(answer, look, find, settles))
    if (end.kind === 'lost' && isSamePerson()) catchUp?.()
    return end
  }
  const now = await within(maxCheckMs, load())
  const data = now === undefined ? undefined : find(now)
  if (isShown(data)) return {kind: 'answer', data}
  // A server may have carried out the operation before it failed, even if it gives a reason.
  const mayBeMade = now === undefined && answer.kind === 'refused' && /^5\d\d$/.test(answer.code)
  return mayBeMade ? {kind: 'lost', message: answer.message} : answer
}

/**
 * Returns what the state proves although the back end gave a reason against the change. If the state showed the change
 * before the request, it does not prove that this request made it.
 */
function despiteReason<Data>(now: Data | false | undefined, before: Data | false | undefined) {
  if (!isShown(now) || before === false) return now
  return isShown(before) ? false : undefined
}

/** Returns `undefined` if the promise takes longer. */
const within = <T>(ms: number, promise: Promise<T>) => Promise.race([promise, pause(ms).then(() => undefined)])

const isShown = <Data>(data: Data | false | undefined): data is Data => data !== undefined && data !== false

/** One more attempt to find out what has happened. */
type Finding<Data> = {answer: Answer<Data>; isEnd: boolean}

async function findOut<Data>(
  lost: Lost,
  ask: () => Promise<Finding<Data>>,
  isSamePerson: () => boolean,
  maxSearchMs?: number,
): Promise<Answer<Data>> {
  let isOver = false
  let known: Answer<Data> = lost
  const search = async () => {
    const lostAt = Date.now()
    while (!isOver && isSamePerson()) {
      const {answer, isEnd} = await ask()
      if (isOver) return
      known = answer
      if (isEnd) return
      const isOffline = answer.kind === 'lost' && answer.status === -1
      if (isOffline && Date.now() - lostAt >= (maxSearchMs ?? maxOfflineMs)) return
      await pause(pauseMs)
    }
  }
  await Promise.race([search(), pause(maxSearchMs ?? 12_000)])
  isOver = true
  return known
}

function sendAgain<Data>(send: () => Promise<Answer<Data>>, {message: first}: Lost, proof: 'again' | 'anyResponse') {
  let last = first
  return async (): Promise<Finding<Data>> => {
    const answer = await send()
    if (answer.kind === 'answer') return {answer, isEnd: true}
    if (answer.kind === 'refused' && (answer.isSignedOut || answer.hasNotBegun || proof === 'anyResponse')) {
      return {answer, isEnd: true}
    }
    // Ignores the app's own text for a busy gateway, because it does not come from the back end.
    const message = (answer.kind === 'lost' || answer.status === undefined) && answer.message
    // If the first request had made the change, the next one would not fail for the same reason.
    if (message && message === first) return {answer: {...notMade, message}, isEnd: true}
    const isEnd = answer.kind === 'refused' || (!!message && message === last)
    last = message || last
    return {answer: {kind: 'lost', status: answer.kind === 'lost' ? answer.status : undefined, message: last}, isEnd}
  }
}

/** Looks for the change in the state for a while: a request may arrive long after its response was lost. */
function lookFor<Data, Now>(
  lost: Lost,
  look: () => Promise<Now | undefined>,
  find: (now: Now) => Data | false | undefined,
  settles = usuallySettles,
) {
  const lostAt = Date.now()
  return async (): Promise<Finding<Data>> => {
    const isSettled = Date.now() - lostAt >= settles
    const now = await look()
    if (now === undefined) return {answer: lost, isEnd: false}
    const data = find(now)
    if (isShown(data)) return {answer: {kind: 'answer', data}, isEnd: true}
    const {message = ''} = lost
    if (data !== false || !isSettled) return {answer: {kind: 'lost', message}, isEnd: false}
    // The message of a server that failed may contain the reason.
    return {answer: {...notMade, message}, isEnd: true}
  }
}

export const notMade: Refused = {kind: 'refused', message: '', code: '', details: {}}

export type Unmade = Exclude<Answer<unknown>, {kind: 'answer'}>

/** The user has to sign in again or has cancelled: no message is needed. */
export const isSignedOutOrCancelled = (answer: Answer<unknown>): boolean =>
  answer.kind === 'refused' && !!(answer.isSignedOut || answer.isCancelled)

/** Shows why something failed, with the back end's message if there is one. Shows nothing if the user knows already. */
export async function tellFailure(
  answer: Unmade,
  {
    title = 'Tuvimos un problema',
    message = 'Error inesperado, compruebe su conexión a internet',
    button = 'Entendido',
  } = {},
): Promise<void> {
  if (isSignedOutOrCancelled(answer)) return
  const isLate = answer.kind === 'lost' && answer.status === 0
  const reason = isLate ? 'Tiempo agotado' : reasonOf(answer)
  await showAlert({kind: 'error', title, message: reason || message, primaryLabel: button})
}

type Words = {
  /** The change whose result is unknown, for example "tu alias se guardó". */
  whether: string
  /** What the user can do now, as a whole sentence. */
  next: string
}

/** Returns the text for a change whose result is unknown, with the back end's message if there is one. */
export const unknownText = ({whether, next}: Words, said?: string) =>
  `No pudimos saber si ${whether}. ${withResponse(next, said)}`

/** Returns what the user can do after an unknown result, preceded by the back end's message if there is one. */
export const withResponse = (next: string, said?: string) =>
  said ? `Recibimos esta respuesta: “${said.trim().replace(/([^.])\.$/, '$1')}”. ${next}` : next

/** Turns the refusal of a repeated change into `lost`, because the first request may have made the change. */
export const afterUnknown = <Data>(answer: Answer<Data>): Answer<Data> =>
  answer.kind === 'refused' && !isSignedOutOrCancelled(answer) ? {kind: 'lost', message: answer.message} : answer

/** Tells the user that the result of a change is unknown. */
export async function tellUnknown({status, message}: Lost, words: Words): Promise<void> {
  await showAlert({
    kind: 'info',
    title: status === -1 ? 'Parece que no tienes conexión' : 'Aún no lo sabemos',
    message: unknownText(words, message),
    primaryLabel: 'Entendido',
  })
}

/** Tells the user why a change was not made, or that its result is unknown. */
export async function tellUnmade(
  answer: Unmade,
  {
    title,
    message,
    button,
    ...words
  }: Words & {title?: string; /** Shown when the back end gives no reason. */ message: string; button?: string},
): Promise<void> {
  return answer.kind === 'lost' ? tellUnknown(answer, words) : tellFailure(answer, {title, message, button})
}
