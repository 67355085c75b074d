/*
 * Runs `followPayment` on fake timers against a scripted `sendCourierPost`. `engine` sets the
 * answers, `follow` plays one attempt to its end, and `calls` and `ids` collect what was sent, so
 * a test can compare the order of starts and queries and count the payments behind them. Several
 * `follow` calls in one test stand for repeated tries by the same user. All tests share one order
 * id, so nothing kept about its payment may outlive a test.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {AmplitudService} from '../../../../platform/analytics'
import {dropUser} from '../../../../session/perUser'
import {sendCourierPost} from '../../courierApi'
import {followPayment} from './followPayment'
import type {ShipmentCheckout} from './ShipmentCheckout'

vi.mock('../../courierApi', () => ({sendCourierPost: vi.fn()}))
const logEvent = vi.mocked(AmplitudService.logEvent)

const checkout = {
  isPaidByReceiver: false,
  methodCode: 'ONECLICK',
  method: {code: 'card'},
  quote: {total: 3490, discount: 0, coupon: '', service: ''},
  draft: {
    bag: {orderId: '510000001', size: 'S', sizeLabel: ''},
    origin: {geolocation: []},
    destination: {place: {latitude: 0, longitude: 0}},
    sender: {},
    receiver: {},
    content: {value: '$1.500'},
  },
} as unknown as ShipmentCheckout

let calls: string[] = []
const ids = new Set<unknown>()

/** What the back end answers to one call after the other; the last answer stays. Nothing is an answer that was lost. */
function engine(...answers: (object | undefined)[]) {
  vi.mocked(sendCourierPost).mockImplementation((operation, body) => {
    // An operation with "inicio" in its name counts as a start, any other as a status query.
    calls.push(operation.includes('inicio') ? 'pay' : 'ask')
    ids.add(body.transaccion_id)
    // The last answer is never shifted out: `engine(accepted, undefined)` accepts the start and
    // loses every query after it.
    const answer = answers.length > 1 ? answers.shift() : answers[0]
    return Promise.resolve({hasError: !answer, jsonResponse: answer ?? {}} as never)
  })
}

async function follow() {
  // Not awaited yet: the waits between queries only end when the fake timers run, so awaiting here
  // would hang.
  const payment = followPayment(checkout, {}, () => {})
  await vi.runAllTimersAsync()
  return (await payment).end
}

beforeEach(() => {
  vi.useFakeTimers()
  logEvent.mockClear()
  calls = []
  ids.clear()
})
afterEach(() => {
  dropUser()
  vi.useRealTimers()
})

const accepted = {statusCode: '200', data: {}}
const pending = {statusCode: '206'}
const unknown = {statusCode: '404'}

test('a lost answer is followed up; what never arrived is sent again under the same id', async () => {
  // Start lost, query finds nothing (404), start sent again and accepted, query still pending
  // (206), query paid (200).
  engine(undefined, unknown, accepted, pending, accepted)
  expect(await follow()).toMatchObject({kind: 'paid'})
  expect(calls).toEqual(['pay', 'ask', 'pay', 'ask', 'ask'])
  expect(ids.size).toBe(1)
})

// In the last case every answer is lost, so the event goes out at the end with an empty answer.
test.each([
  ['OK', [undefined, pending, accepted]],
  ['OK', [undefined, unknown, accepted, accepted]],
  ['', [undefined]],
])('how a lost start went is reported once, as "%s", when it is known', async (answer, answers) => {
  engine(...answers)
  await follow()
  expect(logEvent.mock.calls).toEqual([['respuestaPago', expect.objectContaining({respuesta_pago: answer})]])
})

test('without a clear end nobody pays anew: the next try asks for the same payment', async () => {
  engine(accepted, undefined)
  expect(await follow()).toEqual({kind: 'silent'})
  // Two silent queries are tolerated; the third ends the attempt.
  expect(calls).toEqual(['pay', 'ask', 'ask', 'ask'])
  engine(pending)
  expect(await follow()).toEqual({kind: 'running'})
  engine(accepted)
  expect(await follow()).toMatchObject({kind: 'paid'})
  expect(calls.filter(call => call === 'pay')).toHaveLength(1)
  expect(ids.size).toBe(1)
})

test.each([
  [{statusCode: '409', userMessage: 'No'}, accepted, 'notStarted'],
  [accepted, {statusCode: '200', data: {response_code: 1, user_message: 'No'}}, 'noBalance'],
  [accepted, {statusCode: '200', data: {response_code: 2, user_message: 'No'}}, 'declined'],
])('a refusal allows another payment: %j, %j', async (start, state, reason) => {
  engine(start, state)
  expect(await follow()).toEqual({kind: 'refused', refusal: {reason, message: 'No'}})
  // The refusal closed the first payment, so this try starts another under a second id.
  engine(accepted)
  expect(await follow()).toMatchObject({kind: 'paid'})
  expect(ids.size).toBe(2)
})
