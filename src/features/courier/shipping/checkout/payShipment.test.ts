/*
 * Runs `payShipment` with the network mocked at `signedJsonPost`, so the payment logic and the
 * shipment adapter beneath it are exercised too. `engine` scripts the responses, and `pay` makes
 * one attempt and returns the routes and result pages it led to. `calls` and `ids` gather the
 * requests over all attempts of a test, which shows whether a retry continued the old payment or
 * began a new one. The last test replaces the page handle to act out a user who leaves the
 * checkout during the PIN check.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {returnToRoute} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {ask} from '@/design/questions'
import {signedJsonPost} from '@/network/apiClient'
import {AmplitudService} from '@/platform/analytics'
import {dropUser} from '@/session/perUser'
import {authoriseMethod} from '@/features/payments'
import {payShipment} from './payShipment'
import type {ShipmentCheckout} from './ShipmentCheckout'

vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('@/design/questions', () => ({ask: vi.fn(() => ({close() {}}))}))
vi.mock('@/features/payments', () => ({authoriseMethod: vi.fn()}))
vi.mock('@/features/wallet', () => ({refreshBalanceIfUnlocked: vi.fn()}))
vi.mock('../../tracking/openTracking', () => ({openTrackingList: vi.fn()}))
vi.mock('../returnToCourierHome', () => ({returnToCourierHome: vi.fn()}))
vi.mock('./changePaymentMethod', () => ({tellWalletIsClosed: vi.fn()}))
/**
 * Hoisted because `vi.mock` factories move above ordinary declarations. Keeping the object also
 * lets `pay` see which pages were shown.
 */
const pages = vi.hoisted(() => ({
  showConnectionLost: vi.fn(),
  showInsufficientBalance: vi.fn(),
  showNotApproved: vi.fn(),
  showPaymentError: vi.fn(),
  showPaymentTimeout: vi.fn(),
  showStartFailure: vi.fn(),
}))
vi.mock('./resultPages', () => pages)
const logEvent = vi.mocked(AmplitudService.logEvent)

const checkout = {
  isPaidByReceiver: false,
  methodCode: 'ONECLICK',
  method: {code: 'card', name: 'Visa', kind: 'oneclick'},
  quote: {total: 3490, discount: 0, coupon: '', service: ''},
  draft: {
    bag: {orderId: '510000001', size: 'S', sizeLabel: ''},
    origin: {geolocation: []},
    destination: {place: {latitude: 0, longitude: 0}},
    sender: {},
    receiver: {},
    content: {value: '$1.500'},
  },
  // Does nothing, so `isPaying` stays unset and one checkout object can serve several attempts.
  setPaying() {},
  async refreshPrice() {},
} as unknown as ShipmentCheckout

let calls: string[] = []
const ids = new Set<unknown>()

const names: Record<string, string> = {
  motorpagoenvios_inicio_post: 'pay',
  envios_estadoconsulta_get: 'ask',
  envios_detalletransaccion_get: 'look up',
}

/** The back end's responses, one for each call. The last one is repeated, and `undefined` is a lost response. */
function engine(...answers: (object | undefined)[]) {
  vi.mocked(signedJsonPost).mockImplementation((_request, _path, {tipoTransaccion, body}) => {
    calls.push(names[String(tipoTransaccion)]!)
    ids.add((body as {transaccion_id: string}).transaccion_id)
    // `shift` is skipped for the last answer, so a script need not know how many queries follow.
    const answer = answers.length > 1 ? answers.shift() : answers[0]
    // A lost response resolves with `hasError` and status 0; it does not reject.
    return Promise.resolve({hasError: !answer, statusCode: answer ? 200 : 0, jsonResponse: answer ?? {}} as never)
  })
}

/** Pays, and returns the pages that show the result. */
async function pay() {
  // Clears the recorded calls but keeps implementations, which matters because `engine` has been
  // set up before this.
  vi.clearAllMocks()
  const payment = payShipment(checkout)
  await vi.runAllTimersAsync()
  await payment
  // Routes come first, then page names, so `['/nimbo/envio/listo']` also proves that no failure
  // page was shown.
  const paid = vi.mocked(returnToRoute).mock.calls.map(([route]) => route)
  const others = Object.entries(pages).filter(([, show]) => show.mock.calls.length)
  return [...paid, ...others.map(([name]) => name)]
}

beforeEach(() => {
  vi.useFakeTimers()
  calls = []
  ids.clear()
})
afterEach(() => {
  dropUser()
  vi.useRealTimers()
})

const parts = ['emitter', 'receiver', 'origin', 'destination', 'shipping']
const accepted = {statusCode: '200', data: {}}
const details = {
  statusCode: '200',
  data: {
    envios: {monto: 3490, envios_data: [{orderId: '510000001', ...Object.fromEntries(parts.map(part => [part, {}]))}]},
  },
}
const pending = {statusCode: '206'}
const unknown = {statusCode: '404'}
const isPaid = ['/nimbo/envio/listo']

const received = 'Ya recibimos esta transacción'

// After a lost start, a "200" from the status query alone does not settle it: the transaction is
// looked up first. In the second case that finds nothing (404), so the order is sent again under
// the same id. In the last case the repetition is refused with 409, yet the query and the details
// show that the first order had arrived. The payment ends as paid, while the event keeps the
// refusal's message, which was the first answer known.
test.each([
  ['never arrived', [undefined, unknown, accepted, accepted], 'pay, ask, pay, ask', 'OK'],
  [
    'never arrived, and "200" is said of it all the same',
    [undefined, accepted, unknown, accepted],
    'pay, ask, look up, pay, ask',
    'OK',
  ],
  ['was paid', [undefined, accepted, details], 'pay, ask, look up', 'OK'],
  [
    'arrived late, and its repetition is refused',
    [undefined, unknown, {statusCode: '409', userMessage: received}, accepted, details],
    'pay, ask, pay, ask, look up',
    received,
  ],
])(
  'an order without a response that %s ends as paid, and its start is reported once',
  async (_, answers, sent, start) => {
    engine(...answers)
    expect(await pay()).toEqual(isPaid)
    expect(calls.join(', ')).toBe(sent)
    expect(ids.size).toBe(1)
    expect(logEvent.mock.calls).toEqual([['respuestaPago', expect.objectContaining({respuesta_pago: start})]])
  },
)

test('while the result is unknown no second order is sent: the next attempt queries the same payment', async () => {
  // The start is accepted and every query is lost, so the payment stays open for the attempts
  // below.
  engine(accepted, undefined)
  expect(await pay()).toEqual(['showConnectionLost'])
  // Each query says "still pending" until the questions run out, which leads to the timeout page
  // and not to the lost connection page.
  engine(pending)
  expect(await pay()).toEqual(['showPaymentTimeout'])
  // The code of a refusal is missing.
  engine({statusCode: '200', data: {user_message: 'Tu banco rechazó el pago'}})
  // A message without a `response_code` counts neither as approval nor as refusal, so the payment
  // stays open and the message is passed to the page.
  expect(await pay()).toEqual(['showPaymentTimeout'])
  expect(pages.showPaymentTimeout).toHaveBeenCalledWith('Tu banco rechazó el pago')
  engine(accepted)
  expect(await pay()).toEqual(isPaid)
  // Four attempts, but a single start under a single id.
  expect(calls.filter(call => call === 'pay')).toHaveLength(1)
  expect(ids.size).toBe(1)
})

test('an approved payment may have no data', async () => {
  engine(accepted, {statusCode: '200', data: null})
  expect(await pay()).toEqual(isPaid)
})

test.each([
  [{statusCode: '409', userMessage: 'No'}, accepted, 'showStartFailure'],
  [accepted, {statusCode: '200', data: {response_code: 1, user_message: 'No'}}, 'showInsufficientBalance'],
  [accepted, {statusCode: '200', data: {response_code: 2, user_message: 'No'}}, 'showNotApproved'],
])('a refusal allows another payment: %j, %j', async (start, state, page) => {
  engine(start, state)
  expect(await pay()).toEqual([page])
  engine(accepted)
  expect(await pay()).toEqual(isPaid)
  // One id for the refused payment and one for the payment after it.
  expect(ids.size).toBe(2)
})

test('a user who follows a link while their PIN is checked stays there, and sees the result when they return', async () => {
  vi.clearAllMocks()
  engine(accepted)
  const link = pageInFront()
  let comeBack = () => {}
  // Stays pending until `comeBack` is called, as if the user were still on the linked page.
  const isBack = new Promise<boolean>(resolve => (comeBack = () => resolve(true)))
  const checkoutPage = {isInFront: true, isBackInFront: () => isBack}
  // `payShipment` takes its page handle before the PIN check, so it gets this one; the mock below
  // then puts the link's page in front.
  vi.mocked(pageInFront).mockReturnValue(checkoutPage as never)
  vi.mocked(authoriseMethod).mockImplementation(async () => {
    checkoutPage.isInFront = false
    vi.mocked(pageInFront).mockReturnValue(link)
    return {wallet: {}} as never
  })
  const method = {code: 'wallet', name: 'Orvel Pay', kind: 'wallet'}
  // Inherits everything from `checkout` and overrides only the method, because only a wallet goes
  // through `authoriseMethod`.
  const payment = payShipment(Object.create(checkout, {method: {value: method}}) as ShipmentCheckout)
  await vi.runAllTimersAsync()
  // The payment runs to its end in the background, but no waiting page and no route may cover the
  // page the user is on.
  expect(calls).toEqual(['pay', 'ask'])
  expect(ask).not.toHaveBeenCalled()
  expect(returnToRoute).not.toHaveBeenCalled()

  comeBack()
  // Also runs the pause during which the approval page is shown.
  await vi.runAllTimersAsync()
  await payment
  expect(vi.mocked(returnToRoute).mock.calls[0]?.[0]).toBe('/nimbo/envio/listo')
})
