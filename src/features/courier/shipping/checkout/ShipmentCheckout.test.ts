/*
 * Checks how the checkout keeps price, discount code and payment method consistent when answers
 * are refused, lost, late or overtaken. Each test builds its own checkout with fake requests, so
 * no network is used. Amounts tell the quotes apart: 1000 is the plain price, 800 the discounted
 * one, and 900 an old price set by hand.
 */
import {expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import type {ShipmentQuote} from '../quotesApi'
import type {ShipmentDraft} from '../ShipmentDraft'
import {ShipmentCheckout} from './ShipmentCheckout'

// Vitest moves these mocks above the imports, so the real modules aren't loaded. The checkout's
// requests come from the functions passed in `checkoutWith`.
vi.mock('@/session/paymentMethods/fetchPaymentMethods', () => ({fetchPaymentMethods: vi.fn()}))
vi.mock('@/features/wallet', () => ({isWalletReady: vi.fn()}))
vi.mock('../../courierApi', () => ({}))
// The checkout calls this one directly instead of through its passed functions, so the mock must
// offer it.
vi.mock('../../courierNotice', () => ({showCourierNotice: vi.fn()}))
vi.mock('./tellNoPrice', () => ({tellNoPrice: vi.fn()}))

/**
 * The code equals the kind, which is enough for the checkout to tell the methods apart.
 */
const method = (kind: PaymentMethod['kind']) => ({kind, code: kind}) as PaymentMethod
const [card, wallet, account] = [method('oneclick'), method('wallet'), method('bes')]
const quote = (total: number, coupon = '') => ({total, coupon}) as ShipmentQuote

/**
 * The draft holds just the fields that a price query reads. Its destination has no point. Without
 * a line, the code is answered with "lost" instead of "refused" for anything but a card.
 */
function checkoutWith({isWalletOpen = true, hasLine = true} = {}) {
  const draft = {bag: {size: 'S'}, origin: {idNimbo: 'B1'}, destination: {place: {}}} as unknown as ShipmentDraft
  /** A code that is only valid for cards. */
  const fetchDiscountQuote = vi.fn(async ({paymentMethod}: {paymentMethod: string}) =>
    paymentMethod === 'ONECLICK'
      ? ({kind: 'applied', quote: quote(800, 'CARD')} as const)
      : ({kind: hasLine ? 'refused' : 'lost'} as const),
  )
  return new ShipmentCheckout(draft, quote(1000), {
    fetchDiscountQuote,
    fetchShipmentQuote: async () => ({kind: 'answer', data: quote(1000)}),
    fetchPaymentMethods: async () => true,
    isWalletReady: async () => isWalletOpen,
    tellNoPrice: async () => {},
  })
}

// After a refusal the checkout asks for the plain price, 1000, and forgets the code. After a lost
// answer it keeps the quote of 800 and its coupon "CARD", which still matches the field.
test.each([
  ['that is not valid for the new payment method is removed', true, [1000, false]],
  ['stays when it is unknown whether it is valid', false, [800, true]],
])('a discount %s', async (_, hasLine, end) => {
  const checkout = checkoutWith({hasLine})
  await checkout.choose(card)
  checkout.setCode('CARD')
  expect(await checkout.applyCode()).toBe('applied')
  expect([checkout.quote.total, checkout.isCodeAccepted]).toEqual([800, true])
  await checkout.choosePaymentByReceiver()
  expect([checkout.quote.total, checkout.isCodeAccepted]).toEqual(end)
})

test('the user can’t pay while the price is being requested, and of several choices the last one counts', async () => {
  const checkout = checkoutWith()
  await checkout.choose(card)
  const isPayable = [checkout.canPay]
  checkout.setCode('CARD')
  // Not awaited, so that the next choice overtakes this query.
  const check = checkout.applyCode()
  isPayable.push(checkout.canPay)
  await checkout.choosePaymentByReceiver()
  // The later choice prices the code again for the receiver, is refused and ends at 1000, so this
  // late answer must not bring back 800.
  expect(await check).toBeUndefined()
  expect([...isPayable, checkout.canPay]).toEqual([true, false, true])
  expect([checkout.quote.total, checkout.isCodeAccepted]).toEqual([1000, false])
})

test('a user who comes back the next day can’t pay with a deleted card, and sees the new price', async () => {
  const checkout = checkoutWith()
  await checkout.choose(card)
  userDataState.setPaymentMethods([account])
  checkout.quote = quote(900)
  await checkout.freshen()
  // The deleted card is still the chosen method, but it can't pay.
  expect([checkout.method?.code, checkout.canPay, checkout.quote.total]).toEqual([card.code, false, 1000])
  await checkout.choose(account)
  expect(checkout.card).toEqual(account)
  // The session state is shared by the tests in this file, so it is cleared for the next one.
  userDataState.forget()
})

test('a new price after the return to the app does not replace the one that the user is paying', async () => {
  const checkout = checkoutWith()
  await checkout.choose(card)
  checkout.quote = quote(900)
  const freshening = checkout.freshen()
  // Runs while `freshen` still waits for the payment methods. When it continues, it finds a
  // payment under way and stops before asking for a price.
  checkout.setPaying(true)
  await freshening
  expect(checkout.quote.total).toBe(900)
})

test('neither an account of Banco Estado nor a wallet without a session can pay', async () => {
  const checkout = checkoutWith({isWalletOpen: false})
  expect(checkout.canPay).toBe(false)
  await checkout.choose(account)
  expect(checkout.canPay).toBe(false)
  await checkout.choose(card)
  // A refused wallet changes nothing, so the card chosen before is still there and can pay.
  expect(await checkout.choose(wallet)).toBe(false)
  expect([checkout.method, checkout.canPay]).toEqual([card, true])
  await checkout.choosePaymentByReceiver()
  expect([checkout.methodCode, checkout.canPay]).toEqual(['RECEIVER', true])
})
