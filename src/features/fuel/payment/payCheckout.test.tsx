import {afterEach, expect, test, vi} from 'vitest'
import {press} from '@test/person'
import {showPage} from '@test/showPage'
import {userDataState} from '@/session/appState'
import {dropUser} from '@/session/perUser'
import {attendantMethod, canPay, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {openPayments} from '@/session/payments/openPayments'
import {SalePaymentStatus} from '@/session/payments/SalePaymentStatus'
import type {LoyaltyCoupon} from '@/features/loyalty'
import {FuelCheckout} from '../checkout/FuelCheckout'
import type {FuelSale} from '../checkout/fuelSales'
import {payCheckout} from './payCheckout'

afterEach(() => {
  vi.unstubAllGlobals()
  dropUser()
  userDataState.forget()
})

const sale = {
  kind: 'attended',
  id: 'sale-1',
  origin: 'COMBUSTIBLE_ASISTIDO',
  total: 20_000,
  lines: [],
  carbon: {pesos: 35, kilograms: 1},
  toPrice: {DetalleVenta: []},
} as unknown as FuelSale

test('if the price has risen, nothing is paid and the user sees the new total', async () => {
  let price = 19_000
  const heard: string[] = []
  vi.stubGlobal('fetch', async (url: string) => {
    heard.push(url)
    const data = {CUPONES: [], montoTotal: 20_000, pagoTotal: price}
    return new Response(JSON.stringify({statusCode: '200', data}))
  })
  showPage()
  userDataState.setPaymentMethods([{code: 'card', kind: 'oneclick'} as PaymentMethod])
  const checkout = new FuelCheckout(sale, {tip: 500})
  const pricing = checkout.reprice()
  // Without a known price nothing can be paid.
  expect(checkout.total).toBeUndefined()
  await pricing
  expect(checkout.total).toBe(19_535)

  price = 20_000
  await payCheckout(checkout)
  expect(checkout.total).toBe(20_535)
  expect(heard.some(url => url.includes('personas/venta'))).toBe(false)
})

test('the method on the page pays: a new favourite never replaces it, not even when the card was deleted', async () => {
  vi.stubGlobal('fetch', async () => new Response('{}'))
  showPage()
  const card = (code: string, favouriteSince = '') => ({code, kind: 'oneclick', favouriteSince}) as PaymentMethod
  userDataState.setPaymentMethods([card('visa', '2026-01-01'), card('other')])
  const checkout = new FuelCheckout(sale)
  userDataState.setPaymentMethods([card('visa', '2026-01-01'), card('other', '2026-02-02')])
  await checkout.refreshMethods()
  expect(checkout.method?.code).toBe('visa')
  userDataState.setPaymentMethods([card('other', '2026-02-02')])
  expect(canPay('fuel', checkout.method)).toBe(false)
})

test('later messages about a payment to the attendant name neither tip nor coupon, which were not sent', async () => {
  vi.stubGlobal('fetch', async (url: string) =>
    url.includes('personas/venta')
      ? new Promise(() => {})
      : new Response(JSON.stringify({statusCode: '200', data: {montoTotal: 20_000, pagoTotal: 20_000}})),
  )
  showPage()
  const checkout = new FuelCheckout(sale, {
    tip: 500,
    coupon: {cuponId: 'c1', TituloCupon: '$20 menos'} as LoyaltyCoupon,
  })
  await checkout.choose(attendantMethod)
  void payCheckout(checkout)
  await vi.waitFor(async () => expect((await openPayments().all())[0]?.words).toBe('$20.000, al atendedor'))
})

test('the same sale opened again keeps the chosen method, and another sale does not', () => {
  const [visa, other] = ['visa', 'other'].map(code => ({code, kind: 'oneclick'}) as PaymentMethod)
  userDataState.setPaymentMethods([visa!, other!])
  new FuelCheckout(sale, {chosen: other})
  expect(new FuelCheckout({...sale, total: 30_000}).method).toEqual(other)
  expect(new FuelCheckout({...sale, id: 'sale-2'}).method).toEqual(visa)
})

test('after a failed request for the price the sale stays open, and the price can be requested again', async () => {
  let isOnline = false
  vi.stubGlobal('fetch', async () => {
    if (!isOnline) throw new TypeError('Network request failed')
    return new Response(JSON.stringify({statusCode: '200', data: {montoTotal: 20_000, pagoTotal: 19_000}}))
  })
  showPage()
  const checkout = new FuelCheckout(sale)
  const priced = checkout.reprice()
  await press('Entendido')
  expect(await priced).toBe(false)
  expect(checkout.isPriceMissing).toBe(true)

  isOnline = true
  await checkout.reprice()
  expect(checkout).toMatchObject({isPriceMissing: false, total: 19_035})
})

test('a coupon or card without a known price is not chosen', async () => {
  let isOnline = true
  vi.stubGlobal('fetch', async () => {
    if (!isOnline) throw new TypeError('Network request failed')
    return new Response(JSON.stringify({statusCode: '200', data: {montoTotal: 20_000, pagoTotal: 19_000}}))
  })
  showPage()
  const [visa, other] = ['visa', 'other'].map(code => ({code, kind: 'oneclick'}) as PaymentMethod)
  userDataState.setPaymentMethods([visa!, other!])
  const checkout = new FuelCheckout(sale)
  await checkout.reprice()

  isOnline = false
  checkout.coupon.toggle({cuponId: 'c1'} as LoyaltyCoupon)
  const priced = checkout.choose(other!)
  await press('Entendido')
  expect(await priced).toBe(false)
  expect(checkout).toMatchObject({method: visa, total: 19_035, coupon: {selectedCoupon: undefined}})
})

test('a price that is refused right before the payment is requested once more, and the checkout stays open', async () => {
  const heard: string[] = []
  let answer: object = {statusCode: '200', data: {montoTotal: 20_000, pagoTotal: 19_000}}
  vi.stubGlobal('fetch', async (url: string) => {
    heard.push(url)
    return new Response(JSON.stringify(answer))
  })
  showPage()
  userDataState.setPaymentMethods([{code: 'card', kind: 'oneclick'} as PaymentMethod])
  const checkout = new FuelCheckout({...sale, kind: 'selfService'})
  await checkout.reprice()
  heard.length = 0
  answer = {statusCode: '400', userMessage: 'Sin servicio'}
  const paid = payCheckout(checkout)
  await press('Entendido')
  await press('Entendido')
  await paid
  expect(heard.filter(url => url.includes('preautorizacion'))).toHaveLength(2)
  expect(heard.some(url => url.includes('personas/venta'))).toBe(false)
})

test.each([
  ['nok', 181_000],
  ['ok', 1000],
  ['unknown', 1000],
] as const)('a user who pays again after the status "%s" can have paid since %d', (status, begunAt) => {
  vi.useFakeTimers({now: 1000})
  const checkout = new FuelCheckout({...sale, kind: 'selfService'})
  const first = new SalePaymentStatus('app')
  checkout.beginPayment(first)
  first.end(status)
  vi.setSystemTime(181_000)
  checkout.beginPayment(new SalePaymentStatus('app', first))
  vi.useRealTimers()
  expect(checkout.begunAt).toBe(begunAt)
})
