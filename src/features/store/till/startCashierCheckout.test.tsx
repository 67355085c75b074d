/*
 * Checks when the checkout opens after a closed sale, with the price request and the pause
 * replaced by mocks. The tests call `start`, whose argument decides what the page handle answers
 * about being in front, and then look at the returned boolean and the calls of `openRoute`. A
 * returned `true` doesn't prove that the checkout opened, since leaving the till gives it too.
 */
import '@test/mocks'
import {beforeEach, expect, test, vi} from 'vitest'
import {showMessage} from '@/design/dialogs'
import {openRoute} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {askSalePrice} from '@/features/payments'
import type {CashierPaymentMessage} from './cashierMessage'
import {startCashierCheckout} from './startCashierCheckout'

vi.mock('@/features/payments', () => ({askSalePrice: vi.fn()}))
vi.mock('@/platform/analytics', () => ({firebaseGenericTag: vi.fn()}))
vi.mock('@/values/pause', () => ({pause: async () => {}}))

const message = {codigoEmpresa: 'TINDRA', tipoOrigen: 'TIENDA', detalleVenta: []} as unknown as CashierPaymentMessage
const price = {total: 990, due: 990, coupons: [], couponState: undefined}
const start = (isBackInFront = async () => true) =>
  startCashierCheckout(message, '37001001', Object.assign(pageInFront(), {isBackInFront}))

beforeEach(() => {
  vi.clearAllMocks()
  // Clearing the mocks forgets their calls but not their answers, so a price set by another test
  // has to be replaced here.
  vi.mocked(askSalePrice).mockResolvedValue({kind: 'answer', data: price})
})

test('a user who is on another page when the sale is closed sees the checkout on return', async () => {
  // The check stays pending until `comeBack(true)`; the second check, after the price, gets the
  // same settled promise.
  let comeBack = (_isOpen: boolean) => {}
  const away = new Promise<boolean>(resolve => (comeBack = resolve))
  const started = start(() => away)
  await Promise.resolve()
  expect(openRoute).not.toHaveBeenCalled()
  comeBack(true)
  expect(await started).toBe(true)
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/tindra/caja/compra', expect.anything())
})

test('the checkout does not open after the user has left the till', async () => {
  await start(async () => false)
  expect(openRoute).not.toHaveBeenCalled()
})

test('a price that could not be loaded can be requested again, also later', async () => {
  vi.mocked(askSalePrice).mockResolvedValue({kind: 'lost'})
  // 'primary' runs the whole function again and 'secondary' ends it, hence two price requests and
  // `false`.
  vi.mocked(showMessage).mockResolvedValueOnce('primary').mockResolvedValueOnce('secondary')
  expect(await start()).toBe(false)
  expect(askSalePrice).toHaveBeenCalledTimes(2)
  expect(openRoute).not.toHaveBeenCalled()
})
