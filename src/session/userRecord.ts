import type {Proof} from '@/network/change'
import {paths} from '@/network/endpoints'
import {askPath} from '@/network/operation'
import {log} from '@/platform/log'
import {pause, spread, whenIdle} from '@/values/pause'
import {userDataState} from './appState'
import {takeInboxOf, type StoredRecord} from './inbox/inboxApi'
import {lastRecord} from './lastRecord'
import {nextSequenceNumber} from './moments'
import {rememberPerson} from './perUser'
import {readUserData, type UserData} from './userData'
import {map, or} from '@/values/records'

type RecordOutcome =
  /** What the app shows is as new as this answer, or newer. */
  | 'taken'
  /** No answer: the line, or the back end. */
  | 'failed'
  /** An answer that says nothing usable: asking again would bring the same. */
  | 'unreadable'
  | 'ended'

/** The one door for the signed-in person's whole record: fetched, shown, and remembered for the next start. */
export async function fetchUserRecord({showLoader = false} = {}): Promise<RecordOutcome> {
  const isSamePerson = rememberPerson()
  const askedAt = nextSequenceNumber()
  const answer = await askPath(paths.validateDevice, {}, or(map, undefined), {showLoader})
  if (!isSamePerson() || (answer.kind === 'refused' && answer.isSignedOut)) return 'ended'
  if (answer.kind !== 'answer') return 'failed'
  // Without a record, what is known stays.
  if (!answer.data) return userDataState.isSignedIn ? 'taken' : 'unreadable'
  return takeUserRecord(answer.data as StoredRecord, askedAt)
}

/** For a change that the person's record shows. */
export const inRecord = <Data>(shows: (user: UserData) => Data | false): Proof<Data, UserData> => ({
  look: async () => ((await fetchUserRecord()) === 'taken' ? userDataState.current : undefined),
  shows,
  catchUp: fetchAsyncHomeInfoFromAPI,
})

/** Shows the person as the phone remembers them; false when it knows nobody. */
export async function recallUser(): Promise<boolean> {
  const record = await lastRecord.read()
  return !!record && takeUserRecord(record) === 'taken' && userDataState.isSignedIn
}

const pauseBetweenTries = 5000

/** The same for who goes on meanwhile: on a bad line it is asked for until it comes. */
export async function awaitUserRecord(onFailure = () => {}): Promise<RecordOutcome> {
  const isSamePerson = rememberPerson()
  let outcome = await fetchUserRecord()
  while (outcome === 'failed') {
    onFailure()
    await pause(spread(pauseBetweenTries))
    outcome = isSamePerson() ? await fetchUserRecord() : 'ended'
  }
  return outcome
}

export const fetchAsyncHomeInfoFromAPI = () => void awaitUserRecord()

function takeUserRecord(record: StoredRecord, askedAt?: number): RecordOutcome {
  const isSamePerson = rememberPerson()
  const wasShown = userDataState.isSignedIn
  try {
    const user = readUserData(record)
    if (askedAt === undefined) userDataState.setCurrentUserData(user)
    else if (!userDataState.takeAnswer(user, askedAt)) return 'taken'
    else {
      // Who has a home already is looking at it; the first one is kept at once, for a start that may follow soon.
      const mayKeep = wasShown ? whenIdle() : Promise.resolve()
      void mayKeep.then(() =>
        isSamePerson() ? lastRecord.keep({...record, mesTarjetas: user.mesTarjetas}) : undefined,
      )
    }
  } catch (error) {
    log.error('[userRecord] error => ', error)
    return 'unreadable'
  }
  try {
    takeInboxOf(record, askedAt)
  } catch (error) {
    log.error('[setInboxMessages] error=> ', error)
  }
  return 'taken'
}
