/*
 * Runs `sendPurchaseDecision` with the real adapter and payment code against a scripted gateway.
 * Each test queues the gateway's answers, starts a decision, lets fake time pass and compares the
 * outcome. The first answer goes to the sent decision and the later ones to whatever the payment
 * code asks next, so the order of a list is part of the scenario.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {pageInFront} from '@/design/pageHandle'
import {dropUser} from '@/session/perUser'
import {notMade} from '@/network/change'
import type {Answer} from '@/network/operation'
import {sendPurchaseDecision, type OnlinePurchase, type PurchaseDecision} from './onlinePurchaseApi'

/**
 * Hoisted because Vitest moves `vi.mock` above the imports, where an ordinary constant would not
 * exist yet.
 */
const wallet = vi.hoisted(() => vi.fn<(operation: string) => Promise<Answer<unknown>>>())
vi.mock('../../walletApi', () => ({
  sessionClosed: 'closed',
  // Passes the data through the adapter's own `read`, so the tests cover how a response is
  // interpreted. The empty object means that no response code is given, so `read` is not skipped
  // as it is for "204".
  async askGateway(operation: string, _: unknown, read: (data: unknown, said: object) => unknown) {
    const answer = await wallet(operation)
    return answer.kind === 'answer' ? {...answer, data: read(answer.data, {})} : answer
  },
}))
// Keeps the real texts, with which the toasts below are compared.
vi.mock('@/session/payments/paymentMessages', async original => original())
vi.mock('@/features/pin', () => ({requestPinFromUser: async () => ({pinStatus: 'valid', pin: '271828'})}))

/**
 * Has the raw form of a response, with the time as text, since `told` sends it through the
 * readers.
 */
const purchase = {
  id: 'compra-1',
  estado_transaccion: 'INICIADA',
  nombre_fantasia_comercio: 'Librería',
  monto: '$5.000',
  fechahora_transaccion: '2026-03-09T12:00:00Z',
  data_acs: {},
  codigo_qr: '600000001',
}
const told = (estado_transaccion: string): Answer<unknown> => ({
  kind: 'answer',
  data: {...purchase, estado_transaccion},
})
/**
 * An answer without data names no state, so the adapter reports the decision as taken and the
 * outcome must come from a later question.
 */
const done: Answer<unknown> = {kind: 'answer', data: undefined}
const lost: Answer<unknown> = {kind: 'lost'}
/**
 * The adapter lists "500" among its refusals, and the message becomes the reason for the user.
 */
const refused: Answer<unknown> = {...notMade, code: '500', message: 'Tu tarjeta está bloqueada.'}

beforeEach(() => void vi.useFakeTimers())
// All tests use the id `compra-1`, so unused answers and the user's data must not reach the next
// one.
afterEach(() => {
  vi.useRealTimers()
  wallet.mockReset()
  dropUser()
})

// Evidence about the purchase outranks the first response. `EN_REVISION` proves neither payment
// nor refusal, so after repeated questions the result is unclear. A refusal followed by `INICIADA`
// stands, because the purchase is still undecided.
test.each([
  ['approved, but without a response', [lost, told('APROBADA')], {purchase: {estado_transaccion: 'APROBADA'}}],
  ['approved at once', [told('APROBADA')], {purchase: {estado_transaccion: 'APROBADA', id: 'compra-1'}}],
  ['approved, without the purchase', [done, told('APROBADA')], {purchase: {estado_transaccion: 'APROBADA'}}],
  ['turned down with "200"', [told('RECHAZADA'), told('RECHAZADA')], {kind: 'refused'}],
  ['too late with "200"', [told('EXPIRADA'), told('EXPIRADA')], {kind: 'refused'}],
  ['in an unknown state', Array(9).fill(told('EN_REVISION')), {kind: 'unclear'}],
  ['refused', [refused, told('INICIADA')], {kind: 'refused', reason: 'Tu tarjeta está bloqueada.'}],
  ['without any response', Array(30).fill(lost), {kind: 'unclear'}],
])('a purchase that is %s has that result, and only one decision is sent', async (_, answers, expected) => {
  for (const answer of answers) wallet.mockResolvedValueOnce(answer)
  const decision = sendPurchaseDecision(purchase as unknown as OnlinePurchase, 'APROBADA')
  // The decision is started but not awaited until the time has passed, because under fake timers
  // its pauses would never end.
  await vi.advanceTimersByTimeAsync(25_000)
  expect(await decision).toMatchObject(expected)
  const decisions = wallet.mock.calls.filter(([name]) => name === 'tarjetasauth_autenticacion_post')
  expect(new Set(decisions.map(call => JSON.stringify(call))).size).toBe(1)
})

// The first sending is lost, then `INICIADA` shows that the purchase is still undecided, so it is
// sent again and the third answer approves it.
test('a decision that never arrived is sent again', async () => {
  for (const answer of [lost, told('INICIADA'), told('APROBADA')]) wallet.mockResolvedValueOnce(answer)
  const decision = sendPurchaseDecision(purchase as unknown as OnlinePurchase, 'APROBADA')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await decision).toMatchObject({purchase: {estado_transaccion: 'APROBADA'}})
})

// The toast depends on the amount. Approving expects 5000, read from "$5.000", but an annulled
// purchase costs 0, so the operation was not made. Annulling expects 0 and gets 0, so it was.
test.each<[PurchaseDecision, string]>([
  ['APROBADA', 'Tu operación no se realizó (Librería $5.000, autorizada). No te cobramos.'],
  ['ANULADA', 'Tu operación se realizó (Librería $5.000, rechazada).'],
])(
  'after "%s", a purchase that the shop has cancelled meanwhile is shown as cancelled only',
  async (decision, toast) => {
    // The refusal comes first, yet the annulled state learned afterwards decides the outcome.
    for (const answer of [refused, told('ANULADA')]) wallet.mockResolvedValueOnce(answer)
    const decided = sendPurchaseDecision(purchase as unknown as OnlinePurchase, decision)
    await vi.advanceTimersByTimeAsync(10_000)
    expect(await decided).toMatchObject({purchase: {estado_transaccion: 'ANULADA'}})
    expect(showAlert).not.toHaveBeenCalled()
    expect(pageInFront().tell).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({text: toast}))
  },
)
