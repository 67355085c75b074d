/*
 * Runs the island adapter through payOnce against a simulated payment engine, and checks when an
 * order is sent again, when a refusal ends the payment and how long the wait lasts. Fake timers
 * let the polling run without real delays.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {dropUser} from '@/session/perUser'
import {payOnce} from '@/session/payments/payment'
import {islandAdapter} from './islandAdapter'

beforeEach(() => void vi.useFakeTimers())
// The tests pay the same sale id, so the state kept per user is dropped after each.
afterEach(() => {
  vi.useRealTimers()
  dropUser()
})

/**
 * The outer statusCode stays '200'; the inner status_code is what varies. Extra fields such as
 * user_message go beside data.
 */
const answer = (status_code: string, data = {}, more = {}) =>
  new Response(JSON.stringify({statusCode: '200', data: {status_code, data, ...more}}))

/**
 * Starts the payment without awaiting it, because it can only finish once the fake timers have
 * been run.
 */
async function pay() {
  const outcome = payOnce(islandAdapter, {
    what: 'isla:isla-1',
    id: 'isla-1',
    order: {body: {}, company: 'ORVELCOMBUSTIBLE', receipt: 'pos-1'},
    total: 5000,
    words: '$5.000',
    price: 'fixed',
  })
  await vi.runAllTimersAsync()
  return outcome
}

test.each([
  ['did not arrive is sent again', false, 2],
  ['arrived, though its answer was lost, is only asked for', true, 1],
])('an order that %s', async (_, arrives, orders) => {
  const sent: string[] = []
  let isKnown = false
  vi.stubGlobal('fetch', async (_url: string, {body}: {body: string}) => {
    const {tipoTransaccion} = JSON.parse(body)
    sent.push(tipoTransaccion)
    if (tipoTransaccion === 'motorpagoorvelapp_consultaapp_get') {
      return isKnown ? answer('200', {estado_cierre: 'CERRADA_OK'}) : answer('400')
    }
    const isFirst = sent.length === 1
    // Set before the failure is thrown. If the order arrives, status requests find it although the
    // sender saw an error; otherwise only a second order makes it known.
    isKnown = arrives || !isFirst
    if (isFirst) throw new TypeError('Network request failed')
    return answer('200', {tiempo_caducidad: 60})
  })
  const outcome = await pay()
  expect(outcome).toMatchObject({kind: 'paid', receipt: {idTransaccion: 'pos-1'}})
  expect(sent.filter(kind => kind === 'motorpagoorvelapp_iniciapago_post')).toHaveLength(orders)
})

// The first two cases are refused by their code, the last two by their closing state, which may be
// in lower case.
test.each([
  ['400', ''],
  ['500', ''],
  ['200', 'CERRADA_NOK'],
  ['200', 'rechazada'],
])('a payment that was accepted and then refused with %s %s is reported at once', async (code, estado_cierre) => {
  vi.stubGlobal('fetch', async (_url: string, {body}: {body: string}) =>
    JSON.parse(body).tipoTransaccion === 'motorpagoorvelapp_consultaapp_get'
      ? answer(code, {estado_cierre})
      : answer('201'),
  )
  expect(await pay()).toMatchObject({kind: 'refused'})
})

// A 400 counts as a refusal in the test above, but not here, where no order was accepted.
test.each([
  ['400', {}],
  ['404', {user_message: 'No encontramos este pago.'}],
])('the wait ends if the payment engine accepts no orders and responds %s to status requests', async (code, more) => {
  const begun = Date.now()
  vi.stubGlobal('fetch', async (_url: string, {body}: {body: string}) =>
    JSON.parse(body).tipoTransaccion === 'motorpagoorvelapp_consultaapp_get'
      ? answer(code, {}, more)
      : new Response('', {status: 502}),
  )
  // Without a message: the page says that the payment is in process.
  expect(await pay()).toEqual({kind: 'running'})
  // Measured on the fake clock: the adapter's 60 seconds and some margin.
  expect(Date.now() - begun).toBeLessThan(70_000)
})
