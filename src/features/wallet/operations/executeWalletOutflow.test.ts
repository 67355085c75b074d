import {beforeEach, expect, test, vi} from 'vitest'
import {tellEarlierIsPaid} from '../../../session/payments/earlierPayment'
import {dropUser} from '../../../session/perUser'
import {askWallet, type WalletAnswer} from '../walletApi'
import {executeWalletOutflow} from './executeWalletOutflow'
import {tellItTakesLong} from './tellItTakesLong'

vi.mock('../../../design/questions', () => ({ask: () => ({close: vi.fn()})}))
vi.mock('../../payments', () => ({PaymentWaiting: vi.fn()}))
vi.mock('../../pin', () => ({requestPinFromUser: async () => ({pinStatus: 'valid', pin: '271828'})}))
vi.mock('../accountStates/leaveClosedWallet', () => ({leaveClosedWallet: vi.fn()}))
vi.mock('../walletApi', () => ({askWallet: vi.fn()}))
vi.mock('../walletData', () => ({readMovement: (movement: unknown) => movement}))
vi.mock('../WalletStore', () => ({returnToWalletHome: vi.fn(), wallet: () => ({refresh: vi.fn()})}))
vi.mock('./outflowEvents', () => ({logStartOfOutflow: vi.fn(), logTransactionAnswer: vi.fn()}))
vi.mock('./tellItTakesLong', () => ({tellItTakesLong: vi.fn()}))

const answer = (data?: unknown): WalletAnswer => ({
  code: data ? '200' : '',
  message: '',
  innerCode: '',
  data,
  isCertain: !!data,
})
const start = 'gateway_ingresosmotorpagodravi_crear'
const paid = answer({cierreEstado: 'OK', transaccionEstado: 'CERRADA', transaccion: {transaccionMonto: 5000}})
let end: WalletAnswer

const startsSent = () => vi.mocked(askWallet).mock.calls.filter(([operation]) => operation === start).length
const topUp = () => executeWalletOutflow({type: 'add', operation: start, what: 'visa', pesos: 5000, data: {}})

beforeEach(() => {
  vi.useFakeTimers()
  dropUser()
  vi.mocked(askWallet).mockImplementation(async operation => (operation === start ? answer({estado: 'OK'}) : end))
  return () => vi.useRealTimers()
})

test('asking again for what was still under way moves nothing, and says so; only then the same can be done anew', async () => {
  end = answer()
  const first = topUp()
  await vi.advanceTimersByTimeAsync(31_000)
  expect(await first).toEqual({kind: 'over'})
  expect(tellItTakesLong).toHaveBeenCalledOnce()

  end = paid
  expect(await topUp()).toEqual({kind: 'over'})
  expect([startsSent(), vi.mocked(tellEarlierIsPaid).mock.calls.length]).toEqual([1, 1])

  expect(await topUp()).toEqual({kind: 'done', movement: {transaccionMonto: 5000}})
  expect(startsSent()).toBe(2)
})
