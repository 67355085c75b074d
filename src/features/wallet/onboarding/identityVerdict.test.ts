/*
 * Checks which kind of verdict `awaitVerdict` settles on for a scripted series of session answers.
 * Network, account opening and analytics are mocked, and fake timers let the polling run through
 * its whole time limit at once.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {pageInFront} from '@/design/pageHandle'
import {fetchSessionState, type SessionState} from '@/session/keys/walletSession'
import {awaitVerdict} from './identityVerdict'

vi.mock('@/session/keys/walletSession', () => ({fetchSessionState: vi.fn(), forgetOnceRead: vi.fn()}))
// `isShort: false` selects the longer registration, where a failed request reads as 'unrecognised'
// and not as 'unverified'.
vi.mock('./AccountOpening', () => ({accountOpening: () => ({isShort: false, data: {data: {profesion: ''}}})}))
vi.mock('./onboardingEvents', () => ({logIdentityAnswer: vi.fn(), logOnboardingView: vi.fn()}))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

const state = (sesionEstado: string, rejection = ''): SessionState => ({state: sesionEstado, rejection, message: ''})

const session = {token: 't', secret: 's', verificationToken: 'v'}

// In the third row 'ACTIVA' is never reached, because 'failed' ends the wait.
test.each<[string, (SessionState | 'unanswered' | 'failed')[], string]>([
  ['passes in its time', ['unanswered', state('EN_PROCESO'), state('ACTIVA')], 'passed'],
  ['is refused', [state('RECHAZADA', '004')], 'refused'],
  ['is unknown to the wallet', [state('EN_PROCESO'), 'failed', state('ACTIVA')], 'unrecognised'],
  ['has no response', ['unanswered'], 'overdue'],
])('an identity check that %s', async (_, answers, kind) => {
  // The last answer is kept and repeated, so a single 'unanswered' lasts until the limit.
  vi.mocked(fetchSessionState).mockImplementation(async () => (answers.length > 1 ? answers.shift()! : answers[0]!))
  const verdict = awaitVerdict(pageInFront(), session, 10_000)
  // Eleven seconds pass the limit of ten, which the 'overdue' row needs. The clock has to move
  // before the verdict is awaited, or the promise would never settle.
  await vi.advanceTimersByTimeAsync(11_000)
  expect(await verdict).toMatchObject({kind})
})
