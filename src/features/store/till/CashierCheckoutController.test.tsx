import {screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import type {Answer} from '@/network/operation'
import {firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import type {Coupon} from '@/session/userData'
import {askSalePrice, enrolCard, type SalePreauthorization} from '@/features/payments'
import type {CashierPaymentMessage} from './cashierMessage'
import {CashierCheckoutController} from './CashierCheckoutController'
import {TillPurchaseDetailScreen} from './TillPurchaseDetailScreen'

vi.mock('@/features/payments', async original => ({
  ...(await original<object>()),
  askSalePrice: vi.fn(),
  enrolCard: vi.fn(),
}))
vi.mock('@/platform/analytics', () => ({firebaseGenericTag: vi.fn()}))

const coupon = (cuponId: string, origins: string[]) =>
  ({
    cuponId,
    CodigoQrCupon: cuponId,
    Estado: 'DISPONIBLE',
    FechaExpiracion: '2999-12-31 23:59:00',
    codigoEmpresa_validacion: ['TINDRA'],
    tipoOrigen_validacion: origins,
  }) as unknown as Coupon

const card = (code: string) => ({code, kind: 'oneclick', favouriteSince: ''}) as PaymentMethod
const message = {
  codigoEmpresa: 'TINDRA',
  tipoOrigen: 'TIENDA',
  detalleVenta: [],
  totalAPagar: 1000,
} as unknown as CashierPaymentMessage
const price = (due: number, applied: string[] = []): Answer<SalePreauthorization> => ({
  kind: 'answer',
  data: {total: 1000, due, coupons: applied.map(cuponId => ({cuponId})) as never, couponState: undefined},
})

beforeEach(() => {
  userDataState.setPaymentMethods([card('visa'), card('master')])
  userDataState.current.cupones = [
    coupon('any', []),
    coupon('shelves', ['SCANGO']),
    coupon('both', ['SCANGO', 'TIENDA']),
  ]
})
afterEach(() => {
  userDataState.forget()
  vi.clearAllMocks()
})

test('a coupon that only counts for scanned goods is not offered at a till', () => {
  expect(new CashierCheckoutController(message).coupons.map(({cuponId}) => cuponId)).toEqual(['any', 'both'])
})

test('a payment method without a price is deselected: the user pays the price on the screen with the method on the screen', async () => {
  const checkout = new CashierCheckoutController(message)
  vi.mocked(askSalePrice).mockResolvedValueOnce(price(1000))
  await checkout.sale.ask()
  const [any] = checkout.coupons
  checkout.sale.coupon.toggle(any!)
  vi.mocked(askSalePrice).mockResolvedValueOnce(price(400, ['any']))
  await checkout.sale.ask()

  checkout.sale.coupon.toggle(any!)
  vi.mocked(askSalePrice).mockResolvedValue({kind: 'lost'})
  await checkout.sale.ask()
  expect(checkout.sale.coupon.code).toBe('any')
  await checkout.choose(card('master'))
  expect(checkout.sale.method?.code).toBe('visa')
  expect(checkout.sale.price?.due).toBe(400)
})

test('only a choice among the payment methods counts as one, not a card that the user has just added', async () => {
  userDataState.setPaymentMethods([])
  vi.mocked(askSalePrice).mockResolvedValue(price(1000))
  vi.mocked(enrolCard).mockImplementation(async () => {
    userDataState.setPaymentMethods([card('visa')])
    return card('visa')
  })
  const checkout = new CashierCheckoutController(message)
  showPage(<TillPurchaseDetailScreen route={{params: {checkout}}} />)

  await userEvent.click(await screen.findByText('Agregar nueva tarjeta'))
  await vi.waitFor(() => expect(checkout.sale.price?.due).toBe(1000))
  expect(checkout.sale.method?.code).toBe('visa')
  const events = () => vi.mocked(firebaseGenericTag).mock.calls.map(([event]) => event)
  expect(events()).toEqual(['boton_clic'])
  await checkout.choose(card('visa'))
  expect(events()).toEqual(['boton_clic', 'radioButton_clic'])
})
