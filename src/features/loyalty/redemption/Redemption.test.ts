import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {postPersonasJson} from '../../../network/signedPost'
import {dropUser} from '../../../session/perUser'
import type {CatalogProduct} from '../catalogue/catalogueApi'
import {Redemption} from './Redemption'

vi.mock('../../../network/signedPost', () => ({postPersonasJson: vi.fn()}))
vi.mock('../../../session/refreshCampaigns', () => ({refreshCampaigns: vi.fn()}))
vi.mock('../catalogue/LoyaltyCatalogController', () => ({loyaltyCatalogue: () => ({refresh: vi.fn()})}))
const call = vi.mocked(postPersonasJson)

const product = {codigoProducto: 'CAT1', versionProducto: 1, tituloProducto: 'Café'} as CatalogProduct
const answer = (data?: object, statusCode = '200') =>
  ({hasError: !data, jsonResponse: data ? {statusCode, data} : {}}) as Awaited<ReturnType<typeof postPersonasJson>>
const approved = answer({codigoRespuesta: 4, puntosUsados: 900, codigoTx: 'x', medioPago: 'PUNTOS'})
const lost = answer()

const sent = () => call.mock.calls.filter(([, , options]) => options?.method !== 'GET')
const idOf = (index: number) => (sent()[index]![1] as {idTransaccion: string}).idTransaccion

beforeEach(() => {
  vi.useFakeTimers()
  call.mockReset()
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
  [answer({codigoRespuesta: '4'}), 'retry', ''],
  [answer({codigoRespuesta: 4}), 'retry', ''],
])('an answer %j ends as %s', async (told, status, message) => {
  call.mockResolvedValue(told)
  expect(await redeem()).toMatchObject({status, message})
  expect(sent()).toHaveLength(1)
})

test('when the answer is lost, the same redemption is asked for and never sent again', async () => {
  call.mockResolvedValue(lost)
  const redemption = await redeem()
  expect(redemption.status).toBe('retry')

  call.mockResolvedValue(approved)
  await redeem(redemption)
  expect(redemption.status).toBe('ready')
  expect(sent()).toHaveLength(1)

  await redeem()
  expect(sent()).toHaveLength(2)
  expect(idOf(1)).not.toBe(idOf(0))
})

test('what never arrived is sent again under its own id', async () => {
  call.mockResolvedValue(lost)
  const redemption = await redeem()
  call.mockResolvedValueOnce(answer({}, '404')).mockResolvedValueOnce(approved)
  await redeem(redemption)
  expect(redemption.status).toBe('ready')
  expect(idOf(1)).toBe(idOf(0))
})
