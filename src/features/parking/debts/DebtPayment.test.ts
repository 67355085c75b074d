import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import {tellPaidOtherwise, tellTotalChanged} from '@/session/payments/paymentMessages'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {dropUser} from '@/session/perUser'
import {fetchParkingDebts, fetchParkingUser, payParkingDebt, type Debt, type ParkingUser} from '../parkingApi'
import {parkingHome} from '../ParkingHome'
import {DebtPayment} from './DebtPayment'

vi.mock('../parkingApi', () => ({fetchParkingDebts: vi.fn(), fetchParkingUser: vi.fn(), payParkingDebt: vi.fn()}))
vi.mock('@/session/paymentMethods/fetchPaymentMethods', () => ({fetchPaymentMethods: async () => true}))
vi.mock('@/design/toast', () => ({OrvelToastController: {show: vi.fn(), hide: vi.fn()}}))
vi.mock('../start/loadParkingHome', () => ({loadParkingHome: vi.fn()}))

const leftAt = new Date('2026-03-01T12:00:00Z')
const debt: Debt = {fechaSalida: leftAt, nombreMall: 'Mall', monto: 3200, tipo: 'a'}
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

test.each([4100, 2100])(
  'a debt that has changed to $%i is paid with the second tap, once it was shown',
  async monto => {
    vi.mocked(payParkingDebt).mockResolvedValue(said(1))
    vi.mocked(fetchParkingDebts).mockResolvedValue(owes({...debt, monto}))
    const payment = new DebtPayment(debt)
    void payment.start()
    await vi.runAllTimersAsync()
    expect(payment).toMatchObject({step: 'checkout', debt: {monto}})
    expect(tellTotalChanged).toHaveBeenCalledOnce()
    expect(payParkingDebt).not.toHaveBeenCalled()
    void payment.start()
    await vi.runAllTimersAsync()
    expect(payment.step).toBe('paid')
  },
)

test.each([
  ['the debts are', {codigo_respuesta: 2, deudas: undefined, monto_total: 3200}],
  ['its price is', owes({...debt, monto: undefined})],
])('nothing is paid while %s unknown', async (_, debts) => {
  vi.mocked(fetchParkingDebts).mockResolvedValue(debts)
  expect(await pay()).toBe('checkout')
  expect(payParkingDebt).not.toHaveBeenCalled()
})

const said = (code: number, message = '', detail = '') => ({kind: 'answer' as const, data: {code, message, detail}})

test.each([
  [
    said(4, 'Tu cobro está en revisión', 'Escríbenos'),
    {code: 4, title: 'Tu cobro está en revisión', text: 'Escríbenos'},
  ],
  [said(0), {title: 'Error de conexión'}],
  [
    {kind: 'refused' as const, message: 'No puedes pagar aquí', code: '400', details: {}},
    {title: 'No puedes pagar aquí'},
  ],
])('any code other than "paid" is a refusal with the back end’s words: %j', async (answer, refusal) => {
  vi.mocked(payParkingDebt).mockResolvedValue(answer)
  expect(await pay()).toMatchObject(refusal)
  expect(payParkingDebt).toHaveBeenCalledOnce()
})

test('a paid debt is no longer owed, even if the debts can’t be loaded again', async () => {
  const other = {...debt, tipo: 'b', monto: 900}
  vi.mocked(fetchParkingDebts).mockResolvedValue(owes(debt, other))
  vi.mocked(payParkingDebt).mockImplementation(async () => {
    vi.mocked(fetchParkingDebts).mockResolvedValue(undefined)
    return said(1)
  })
  expect(await pay()).toBe('paid')
  await parkingHome().account.load()
  expect(parkingHome()).toMatchObject({hasDebts: true, debts: [other], debtTotal: 900})
  parkingHome().settle(other)
  expect(parkingHome().hasDebts).toBe(false)
})

test('a debt that was paid elsewhere is reported as paid', async () => {
  vi.mocked(payParkingDebt).mockImplementation(async () => {
    vi.mocked(fetchParkingDebts).mockResolvedValue(owes())
    return said(3, 'No hay deuda', 'Puede que ya esté pagado. Actualiza la página.')
  })
  expect(await pay()).toBe('paid')
  expect(tellPaidOtherwise).toHaveBeenCalledOnce()
})
