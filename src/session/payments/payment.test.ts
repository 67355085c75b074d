import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {noteRefusedSession} from '@/network/credentials'
import {DeviceBloc} from '@/platform/device'
import {secureDatabase} from '@/platform/storage/secureDatabase'
import {pause} from '@/values/pause'
import {userDataState} from '../appState'
import {dropUser} from '../perUser'
import {
  tellEarlierIsPaid,
  tellEarlierIsRunning,
  tellNoRoom,
  tellNothingPaid,
  tellPaidOtherwise,
  tellTotalChanged,
  wantsAnother,
} from './paymentMessages'
import {openPayments} from './openPayments'
import {pay, payOnce, type Payment} from './payment'
import {askAgain, endSeenPayments, fetchShownPayments, recall} from './recall'
import type {OrderEvidence, PaymentAdapter, PaymentEvidence} from './paymentAdapter'

type State = PaymentEvidence<string, string>
type Order = {card: string}
const silent: State = {kind: 'nothing', noResponse: true}
const notFound: State = {kind: 'nothing', notFound: true}
/** The response of a till or the history to a sale that is not paid. */
const unpaid: State = {kind: 'nothing', isUnpaid: true}
const refused: State = {kind: 'refused', refusal: 'Sin saldo'}
const repeated: State = {
  kind: 'refused',
  refusal: 'Ya recibimos esta operación',
  message: 'Ya recibimos esta operación',
}
const paid: State = {kind: 'paid', receipt: 'r'}
const failed: State = {kind: 'nothing', message: 'Tarjeta bloqueada', failure: 'Tarjeta bloqueada'}
/** The order was taken, and requests for its state return "still open". */
const running = 'running'
const swallowed = 'swallowed'
type Said = State | typeof running | typeof swallowed

let calls: string[] = []
/** Milliseconds from the start of the test to each call. */
let times: number[] = []
let startedAt = 0
let ids = 0

/** Returns an adapter whose back end sends these responses in turn, and then always the last one. */
function answer(...states: Said[]): PaymentAdapter<Order, string, string> {
  calls = []
  times = []
  const next = <Evidence extends OrderEvidence<string, string>>(call: string, open: Evidence) => {
    calls.push(call)
    times.push(Date.now() - startedAt)
    const state = states.length > 1 ? states.shift()! : states[0]!
    if (state === swallowed) return new Promise<State | Evidence>(() => {})
    return Promise.resolve(state === running ? open : state)
  }
  return {
    idOf: 'attempt',
    isOnce: false,
    seconds: 30,
    every: 1000,
    post: ({card}, id) => next(`${card} ${id}`, {kind: 'taken'}),
    ask: ({id}) => next<State>(`ask ${id}`, {kind: 'nothing', isInProcess: true}),
  }
}

const sale = (...states: Said[]): PaymentAdapter<Order, string, string> => ({
  ...answer(...states),
  idOf: 'item',
  isOnce: true,
})

const payment = (changes: Partial<Payment<Order, string, string>> = {}): Payment<Order, string, string> => ({
  what: 'cuenta:1',
  id: `id-${++ids}`,
  order: {card: 'Visa'},
  total: 5000,
  words: '$5.000',
  price: 'fixed',
  ...changes,
})
const other = {total: 9000, words: '$9.000', order: {card: 'RedCompra'}}

const run = async <T>(outcome: Promise<T>) => {
  await vi.runAllTimersAsync()
  return outcome
}
const closeApp = dropUser
const signIn = (rut: string) => {
  const {current} = userDataState
  userDataState.setCurrentUserData({...current, usuario: {...current.usuario, rut}})
}

beforeEach(async () => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  DeviceBloc.deviceData = {idEquipo: 'D1'} as typeof DeviceBloc.deviceData
  ids = 0
  startedAt = Date.now()
})
afterEach(async () => {
  await openPayments().end(() => true)
  dropUser()
  DeviceBloc.deviceData = undefined
  vi.useRealTimers()
})

test.each<[string, Said[], object, string[]]>([
  ['after a lost response the state is requested first', [silent, paid], {kind: 'paid'}, ['Visa id-1', 'ask id-1']],
  ['a refusal ends it', [refused], refused, ['Visa id-1']],
  [
    'an order without a response is repeated unchanged',
    [silent, notFound, paid],
    {kind: 'paid'},
    ['Visa id-1', 'ask id-1', 'Visa id-1'],
  ],
  [
    'a refusal of the repeated order says nothing about the first one',
    [silent, notFound, repeated, running, paid],
    {kind: 'paid'},
    ['Visa id-1', 'ask id-1', 'Visa id-1', 'ask id-1', 'ask id-1'],
  ],
  [
    'it ends the payment once the back end has said twice that it has no order',
    [silent, notFound, refused, notFound],
    refused,
    ['Visa id-1', 'ask id-1', 'Visa id-1', 'ask id-1', 'ask id-1'],
  ],
  [
    "the bank's refusal is shown, not that of the repeated order",
    [silent, running, repeated, refused],
    refused,
    ['Visa id-1', 'ask id-1', 'Visa id-1', 'ask id-1'],
  ],
  [
    'a server that fails twice with the same reason refuses',
    [failed, notFound, failed, notFound],
    {kind: 'refused', refusal: 'Tarjeta bloqueada'},
    ['Visa id-1', 'ask id-1', 'Visa id-1', 'ask id-1', 'ask id-1'],
  ],
])('%s', async (_, states, outcome, expected) => {
  expect(await run(pay(answer(...states), payment()))).toMatchObject(outcome)
  expect(calls).toEqual(expected)
})

test.each<[string, Said[], object, number]>([
  ['every call hangs', [swallowed], {isSilent: true}, 25],
  ['the phone is offline', [silent], {isSilent: true}, 20],
  ['the till says nothing about the order', [silent, unpaid], {}, 30],
])('the wait for a sale ends soon when %s', async (_, states, outcome, seconds) => {
  expect(await run(pay({...sale(...states), seconds: 120}, payment()))).toEqual({kind: 'running', ...outcome})
  expect(Date.now() - startedAt).toBeLessThanOrEqual(seconds * 1000)
})

test('a sale whose orders all hang is shown as paid soon after the bank has decided', async () => {
  const post = () => new Promise<never>(() => {})
  const ask = async () => (Date.now() - startedAt < 20_000 ? unpaid : paid)
  expect(await run(pay({...sale(paid), seconds: 120, post, ask}, payment()))).toMatchObject(paid)
  expect(Date.now() - startedAt).toBeLessThan(23_000)
})

test('a user who asks for the state without a connection is back on their page after five seconds', async () => {
  await run(pay(sale(silent), payment()))
  const askedAt = Date.now()
  expect(await run(askAgain({...sale(silent), seconds: 120}, 'cuenta:1'))).toMatchObject({kind: 'running'})
  expect(Date.now() - askedAt).toBeLessThan(6000)
})

test.each<[string, Said, Said[]]>([
  ['has accepted the order', running, [{kind: 'nothing'}, paid]],
  ['says that it works on the order', silent, [running, paid]],
])('a user who asks for the state waits for the end if the back end %s', async (_, first, states) => {
  await run(pay(answer(first), payment()))
  expect(await run(askAgain(answer(...states), 'cuenta:1'))).toMatchObject(paid)
})

test('after a restart the state is requested with what the back end returned for the order', async () => {
  const post = async () => ({kind: 'taken', handle: 'process 7'}) as const
  void pay({...sale(running), post}, payment())
  await vi.advanceTimersByTimeAsync(1500)
  closeApp()
  const ask = vi.fn(async () => paid)
  expect(await run(recall({...sale(paid), ask}, 'cuenta:1'))).toMatchObject(paid)
  expect(ask).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({handle: 'process 7', isTaken: true}), undefined)
})

test('as long as a lost order may have paid, the user reads why the repeated one was refused', async () => {
  const unclear = {kind: 'running', message: 'Ya recibimos esta operación'}
  expect(await run(pay(sale(silent, unpaid, repeated, unpaid), payment()))).toEqual(unclear)
  expect(await run(askAgain(sale(unpaid), 'cuenta:1'))).toEqual(unclear)
})

test('an order is repeated as soon as the connection is back, even if the usual wait is over', async () => {
  const adapter = answer(paid)
  const isGone = () => Date.now() - startedAt < 9500
  const call = <Evidence>(send: () => Promise<Evidence>) => (isGone() ? Promise.resolve(silent) : send())
  const post: typeof adapter.post = (...order) => call(() => adapter.post(...order))
  expect(
    await run(pay({...adapter, seconds: 5, post, ask: () => call(async () => notFound)}, payment())),
  ).toMatchObject(paid)
  expect(times).toEqual([expect.closeTo(10_000, -2)])
})

test.each<[string, Said[], object]>([
  ['counts once the lost one would have overtaken it', [refused], refused],
  ['does not count as long as the lost one may still pay', [refused, refused, paid], {kind: 'paid'}],
])("the bank's refusal of a repeated order %s", async (_, states, outcome) => {
  const adapter = {...sale(silent, notFound, running, ...states), seconds: 120}
  expect(await run(payOnce(adapter, payment()))).toMatchObject(outcome)
  expect(Date.now() - startedAt).toBeLessThan(20_000)
})

test("the back end's last message is shown after the wait, even without further responses, and after asking again", async () => {
  const working = {kind: 'nothing', message: 'El banco está lento'} as const
  const unclear = {kind: 'running', message: working.message}
  expect(await run(pay(answer(silent, working, swallowed), payment()))).toEqual({...unclear, isSilent: true})
  expect(await run(askAgain(answer(working), 'cuenta:1'))).toEqual(unclear)
})

test.each<[string, Said[], number, string[]]>([
  ['the price was requested', [paid], 500, []],
  ['the state of a lost order was requested', [silent, swallowed, notFound], 1500, ['Visa id-1']],
  ['a lost order was about to be repeated', [silent, notFound], 1500, ['Visa id-1']],
])(
  'no order is sent after the phone has slept while %s, and the user reads that',
  async (_, states, asleepAt, orders) => {
    const price = () => pause(1000).then(() => 5000)
    const outcome = pay(answer(...states), payment({price}))
    await vi.advanceTimersByTimeAsync(asleepAt)
    vi.setSystemTime(Date.now() + 20 * 60_000)
    expect(await run(outcome)).toEqual({kind: 'notPaid'})
    expect(tellNothingPaid).toHaveBeenCalledOnce()
    expect(calls.filter(call => call.startsWith('Visa'))).toEqual(orders)
  },
)

test.each([
  ['the same', {}],
  ['another amount', other],
])('a user who tries again with %s and then puts the phone away pays nothing hours later', async (_, chosen) => {
  await run(pay(answer(silent), payment()))
  const outcome = pay(answer(swallowed, notFound), payment(chosen))
  await vi.advanceTimersByTimeAsync(1000)
  vi.setSystemTime(Date.now() + 8 * 3_600_000)
  expect(await run(outcome)).toEqual({kind: 'notPaid'})
  expect(tellNothingPaid).toHaveBeenCalledOnce()
  expect(calls).toEqual(['ask id-1', 'ask id-1'])
})

test.each([
  ['the same', answer, {}],
  ['another card for the same sale', sale, {...other, id: 'id-1'}],
])(
  'a phone that sleeps during the price of a second attempt with %s leaves the end open',
  async (_, adapter, chosen) => {
    await run(pay(adapter(silent), payment()))
    await vi.advanceTimersByTimeAsync(60_000)
    const price = async () => {
      await pause(1000)
      vi.setSystemTime(Date.now() + 3 * 60_000)
      return 5000
    }
    const outcome = await run(pay(adapter({kind: 'nothing'}, notFound), payment({...chosen, price})))
    expect(outcome).toEqual({kind: 'running'})
    expect(calls.filter(call => !call.startsWith('ask'))).toEqual([])
  },
)

test.each<[string, number[], object, {sleep?: number; request?: number; hangs?: boolean}]>([
  ['the phone sleeps for seven seconds during the request', [0, 9000], paid, {sleep: 7000}],
  ['the phone sleeps for a minute during the request', [0, 62_000], paid, {sleep: 60_000}],
  ['the phone sleeps for hours during the request', [0], {kind: 'notPaid'}, {sleep: 8 * 3_600_000}],
  ['the response takes 16 s', [0, 11_500], paid, {request: 16_000}],
  ['each order hangs', [0, 15_500], {kind: 'running'}, {hangs: true}],
])(
  'an order that counts as a new one is repeated only right after the back end has denied the first: %s',
  async (_, orders, outcome, {sleep = 0, request = 500, hangs}) => {
    const sentAt: number[] = []
    const post = () => {
      const isFirst = sentAt.push(Date.now() - startedAt) === 1
      return hangs ? new Promise<never>(() => {}) : Promise.resolve(isFirst ? silent : paid)
    }
    let requests = 0
    // The second request comes right before the order would be repeated.
    const ask = () => pause(++requests === 2 ? request : 500).then(() => notFound)
    const end = pay({...sale(paid), seconds: 120, takesRepetitionAsNew: true, post, ask}, payment())
    await vi.advanceTimersByTimeAsync(1200)
    vi.setSystemTime(Date.now() + sleep)
    expect(await run(end)).toMatchObject(outcome)
    expect(sentAt).toEqual(orders.map(time => expect.closeTo(time, -2)))
  },
)

test.each([
  ['the same', {}],
  ['another card', other],
])(
  'a user who closes the app while such an order is under way, and then pays with %s, pays once',
  async (_, chosen) => {
    const orders: string[] = []
    const post = ({card}: Order) => (orders.push(card), new Promise<never>(() => {}))
    // The order arrives after 8 s.
    const ask = async () => (Date.now() < startedAt + 8000 ? notFound : paid)
    const adapter = {...sale(paid), seconds: 120, takesRepetitionAsNew: true as const, post, ask}
    void pay(adapter, payment({id: 'plan'}))
    await vi.advanceTimersByTimeAsync(2000)
    closeApp()
    expect(await run(pay(adapter, payment({id: 'plan', ...chosen})))).toMatchObject({kind: 'paid'})
    expect(orders).toEqual(['Visa'])
  },
)

test('an order without a response is repeated at growing intervals', async () => {
  const adapter = answer(silent, running)
  const silentToOrders = {...adapter, post: (order: Order, id: string) => adapter.post(order, id).then(() => silent)}
  expect(await run(pay(silentToOrders, payment()))).toEqual({kind: 'running'})
  const orders = times.filter((_, call) => calls[call]!.startsWith('Visa'))
  expect(orders).toEqual([0, 1000, 3000, 7000, 15_000])
})

test('a payment succeeds although the back end has accepted no orders for 24 seconds', async () => {
  const post = async () => (Date.now() - startedAt < 24_000 ? silent : paid)
  expect(await run(pay({...sale(unpaid), post}, payment()))).toMatchObject(paid)
})

test('a refusal after the time-out of its order still shows the reason, and no other order is sent meanwhile', async () => {
  const post = () => {
    calls.push('order')
    return pause(50_000).then(() => refused)
  }
  expect(await run(pay({...answer(running), seconds: 80, post}, payment()))).toEqual(refused)
  expect(calls.filter(call => call === 'order')).toHaveLength(1)
})

test('a back end that may take two minutes to accept an order has that time, even if it refuses the repeated one', async () => {
  const isAccepted = () => Date.now() - startedAt >= 100_000
  const slow = {
    ...answer(paid),
    seconds: 120,
    secondsToAccept: 120,
    post: () =>
      calls.push('order') > 1 ? Promise.resolve(repeated) : pause(100_000).then(() => ({kind: 'taken'}) as const),
    ask: async () => (isAccepted() ? paid : notFound),
  }
  expect(await run(pay(slow, payment()))).toMatchObject(paid)
  expect(calls).toEqual(['order', 'order'])
})

test('the state of a sale is first requested after a pause: before that it may be the end of an earlier try', async () => {
  await run(payOnce(sale(running, paid), payment()))
  expect(times).toEqual([0, 1000])
})

test('the time limit of the back end counts from its response', async () => {
  const post = () => pause(6000).then(() => ({kind: 'taken', seconds: 5}) as const)
  await run(pay({...answer(running), post}, payment()))
  expect(times.at(-1)).toBe(11_000)
})

test('a late response to the order still ends the payment', async () => {
  const late = new Promise<State>(resolve => setTimeout(() => resolve(paid), 60_000))
  const adapter = {...answer(running), seconds: 120, post: () => late}
  expect(await run(pay(adapter, payment()))).toMatchObject({kind: 'paid'})
})

test.each([
  ['an order', 50],
  ['a pause', 600],
  ['a request', 1250],
])('when the phone sets its clock back during %s, the wait ends all the same', async (_, ms) => {
  const {post, ask, ...adapter} = answer(silent, running, running)
  const slow = {
    ...adapter,
    post: (order: Order, id: string) => pause(100).then(() => post(order, id)),
    ask: (attempt: Parameters<NonNullable<typeof ask>>[0]) => pause(400).then(() => ask!(attempt)),
  }
  const begun = performance.now()
  const end = pay(slow, payment())
  await vi.advanceTimersByTimeAsync(ms)
  vi.setSystemTime(Date.now() - 3 * 3_600_000)
  expect(await run(end)).toMatchObject({kind: 'running'})
  expect(performance.now() - begun).toBeLessThan(35_000)
})

test.each<[string, Said, number]>([
  ['a minute', silent, 60_000],
  ['ten minutes', silent, 600_000],
  ['ten minutes', running, 600_000],
])(
  'after the phone has slept for %s during the payment, the connection has time to come back',
  async (_, first, ms) => {
    const end = pay({...sale(first, silent, silent, silent, paid), seconds: 120}, payment())
    await vi.advanceTimersByTimeAsync(500)
    vi.setSystemTime(Date.now() + ms)
    expect(await run(end)).toMatchObject(paid)
  },
)

test('no further request is sent once the back end has refused the session', async () => {
  const ask = async () => {
    calls.push('ask')
    noteRefusedSession()
    return silent
  }
  await run(pay({...answer(running), ask}, payment()))
  expect(calls).toEqual(['Visa id-1', 'ask'])
})

test('two taps are one payment; another choice waits for its turn', async () => {
  const adapter = answer(paid)
  const [first, second, third] = await run(
    Promise.all([pay(adapter, payment()), pay(adapter, payment()), pay(adapter, payment(other))]),
  )
  expect(first).toBe(second)
  expect(third).toMatchObject({kind: 'earlier', words: '$5.000'})
  expect(tellEarlierIsPaid).toHaveBeenCalledExactlyOnceWith('$5.000', false)
  expect(calls).toEqual(['Visa id-1'])
})

test('after a sign-out the payment never resolves, and sends nothing more', async () => {
  const heard = vi.fn()
  void pay(answer(running), payment()).then(heard)
  await vi.advanceTimersByTimeAsync(2500)
  const before = calls.length
  dropUser()
  await vi.runAllTimersAsync()
  expect(heard).not.toHaveBeenCalled()
  expect(calls).toHaveLength(before)
})

test.each<[string, number | undefined, number]>([
  ['has risen', 5001, 1],
  ['is not known', undefined, 0],
])('no order is sent if the price %s right before', async (_, price, told) => {
  expect(await run(pay(answer(paid), payment({price: async () => price})))).toEqual({kind: 'notPaid'})
  expect(calls).toEqual([])
  expect(tellTotalChanged).toHaveBeenCalledTimes(told)
})

test('the time in which the user reads about the price is not taken from the order', async () => {
  const price = async () => (await pause(60_000), 5000)
  expect(await run(pay(answer(silent, silent, silent, paid), payment({price})))).toMatchObject({kind: 'paid'})
})

test.each<[string, Said[], object, object, string[], unknown]>([
  ['was paid', [paid], {}, {kind: 'earlier', paid: {receipt: 'r'}}, ['ask id-1'], tellEarlierIsPaid],
  ['was paid, and another is chosen', [paid], other, {kind: 'earlier'}, ['ask id-1'], tellEarlierIsPaid],
  ['was refused', [refused, paid], {}, {kind: 'paid'}, ['ask id-1', 'Visa id-2'], undefined],
  ['never arrived, and still may', [notFound, paid], {}, {kind: 'paid'}, ['ask id-1', 'Visa id-1'], undefined],
  [
    'never arrived, and can no longer be repeated',
    [notFound, refused, notFound, notFound, paid],
    {},
    {kind: 'paid'},
    ['ask id-1', 'Visa id-1', 'ask id-1', 'ask id-1', 'Visa id-2'],
    undefined,
  ],
  ['is running, and another is chosen', [running], other, {kind: 'earlier'}, [], wantsAnother],
  ['never arrived, and another is chosen', [notFound], other, {kind: 'earlier'}, [], wantsAnother],
])(
  'after a restart, the state of an earlier payment is requested first: it %s',
  async (_, states, chosen, end, expected, tell) => {
    void pay(answer(swallowed), payment())
    await vi.advanceTimersByTimeAsync(1000)
    closeApp()
    expect(await run(pay(answer(...states), payment(chosen)))).toMatchObject(end)
    if (expected.length) expect(calls).toEqual(expected)
    else expect(calls).not.toContain('RedCompra id-2')
    const tellers: unknown[] = [tellEarlierIsPaid, tellEarlierIsRunning, wantsAnother]
    expect(tellers.filter(teller => vi.mocked(teller as () => void).mock.calls.length)).toEqual(tell ? [tell] : [])
  },
)

test.each<[string, State, number]>([
  ['after a minute when the back end does not know it', notFound, 60],
  ['after five minutes when the item is still not paid', unpaid, 300],
])('a lost order is shown as unpaid %s; until then one response answers the user', async (_, state, seconds) => {
  await run(pay(sale(silent), payment()))
  const {sentAt} = (await openPayments().find('cuenta:1'))!
  const ask = (later: number) => {
    vi.setSystemTime(sentAt + later * 1000)
    return run(askAgain(sale(state), 'cuenta:1'))
  }
  expect(await ask(seconds)).toEqual({kind: 'running'})
  expect(calls).toEqual(['ask id-1'])
  expect(await ask(seconds + 1)).toEqual({kind: 'notPaid'})
  expect(tellNothingPaid).toHaveBeenCalledOnce()
})

test('a sale that another phone has paid counts as paid, and the user is told the amount', async () => {
  const adapter = sale(refused, {...paid, total: 10_000} as State)
  expect(await run(payOnce(adapter, payment()))).toMatchObject({kind: 'paid', total: 10_000})
  expect(tellPaidOtherwise).toHaveBeenCalledExactlyOnceWith(10_000)
})

test.each<[string, Said[], Said[], object, number]>([
  ['another phone', [], [refused, paid], {}, 1],
  ['a lost order', [], [silent, notFound, repeated, paid], {}, 0],
  ['an order from before a restart', [running], [unpaid, repeated, unpaid, paid], {}, 0],
  ['the earlier card, after the bank has refused this one,', [silent], [unpaid, running, refused, paid], other, 1],
  ['the earlier card, because of which this one was refused,', [silent], [unpaid, repeated, notFound, paid], other, 1],
])('%s has paid the sale: only a user who would not expect it is told', async (_, earlier, states, chosen, told) => {
  if (earlier.length) await run(payOnce({...sale(...earlier), seconds: 5}, payment({id: 'venta'})))
  closeApp()
  expect(await run(payOnce(sale(...states), payment({...chosen, id: 'venta'})))).toMatchObject(paid)
  expect(tellPaidOtherwise).toHaveBeenCalledTimes(told)
})

test('a user who asks again reads that the sale is paid, even if it is unclear with which choice', async () => {
  await run(pay({...sale(silent), seconds: 5}, payment({id: 'venta'})))
  await run(pay({...sale(unpaid, silent, unpaid), seconds: 5}, payment({...other, id: 'venta'})))
  expect(await run(askAgain(sale(paid), 'cuenta:1'))).toMatchObject({kind: 'paid'})
  expect(tellNothingPaid).not.toHaveBeenCalled()
})

test('an earlier choice may have paid the sale while the phone slept: without a response, no refusal is shown', async () => {
  await run(pay({...sale(silent), seconds: 5}, payment({id: 'venta'})))
  await vi.advanceTimersByTimeAsync(60_000)
  const adapter = sale(unpaid, repeated, silent)
  const ask = vi.fn(adapter.ask!).mockImplementationOnce(async attempt => {
    const state = await adapter.ask!(attempt)
    vi.setSystemTime(Date.now() + 290_000)
    return state
  })
  expect(await run(pay({...adapter, ask}, payment({...other, id: 'venta'})))).toMatchObject({kind: 'running'})
  expect(calls).toContain('RedCompra venta')
})

test('a sale that was just paid with another choice is not offered for another attempt', async () => {
  const adapter = sale(paid)
  const [, second] = await run(Promise.all([payOnce(adapter, payment()), payOnce(adapter, payment(other))]))
  expect(second).toMatchObject({kind: 'paid', words: '$5.000'})
  expect(tellPaidOtherwise).toHaveBeenCalledExactlyOnceWith(5000)
  expect(tellEarlierIsPaid).not.toHaveBeenCalled()
})

test('the end of an earlier attempt is not taken for that of an order without a response', async () => {
  const adapter = sale(silent, refused, running, paid)
  expect(await run(payOnce(adapter, payment({id: 'venta'})))).toMatchObject({kind: 'paid'})
  expect(calls).toEqual(['Visa venta', 'ask venta', 'Visa venta', 'ask venta'])
})

test.each([25, -48])(
  '%i hours later "running" tells nothing: the user decides, and nothing is hidden from them',
  async hours => {
    await run(pay(answer(running), payment()))
    expect(await run(recall(answer(running), 'cuenta:1', {seconds: 0}))).toEqual({kind: 'running'})
    vi.setSystemTime(Date.now() + hours * 3_600_000)
    expect(await run(recall(answer(running), 'cuenta:1', {seconds: 0}))).toEqual({kind: 'givenUp'})
    vi.mocked(wantsAnother).mockResolvedValueOnce(true)
    const adapter = {...answer(running, paid), seconds: 0}
    expect(await run(pay(adapter, payment()))).toMatchObject({kind: 'paid'})
    expect(calls).toEqual(['ask id-1', 'Visa id-2'])
  },
)

test('after a day the state of a sale is requested until a response arrives, and then no longer', async () => {
  await run(payOnce(sale(running), payment()))
  vi.setSystemTime(Date.now() + 25 * 3_600_000)
  const adapter = sale(silent, running)
  // The first request gets no response.
  expect(await run(recall(adapter, 'cuenta:1'))).toEqual({kind: 'givenUp'})
  expect(await run(recall(adapter, 'cuenta:1'))).toEqual({kind: 'givenUp'})
  expect(await run(recall(adapter, 'cuenta:1'))).toEqual({kind: 'none'})
  expect(calls).toHaveLength(2)
})

test('a stored sale that is "taken" without a handle is sent again: an earlier version noted that of open tills, too', async () => {
  const sent = {sentAt: Date.now(), lost: 0, isTaken: true, handle: ''}
  await openPayments().keep({...payment({id: 'venta'}), ...sent})
  expect(await run(payOnce(sale(running, running, paid), payment({id: 'venta'})))).toMatchObject({kind: 'paid'})
  expect(calls).toEqual(['ask venta', 'Visa venta', 'ask venta'])
})

test('the same payment a month later is a new one: last month’s rent is not this month’s', async () => {
  await run(pay(answer(running), payment()))
  vi.setSystemTime(Date.now() + 30 * 24 * 3_600_000)
  expect(await run(pay(answer(paid), payment()))).toMatchObject({kind: 'earlier'})
  expect(tellEarlierIsPaid).toHaveBeenCalledExactlyOnceWith('$5.000', false)
})

test('last month’s bill is not this month’s, even if it looks the same', async () => {
  const bill = {isOnce: true} as const
  await run(pay({...answer(running), ...bill}, payment()))
  vi.setSystemTime(Date.now() + 30 * 24 * 3_600_000)
  expect(await run(pay({...answer(paid), ...bill}, payment()))).toMatchObject({kind: 'earlier'})
  expect(await run(pay({...answer(paid), ...bill}, payment()))).toMatchObject({kind: 'paid'})
  expect(calls).toEqual(['Visa id-3'])
})

test('where each order counts, a refusal is shown although an earlier order is unclear, which is still remembered', async () => {
  const {ask: _, ...points} = {...answer(silent, refused), idOf: 'none'} as const
  await run(pay(points, payment()))
  vi.mocked(wantsAnother).mockResolvedValueOnce(true)
  expect(await run(pay(points, payment()))).toEqual(refused)
  expect(await openPayments().find('cuenta:1')).toMatchObject({id: 'id-1'})
})

test.each<[string, Said[], string]>([
  ['was paid', [notFound, paid], 'ask id-1'],
  ['was refused', [notFound, refused], 'ask id-1'],
  // The back end refuses the repeated order because it is still processing the first one.
  ['is unclear, too', [notFound, silent, notFound, repeated, running], 'ask id-2'],
])('after another amount %s, the first payment is still remembered', async (_, states, asked) => {
  await run(pay(answer(silent), payment()))
  vi.mocked(wantsAnother).mockResolvedValueOnce(true)
  await run(pay(answer(...states), payment(other)))
  expect(calls.slice(0, 2)).toEqual(['ask id-1', 'RedCompra id-2'])
  closeApp()
  await run(recall(answer(running), 'cuenta:1', {seconds: 0}))
  expect(calls).toEqual([asked])
  expect(await run(pay(answer(paid), payment()))).toMatchObject({kind: 'earlier', paid: {receipt: 'r'}})
  expect(calls).toEqual([asked])
})

test.each<[string, boolean, string[]]>([
  ['repeats the first order', true, ['ask id-2', 'ask id-1', 'Visa id-1']],
  ['sends nothing', false, ['ask id-2']],
])(
  'after another amount is unclear, too, the first one is only paid if the user insists: it %s',
  async (_, insists, expected) => {
    await run(pay(answer(silent), payment()))
    vi.mocked(wantsAnother).mockResolvedValueOnce(true)
    await run(pay(answer(notFound, silent), payment(other)))
    vi.mocked(wantsAnother).mockResolvedValueOnce(insists)
    const end = await run(pay(answer(notFound, notFound, paid), payment()))
    expect(end).toMatchObject({kind: insists ? 'paid' : 'earlier'})
    expect(calls).toEqual(expected)
    expect(wantsAnother).toHaveBeenLastCalledWith('$9.000')
  },
)

test('a user who wants another payment is asked once, however many earlier ones are unclear', async () => {
  const third = {total: 7000, words: '$7.000', order: {card: 'Master'}}
  await run(pay(answer(silent), payment()))
  vi.mocked(wantsAnother).mockResolvedValue(true)
  await run(pay(answer(silent), payment(other)))
  vi.mocked(wantsAnother).mockClear()
  expect(await run(pay(answer(notFound, paid), payment(third)))).toMatchObject({kind: 'paid'})
  expect(wantsAnother).toHaveBeenCalledExactlyOnceWith('$9.000')
  vi.mocked(wantsAnother).mockReset()
})

test.each([
  ['is still followed', 0],
  ['was left unclear', 300_000],
])('the user decides about another amount after 30 s at most while the first payment %s', async (_, ms) => {
  const adapter = {...answer(running), seconds: 240}
  void pay(adapter, payment())
  await vi.advanceTimersByTimeAsync(ms + 500)
  void pay(adapter, payment(other))
  await vi.advanceTimersByTimeAsync(31_000)
  expect(wantsAnother).toHaveBeenCalledExactlyOnceWith('$5.000')
  await vi.runAllTimersAsync()
})

test('an open payment survives the sign-out, and only its own user can find it', async () => {
  signIn('1-9')
  await run(pay(answer(running), payment()))
  dropUser()
  signIn('2-7')
  expect(await run(recall(answer(paid), 'cuenta:1'))).toEqual({kind: 'none'})
  dropUser()
  signIn('1-9')
  expect(await run(recall(answer(paid), 'cuenta:1'))).toMatchObject({kind: 'paid', words: '$5.000'})
})

test('a payment that the user has seen in the history can be made again', async () => {
  await run(pay(answer(running), payment()))
  await endSeenPayments(['id-1'])
  await run(pay(answer(paid), payment()))
  expect(calls).toEqual(['Visa id-2'])
})

test('an entry of the history without an id ends no payment', async () => {
  await run(pay(answer(running), payment({id: ''})))
  await endSeenPayments([''])
  expect(await openPayments().find('cuenta:1')).toBeDefined()
})

test.each<[string, string[] | undefined, boolean, boolean]>([
  ['ends when the list covers it', ['movement'], true, true],
  ['stays open when the list is of another account or month', ['movement'], false, false],
  ['stays open when the list fails to load', undefined, true, false],
])('a paid payment without an id in the list %s', async (_, list, covers, isSeen) => {
  await run(pay(answer(running), payment()))
  await run(
    fetchShownPayments(
      answer(paid),
      'cuenta:',
      async () => list,
      () => covers,
    ),
  )
  await run(pay(answer(paid), payment()))
  expect(tellEarlierIsPaid).toHaveBeenCalledTimes(isSeen ? 0 : 1)
})

test('an order that never arrived is repeated under its id, even after the user has asked for its state', async () => {
  await run(pay({...answer(silent), seconds: 5}, payment()))
  vi.setSystemTime(Date.now() + 240_000)
  expect(await run(askAgain(answer(notFound), 'cuenta:1'))).toEqual({kind: 'notPaid'})
  expect(await run(pay(answer(notFound, paid), payment()))).toMatchObject({kind: 'paid'})
  expect(calls).toEqual(['ask id-1', 'Visa id-1'])
})

test('a waiting page still finds the end after the user has seen it elsewhere', async () => {
  await run(pay(answer(running), payment()))
  await endSeenPayments(['id-1'])
  expect(await run(askAgain(answer(paid), 'cuenta:1'))).toMatchObject({kind: 'paid'})
})

test('a refusal is shown although the till still waits', async () => {
  const adapter = sale(refused, running)
  expect(await run(payOnce(adapter, payment()))).toEqual(refused)
  expect(calls).toEqual(['Visa id-1', 'ask id-1'])
})

test('paying with another card does not wait for a lost order', async () => {
  await run(pay({...sale(silent), seconds: 5}, payment({id: 'venta'})))
  const begun = Date.now()
  expect(await run(payOnce(sale(notFound, running, paid), payment({...other, id: 'venta'})))).toMatchObject({
    kind: 'paid',
  })
  expect(calls).toEqual(['ask venta', 'RedCompra venta', 'ask venta'])
  expect(Date.now() - begun).toBeLessThan(3000)
})

test.each([0, 1000])(
  'recalling a payment returns no end once the user pays the same again, %i ms later',
  async later => {
    await run(pay(answer(running), payment()))
    const adapter = answer(paid)
    const heard = recall({...adapter, ask: async () => (await pause(3000), refused)}, 'cuenta:1')
    if (later) await vi.advanceTimersByTimeAsync(later)
    const paying = pay(adapter, payment(other))
    expect(await run(heard)).toEqual({kind: 'running'})
    expect(await paying).toMatchObject({kind: 'earlier', words: '$5.000'})
  },
)

test('no order is sent when the phone’s storage is full, and the user is told why', async () => {
  const write = vi.spyOn(secureDatabase, 'write').mockRejectedValue(new Error('full'))
  const adapter = answer(paid)
  expect(await run(pay(adapter, payment()))).toEqual({kind: 'notPaid'})
  expect(calls).toEqual([])
  expect(tellNoRoom).toHaveBeenCalledOnce()
  write.mockRestore()
  expect(await run(pay(adapter, payment()))).toMatchObject({kind: 'paid'})
})
