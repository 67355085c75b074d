import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {openPage} from '@/design/pageHandle'
import {userDataState} from '@/session/appState'
import {refreshHome} from '@/session/home'
import {dropUser} from '@/session/perUser'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import * as api from '../evApi'
import type {ChargeSession, EvUserStatus} from '../evApi'
import {ambrel} from './AmbrelController'
import {showNotCompleted, tellStartFailed} from './chargeDialogs'

vi.mock('../evApi', () => ({
  endCharge: vi.fn(),
  getChargers: vi.fn(),
  getChargeStatus: vi.fn(),
  retryPayment: vi.fn(),
  startCharge: vi.fn(),
  tellProblem: vi.fn(),
  userRequest: vi.fn(),
}))
vi.mock('../evEvents', () => ({logEvView: vi.fn(), logCharging: vi.fn()}))
vi.mock('./chargeDialogs', () => ({
  showNotCompleted: vi.fn(async () => {}),
  tellStartFailed: vi.fn(),
  tellLastChargeUnknown: vi.fn(),
}))
vi.mock('./ChargeStartWait', () => ({ChargeStartWait: () => null}))
vi.mock('@/session/home', () => ({leaveService: vi.fn(), refreshHome: vi.fn()}))
vi.mock('@/platform/preferences', () => ({preferences: {read: async () => 'true', write: async () => {}}}))
vi.mock('@/design/questions', () => ({ask: () => ({close: () => {}, answered: Promise.resolve()})}))

const card = (code: string): PaymentMethod => ({
  code,
  kind: 'oneclick',
  description: '',
  lastDigits: '',
  name: '',
  favouriteSince: '',
})
const [visa, amex] = [card('visa'), card('amex')]
const connector = {id: '7', state: 'available', number: '1', hasCable: true}
const charger = {name: 'Providencia', limit: 0, isShared: false, connectors: [connector]}
const answer = (data: unknown) => ({kind: 'answer', data}) as never
const lost = {kind: 'lost'} as never

/** Sets the charge's state in all further responses. */
function tell(session: Partial<ChargeSession> | 'nothing') {
  const state = {state: 'charging', payment: 'init', closing: 'nok', planType: 'basic', seconds: 0, total: 1941}
  vi.mocked(api.getChargeStatus).mockResolvedValue(session === 'nothing' ? lost : answer({...state, ...session}))
}
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  userDataState.current.formasDePago = [visa, amex]
  const status: Partial<EvUserStatus> = {payment: 'payed', chargeId: 'earlier'}
  vi.mocked(api.userRequest).mockResolvedValue(answer(status))
  vi.mocked(api.getChargers).mockResolvedValue(answer(charger))
  vi.mocked(api.startCharge).mockResolvedValue(answer(5))
  vi.mocked(api.endCharge).mockResolvedValue(answer(undefined))
})
afterEach(() => {
  dropUser()
  vi.useRealTimers()
})

async function begin() {
  await ambrel().handleScannedCode('E-1')
  ambrel().charger.toggle(charger.connectors[0] as never)
  void ambrel().beginCharge()
  // A second tap at the same moment must not start another charge.
  void ambrel().beginCharge()
  await wait(1)
}

test('the chosen connector is charged, also if two charging points number theirs alike', async () => {
  const connectors = ['a', 'b'].map(evseId => ({...connector, evseId}))
  vi.mocked(api.getChargers).mockResolvedValue(answer({...charger, connectors}))
  await ambrel().handleScannedCode('E-1')
  ambrel().charger.toggle(connectors[1] as never)
  expect(ambrel().charger.connector).toEqual(connectors[1])
})

test('the start of a charge is polled in the background, too', async () => {
  tell({state: 'starting'})
  await begin()
  expect(api.startCharge).toHaveBeenCalledOnce()
  ambrel().goAway()
  tell({state: 'charging'})
  await wait(4)
  expect(ambrel().step).toBe('charging')
})

test('a charge is refreshed at once when the app comes to the foreground', async () => {
  tell({state: 'charging', seconds: 5})
  await begin()
  await wait(4)
  ambrel().goAway()
  await wait(1200)
  tell({state: 'charging', seconds: 1200})
  ambrel().comeBack()
  await wait(0)
  expect(ambrel().charge.session?.seconds).toBe(1200)
})

test('offline the request for the same charge is repeated until the connection is back', async () => {
  tell({state: 'charging'})
  vi.mocked(api.startCharge).mockResolvedValue(lost)
  await begin()
  await wait(60)
  expect(ambrel().step).toBe('starting')
  vi.mocked(api.startCharge).mockResolvedValue(answer(5))
  await wait(5)
  const ids = vi.mocked(api.startCharge).mock.calls.map(([{id}]) => id)
  expect([new Set(ids).size, ambrel().step]).toEqual([1, 'charging'])
})

test('if another charge is running, starting a new one opens that charge', async () => {
  tell({state: 'charging'})
  vi.mocked(api.startCharge).mockImplementation(async () => {
    vi.mocked(api.userRequest).mockResolvedValue(answer({payment: 'init', chargeId: 'of the other phone'}))
    return answer(4)
  })
  await begin()
  expect(ambrel()).toMatchObject({step: 'charging', charge: {id: 'of the other phone'}})
  expect(tellStartFailed).not.toHaveBeenCalled()
})

test.each([
  ['the charger never responds', () => vi.mocked(api.startCharge).mockResolvedValue(lost)],
  ['its state is unknown', () => {}],
])('a charge is not reported as failed when %s', async (_, silence) => {
  tell('nothing')
  silence()
  await begin()
  await wait(130)
  expect(tellStartFailed).toHaveBeenCalledWith('undetermined', '')
})

test.each([
  ['is paid', {closing: 'ok', payment: 'payed'}, 'paid'],
  ['could not be paid', {closing: 'ok', payment: 'pending'}, 'paymentFailed'],
  ['was free', {state: 'ended', payment: 'notCharged'}, 'finished'],
] as const)(
  'the page of a charge that began and ended while the phone was asleep, and that %s',
  async (_, told, step) => {
    tell({state: 'starting'})
    await begin()
    vi.setSystemTime(Date.now() + 3_600_000)
    tell({state: 'closed', seconds: 3000, ...told})
    await wait(6)
    expect(ambrel().step).toBe(step)
    expect(tellStartFailed).not.toHaveBeenCalled()
  },
)

test.each([
  ['has broken off', 15, showNotCompleted],
  ['has never begun', 0, tellStartFailed],
])('after the phone was asleep, the user reads that a charge %s', async (_, seconds, dialog) => {
  tell({state: 'starting'})
  await begin()
  tell({state: 'closed', payment: 'notCharged', seconds})
  await wait(4)
  const dialogs = [showNotCompleted, tellStartFailed]
  expect(dialogs.filter(one => vi.mocked(one).mock.calls.length)).toEqual([dialog])
})

test('a charge whose start got no response before the phone fell asleep goes on', async () => {
  tell({state: 'charging'})
  vi.mocked(api.startCharge).mockResolvedValue(lost)
  await begin()
  await wait(125)
  expect(ambrel().step).toBe('charging')
})

test('a link to the last charge leaves the page with the connectors as it is', async () => {
  await ambrel().handleScannedCode('E-1')
  const connectors = ambrel()
  tell({state: 'closed', payment: 'payed'})
  await ambrel.begin().resumeChargeInProgress()
  expect([connectors.step, ambrel().step]).toEqual(['connectors', 'paid'])
})

test.each([
  ['closed', 'pending', 'paymentPending'],
  ['closed', 'payed', 'finished'],
  ['charging', 'init', 'charging'],
] as const)(
  'a link to a finished charge, when the last one is "%s" and "%s", shows "%s"',
  async (state, payment, step) => {
    tell({state, payment})
    await ambrel().resumeFinishedCharge()
    expect(ambrel().step).toBe(step)
  },
)

test('a link to a charge whose page is open leads to that page, where it is still being ended', async () => {
  tell({state: 'charging'})
  await begin()
  await wait(3)
  const open = ambrel()
  void open.endCharge()
  vi.mocked(api.userRequest).mockResolvedValue(answer({payment: 'init', chargeId: open.charge.id}))
  await ambrel.begin().resumeChargeInProgress()
  expect(open).toMatchObject({step: 'charging', isStopping: true})
  expect(openPage).toHaveBeenCalledOnce()
  tell({state: 'closed', closing: 'ok', payment: 'payed'})
  await wait(3)
  expect(open.step).toBe('redirecting')
})

test('opening a message about a starting charge offline does not stop its polling', async () => {
  tell({state: 'starting'})
  await begin()
  vi.mocked(api.userRequest).mockResolvedValue(lost)
  await ambrel().resumeChargeInProgress()
  expect(ambrel().step).toBe('starting')
  tell({state: 'charging'})
  await wait(4)
  expect(ambrel().step).toBe('charging')
})

test("a code that cannot be read does not show an earlier charger's connectors", async () => {
  await ambrel().handleScannedCode('E-1')
  vi.mocked(api.getChargers).mockResolvedValue(lost)
  await ambrel().handleScannedCode('E-2')
  expect(ambrel().charger.known).toBeUndefined()
  expect(api.tellProblem).toHaveBeenCalledOnce()
})

test('a response after leaving the charge opens no page', async () => {
  tell({state: 'charging'})
  await begin()
  await wait(3)
  let arrive: (answer: never) => void = () => {}
  vi.mocked(api.getChargeStatus).mockReturnValue(new Promise(resolve => (arrive = resolve)))
  await wait(3)
  await ambrel().leave()
  arrive(answer({state: 'ended', payment: 'init', seconds: 0}))
  await wait(0)
  expect(ambrel().step).toBe('charging')
})

test.each([
  ['is paid', {payment: 'payed'}, 'paid'],
  ['could not be paid', {payment: 'pending'}, 'paymentPending'],
  ['has a payment that has only been created', {payment: 'created'}, 'paymentUnclear'],
  ['has a payment with an unknown state', {payment: 'unknown'}, 'paymentUnclear'],
  ['has no known state', 'nothing', 'paymentUnclear'],
] as const)('the payment page of a charge that the user has ended and that %s', async (_, payment, step) => {
  tell({state: 'charging'})
  await begin()
  await wait(3)
  await ambrel().endCharge()
  tell({state: 'closed', closing: 'ok', payment: 'paying'})
  await wait(8)
  expect(ambrel().step).toBe('paying')
  tell(payment === 'nothing' ? payment : {state: 'closed', closing: 'ok', ...payment})
  await wait(130)
  expect(ambrel().step).toBe(step)
})

test('offline the user can leave the payment page after some twenty seconds', async () => {
  tell({state: 'closed', closing: 'ok', payment: 'paying'})
  await ambrel().resumeChargeInProgress()
  await wait(4)
  tell('nothing')
  await wait(15)
  expect(ambrel().step).toBe('paying')
  await wait(10)
  expect(ambrel().step).toBe('paymentUnclear')
})

test('a user who opens a charge that broke off reads so, and home no longer shows it as running', async () => {
  tell({state: 'closed', payment: 'notCharged'})
  await ambrel().resumeChargeInProgress()
  expect(showNotCompleted).toHaveBeenCalledOnce()
  expect(refreshHome).toHaveBeenCalledOnce()
})

test('a link to a charge that has just broken off also closes its page, which still shows it as running', async () => {
  tell({state: 'charging'})
  await begin()
  await wait(3)
  const {id} = ambrel().charge
  vi.mocked(api.userRequest).mockResolvedValue(answer({payment: 'notCharged', chargeId: id}))
  tell({state: 'closed', payment: 'notCharged'})
  await ambrel.begin().resumeChargeInProgress()
  expect(vi.mocked(openPage).mock.results[0]?.value.close).toHaveBeenCalledOnce()
})

test('a charger that does not end the charge counts as failed, and the user can try again', async () => {
  tell({state: 'charging'})
  await begin()
  await wait(3)
  await ambrel().endCharge()
  await wait(70)
  expect(ambrel()).toMatchObject({isStopping: false, stopFailures: 1, step: 'charging'})
})

test('a charge that was ended offline ends once the connection is back', async () => {
  tell({state: 'charging'})
  await begin()
  await wait(3)
  vi.mocked(api.endCharge).mockResolvedValue(lost)
  void ambrel().endCharge()
  await wait(40)
  vi.mocked(api.endCharge).mockClear()
  vi.mocked(api.endCharge).mockResolvedValue(answer(undefined))
  await wait(5)
  expect(api.endCharge).toHaveBeenCalledOnce()
})

test('outdated figures are marked until the next response', async () => {
  tell({state: 'charging', seconds: 30})
  await begin()
  await wait(3)
  const {charge} = ambrel()
  const {answeredAt} = charge
  tell('nothing')
  await wait(3)
  expect(charge).toMatchObject({hasFailed: true, answeredAt, session: {seconds: 30}})
  tell({state: 'charging', seconds: 36})
  await wait(3)
  expect(charge).toMatchObject({hasFailed: false, session: {seconds: 36}})
})

test('a payment that reaches the back end late has not failed', async () => {
  tell({state: 'closed', payment: 'pending'})
  vi.mocked(api.retryPayment).mockResolvedValue(lost)
  await ambrel().resumeChargeInProgress()
  void ambrel().payPendingCharge()
  await wait(3)
  expect(ambrel().step).toBe('paying')
  tell({state: 'closed', payment: 'payed'})
  await wait(3)
  expect(ambrel().step).toBe('paid')
})

test('a debt that was refused with one card can be paid with another, and each attempt is sent once', async () => {
  tell({state: 'closed', payment: 'pending'})
  vi.mocked(api.retryPayment).mockResolvedValue(answer(undefined))
  await ambrel().resumeChargeInProgress()
  expect(ambrel()).toMatchObject({step: 'paymentPending', canRetryPayment: true})
  void ambrel().payPendingCharge()
  void ambrel().payPendingCharge()
  // At first the back end may still show the earlier refusal.
  await wait(3)
  expect(ambrel().step).toBe('paying')
  await wait(6)
  expect(api.retryPayment).toHaveBeenCalledOnce()
  expect(ambrel()).toMatchObject({step: 'paymentFailed', canRetryPayment: false})
  ambrel().chooseMethod(amex)
  expect(ambrel().canRetryPayment).toBe(true)
})

test.each([
  ['is lost', Promise.resolve(lost)],
  ['does not come', new Promise<never>(() => {})],
])('the order for a debt whose response %s is not repeated while the back end works on it', async (_, response) => {
  tell({state: 'closed', payment: 'pending'})
  vi.mocked(api.retryPayment).mockImplementation(() => {
    tell({state: 'closed', payment: 'paying'})
    return response
  })
  await ambrel().resumeChargeInProgress()
  void ambrel().payPendingCharge()
  await wait(25)
  expect(api.retryPayment).toHaveBeenCalledOnce()
})

test('a debt that another phone is paying at the same moment has not failed', async () => {
  tell({state: 'closed', payment: 'pending'})
  vi.mocked(api.retryPayment).mockImplementation(async () => {
    tell({state: 'closed', payment: 'paying'})
    return {kind: 'refused', code: '404', message: 'No tienes pagos pendientes.', details: {}}
  })
  await ambrel().resumeChargeInProgress()
  void ambrel().payPendingCharge()
  await wait(6)
  expect(ambrel().step).toBe('paying')
  tell({state: 'closed', payment: 'payed'})
  await wait(3)
  expect(ambrel().step).toBe('paid')
  expect(api.tellProblem).not.toHaveBeenCalled()
})

test('a debt of unknown size is not paid', async () => {
  tell({state: 'closed', payment: 'pending', total: undefined})
  await ambrel().resumeChargeInProgress()
  await ambrel().payPendingCharge()
  expect(api.tellProblem).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('cuánto debes'))
  expect(api.retryPayment).not.toHaveBeenCalled()
  expect(ambrel().step).toBe('paymentFailed')
})

test('a debt is paid with the method on the page, even if another one becomes the favourite', async () => {
  tell({state: 'closed', payment: 'pending'})
  await ambrel().resumeChargeInProgress()
  userDataState.current.formasDePago = [visa, {...amex, favouriteSince: '2026-12-31 12:00:00'}]
  expect(ambrel().method).toEqual(visa)
})
