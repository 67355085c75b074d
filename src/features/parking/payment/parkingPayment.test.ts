import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {signedJsonPost} from '@/network/apiClient'
import {userDataState} from '@/session/appState'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import {parkingHome} from '../ParkingHome'
import {setParkingPaymentMethod} from './parkingPayment'

vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('@/design/SheetHeader', () => ({}))
vi.mock('@/design/Sheet', () => ({}))
vi.mock('@/design/questions', () => ({ask: vi.fn()}))
vi.mock('@/features/payments', () => ({authoriseMethod: async () => ({}), enrolCard: vi.fn()}))
vi.mock('../start/loadParkingHome', () => ({loadParkingHome: vi.fn()}))

const method = (code: string) => ({code, kind: 'card'}) as unknown as PaymentMethod

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('while it is unknown which card pays for parking, none is shown', async () => {
  userDataState.current.formasDePago = [method('visa'), method('mastercard')] as never
  parkingHome().setUser({paymentMethodId: 'mastercard', cars: [], movements: [], alliances: []})
  expect(parkingHome().paymentMethod?.code).toBe('mastercard')
  vi.mocked(signedJsonPost).mockResolvedValue({hasError: true, statusCode: 0} as never)

  const ended = setParkingPaymentMethod(method('visa'))
  await vi.advanceTimersByTimeAsync(20_000)
  await ended

  const told = {message: expect.stringContaining('No pudimos saber si') as string}
  expect(showAlert).toHaveBeenCalledExactlyOnceWith(expect.objectContaining(told))
  expect(parkingHome().paymentMethod).toBeUndefined()
})
