import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {noteRefusedSession} from '../../network/credentials'
import {DeviceBloc} from '../../platform/device'
import {dropUser} from '../perUser'
import {tellEarlierIsPaid, tellEarlierIsRunning, wantsAnother} from './earlierPayment'
import {forgetOpenPayments} from './openPayments'
import {endSeenPayments, pay, recallPayment, type Payment, type PaymentState} from './payment'

type State = PaymentState<string, string>
const running: State = {kind: 'running'}
const silent: State = {kind: 'running', isSilent: true}
const unknown: State = {kind: 'unknown'}
const untold: State = {kind: 'untold'}
const refused: State = {kind: 'refused', refusal: 'Sin saldo'}
const paid: State = {kind: 'paid', receipt: 'r'}
const swallowed = 'swallowed'

let calls: string[] = []
let ids = 0

/** A back end that says one thing after the other, and the last one for ever. */
function answer(...states: (State | typeof swallowed)[]) {
  calls = []
  const next = (call: string) => {
    calls.push(call)
    const state = states.length > 1 ? states.shift()! : states[0]!
    return state === swallowed ? new Promise<State>(() => {}) : Promise.resolve(state)
  }
  return {
    what: 'cuenta:1',
    newId: () => `id-${++ids}`,
    send: (id: string) => next(`send ${id}`),
    ask: (id: string) => next(`ask ${id}`),
    every: 1000,
  }
}

const run = async <T>(payment: Promise<T>) => {
  await vi.runAllTimersAsync()
  return payment
}
const closeApp = dropUser

beforeEach(async () => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  DeviceBloc.deviceData = {idEquipo: 'D1'} as typeof DeviceBloc.deviceData
  ids = 0
})
afterEach(async () => {
  dropUser()
  await forgetOpenPayments()
  DeviceBloc.deviceData = undefined
  vi.useRealTimers()
})

const limited = (limits: Partial<Payment<string, string>>, ...states: State[]) => ({...answer(...states), ...limits})

test.each<[string, () => Payment<string, string>, object, string[]]>([
  ['a lost answer is followed, not sent again', () => answer(running, paid), paid, ['send id-1', 'ask id-1']],
  ['a refusal ends it', () => answer(refused), refused, ['send id-1']],
  [
    'an order that never arrived is sent again where the back end counts an id once',
    () => limited({resends: true}, running, unknown, paid),
    paid,
    ['send id-1', 'ask id-1', 'send id-1'],
  ],
  [
    'who never hears of the order has not been paid',
    () => limited({times: 2}, running, unknown),
    {kind: 'running', neverArrived: true},
    ['send id-1', 'ask id-1', 'ask id-1'],
  ],
  [
    'what may have arrived meanwhile is still running',
    () => limited({times: 2, resends: true}, running, unknown, running),
    running,
    ['send id-1', 'ask id-1', 'send id-1'],
  ],
  [
    'silences in a row end the wait',
    () => limited({silences: {most: 1}}, running, silent, running, silent, silent, paid),
    silent,
    ['send id-1', ...Array(4).fill('ask id-1')],
  ],
  [
    'silences in total end the wait',
    () => limited({silences: {most: 1, inTotal: true}}, running, silent, running, silent, paid),
    silent,
    ['send id-1', ...Array(3).fill('ask id-1')],
  ],
])('%s', async (_, payment, outcome, expected) => {
  expect(await run(pay(payment()))).toEqual(outcome)
  expect(calls).toEqual(expected)
})

test('a line that swallows every call ends the wait by the clock', async () => {
  const begun = Date.now()
  expect(await run(pay(answer(swallowed)))).toEqual(silent)
  expect(Date.now() - begun).toBe(120_000)
  expect(calls.length).toBeGreaterThan(5)
})

test('an answer that comes late still tells the end', async () => {
  const late = new Promise<State>(resolve => setTimeout(() => resolve(paid), 60_000))
  expect(await run(pay({...answer(running), send: () => late}))).toEqual(paid)
})

test('when the back end no longer takes the session, nobody goes on asking', async () => {
  const payment = answer(running)
  const ask = async () => {
    calls.push('ask')
    noteRefusedSession()
    return silent
  }
  await run(pay({...payment, ask}))
  expect(calls).toEqual(['send id-1', 'ask'])
})

test('two taps are one payment', async () => {
  const payment = answer(paid)
  const [first, second] = await run(Promise.all([pay(payment), pay(payment)]))
  expect(first).toBe(second)
  expect(calls).toEqual(['send id-1'])
})

test('whoever has left hears nothing, and nothing more is sent for them', async () => {
  const heard = vi.fn()
  void pay(answer(running)).then(heard)
  await vi.advanceTimersByTimeAsync(2500)
  const before = calls.length
  dropUser()
  await vi.runAllTimersAsync()
  expect(heard).not.toHaveBeenCalled()
  expect(calls).toHaveLength(before)
})

const top = (choice: string, ...states: State[]) => pay({...answer(...states), choice, times: 1})

test.each<[string, State[], string, object, string[]]>([
  ['was paid', [paid], '$5.000', {kind: 'earlier', choice: '$5.000', paid: {receipt: 'r'}}, ['ask id-1']],
  ['was paid, and another amount is chosen', [paid], '$9.000', {choice: '$5.000'}, ['ask id-1']],
  ['was refused', [refused, paid], '$5.000', paid, ['ask id-1', 'send id-2']],
  ['never arrived', [unknown, paid], '$5.000', paid, ['ask id-1', 'send id-1']],
  ['never arrived, and another amount is chosen', [unknown, paid], '$9.000', paid, ['ask id-1', 'send id-2']],
  ['is still running', [running], '$5.000', running, ['ask id-1', 'ask id-1']],
  ['is still running, and another amount is chosen', [running], '$9.000', {choice: '$5.000'}, ['ask id-1', 'ask id-1']],
  ['can be told by nobody', [untold, paid], '$5.000', {kind: 'earlier', choice: '$5.000'}, ['ask id-1']],
])('after the app was closed, a payment that %s is asked for first', async (_, states, choice, outcome, expected) => {
  await run(top('$5.000', running))
  closeApp()
  expect(await run(top(choice, ...states))).toMatchObject(outcome)
  expect(calls).toEqual(expected)
  const tellers: ((earlier: string, isSame: boolean) => unknown)[] = [
    tellEarlierIsPaid,
    tellEarlierIsRunning,
    wantsAnother,
  ]
  const told = tellers.flatMap(tell => vi.mocked(tell).mock.calls)
  expect(told.map(([earlier]) => earlier)).toEqual('choice' in outcome ? ['$5.000'] : [])
})

test('where nobody can tell how the earlier one ended, the person decides; after a day "running" tells nothing', async () => {
  await run(top('$5.000', running))
  vi.setSystemTime(Date.now() + 25 * 3_600_000)
  vi.mocked(wantsAnother).mockResolvedValueOnce(true)
  expect(await run(top('$5.000', running, running, paid))).toEqual(paid)
  expect(calls).toEqual(['ask id-1', 'ask id-1', 'send id-2'])
})

test('nobody is kept for ever from paying what never ends, and after a day it no longer hides what is owed', async () => {
  const bill = (choice: string, ...states: State[]) => pay({...answer(...states), choice, isOnce: true, times: 1})
  const recalled = () => run(recallPayment({...answer(running), times: 0}))
  await run(bill('enero', running))
  expect(await recalled()).toEqual(running)
  expect(await run(bill('enero', running))).toEqual(running)
  vi.setSystemTime(Date.now() + 25 * 3_600_000)
  expect(await recalled()).toBeUndefined()
  vi.mocked(wantsAnother).mockResolvedValueOnce(true)
  expect(await run(bill('febrero', running, running, paid))).toEqual(paid)
})

test('a bill that was paid after all is paid; for another debt of it nothing is sent', async () => {
  const bill = (choice: string, ...states: State[]) => pay({...answer(...states), choice, isOnce: true, times: 1})
  await run(bill('Deuda total', running))
  expect(await run(bill('Deuda total', paid))).toEqual(paid)
  await run(bill('Deuda vencida', running))
  expect(await run(bill('Deuda total', paid))).toMatchObject({kind: 'earlier', choice: 'Deuda vencida'})
})

test('nothing of it is left for the next person, and what was seen in the history may be had again', async () => {
  await run(top('$5.000', running))
  dropUser()
  await forgetOpenPayments()
  await run(top('$5.000', running))
  expect(calls[0]).toBe('send id-2')
  await endSeenPayments(['id-2'])
  await run(top('$5.000', paid))
  expect(calls).toEqual(['send id-3'])
})
