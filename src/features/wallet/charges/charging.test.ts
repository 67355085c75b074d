/*
 * Tests charges when the wallet's answer is lost, unreadable or a refusal: sending them,
 * cancelling them, paying a scanned one and waiting for a code to be paid. Only the network
 * request and a few neighbours are faked, so each test scripts responses in the order in which the
 * real code asks for them, and some count the requests by operation. The clock is fake as well,
 * because the code waits and asks again. Timers, responses and the user's data are reset after
 * each test, or an open order would reach the next one.
 */
import {afterEach, beforeEach, describe, expect, test, vi} from 'vitest'
import {wantsAnother} from '@/session/payments/paymentMessages'
import {dropUser} from '@/session/perUser'
import {displayText} from '@/values/records'
import {said as answer, silence as lost} from '@test/walletAnswers'
import type {ApiResult} from '@/network/wallet'
import {changeCharge, endSeenCharges, isChargeOver, sendCharges} from './chargesApi'
import type {WalletMessage} from './messages/messagesApi'
import {walletMessages} from './messages/MessagesStore'
import {payQrCharge, readChargeQrForPayer, type QrChargeDetails} from './qr/qrChargesApi'
import {QrChargeWait} from './qr/QrChargeWait'

/**
 * Hoisted because Vitest moves `vi.mock` above the imports, where an ordinary constant would not
 * exist yet.
 */
const wallet = vi.hoisted(() => vi.fn<(operation: string, data: object) => Promise<ApiResult>>())
// Swaps the arguments, so that the operation comes first in each recorded call, where `sent` looks
// for it.
vi.mock('@/network/wallet', () => ({
  walletGatewayRequest: (data: object, operation: string) => wallet(operation, data),
}))
vi.mock('@/session/keys/walletSession', () => ({takeOverPendingSession: async () => false}))
vi.mock('../WalletStore', () => ({
  wallet: () => ({accounts: [{cuentaId: '1'}], personalAccount: {cuentaId: '1'}, refreshQuietly: vi.fn()}),
}))
/**
 * Both PIN functions share this mock, so a one-time answer goes to whichever is called first.
 */
const pin = vi.hoisted(() => vi.fn(async () => ({pinStatus: 'valid', pin: '271828'})))
vi.mock('@/features/pin', () => ({getSavedPinOrAsk: pin, getSavedPinOrRequest: pin}))

const sent = (operation: string) => wallet.mock.calls.filter(([name]) => name === operation).length

beforeEach(() => void vi.useFakeTimers({now: new Date('2026-03-09T12:00:00Z')}))
afterEach(() => {
  vi.useRealTimers()
  wallet.mockReset()
  dropUser()
})

/**
 * The work has already begun when it is passed in. A plain `await` would hang on its waits, since
 * fake timers fire only when the clock is moved; 40 seconds are enough for the flows tested here.
 */
async function whileTimePasses<Result>(course: Promise<Result>): Promise<Result> {
  await vi.advanceTimersByTimeAsync(40_000)
  return course
}

const order = {shares: [{name: 'Carla', phone: '56933333333', pesos: 4000}], comment: 'Café'}

/** A message whose time is before that of the order, because the phone's clock is ahead of the wallet's. */
const message = (mensajeId: string, changes: Partial<WalletMessage> = {}): WalletMessage => ({
  nombreContactoMovimiento: 'Carla',
  telefonoMovimiento: '56933333333',
  mensajeMonto: 4000,
  mensajeFechaEpoch: new Date('2026-03-09T11:59:00Z').getTime() / 1000,
  mensajeEstado: 'CREADA',
  mensajeId,
  comentario: displayText('Café'),
  mensajeTipo: 'COBRO',
  mensajeFechaInicioUtc: 0,
  flagOrigenUsuario: 1,
  reaccion: displayText(''),
  ...changes,
})

describe('a charge whose response was lost', () => {
  let known: WalletMessage[]
  beforeEach(async () => {
    known = [message('before')]
    // Reads `known` at each request, so a test can change the list after the first attempt.
    // Creating a charge stays without a response throughout.
    wallet.mockImplementation(async operation =>
      operation === 'gateway_mensajes_crear' ? lost : answer('200', {mensajes: known}),
    )
    // The list shows only the older equal charge, whose id was recorded with the order. It
    // therefore does not prove that the new one arrived, and the order stays open for the tests
    // below.
    expect(await whileTimePasses(sendCharges(order))).toMatchObject({kind: 'unclear'})
  })

  test('is not sent again when it has arrived', async () => {
    // The id "new" was not recorded with the order, so this entry proves that the first request
    // arrived, and no second one goes out.
    known = [message('new'), ...known]
    expect(await whileTimePasses(sendCharges(order))).toBe('told')
    expect(sent('gateway_mensajes_crear')).toBe(1)
  })

  test('is sent again if the user wants that and the list only has an equal older charge, or a payment from the same contact', async () => {
    // Neither entry proves the charge: the payment has the wrong type and direction, and "before"
    // is older than the order.
    known = [message('payment', {mensajeTipo: 'PAGO', flagOrigenUsuario: 0}), ...known]
    vi.mocked(wantsAnother).mockResolvedValueOnce(true)
    await whileTimePasses(sendCharges(order))
    expect(sent('gateway_mensajes_crear')).toBe(2)
  })

  test('is sent again as a new one when the user has seen the first in the list', async () => {
    known = [message('new'), ...known]
    // Ends the open order as the payments and charges page does when a history arrives, so the
    // next equal charge counts as a new one.
    await endSeenCharges(known)
    await whileTimePasses(sendCharges(order))
    expect(sent('gateway_mensajes_crear')).toBe(2)
  })
})

// After the lost response the state in the list decides. "ELIMINADA" confirms the cancellation,
// while "CERRADA_OK" (paid meanwhile) and "CREADA" (unchanged) both come back as refused.
test.each([
  ['ELIMINADA', 'answer'],
  ['CERRADA_OK', 'refused'],
  ['CREADA', 'refused'],
])('a charge in state "%s" after a lost response to its cancellation', async (mensajeEstado, kind) => {
  wallet.mockResolvedValueOnce(answer('200', {mensajes: [message('7', {mensajeEstado: 'CREADA'})]}))
  await walletMessages().load()
  // The one-time value is used first although it is chained last: the cancellation is lost, and
  // every later request gets the list.
  wallet.mockResolvedValue(answer('200', {mensajes: [message('7', {mensajeEstado})]})).mockResolvedValueOnce(lost)
  expect(await whileTimePasses(changeCharge('7', 'ELIMINADA', ''))).toMatchObject({kind})
  // Only an open charge can be tried again.
  expect(isChargeOver('7')).toBe(mensajeEstado !== 'CREADA')
})

test('without the PIN the known charges stay, and are marked as out of date', async () => {
  wallet.mockResolvedValueOnce(answer('200', {mensajes: [message('7')]}))
  await walletMessages().load()
  // The first load has filled the store, so this cancelled PIN request shows what a failed second
  // load leaves behind.
  pin.mockResolvedValueOnce({pinStatus: 'cancel', pin: ''})
  expect(await walletMessages().load()).toBe(false)
  expect([walletMessages().value?.mensajes.length, walletMessages().hasFailed]).toEqual([1, true])
})

const details: QrChargeDetails = {
  mensajeId: '7',
  monto: 7000,
  mensajeEstado: 'CREADA',
  nombreLegalCredito: 'Ana Soto',
  comentario: '',
}
const charge = {...details, operationId: 'one two', readAt: '20261230140000'}
const sides = ['haciaTitulo', 'haciaSubTitulo', 'haciaDetalle', 'desdeTitulo', 'desdeSubTitulo', 'desdeDetalle']
const transaccion = {
  transaccionMonto: 7000,
  transaccionCodigoAutorizacion: '1',
  transaccionFechaDatetime: 'hoy',
  glosa: {tipoMovimiento: 'Pago', ...Object.fromEntries(sides.map(side => [side, '']))},
}
const preauthorise = 'gateway_transferenciasinternas_preautorizar'

test('after a lost or unreadable response a scanned charge is queried, and not paid again', async () => {
  // The payment is answered "OK" but with an empty receipt, the first query is lost, and the
  // second query brings the receipt. Just one request may be a payment.
  wallet.mockResolvedValueOnce(answer('200', {estado: 'OK', transaccion: {}}))
  wallet.mockResolvedValueOnce(lost)
  wallet.mockResolvedValueOnce(answer('200', {cierreEstado: 'OK', transaccion}))
  expect(await whileTimePasses(payQrCharge(charge, 'pin'))).toMatchObject({transaccion: {transaccionMonto: 7000}})
  expect(sent(preauthorise)).toBe(1)
})

test('the user reads a refusal, and the next attempt sends the same request', async () => {
  wallet.mockResolvedValueOnce(answer('200', {estado: 'NOK', descripcion: 'Sin saldo'}))
  const refusal = {title: 'No fue posible realizar el pago', message: 'Sin saldo'}
  expect(await payQrCharge(charge, 'pin')).toEqual(refusal)
  wallet.mockResolvedValueOnce(answer('200', {estado: 'OK', transaccion}))
  await payQrCharge(charge, 'pin')
  // Collects the `transaccionId` of both calls in order. Equal ids show that the second attempt
  // repeats the first request and does not start another payment.
  const [first, second] = wallet.mock.calls.map(([, data]) => (data as {transaccionId: string}).transaccionId)
  expect(first).toBe(second)
})

// A 400 leaves the message empty with or without data, a 403 picks its message by the state of the
// charge, and a 500 gets a general text. Even a 200 counts only with a numeric amount and a name
// that is not empty.
test.each([
  ['400', details, {title: 'No', message: ''}],
  ['400', undefined, {title: 'No', message: ''}],
  ['403', {...details, mensajeEstado: 'PROCESANDO'}, {title: 'No', message: expect.stringMatching(/no salgas/)}],
  ['403', {...details, mensajeEstado: 'CERRADA_OK'}, {title: 'No', message: expect.stringMatching(/nuevo código/)}],
  ['500', details, {title: 'No', message: 'Por favor inténtalo más tarde.'}],
  ['200', {...details, monto: 'mucho'}, {title: expect.stringMatching(/validando/)}],
  ['200', {...details, nombreLegalCredito: undefined}, {title: expect.stringMatching(/validando/)}],
  ['200', {...details, nombreLegalCredito: ''}, {title: expect.stringMatching(/validando/)}],
  ['200', details, details],
])('a scanned code whose response is %s and %j', async (code, data, read) => {
  wallet.mockResolvedValueOnce(answer(code, data, 'No'))
  expect(await readChargeQrForPayer('7')).toMatchObject(read)
})

/**
 * A function and not a constant, because `expiresAt` must be counted from the fake clock's time at
 * the call.
 */
const newCode = () => ({deeplink: '', tiempo_caducidad: 120, mensajeId: '7', expiresAt: Date.now() + 120_000})

test('the countdown of a code ends at zero, and a payment in the last second counts', async () => {
  const code = newCode()
  const wait = new QrChargeWait(code, async () => 'unpaid')
  expect(wait.timeText).toBe('02:00')
  wait.start()
  await vi.advanceTimersByTimeAsync(120_000)
  // At exactly zero the code still counts as shown. It expires only within the next two seconds,
  // which leaves time to hear of a late payment.
  expect([wait.timeText, wait.state]).toEqual(['00:00', 'shown'])
  await vi.advanceTimersByTimeAsync(2000)
  expect(wait.state).toBe('expired')
  // Opened again by the browser's forward button.
  const again = new QrChargeWait(code, async () => 'unpaid')
  again.start()
  // Even a code past its time is asked about once before it expires. Moving the clock by zero
  // milliseconds is enough to let that answer arrive.
  expect(again.state).toBe('asking')
  await vi.advanceTimersByTimeAsync(0)
  expect(again.state).toBe('expired')

  // The payment is reported only from 120.5 seconds on, half a second after the countdown ends. A
  // wait that stopped asking at zero would end as expired here.
  const end = Date.now() + 120_500
  const other = new QrChargeWait(newCode(), async () => (Date.now() > end ? 'paid' : 'unpaid'))
  other.start()
  await vi.advanceTimersByTimeAsync(122_000)
  expect(other.state).toBe('paid')
})

test.each([
  ['paid', 'paid'],
  ['expired', 'unpaid'],
] as const)(
  'without a response it stays open whether a code was paid: it is %s once a response arrives',
  async (end, told) => {
    // Undefined means that no response came. The callback reads the variable at each call, so the
    // test can supply a response later. The name hides the imported `answer` inside this test.
    let answer: typeof told | undefined
    const wait = new QrChargeWait(newCode(), async () => answer)
    wait.start()
    // Ten minutes, far beyond the code's two: without a response the wait must neither expire nor
    // report a payment.
    await vi.advanceTimersByTimeAsync(600_000)
    expect(wait.state).toBe('asking')
    answer = told
    // One second must be enough, so the wait has to go on asking at least that often even after
    // ten minutes.
    await vi.advanceTimersByTimeAsync(1000)
    expect(wait.state).toBe(end)
  },
)
