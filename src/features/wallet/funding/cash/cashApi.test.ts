/*
 * Checks what readCashCode makes of each kind of gateway response: an operation, unreadable data,
 * silence, a refusal with a reason and a closed session. Only the request, the PIN and the wallet
 * store are replaced, so the real readers and error texts run.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {said, silence, gatewayRefusal} from '@test/walletAnswers'
import {walletGatewayRequest} from '@/network/wallet'
import {readCashCode} from './cashApi'

vi.mock('@/network/wallet', () => ({walletGatewayRequest: vi.fn()}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pin: '271828'})}))
vi.mock('../../WalletStore', () => ({}))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const operation = {
  transaccion_id: '7',
  monto: 15_000,
  empresa_id: 'Tindra Providencia',
  direccion_sucursal: 'Av. Providencia 1550',
  fecha_pos: '20260309140500',
  tipo_movimiento: 'ABONO_EFECTIVO',
}
const notDone = {title: 'No pudimos realizar la transacción'}

// The impossible date has 13 digits where the reader needs 14, so a response with status 200 still
// ends as an unreadable code.
test.each([
  ['the operation', said('200', operation), {monto: 15_000, fecha_pos: new Date(2026, 2, 9, 14, 5)}],
  [
    'an operation with an impossible date',
    said('200', {...operation, fecha_pos: '2026030914050'}),
    {...notDone, detail: 'Lo sentimos ha ocurrido un error validando el QR.'},
  ],
  ['no response', silence, {...notDone, detail: 'Lo sentimos, ha ocurrido un error, intente nuevamente.'}],
  ['a reason', said('400', undefined, 'Este código ya no es válido.'), {title: 'Este código ya no es válido.'}],
  [
    'a closed session',
    gatewayRefusal('404'),
    {...notDone, detail: 'Lo sentimos, ha ocurrido un error, intente nuevamente.'},
  ],
])('the response to a till’s code: %s', async (_, response, result) => {
  vi.mocked(walletGatewayRequest).mockResolvedValue(response)
  // Not awaited yet: a wait inside the request could only end once the fake clock below has moved.
  const reading = readCashCode('d1015000', 'ABONO_EFECTIVO')
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await reading).toMatchObject(result)
})
