/*
 * Runs `Redemption` against a mocked order request and checks which status and message each
 * response leads to. The first test covers single responses and expects exactly one request and a
 * refreshed catalogue each time. The second follows one object through a lost response, a repeat
 * that is not confirmed and one that is.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {postOrder} from '@/network/apiClient'
import {wantsAnother} from '@/session/payments/paymentMessages'
import {dropUser} from '@/session/perUser'
import type {CatalogProduct} from '../catalogue/catalogueApi'
import {Redemption} from './Redemption'

vi.mock('@/network/apiClient', () => ({postOrder: vi.fn()}))
vi.mock('@/session/userRecord', () => ({fetchUserRecord: vi.fn()}))
/**
 * Created with `vi.hoisted` because `vi.mock` calls are moved above the imports, and the factory
 * below needs this function by then.
 */
const refresh = vi.hoisted(() => vi.fn())
vi.mock('../catalogue/LoyaltyCatalogController', () => ({loyaltyCatalogue: () => ({catalogue: {load: refresh}})}))
const call = vi.mocked(postOrder)

const product = {
  codigoProducto: 'CAT1',
  versionProducto: 1,
  tituloProducto: 'Café',
  precioProducto: 900,
} as CatalogProduct
/**
 * Without data this is a request that got no response: `hasError` is true and the status -1. The
 * `statusCode` argument goes only into the body, so `answer({}, '400')` still has the outer status
 * 200.
 */
const answer = (data?: object, statusCode = '200') =>
  ({hasError: !data, statusCode: data ? 200 : -1, jsonResponse: data ? {statusCode, data} : {}}) as Awaited<
    ReturnType<typeof postOrder>
  >
const turnedDown = (status: number, userMessage: string) =>
  ({hasError: true, statusCode: status, jsonResponse: {userMessage}}) as Awaited<ReturnType<typeof postOrder>>
const approved = answer({codigoRespuesta: 4, puntosUsados: 900, codigoTx: 'x', medioPago: 'PUNTOS'})
const lost = answer()

beforeEach(() => {
  vi.useFakeTimers()
  call.mockReset()
  refresh.mockReset().mockResolvedValue(12_345)
})
afterEach(() => {
  dropUser()
  vi.useRealTimers()
})

/**
 * The run is started but not awaited at first: fake timers stand still until they are advanced, so
 * a wait inside it would never end.
 */
const redeem = async (redemption = new Redemption(product)) => {
  const run = redemption.run()
  await vi.runAllTimersAsync()
  await run
  return redemption
}

// The text '4' is read as the number 4, while 'OK' can't be read and leaves the result unclear. A
// code without its own status, such as 7, allows a retry.
test.each([
  [approved, 'ready', ''],
  [answer({codigoRespuesta: 1, mensajeRespuesta: 'Hoy no'}), 'retry', 'Hoy no'],
  [answer({codigoRespuesta: 2}), 'expired', ''],
  [answer({codigoRespuesta: 7}), 'retry', ''],
  [answer({codigoRespuesta: 3}), 'insufficient', ''],
  [answer({codigoRespuesta: '4'}), 'ready', ''],
  [answer({codigoRespuesta: 'OK'}), 'unclear', ''],
  [answer({codigoRespuesta: 4}), 'ready', ''],
  [answer({}, '400'), 'retry', ''],
  [turnedDown(404, 'Este producto ya no existe'), 'retry', 'Este producto ya no existe'],
  [turnedDown(409, 'Ya lo canjeaste hoy'), 'retry', 'Ya lo canjeaste hoy'],
  [turnedDown(500, 'Ya lo canjeaste hoy'), 'unclear', 'Ya lo canjeaste hoy'],
  [answer({}), 'unclear', ''],
])('a response %j ends as %s', async (told, status, message) => {
  call.mockResolvedValue(told)
  expect(await redeem()).toMatchObject({status, message})
  expect(call).toHaveBeenCalledOnce()
  // The catalogue may have been out of date.
  expect(refresh).toHaveBeenCalled()
})

test('without a response the result is unclear, and the user decides whether to redeem the same again', async () => {
  call.mockResolvedValue(lost)
  // The lower balance proves nothing: another phone may have spent as many points.
  refresh.mockResolvedValue(12_345 - 900)
  const redemption = await redeem()
  expect([redemption.status, call.mock.calls.length]).toEqual(['unclear', 1])

  call.mockResolvedValue(approved)
  // After an unclear result the same redemption is not sent again without a yes: the count stays
  // at 1 and the status returns to 'asking'.
  await redeem(redemption)
  expect([redemption.status, call.mock.calls.length]).toEqual(['asking', 1])
  vi.mocked(wantsAnother).mockResolvedValueOnce(true)
  await redeem(redemption)
  expect([redemption.status, call.mock.calls.length]).toEqual(['ready', 2])
})
