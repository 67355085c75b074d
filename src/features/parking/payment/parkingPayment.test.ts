/*
 * Checks which paying method parkingHome shows while changes and reloads are unsettled. Signed
 * requests are mocked and timers are fake, so each test decides what the back end answers and
 * when. One test makes every request fail, leaving the outcome unknown; the other makes two
 * changes and releases the reloads in reverse order.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {signedJsonPost} from '@/network/apiClient'
import {userDataState} from '@/session/appState'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {parkingHome} from '../ParkingHome'
import {setParkingPaymentMethod} from './parkingPayment'

vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('@/session/paymentMethods/fetchPaymentMethods', () => ({fetchPaymentMethods: async () => true}))
vi.mock('@/design/SheetHeader', () => ({}))
vi.mock('@/design/Sheet', () => ({}))
vi.mock('@/design/questions', () => ({ask: vi.fn()}))
vi.mock('@/features/payments', () => ({authoriseMethod: async () => ({}), enrolCard: vi.fn()}))
vi.mock('../start/loadParkingHome', () => ({loadParkingHome: vi.fn()}))

/**
 * Only code and kind are filled in, hence the cast.
 */
const method = (code: string) => ({code, kind: 'card'}) as unknown as PaymentMethod

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('while it is unknown which card pays for parking, none is shown', async () => {
  userDataState.current.formasDePago = [method('visa'), method('mastercard')] as never
  parkingHome().account.set({paymentMethodId: 'mastercard', cars: [], movements: [], alliances: []})
  expect(parkingHome().paymentMethod?.code).toBe('mastercard')
  // Every signed request fails, the later look at the account included, so nothing can show
  // whether 'visa' was saved, and the earlier 'mastercard' is no longer certain either.
  vi.mocked(signedJsonPost).mockResolvedValue({hasError: true, statusCode: 0} as never)

  // Not awaited until the clock has moved: awaiting it at once would hang on the fake timers.
  const ended = setParkingPaymentMethod(method('visa'))
  await vi.advanceTimersByTimeAsync(20_000)
  await ended

  const told = {message: expect.stringContaining('No pudimos saber si') as string}
  expect(showAlert).toHaveBeenCalledExactlyOnceWith(expect.objectContaining(told))
  expect(parkingHome().paymentMethod).toBeUndefined()
})

test('the last of two changes counts, even if the data loaded after the first one arrive last', async () => {
  userDataState.current.formasDePago = [method('visa'), method('mastercard'), method('amex')] as never
  parkingHome().account.set({paymentMethodId: 'visa', cars: [], movements: [], alliances: []})
  let idFormaPago = 'visa'
  const loads: (() => void)[] = []
  vi.mocked(signedJsonPost).mockImplementation(async (_request, _path, {tipoTransaccion, body}) => {
    if (tipoTransaccion === 'parking_usuariometodopago_patch') ({idFormaPago} = body as {idFormaPago: string})
    const data = {codigo_respuesta: 1, idFormaPago, patentes: []}
    // The answer is built before this wait, so a held load keeps the method of its request: the
    // one made after the first change still carries 'mastercard' when it arrives after 'amex'.
    if (tipoTransaccion === 'parking_usuario_get') await new Promise<void>(resolve => loads.push(resolve))
    return {hasError: false, statusCode: 200, jsonResponse: {statusCode: '200', data: {status_code: '200', data}}}
  })
  for (const code of ['mastercard', 'amex']) {
    const changed = setParkingPaymentMethod(method(code))
    await vi.advanceTimersByTimeAsync(2000)
    expect(await changed).toBe(true)
  }
  // Reversed, so the newest load arrives first and the oldest, with outdated data, last.
  for (const arrive of loads.reverse()) {
    arrive()
    await vi.advanceTimersByTimeAsync(0)
  }
  expect(parkingHome().paymentMethod?.code).toBe('amex')
})
