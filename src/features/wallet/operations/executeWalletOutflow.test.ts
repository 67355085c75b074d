import {beforeEach, expect, test, vi} from 'vitest'
import {pageInFront} from '@/design/pageHandle'
import {ask} from '@/design/questions'
import {tellEarlierIsPaid} from '@/session/payments/paymentMessages'
import {dropUser} from '@/session/perUser'
import {said, silence, gatewayRefusal} from '@test/walletAnswers'
import {walletGatewayRequest, type ApiResult} from '@/network/wallet'
import {wallet} from '../WalletStore'
import {executeWalletOutflow} from './executeWalletOutflow'
import {tellItTakesLong} from './tellItTakesLong'

vi.mock('@/design/questions', () => ({ask: vi.fn(() => ({close: vi.fn()}))}))
vi.mock('@/features/payments', () => ({PaymentWaiting: vi.fn()}))
vi.mock('@/network/wallet', () => ({walletGatewayRequest: vi.fn()}))
vi.mock('@/session/keys/walletSession', () => ({takeOverPendingSession: async () => false}))
vi.mock('@/features/pin', () => {
  const pin = async () => ({pinStatus: 'valid', pin: '271828'})
  return {requestPinFromUser: pin, getSavedPinOrRequest: pin}
})
vi.mock('../accountStates/leaveClosedWallet', () => ({leaveClosedWallet: vi.fn()}))
vi.mock('../walletData', () => ({readMovement: (movement: unknown) => movement}))
vi.mock('../WalletStore', () => {
  const store = {refreshQuietly: vi.fn()}
  return {returnToWalletHome: vi.fn(), wallet: () => store}
})
vi.mock('./outflowEvents', () => ({logStartOfOutflow: vi.fn(), logTransactionAnswer: vi.fn()}))
vi.mock('./tellItTakesLong', () => ({tellItTakesLong: vi.fn()}))

const answer = (data?: object) => (data ? said('200', data) : silence)
const start = 'gateway_ingresosmotorpagodravi_crear'
const paid = answer({cierreEstado: 'OK', transaccionEstado: 'CERRADA', transaccion: {transaccionMonto: 5000}})
let end: ApiResult

const startsSent = () =>
  vi.mocked(walletGatewayRequest).mock.calls.filter(([, operation]) => operation === start).length
const topUp = () => executeWalletOutflow({type: 'add', operation: start, what: 'visa', pesos: 5000, data: {}})
const toBank = () =>
  executeWalletOutflow({type: 'tef', operation: 'gateway_egresoscca_crear', what: 'bank', pesos: 5000, data: {}})

beforeEach(() => {
  vi.useFakeTimers()
  dropUser()
  vi.mocked(walletGatewayRequest).mockImplementation(async (_, operation) =>
    operation.endsWith('_crear') ? answer({estado: 'OK'}) : end,
  )
  return () => vi.useRealTimers()
})

test('repeating a top-up without a known result sends no second one, but tells its result; after that a new one can be sent', async () => {
  end = said('206', undefined, 'Tu banco la está revisando.')
  const first = topUp()
  await vi.advanceTimersByTimeAsync(31_000)
  expect(await first).toEqual({kind: 'over'})
  expect(tellItTakesLong).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({message: 'Tu banco la está revisando.'}),
  )

  end = paid
  expect(await topUp()).toEqual({kind: 'over'})
  expect([startsSent(), vi.mocked(tellEarlierIsPaid).mock.calls.length]).toEqual([1, 1])

  expect(await topUp()).toEqual({kind: 'done', movement: {transaccionMonto: 5000}})
  expect(startsSent()).toBe(2)
})

test('a user who follows a link while their PIN is checked stays there, and sees progress and result when they return', async () => {
  vi.mocked(ask).mockClear()
  vi.mocked(walletGatewayRequest).mockClear()
  let comeBack = () => {}
  const isBack = new Promise<boolean>(resolve => (comeBack = () => resolve(true)))
  // After the PIN the page of the link is in front.
  vi.mocked(pageInFront).mockReturnValueOnce({isInFront: false, isBackInFront: () => isBack} as never)
  end = said('206')
  const asked = topUp()
  await vi.advanceTimersByTimeAsync(2000)
  expect([startsSent(), vi.mocked(ask).mock.calls.length]).toEqual([1, 0])
  comeBack()
  await vi.advanceTimersByTimeAsync(0)
  expect(ask).toHaveBeenCalledOnce()
  end = paid
  await vi.advanceTimersByTimeAsync(2000)
  expect(await asked).toMatchObject({kind: 'done'})
})

const closing = (data: object) => said('200', {transaccionEstado: 'CERRADA', ...data})
const refusedAtOnce = (message: string) => ({kind: 'refused', refusal: {message}})
const refusal = (message: string, wayOut?: string) => ({
  kind: 'refused',
  refusal: {message, wasTakenOn: true, wayOut},
})
const noReason = 'No se ha podido realizar la transacción'

test.each<[string, ApiResult, object, number]>([
  ['accepted', answer({estado: 'OK'}), {kind: 'done'}, 1],
  ['lost', answer(), {kind: 'done'}, 1],
  ['a failed gateway', gatewayRefusal('500'), {kind: 'done'}, 1],
  ['a failure with a message', said('500', undefined, 'Tuvimos un problema'), {kind: 'done'}, 1],
  ['refused', said('400', undefined, 'Sin saldo'), refusedAtOnce('Sin saldo'), 0],
  ['refused without a reason', said('400'), refusedAtOnce(noReason), 0],
  ['a refused PIN', gatewayRefusal('403'), refusedAtOnce(noReason), 0],
  ['a closed session', gatewayRefusal('404'), {kind: 'over'}, 0],
  ['a closed session, encrypted', said('404'), {kind: 'over'}, 0],
])('the response to the order: %s', async (_, told, outcome, questions) => {
  vi.mocked(walletGatewayRequest).mockImplementation(async (_, operation) => (operation === start ? told : paid))
  vi.mocked(walletGatewayRequest).mockClear()
  const ended = await topUp()
  expect(ended).toMatchObject(outcome)
  expect(ended).not.toHaveProperty('refusal.wasTakenOn')
  expect(vi.mocked(walletGatewayRequest).mock.calls.length - startsSent()).toBe(questions)
})

test('after a refusal for lack of money the balance is loaded again, because the page shows a higher one', async () => {
  vi.mocked(walletGatewayRequest).mockResolvedValue(said('400', undefined, 'Sin saldo'))
  vi.mocked(wallet().refreshQuietly).mockClear()
  await toBank()
  expect(wallet().refreshQuietly).toHaveBeenCalledOnce()
})

test.each<[string, ApiResult, object]>([
  ['closed successfully', paid, {kind: 'done'}],
  [
    'closed with a refusal',
    closing({cierreEstado: 'NOK', cierreEstadoDescripcion: 'Otra cuenta', pantalla: '2'}),
    refusal('Otra cuenta', 'edit'),
  ],
  ['closed with a refusal without a reason', closing({cierreEstado: 'NOK'}), refusal(noReason)],
  ['successful, but not closed', closing({transaccionEstado: 'ABIERTA', cierreEstado: 'OK'}), {kind: 'done'}],
  ['rejected', closing({transaccionEstado: 'RECHAZADA', cierreEstado: 'NOK'}), refusal(noReason)],
  ['refused, but not closed', closing({transaccionEstado: '', cierreEstado: 'RECHAZADA'}), refusal(noReason)],
  ['no final state', closing({}), {kind: 'over'}],
  ['an unknown code', said('299'), {kind: 'over'}],
  ['unreadable', said('200', 7), {kind: 'over'}],
])('the response with the state of an order: %s', async (_, told, outcome) => {
  end = told
  const asked = topUp()
  await vi.advanceTimersByTimeAsync(31_000)
  expect(await asked).toMatchObject(outcome)
})

test.each(['ABIERTA', undefined])(
  'a transfer to a bank that is not closed is not final: %s',
  async transaccionEstado => {
    end = closing({transaccionEstado, cierreEstado: 'OK'})
    const asked = toBank()
    await vi.advanceTimersByTimeAsync(31_000)
    expect(await asked).toEqual({kind: 'over'})
  },
)

test.each([
  ['1', 'Intenta más tarde', 'retry'],
  ['2', 'Intenta más tarde', 'edit'],
  ['3', 'Intenta más tarde', undefined],
  ['4', '', undefined],
  ['', '', undefined],
])('the message and the suggestion of a bank that refuses with the code "%s"', async (pantalla, message, wayOut) => {
  end = closing({cierreEstado: 'NOK', cierreEstadoDescripcion: 'Intenta más tarde', pantalla})
  expect(await toBank()).toEqual(refusal(message, wayOut))
})
