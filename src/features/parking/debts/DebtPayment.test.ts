import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import {tellPaidOtherwise} from '@/session/payments/earlierPayment'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import {dropUser} from '@/session/perUser'
import {fetchParkingDebts, fetchParkingUser, payParkingDebt, type Debt, type ParkingUser} from '../parkingApi'
import {parkingHome} from '../ParkingHome'
import {DebtPayment} from './DebtPayment'

vi.mock('../parkingApi', () => ({fetchParkingDebts: vi.fn(), fetchParkingUser: vi.fn(), payParkingDebt: vi.fn()}))
vi.mock('@/session/payments/fetchPaymentMethods', () => ({fetchPaymentMethods: async () => true}))
vi.mock('@/design/toast', () => ({OrvelToastController: {show: vi.fn()}}))
vi.mock('../start/loadParkingHome', () => ({loadParkingHome: vi.fn()}))

const leftAt = new Date('2026-03-01T12:00:00Z')
const debt: Debt = {fecha: leftAt, fechaSalida: leftAt, nombreMall: 'Mall', monto: 3200, tipo: 'a'}
const owes = (...deudas: Debt[]) => ({codigo_respuesta: deudas.length ? 2 : 1, deudas, monto_total: 3200})
const paidWith = (paymentMethodId: string) =>
  ({paymentMethodId, cars: [], movements: [], alliances: []}) satisfies ParkingUser

beforeEach(async () => {
  vi.useFakeTimers()
  userDataState.setPaymentMethods([{code: 'visa'}, {code: 'redcompra'}] as PaymentMethod[])
  vi.mocked(fetchParkingDebts).mockResolvedValue(owes(debt))
  vi.mocked(fetchParkingUser).mockResolvedValue(paidWith('visa'))
  await parkingHome().account.load()
})
afterEach(() => {
  vi.useRealTimers()
  vi.resetAllMocks()
  dropUser()
  userDataState.forget()
})

async function pay() {
  const payment = new DebtPayment(debt)
  void payment.start()
  await vi.runAllTimersAsync()
  return payment.step
}

test('nothing is paid with a card that another phone has chosen meanwhile', async () => {
  vi.mocked(fetchParkingUser).mockResolvedValue(paidWith('redcompra'))
  expect(await pay()).toBe('checkout')
  expect(payParkingDebt).not.toHaveBeenCalled()
})

test('what was paid elsewhere is told as paid', async () => {
  vi.mocked(payParkingDebt).mockImplementation(async () => {
    vi.mocked(fetchParkingDebts).mockResolvedValue(owes())
    return {code: 3, message: 'No hay deuda', detail: 'Puede que ya esté pagado. Actualiza la página.'}
  })
  expect(await pay()).toBe('paid')
  expect(tellPaidOtherwise).toHaveBeenCalledOnce()
})
