/*
 * Runs `orderAdapter` through `pay`, with `createOrder` and `queryOrder` mocked, to check how a
 * sequence of answers from the store becomes an outcome. `place` starts a payment and lets the
 * fake timers run out, so repeated requests and waiting take no real time. Each test sets the
 * answers to creating and to querying separately, because an order may have arrived although its
 * creation got no response.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {dropUser} from '@/session/perUser'
import {tellEarlierIsPaid} from '@/session/payments/paymentMessages'
import {createOrder, queryOrder} from '../storeApi'
import {pay} from '@/session/payments/payment'
import {orderAdapter} from './orderAdapter'

// Vitest moves these mocks above the imports, so the adapter already receives the mocked functions
// when it loads.
vi.mock('../storeApi', () => ({createOrder: vi.fn(), queryOrder: vi.fn()}))
vi.mock('../storeEvents', () => ({logError: vi.fn()}))

beforeEach(() => void vi.useFakeTimers())
// Resetting also removes answers that a test queued but did not use. `dropUser` keeps what one
// user's payment left behind from reaching the next test.
afterEach(() => {
  vi.useRealTimers()
  vi.resetAllMocks()
  dropUser()
})

/**
 * `lost` stands for a request without a response, `refused` for a rejection with a code, and
 * `state` for an answer about an order.
 */
const lost = {kind: 'lost', status: -1} as const
const refused = (code: string, message = '') => ({kind: 'refused', code, message, details: {}}) as const
const state = (estado: string, userMessage = '') => ({kind: 'answer', data: {estado, pedido: {userMessage}}}) as const

const tell = vi.fn()
/**
 * `what` names the store and stays the same for all ids, so a second call with another id can
 * still find the payment of the first.
 */
async function place(id = 'T1') {
  const outcome = pay(orderAdapter, {
    what: 'pedido:60001',
    id,
    order: {body: {}},
    total: 1100,
    words: '$1.100, 1 Agua',
    price: 'fixed',
    // Passes on messages of open states only; empty ones are dropped.
    onState: state => state.kind === 'nothing' && state.message && tell(state.message),
  })
  // The outcome is awaited after the timers have run. Awaiting it first would hang, since fake
  // time does not advance by itself.
  await vi.runAllTimersAsync()
  return outcome
}

// "Sin cupo" arrives with the final state and becomes the refusal, so `tell` hears only
// "Validando".
test('an order is queried until its end, and its messages are passed on', async () => {
  vi.mocked(createOrder).mockResolvedValue({kind: 'answer', data: true})
  vi.mocked(queryOrder)
    .mockResolvedValueOnce(state('EN_CURSO', 'Validando'))
    .mockResolvedValueOnce(state('TERMINADO_NOK', 'Sin cupo'))
  expect(await place()).toEqual({kind: 'refused', refusal: 'Sin cupo'})
  expect(tell).toHaveBeenCalledExactlyOnceWith('Validando')
})

// The answer has no `pedido` at all, which `readMessage` turns into an empty message.
test('a refused order needs no message', async () => {
  vi.mocked(createOrder).mockResolvedValue({kind: 'answer', data: true})
  vi.mocked(queryOrder).mockResolvedValue({kind: 'answer', data: {estado: 'TERMINADO_NOK'}})
  expect(await place()).toEqual({kind: 'refused', refusal: ''})
})

// Creating the order gets no response, so the query alone proves the payment. The expectation
// names only the id, because the receipt can't be relied on to contain an order.
test('a paid order counts as paid when its receipt can’t be read', async () => {
  vi.mocked(createOrder).mockResolvedValue(lost)
  vi.mocked(queryOrder).mockResolvedValue(state('TERMINADO_OK'))
  expect(await place()).toMatchObject({kind: 'paid', receipt: {id: 'T1'}})
})

// The 404 after the lost request leads to the second sending. Its 409 then ends the payment, as
// the store still knows no such order.
test('an order that never arrived is sent again; one that the store rejects is refused at once', async () => {
  vi.mocked(createOrder).mockResolvedValueOnce(lost).mockResolvedValueOnce(refused('409', 'Se agotó'))
  vi.mocked(queryOrder).mockResolvedValue(refused('404'))
  expect(await place()).toEqual({kind: 'refused', refusal: 'Se agotó'})
  expect(createOrder).toHaveBeenCalledTimes(2)
})

// The second sending gets a 409 as in the previous test, but here the next query finds a paid
// order, and that outweighs the refusal.
test('a repeated order that is turned down because the first one has arrived is paid', async () => {
  vi.mocked(createOrder).mockResolvedValueOnce(lost).mockResolvedValue(refused('409', 'Ya recibimos este pedido'))
  vi.mocked(queryOrder).mockResolvedValueOnce(refused('404')).mockResolvedValue(state('TERMINADO_OK'))
  expect(await place()).toMatchObject({kind: 'paid', receipt: {id: 'T1'}})
})

// Neither answer says that the order exists: without `estado`, `isInProcess` is false, and a
// refusal without a code proves nothing either.
test.each([
  ['an answer without data', {kind: 'answer', data: {}}],
  ['a refusal without a code', refused('')],
] as const)('as long as an order has no response it is sent again, also when its state is %s', async (_, told) => {
  vi.mocked(createOrder).mockResolvedValueOnce(lost).mockResolvedValue({kind: 'answer', data: true})
  vi.mocked(queryOrder).mockResolvedValueOnce(told).mockResolvedValue(state('TERMINADO_OK'))
  expect(await place()).toMatchObject({kind: 'paid'})
  expect(createOrder).toHaveBeenCalledTimes(2)
})

// The seven calls include the first one. The result is `running` and not `refused`, since no
// answer has settled the payment.
test('an order that the store can’t take is not repeated for minutes', async () => {
  vi.mocked(createOrder).mockResolvedValue(lost)
  vi.mocked(queryOrder).mockResolvedValue(refused('404'))
  expect(await place()).toMatchObject({kind: 'running'})
  expect(createOrder).toHaveBeenCalledTimes(7)
})

test.each([
  ['no answers', lost],
  ['an ended session', {...refused('401'), isSignedOut: true}],
])('with %s the end stays open, and the next attempt begins with a query', async (_, trouble) => {
  vi.mocked(createOrder).mockResolvedValue(trouble)
  vi.mocked(queryOrder).mockResolvedValue(trouble)
  expect(await place()).toMatchObject({kind: 'running'})
  // Limits how many queries one open payment may cause.
  expect(vi.mocked(queryOrder).mock.calls.length).toBeLessThan(50)
  // Clears the recorded calls, so that the last expectation counts only those of the second
  // attempt.
  vi.mocked(createOrder).mockClear()
  vi.mocked(queryOrder).mockResolvedValue(state('TERMINADO_OK'))
  expect(await place()).toMatchObject({kind: 'earlier', paid: {receipt: {id: 'T1'}}})
  expect(createOrder).not.toHaveBeenCalled()
})

// The new cart has the id `T2`, but the words are those of the first payment, and no second order
// is created.
test('after a restart a user with a new cart first reads that the previous order was paid', async () => {
  vi.mocked(createOrder).mockResolvedValue(lost)
  vi.mocked(queryOrder).mockResolvedValue(lost)
  await place()
  vi.mocked(createOrder).mockClear()
  vi.mocked(queryOrder).mockResolvedValue(state('TERMINADO_OK'))
  expect(await place('T2')).toMatchObject({kind: 'earlier', words: '$1.100, 1 Agua'})
  expect(tellEarlierIsPaid).toHaveBeenCalledOnce()
  expect(createOrder).not.toHaveBeenCalled()
})
