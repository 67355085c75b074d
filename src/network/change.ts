import {showAlert} from '@/design/dialogs'
import {showWaiting} from '@/design/waiting'
import {pause} from '@/values/pause'
import {rememberPerson} from './credentials'
import {reasonOf, type Answer, type Lost, type Refused} from './operation'

/** How one learns whether a change was made when its answer was lost. */
export type Proof<Data, Now> =
  | {
      /**
       * Loads anew what it changes; nothing as long as nobody answers. Runs after each answer: the pages below are
       * fresh, and whoever is refused sees what holds now.
       */
      look: () => Promise<Now | undefined>
      /** Finds the change there: with what its answer would have told, or `false`. */
      shows: (now: Now) => Data | false
      /** Milliseconds that the back end may take to show it. */
      settles?: number
      /** Nobody could see what holds now: brings it up to date as soon as there is a line again. */
      catchUp?: () => unknown
    }
  /** Twice is as good as once: it is sent until somebody answers. */
  | 'again'
  /** Nothing tells it. The person hears that nobody knows, and what they can do. */
  | 'untold'

type Options = {
  /** Keeps the person from acting until it has ended. */
  showLoader?: boolean
}

const longestSearch = 12_000
/** Without a line each question fails at once. */
const longestWithoutLine = 5000
const longestFreshening = 1500
const betweenLooks = 1500
const usuallySettles = 2500

/**
 * Changes something in the back end's books. Only an answer is an answer: after a lost one this finds out what has
 * happened. `refused` then means that it was certainly not made, and `lost` that nobody knows.
 */
export async function makeChange<Data, Now = never>(
  send: () => Promise<Answer<Data>>,
  proof: Proof<Data, Now>,
  {showLoader = true}: Options = {},
): Promise<Answer<Data>> {
  const stopWaiting = showLoader ? showWaiting() : undefined
  const isSamePerson = rememberPerson()
  try {
    const answer = await send()
    if (answer.kind !== 'lost') {
      // Who goes on sees at once what is so now; on a bad line a moment later.
      if (typeof proof === 'object' && !isKnownEnd(answer)) {
        await Promise.race([freshen(proof, isSamePerson), pause(longestFreshening)])
      }
      return answer
    }
    if (proof === 'untold') return answer
    const ask = proof === 'again' ? sendAgain(send, answer) : lookFor(proof, answer)
    const end = await findOut(answer, ask, isSamePerson)
    if (!isSamePerson()) return {...notMade, isSignedOut: true}
    if (end.kind === 'lost' && typeof proof === 'object') proof.catchUp?.()
    return end
  } finally {
    stopWaiting?.()
  }
}

async function freshen<Data, Now>({look, catchUp}: Exclude<Proof<Data, Now>, string>, isSamePerson: () => boolean) {
  if ((await look()) === undefined && isSamePerson()) catchUp?.()
}

async function findOut<Data>(
  lost: Lost,
  ask: () => Promise<Answer<Data>>,
  isSamePerson: () => boolean,
): Promise<Answer<Data>> {
  let isOver = false
  const limit = pause(longestSearch).then(() => {
    isOver = true
    return lost
  })
  const search = async () => {
    const lostAt = Date.now()
    while (!isOver && isSamePerson()) {
      const answer = await ask()
      if (answer.kind !== 'lost') return answer
      if (answer.status === -1 && Date.now() - lostAt >= longestWithoutLine) return lost
      await pause(betweenLooks)
    }
    return lost
  }
  return Promise.race([search(), limit])
}

/** A server may fail once. Had the change been made, it would not say the same again: those words are its answer. */
function sendAgain<Data>(send: () => Promise<Answer<Data>>, {message: said}: Lost) {
  return async (): Promise<Answer<Data>> => {
    const answer = await send()
    if (answer.kind !== 'lost') return answer
    const {message} = answer
    if (message && message === said) return {...notMade, message}
    said = message
    return answer
  }
}

/** What is not there may still come: an order can be under way for longer than its answer. */
function lookFor<Data, Now>({look, shows, settles = usuallySettles}: Exclude<Proof<Data, Now>, string>, lost: Lost) {
  const lostAt = Date.now()
  return async (): Promise<Answer<Data>> => {
    const isSettled = Date.now() - lostAt >= settles
    const now = await look()
    if (now === undefined) return lost
    const data = shows(now)
    if (data !== undefined && data !== false) return {kind: 'answer', data}
    if (data !== false || !isSettled) return {kind: 'lost'}
    // A server that has failed may have said why.
    return {...notMade, message: lost.message ?? ''}
  }
}

export const notMade: Refused = {kind: 'refused', message: '', code: '', details: {}}

export type Unmade = Exclude<Answer<unknown>, {kind: 'answer'}>

/** Whoever had to sign in again, or did not go on themselves, needs no words. */
export const isKnownEnd = (answer: Answer<unknown>): boolean =>
  answer.kind === 'refused' && !!(answer.isSignedOut || answer.isCancelled)

/**
 * Tells that something could not be had, in the back end's words where it has any, and nothing to who knows already.
 */
export async function tellFailure(
  answer: Unmade,
  {
    title = 'Tuvimos un problema',
    message = 'Error inesperado, compruebe su conexión a internet',
    button = 'Entendido',
  } = {},
): Promise<void> {
  if (isKnownEnd(answer)) return
  const isLate = answer.kind === 'lost' && answer.status === 0
  const reason = isLate ? 'Tiempo agotado' : reasonOf(answer)
  await showAlert({kind: 'error', title, message: reason || message, primaryLabel: button})
}

type Words = {
  /** "tu alias se guardó": what nobody knows. */
  whether: string
  /** What the person can do now, a whole sentence. */
  next: string
}

/** What is said of a change of which nobody knows whether it was made. */
export const unknownText = ({whether, next}: Words) => `No pudimos saber si ${whether}. ${next}`

/** Says so where nothing is to be said of a refusal, or something else is. */
export async function tellUnknown({status}: Extract<Unmade, {kind: 'lost'}>, words: Words): Promise<void> {
  await showAlert({
    kind: 'info',
    title: status === -1 ? 'Parece que no tienes conexión' : 'Aún no lo sabemos',
    message: unknownText(words),
    primaryLabel: 'Entendido',
  })
}

/**
 * Tells why something was not changed, in the back end's words where it has any, or that nobody knows.
 */
export async function tellUnmade(
  answer: Unmade,
  {
    title,
    message,
    button,
    ...words
  }: Words & {title?: string; /** Where nobody says why. */ message: string; button?: string},
): Promise<void> {
  return answer.kind === 'lost' ? tellUnknown(answer, words) : tellFailure(answer, {title, message, button})
}
