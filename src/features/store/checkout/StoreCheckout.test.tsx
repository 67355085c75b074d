/*
 * Runs StoreCheckout with a real cart and a real priced sale, while prices, authorisation, order
 * requests, messages and analytics are mocked. Each test builds a checkout, sets the answers of
 * askSalePrice and orderAdapter, and then chooses a method, changes a coupon or pays. The
 * expectations look at three things: the step that the checkout ends in, what is left in the cart,
 * and whether an order was posted. The last one matters most, since a second post could charge the
 * user twice.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {OrvelToastController} from '@/design/toast'
import type {Answer} from '@/network/operation'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {dropUser} from '@/session/perUser'
import {canPay, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import type {PaymentEvidence} from '@/session/payments/paymentAdapter'
import {authoriseMethod, askSalePrice, type SalePreauthorization} from '@/features/payments'
import {CartLine} from '../cart/CartLine'
import {StoreCart} from '../cart/StoreCart'
import {readProduct, readStoreLocation} from '../catalogue/products'
import type {StoreVisit} from '../StoreVisit'
import {orderAdapter, type PaidOrder} from './orderAdapter'
import {StoreCheckout} from './StoreCheckout'

vi.mock('@/platform/analytics', () => ({firebaseGenericTag: vi.fn(), AmplitudService: {logEvent: vi.fn()}}))
vi.mock('@/design/toast', () => ({OrvelToastController: {show: vi.fn(), showClosable: vi.fn(), tell: vi.fn()}}))
// `post` sends an order and `ask` queries its state. They are separate mocks, so that a test can
// prove that a payment was only queried.
vi.mock('./orderAdapter', () => ({
  nameOfOrder: () => 'pedido',
  orderAdapter: {idOf: 'attempt', isOnce: false, seconds: 0, every: 1, post: vi.fn(), ask: vi.fn()},
}))
vi.mock('@/features/payments', () => ({
  askSalePrice: vi.fn(),
  remindOfCoupons: vi.fn(async () => true),
  authoriseMethod: vi.fn(async () => ({})),
}))
vi.mock('@/features/wallet', () => ({requireWallet: vi.fn(async () => true)}))
vi.mock('@/session/refreshCampaigns', () => ({refreshCampaigns: vi.fn()}))

const method = (code: string, kind: PaymentMethod['kind']): PaymentMethod => ({
  code,
  kind,
  description: '',
  lastDigits: '',
  name: code,
  favouriteSince: '',
})
const card = method('tarjeta', 'oneclick')
const wallet = method('1', 'wallet')
/**
 * The total stays at 1000 while `due` varies, so a test can tell which of the two amounts is used.
 */
const priced = (due: number, changes?: Partial<SalePreauthorization>): Answer<SalePreauthorization> => ({
  kind: 'answer',
  data: {total: 1000, due, coupons: [], couponState: '1', ...changes},
})

const water = (changes?: object) =>
  readProduct({codigoInterno: 'A', nombre: 'Agua', precio: 1000, sku: '1', ...changes})

/** `redeeming` is a coupon that the user opened the store for. Their record does not contain it yet. */
function checkout(redeeming?: string) {
  // The QR code differs from the coupon's id: the sale is checked by `QR-C`, the cart's memory by
  // `C`.
  const coupon = redeeming && {cuponId: redeeming, codigoQr: `QR-${redeeming}`, fechaExpiracion: '', productos: []}
  const cart = new StoreCart(readStoreLocation({ubicacionId: '60001'}))
  cart.add(new CartLine(water()))
  cart.redeem('coupon', redeeming)
  // Holds just what these tests need of a visit, hence the cast below. A further field that
  // StoreCheckout reads has to be added here.
  const visit = {
    cart,
    store: cart.store,
    catalogueCode: 'T',
    recommendations: {report: {}},
    beginAnew: vi.fn(),
    redeeming: coupon,
    campaigns: {value: {cuponesValidosTienda: coupon ? [coupon] : []}, load: vi.fn()},
  }
  return {cart, visit, payment: new StoreCheckout(visit as unknown as StoreVisit)}
}

beforeEach(() => {
  userDataState.setPaymentMethods([card, wallet])
  // Set before each test, because clearing the mocks removes their calls but keeps the answers
  // that the last test gave them.
  vi.mocked(askSalePrice).mockResolvedValue(priced(1000))
})
afterEach(() => {
  vi.clearAllMocks()
  userDataState.forget()
  dropUser()
})

test('a payment method without a price gives way to the previous one', async () => {
  const {payment} = checkout()
  await payment.sale.ask()
  // Only the next request fails, which is the one that choose() makes for the wallet.
  vi.mocked(askSalePrice).mockResolvedValueOnce({kind: 'lost'})
  const choice = payment.choose(wallet)
  // The user can't pay before the price is known.
  expect(payment.sale.due).toBeUndefined()
  await choice
  // The wallet got no price, so the card is back together with the price that belongs to it.
  expect(payment.sale).toMatchObject({method: card, due: 1000})
})

test('after the card was deleted on another phone, no other one pays before the user chooses it', () => {
  const {payment} = checkout()
  expect(payment.sale.method).toEqual(card)
  userDataState.setPaymentMethods([wallet])
  // One usable method is left, but the sale must not pass on to it by itself.
  expect(canPay('store', payment.sale.method)).toBe(false)
})

test.each([
  ['an accepted coupon stays', '1', ['C'], 'Tu cupón aplicó correctamente.', true],
  ['a rejected coupon is cleared, and the user reads so', '1', ['D'], 'Tu cupón no aplica a esta compra.', false],
  ['a limit clears the coupon without a message, because the page explains it', '77', ['C'], undefined, false],
  ['an unknown code alone applies nothing', '70', [], 'Tu cupón no aplica a esta compra.', false],
])('%s', async (_, couponState, accepted, told, stays) => {
  const {visit, payment} = checkout('C')
  expect(payment.sale.coupon.code).toBe('QR-C')
  const coupons = accepted.map(cuponId => ({cuponId}) as SalePreauthorization['coupons'][number])
  vi.mocked(askSalePrice).mockResolvedValue(priced(1000, {coupons, couponState}))
  await payment.sale.ask()
  expect(payment.sale.coupon.code).toBe(stays ? 'QR-C' : '')
  // lastCall is missing when no message was shown, which gives the `undefined` that the row about
  // the limit expects.
  expect(vi.mocked(OrvelToastController.show).mock.lastCall?.[0]).toBe(told)
  // The next checkout does not select the coupon again. The list is loaded, because the coupon may be gone.
  expect(visit.cart.campaigns.coupon).toBe(stays ? 'C' : undefined)
  // Only a coupon that was selected and then rejected makes the checkout load the list.
  expect(visit.campaigns.load).toHaveBeenCalledTimes(stays ? 0 : 1)
})

test('a coupon that the user has deselected is not selected again', async () => {
  const {visit, payment} = checkout('C')
  const [coupon] = payment.coupons
  // The constructor has already selected this coupon, so toggling it takes it away. changeCoupon()
  // then asks for the price without it, and that answer makes the checkout drop the coupon from
  // the cart.
  payment.sale.coupon.toggle(coupon!)
  await payment.changeCoupon(coupon!)
  expect(visit.cart.campaigns.coupon).toBeUndefined()
})

test('a coupon is reported once, although the price is loaded again before the order is sent', async () => {
  const {payment} = checkout('C')
  const coupons = [{cuponId: 'C'}] as SalePreauthorization['coupons']
  vi.mocked(askSalePrice).mockResolvedValue(priced(1000, {coupons}))
  vi.mocked(orderAdapter.post).mockResolvedValue({kind: 'refused', refusal: ''})
  await payment.sale.ask()
  await payment.pay()
  // The first request is the one above; the second is made by pay(). Both answers accept the
  // coupon, but only the first may be reported.
  expect(askSalePrice).toHaveBeenCalledTimes(2)
  expect(vi.mocked(firebaseGenericTag).mock.calls.filter(([event]) => event === 'cupon_aplicado_ok')).toHaveLength(1)
})

test('the wallet authorises the discounted price, and without its authorisation no order is sent', async () => {
  const {payment} = checkout()
  vi.mocked(askSalePrice).mockResolvedValue(priced(700))
  await payment.choose(wallet)
  // No authorisation makes pay() return before send(), so the step does not even change to
  // 'processing'.
  vi.mocked(authoriseMethod).mockResolvedValueOnce(undefined)
  await payment.pay()
  // 700 is the amount due, not the total of 1000.
  expect(authoriseMethod).toHaveBeenCalledExactlyOnceWith(wallet, 700, expect.anything())
  expect(orderAdapter.post).not.toHaveBeenCalled()
  expect(payment.step.kind).toBe('checkout')
})

/** Pays an order that the store accepts, while its state stays unknown. Returns the request for the state. */
async function payUnclearly(payment: StoreCheckout) {
  // Without a price pay() would return at once and nothing would be sent.
  await payment.sale.ask()
  vi.mocked(orderAdapter.post).mockResolvedValue({kind: 'taken'})
  const ask = vi.mocked(orderAdapter.ask as () => Promise<PaymentEvidence<PaidOrder, string>>)
  // The order is taken but its state brings no news, so the attempt ends as 'running', which the
  // checkout shows as 'unclear'.
  ask.mockResolvedValue({kind: 'nothing'})
  await payment.pay()
  return ask
}

test('an unclear payment is only queried, and a refusal keeps the cart', async () => {
  const {cart, visit, payment} = checkout()
  const ask = await payUnclearly(payment)
  expect(payment.step.kind).toBe('unclear')
  // The id stays in the cart while the end is unknown, so that a later attempt can find out about
  // this order first.
  expect(cart.orderIds).toEqual([cart.transactionId])
  // A function, because the calls are read twice: before and after the result is known.
  const reported = () => vi.mocked(AmplitudService.logEvent).mock.calls.filter(([event]) => event === 'compraTiendaSG')
  expect(reported()).toEqual([])

  ask.mockResolvedValue({kind: 'refused', refusal: 'Sin cupo'})
  // The condition narrows the type, as only this step has askAgain. In any other step the
  // expectations below would fail.
  if (payment.step.kind === 'unclear') await payment.step.askAgain()
  expect(orderAdapter.post).toHaveBeenCalledOnce()
  expect(payment.step).toEqual({kind: 'refused', reason: 'Sin cupo'})
  // The amount comes from the data that was stored when the order was sent.
  expect(reported()).toEqual([[expect.anything(), expect.objectContaining({resultado: 'error', monto_total: 1000})]])
  // The cart asks for no state again before it goes on: this order is certainly not paid.
  expect(cart).toMatchObject({units: 1, orderIds: []})
  expect(visit.beginAnew).not.toHaveBeenCalled()
})

test.each([
  ['with the same card, but shown as approved', undefined, 'approved'],
  ['with another card', wallet, 'checkout'],
])('a cart whose first order turns out to be paid is not paid again %s', async (_, otherMethod, step) => {
  const {cart, visit, payment} = checkout()
  const ask = await payUnclearly(payment)
  // The receipt carries the id of the first order, which the cart still remembers.
  ask.mockResolvedValue({kind: 'paid', receipt: {id: cart.transactionId}})
  if (otherMethod) await payment.choose(otherMethod)
  await payment.pay()
  // This one post belongs to payUnclearly(): the second pay() learns that the first order is paid
  // and sends nothing.
  expect(orderAdapter.post).toHaveBeenCalledOnce()
  expect(visit.beginAnew).toHaveBeenCalledOnce()
  expect(payment.step.kind).toBe(step)
})

test.each([
  ['only looked at', [water()], false],
  ['paid', [], true],
  [
    'changed to another product at the same price',
    [water({codigoInterno: 'B', nombre: 'Agua con gas', sku: '2'})],
    true,
  ],
])('a cart that was %s in the same store on top of this one', (_, products, isOvertaken) => {
  const {visit, payment} = checkout()
  // The visit gets another cart while the checkout keeps its own. In the first row the goods are
  // equal although the objects are new, so nothing was overtaken.
  visit.cart = new StoreCart(visit.store)
  for (const product of products) visit.cart.add(new CartLine(product))
  expect(payment.isOvertaken).toBe(isOvertaken)
})

test('no order is sent when the price has risen', async () => {
  const {cart, payment} = checkout()
  await payment.sale.ask()
  // The user has seen 1000. The price is asked for again during pay() and is now 1200.
  vi.mocked(askSalePrice).mockResolvedValue(priced(1200))
  await payment.pay()
  expect(orderAdapter.post).not.toHaveBeenCalled()
  expect(payment).toMatchObject({step: {kind: 'checkout'}, sale: {price: {due: 1200}}})
  // send() had already remembered the order. Since it was not sent, its id must be gone again.
  expect(cart.orderIds).toEqual([])
})
