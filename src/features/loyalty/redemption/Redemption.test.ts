import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {postPersonasJson} from '../../../network/signedPost'
import {dropUser} from '../../../session/perUser'
import type {CatalogProduct} from '../catalogue/catalogueApi'
import {Redemption} from './Redemption'

vi.mock('../../../network/signedPost', () => ({postPersonasJson: vi.fn()}))
vi.mock('../../../session/refreshCampaigns', () => ({refreshCampaigns: vi.fn()}))
const refresh = vi.hoisted(() => vi.fn())
vi.mock('../catalogue/LoyaltyCatalogController', () => ({loyaltyCatalogue: () => ({refresh})}))
vi.mock('../../../session/appState', () => ({userDataState: {current: {saldoPuntosOrvel: 12_345}}}))
const call = vi.mocked(postPersonasJson)

const product = {
  codigoProducto: 'CAT1',
  versionProducto: 1,
  tituloProducto: 'Café',
  precioProducto: 900,
} as CatalogProduct
const answer = (data?: object, statusCode = '200') =>
  ({hasError: !data, jsonResponse: data ? {statusCode, data} : {}}) as Awaited<ReturnType<typeof postPersonasJson>>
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

const redeem = async (redemption = new Redemption(product)) => {
  const run = redemption.run()
  await vi.runAllTimersAsync()
  await run
  return redemption
}

test.each([
  [approved, 'ready', ''],
  [answer({codigoRespuesta: 1, mensajeRespuesta: 'Hoy no'}), 'retry', 'Hoy no'],
  [answer({codigoRespuesta: 2}), 'expired', ''],
  [answer({codigoRespuesta: 3}), 'insufficient', ''],
  [answer({codigoRespuesta: '4'}), 'unclear', ''],
  [answer({codigoRespuesta: 4}), 'ready', ''],
])('an answer %j ends as %s', async (told, status, message) => {
  call.mockResolvedValue(told)
  expect(await redeem()).toMatchObject({status, message})
  expect(call).toHaveBeenCalledOnce()
  // What the catalogue promised may have been out of date.
  expect(refresh).toHaveBeenCalled()
})

/** What the catalogue says of the points that are left. */
const left = (...points: (number | undefined)[]) => {
  for (const one of points) refresh.mockResolvedValueOnce(one)
}

test.each<[string, (number | undefined)[], string]>([
  ['fewer by its price', [12_345 - 900], 'ready'],
  ['as before', [], 'unclear'],
  ['fewer by something else', [12_000], 'unclear'],
  ['not to be had at once', [undefined, 12_345 - 900], 'ready'],
])('when the answer is lost, the points that are left tell of it: %s', async (_, points, status) => {
  call.mockResolvedValue(lost)
  left(...points)
  expect((await redeem()).status).toBe(status)
  expect(call).toHaveBeenCalledOnce()
})

test('what was spent after all is not spent again; what was not can be had', async () => {
  call.mockResolvedValue(lost)
  const redemption = await redeem()
  call.mockResolvedValue(approved)
  left(12_345 - 900)
  await redeem(redemption)
  expect([redemption.status, call.mock.calls.length]).toEqual(['ready', 1])

  call.mockResolvedValueOnce(lost)
  await redeem(redemption)
  await redeem(redemption)
  expect([redemption.status, call.mock.calls.length]).toEqual(['ready', 3])
})
