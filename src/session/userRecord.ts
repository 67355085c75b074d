import type {Proof} from '@/network/change'
import {paths} from '@/network/endpoints'
import {askPath} from '@/network/operation'
import {pauseWhileInUse} from '@/platform/lifecycle'
import {log} from '@/platform/log'
import {spread, whenIdle} from '@/values/pause'
import {userDataState} from './appState'
import {takeInboxOf, type StoredRecord} from './inbox/inboxApi'
import {lastRecord} from './lastRecord'
import {nextSequenceNumber} from './sequenceNumber'
import {perUser, rememberPerson} from './perUser'
import {readUserData, type UserData} from './userData'
import {map, or} from '@/values/records'

type RecordOutcome =
  /** The app shows this response or a newer one. */
  | 'taken'
  /** No usable response: offline, or the back end has failed. */
  | 'failed'
  /** A response without a readable record: another request would return the same. */
  | 'unreadable'
  | 'ended'

/**
 * Loads the user's record, shows it, and stores it for the next start. All changes of the record go through this
 * function.
 */
export async function fetchUserRecord({showLoader = false} = {}): Promise<RecordOutcome> {
  const isSamePerson = rememberPerson()
  const askedAt = nextSequenceNumber()
  const answer = await askPath(paths.validateDevice, {}, or(map, undefined), {showLoader})
  if (!isSamePerson() || (answer.kind === 'refused' && answer.isSignedOut)) return 'ended'
  const isOffline = answer.kind === 'lost' && answer.status === -1
  const hasFailed = answer.kind !== 'answer'
  retries().failures = hasFailed && !isOffline ? retries().failures + 1 : 0
  if (hasFailed) return 'failed'
  // A response without a record keeps the known one.
  if (!answer.data) return userDataState.isSignedIn ? 'taken' : 'unreadable'
  return takeUserRecord(answer.data as StoredRecord, askedAt)
}

/** Proof for `makeChange`: the change is visible in the user's record. */
export const inRecord = <Data>(shows: (user: UserData) => Data | false | undefined): Proof<Data, UserData> => ({
  before: userDataState.current,
  look: async () => ((await fetchUserRecord()) === 'taken' ? userDataState.current : undefined),
  shows,
  catchUp: fetchAsyncHomeInfoFromAPI,
})

/** Shows the stored record. Returns `false` when there is none. */
export async function recallUser(): Promise<boolean> {
  const record = await lastRecord.read()
  return !!record && takeUserRecord(record) === 'taken' && userDataState.isSignedIn
}

const firstPauseMs = 5000
const maxPauseMs = 30_000

/** The next request for a record that could not be loaded. All callers share it. */
const retries = perUser(() => {
  const isSamePerson = rememberPerson()
  let next: Promise<RecordOutcome> | undefined
  const state = {
    /** Responses of a failing back end in a row. */
    failures: 0,
    ask: () => (next ??= askLater()),
  }
  const askLater = async () => {
    // Pauses grow, so that phones don't overload a failing back end. Without a connection nothing reaches it.
    await pauseWhileInUse(spread(Math.min(firstPauseMs * 2 ** Math.max(0, state.failures - 1), maxPauseMs)))
    next = undefined
    return isSamePerson() ? fetchUserRecord() : 'ended'
  }
  return state
})

/** Loads the record without blocking the user, and repeats the request until it succeeds. */
export async function awaitUserRecord(onFailure = () => {}): Promise<RecordOutcome> {
  const isSamePerson = rememberPerson()
  let outcome = await fetchUserRecord()
  while (outcome === 'failed') {
    onFailure()
    outcome = isSamePerson() ? await retries().ask() : 'ended'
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
      // While the user looks at home, storing waits until the phone is idle. The first record is stored at once, for a
      // start that may follow soon.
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
