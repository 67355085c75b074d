/*
 * Tests `QrPayment` from reading the sale to the end of the payment, with the network, the wallet
 * and the coupon reminder mocked. `checkout` builds a payment and reads it, after which each test
 * steers the next responses and checks the step, the total or the orders sent. The user's payment
 * methods are shared state outside the payment, so they are set before each test and dropped after
 * it.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Answer} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {dropUser} from '@/session/perUser'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {authoriseWalletPayments} from '@/features/wallet'
import {askSalePrice, type SalePreauthorization} from '../checkout/preauthoriseSale'
import {remindOfCoupons} from '../checkout/remindOfCoupons'
import {askQrPayment, fetchQrSale, sendQrPayment} from './qrApi'
import {QrPayment} from './QrPayment'
import type {QrSale} from './qrSale'

// These mocks have no response of their own: a test must set one before the payment calls them.
vi.mock('./qrApi', () => ({fetchQrSale: vi.fn(), sendQrPayment: vi.fn(), askQrPayment: vi.fn()}))
vi.mock('./qrEvents')
vi.mock('../checkout/preauthoriseSale', () => ({askSalePrice: vi.fn()}))
// Resolves to `true`, so `pay` goes on past the reminder unless a test says otherwise.
vi.mock('../checkout/remindOfCoupons', () => ({remindOfCoupons: vi.fn(async () => true)}))
// The refresh reports a failure, so `read` works with the methods that the test has put into
// `userDataState`.
vi.mock('@/session/paymentMethods/fetchPaymentMethods', () => ({fetchPaymentMethods: vi.fn(async () => false)}))
vi.mock('@/session/refreshCampaigns', () => ({refreshCampaigns: vi.fn()}))
vi.mock('@/features/wallet', () => ({
  requireWallet: vi.fn(async () => true),
  authoriseWalletPayments: vi.fn(),
}))

const method = (code: string, kind: PaymentMethod['kind']): PaymentMethod => ({
  code,
  kind,
  description: '',
  lastDigits: '',
  name: '',
  favouriteSince: '1970-01-01 00:00:00',
})
const card = method('tarjeta', 'oneclick')
const wallet = method('1', 'wallet')

/**
 * Holds just the fields these tests need, hence the cast. The amounts fit together: 9000 less the
 * merchant's 500 is 8500. With `autorizador_fidelidad: false` no price is requested, and the total
 * is that 8500.
 */
const sale = (changes: Partial<QrSale['data_configuracion']> = {}) =>
  ({
    qr_id: 'q1',
    transaccion_id: 'T1',
    data_configuracion: {
      autorizador_fidelidad: true,
      pago_autorizador_billetera: true,
      pago_autorizador_oneclick: true,
      pago_autorizador_banes: false,
      ...changes,
    },
    data_venta: {monto_venta: 9000, total_pago: 8500, monto_descuento_comercio: 500, productos: []},
    data_comercio: {fidelidad_codigo_empresa: 'FALBO'},
  }) as unknown as QrSale

/**
 * The state '1' makes `pay` show the coupon reminder first.
 */
const priced = (due: number): Answer<SalePreauthorization> => ({
  kind: 'answer',
  data: {total: 9000, due, coupons: [], couponState: '1'},
})

/**
 * Waits for the sale but not for its price: `read` opens the checkout, which starts the price
 * request without awaiting it.
 */
async function checkout(changes?: Parameters<typeof sale>[0]) {
  vi.mocked(fetchQrSale).mockResolvedValue({sale: sale(changes)})
  const payment = new QrPayment('q1', false)
  await payment.read()
  return payment
}

beforeEach(() => {
  userDataState.setPaymentMethods([card, wallet])
  // Set anew each time, because `clearAllMocks` forgets the calls but keeps a response that an
  // earlier test has set.
  vi.mocked(askSalePrice).mockResolvedValue(priced(8000))
})
afterEach(() => {
  // One test below switches to fake timers, which would otherwise stay on for the tests after it.
  vi.useRealTimers()
  vi.clearAllMocks()
  userDataState.forget()
  dropUser()
})

test('the price of an earlier choice is never shown for a later one', async () => {
  const payment = await checkout()
  const answers: ((price: Answer<SalePreauthorization>) => void)[] = []
  // Collects the resolvers, so the test decides in which order the requests are answered.
  vi.mocked(askSalePrice).mockImplementation(() => new Promise(resolve => answers.push(resolve)))
  const choices = [payment.choose(wallet), payment.choose(card)]
  answers[1]!(priced(7000))
  // The earlier choice is answered last, with 1. If late answers counted, the total would be 1
  // instead of 7000.
  answers[0]!(priced(1))
  await Promise.all(choices)
  expect(payment.total).toBe(7000)

  const failed = payment.askPrice()
  // The 7000 is still stored, but belongs to the state before this request, so the total must
  // become unknown.
  answers[2]!({kind: 'lost'})
  await failed
  expect(payment).toMatchObject({total: undefined, hasPriceFailed: true})
})

test('a user who left during the price request can load the price when the browser opens the page again', async () => {
  // Never settles, so the price is still pending when the user leaves. It must be set before
  // `checkout`, which already sends the request.
  vi.mocked(askSalePrice).mockReturnValueOnce(new Promise(() => {}))
  const payment = await checkout()
  payment.leave()
  expect(payment).toMatchObject({total: undefined, isPricing: false, hasPriceFailed: true})
})

test('nothing follows a sale that arrives after the user has left', async () => {
  // Replaced by the promise's resolver as soon as `read` calls the mock, thus before `leave` runs.
  let arrive: (response: {sale: QrSale}) => void = () => {}
  vi.mocked(fetchQrSale)
    .mockReturnValueOnce(new Promise(resolve => (arrive = resolve)))
    .mockResolvedValue({sale: sale()})
  const payment = new QrPayment('q1', false)
  const reading = payment.read()
  payment.leave()
  arrive({sale: sale()})
  await reading
  expect(askSalePrice).not.toHaveBeenCalled()
  // The browser's forward button opens the page again.
  await payment.read()
  expect(payment.step.kind).toBe('checkout')
})

test('a user whose cards could not be loaded is not asked to add one', async () => {
  userDataState.setPaymentMethods([])
  expect((await checkout()).step.kind).toBe('noMethods')
  // The list is empty in both cases. Here it is also marked as doubtful, so the emptiness proves
  // nothing and the user gets an error instead.
  userDataState.doubtPaymentMethods()
  expect((await checkout()).step).toMatchObject({
    kind: 'unreadable',
    error: {message: expect.stringContaining('cargar tus tarjetas')},
  })
})

test('the wallet authorises the full price, and without its authorisation no order is sent', async () => {
  const payment = await checkout()
  await payment.choose(wallet)
  // One response for each of the two `pay` calls below: neither is an authorisation.
  vi.mocked(authoriseWalletPayments).mockResolvedValueOnce({kind: 'cancelled'}).mockResolvedValueOnce({kind: 'closed'})
  await payment.pay()
  // The loyalty price is 8000, but the wallet must authorise the sale's `total_pago` of 8500, the
  // amount before coupons.
  expect(authoriseWalletPayments).toHaveBeenCalledWith([8500], {isSubscription: false})
  expect(payment.step.kind).toBe('checkout')
  await payment.pay()
  expect(sendQrPayment).not.toHaveBeenCalled()
})

/**
 * Keeps the merchant's discount at 500, so 13,500 to pay means a sale of 14,000. Both amounts
 * differ from the first reading.
 */
const saleOf = (pesos: number) => {
  const known = sale({autorizador_fidelidad: false})
  return {sale: {...known, data_venta: {...known.data_venta, monto_venta: pesos + 500, total_pago: pesos}}}
}
// Each row has the second response for the sale, the number of orders expected and the total shown
// at the end. A changed price replaces the total and stops the payment. An error without a code
// stops it too, while one with a code lets the order go out at the known 8500.
test.each([
  ['costs more by now', saleOf(13_500), 0, 13_500],
  ['costs less by now', saleOf(3500), 0, 3500],
  ['can’t be read again', {error: {message: ''}}, 0, 8500],
  // An earlier order may have paid it: the response to this one tells.
  ['is refused when it is read again', {error: {code: 1, message: 'Esta venta ya fue pagada.'}}, 1, 8500],
])('a sale that %s is paid only as the user has seen it', async (_, now, orders, total) => {
  const payment = await checkout({autorizador_fidelidad: false})
  // Set after the first reading, so it answers the one that `pay` makes right before the order.
  vi.mocked(fetchQrSale).mockResolvedValue(now)
  vi.mocked(sendQrPayment).mockResolvedValue({kind: 'refused', refusal: {code: 1, message: ''}})
  vi.mocked(askQrPayment).mockResolvedValue({kind: 'refused', refusal: {code: 1, message: ''}})
  await payment.pay()
  expect(sendQrPayment).toHaveBeenCalledTimes(orders)
  expect(payment).toMatchObject({step: {kind: orders ? 'refused' : 'checkout'}, total})
})

test('a coupon can’t be used while its price could not be loaded', async () => {
  const payment = await checkout()
  vi.mocked(askSalePrice).mockResolvedValue({kind: 'lost'})
  // Plays a user who picks a coupon in the reminder. The price request that follows is lost, so
  // `pay` finds no total although the reminder returned `true`.
  vi.mocked(remindOfCoupons).mockImplementationOnce(async ({onChange, coupons}) => {
    await onChange(coupons[0]!)
    return true
  })
  await payment.pay()
  expect(sendQrPayment).not.toHaveBeenCalled()
})

// Each row has the response to the order, the response when the state is asked, and the expected
// step. `wasStarted` depends on `taken`: that response moves the step to `processing`, and a
// refusal of the order itself comes while it is still `starting`.
test.each([
  [
    'never begun',
    {kind: 'refused', refusal: {code: 404, message: ''}},
    undefined,
    {kind: 'refused', wasStarted: false},
  ],
  [
    'refused by the bank',
    {kind: 'taken'},
    {kind: 'refused', refusal: {code: 1, message: 'Sin cupo'}},
    {kind: 'refused', wasStarted: true},
  ],
  ['paid, though the first response was lost', {kind: 'taken'}, {kind: 'paid', receipt: undefined}, {kind: 'approved'}],
] as const)('a payment that was %s', async (_, sent, asked, step) => {
  const payment = await checkout({autorizador_fidelidad: false})
  vi.mocked(sendQrPayment).mockResolvedValue(sent)
  vi.mocked(askQrPayment).mockResolvedValue(asked ?? {kind: 'nothing', notFound: true})
  vi.useFakeTimers()
  // Not awaited: a wait inside `pay` ends only when the next line runs the fake timers.
  void payment.pay()
  await vi.runAllTimersAsync()
  expect(payment.step).toMatchObject(step)
})

test('a user without a method that the merchant accepts is told before the checkout', async () => {
  // The sale admits cards and the wallet but not this kind, so the user has a method and still
  // can't pay. With an empty list the step is `noMethods` instead.
  userDataState.setPaymentMethods([method('cuenta', 'bes')])
  expect((await checkout()).step.kind).toBe('notAdmitted')
  userDataState.setPaymentMethods([])
  expect((await checkout()).step.kind).toBe('noMethods')
})
