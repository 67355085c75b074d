/*
 * Tests the polling for a result, the cart's rules and the result heading without a network or a
 * screen. Polling runs on a fake clock, so its waits take no real time.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {ScannedOrder} from './admissionApi'
import {awaitAdmission} from './awaitAdmission'
import {admissionHeading} from './admissionHeading'
import {SelfAdmission} from './SelfAdmission'

// The polling cases pass in their own `fetchStatus`; this mock keeps the real module from being
// loaded.
vi.mock('./admissionApi', () => ({fetchAdmissionStatus: vi.fn()}))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

type Status = 'done' | 'pending' | 'silent' | 'failed'
const times = (count: number, status: Status): Status[] => Array(count).fill(status)

// The last number is how often the status is asked: 31 at most, so a `done` after 30 `pending`
// still counts. The third `silent`, here the second in a row, gives up before the `done` behind
// it, and `failed` ends at once.
test.each([
  [[...times(30, 'pending'), 'done'], 'done', 31],
  [times(40, 'pending'), 'gaveUp', 31],
  [['silent', 'pending', 'silent', 'done'], 'done', 4],
  [['silent', 'pending', 'silent', 'silent', 'done'], 'gaveUp', 4],
  [['pending', 'failed', 'done'], 'failed', 2],
] satisfies [Status[], string, number][])('%j ends as %s', async (answers, end, asked) => {
  const fetchStatus = vi.fn(async () => answers.shift()!)
  const admission = awaitAdmission('id', fetchStatus)
  // Has to run between starting and awaiting, since the fake clock stands still by itself.
  await vi.runAllTimersAsync()
  expect(await admission).toBe(end)
  expect(fetchStatus).toHaveBeenCalledTimes(asked)
})

/**
 * The scanned code differs from the number, so `has` can be tested with both 1 and 01.
 */
const order = (orderId: string, shipmentSize = 1): ScannedOrder => ({orderId, shipmentSize, scannedCode: `0${orderId}`})

test('a cart contains up to ten parcels, each once, and has a new id after each change', () => {
  const cart = new SelfAdmission()
  cart.start(order('1'), 'B1')
  const id = cart.transactionId
  expect([cart.has('1'), cart.has('01'), cart.has('2')]).toEqual([true, true, false])
  for (let number = 2; number <= 10; number++) cart.add(order(String(number)))
  expect(cart.isFull).toBe(true)
  cart.remove(order('4'))
  expect([cart.isFull, cart.orders.length, cart.transactionId === id]).toEqual([false, 9, false])
})

test('a parcel that is removed after a lost response and scanned again counts once', () => {
  const cart = new SelfAdmission()
  cart.start(order('1'), 'B1')
  cart.add(order('2'))
  cart.noteSent()
  cart.remove(order('1'))
  cart.remove(order('2'))
  cart.add(order('1'))
  cart.noteSent()
  // Parcel 2 stays although it left the cart, because it was sent. Parcel 1 was sent twice, so its
  // old entry gives way to one at the end.
  expect(cart.sentOrders).toEqual([order('2'), order('1')])
})

// The admitted title counts packages, so one order of size 3 gives 3, while the refused titles
// depend on the number of orders.
test.each([
  [[order('1', 3)], [], '¡Listo! Deposita tus 3 paquetes en el buzón'],
  [[order('1', 0)], [], '¡Listo! Deposita tu paquete en el buzón'],
  [[order('1')], [order('2')], 'Algunas de tus OS no fueron admitidas'],
  [[], [order('1')], '¡Tuvimos problemas! tu OS no puede ser admitida'],
  [[], [order('1'), order('2')], '¡Tuvimos problemas! tus OS no pueden ser admitidas'],
])('the title for the admitted parcels %j and the rejected ones %j', (admitted, notAdmitted, heading) =>
  expect(admissionHeading({admitted, notAdmitted})).toBe(heading),
)
