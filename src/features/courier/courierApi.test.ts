/*
 * Checks how the courier's operations read incomplete or refused responses, with the signed
 * network call replaced by a mock. Each case queues a response, calls the real operation and
 * compares what it makes of the data. Missing optional values should leave the rest usable, while
 * a missing list or price makes the answer "lost". The last test looks the other way, at the
 * request body that is sent.
 */
import {expect, test, vi} from 'vitest'
import {signedJsonPost} from '@/network/apiClient'
import {fetchAdmissionDetail, fetchAdmissionStatus} from './admission/admissionApi'
import {openingHours} from './points/openingHours'
import {fetchNimboPointDetail, lookupScannedCode} from './points/pointsApi'
import {fetchBagRate} from './shipping/quotesApi'
import {fetchShipmentDetail} from './shipping/receipt/shipmentDetailApi'
import type {TrackedShipment} from './tracking/trackedShipment'
import {fetchTrackingOrders, updateTrackingOrder} from './tracking/trackingApi'

// Vitest moves this call above the imports, so the API modules already receive the mock when they
// load.
vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))

/**
 * Queues a successful response for the next call only, so it has to run before the operation under
 * test. `more` adds fields beside "data", such as `exitCode`.
 */
const answer = (data: unknown, more: object = {}) =>
  vi.mocked(signedJsonPost).mockResolvedValueOnce({
    statusCode: 200,
    jsonResponse: {statusCode: '200', ...more, data},
  } as never)

const lost = {kind: 'lost'}
/**
 * Returns a function so that the response is queued when its case runs, not while the table is
 * built. `value` is spread last: a subtotal of 3990 joins the total of 3490 and gives a discount
 * of 500, and `total: undefined` takes the price away.
 */
const rateOf = (value: object) => () => {
  answer({size: 'S', values: [{service: 'n', total: 3490, ...value}]})
  return fetchBagRate('S', 'a', 'b')
}
const admissionWith = (data: object) => () => {
  answer(data, {exitCode: 'S200'})
  return fetchAdmissionDetail('t')
}

test.each<[string, () => Promise<unknown>, unknown]>([
  ['the list of parcels', () => (answer({}), fetchTrackingOrders()), lost],
  [
    'a coordinate of a mailbox',
    () => (answer({idNimbo: 'B1', geolocation: [null, '-70.6']}), lookupScannedCode('B1')),
    {kind: 'answer', data: {place: {idNimbo: 'B1', geolocation: []}}},
  ],
  ['the discount', rateOf({subtotal: 3990}), {kind: 'answer', data: {subtotal: 3990, discount: 500, total: 3490}}],
  ['subtotal and discount', rateOf({}), {kind: 'answer', data: {subtotal: undefined, discount: undefined}}],
  ['the price', rateOf({total: undefined}), lost],
  ['the parcels that were not admitted', admissionWith({os_admitidas: ['1']}), {admitted: ['1'], notAdmitted: []}],
  ['all admitted and not admitted parcels', admissionWith({}), {message: ''}],
  ['the state of an admission', () => (answer({}), fetchAdmissionStatus('t')), 'silent'],
  [
    'the amount of a receipt',
    () => (answer({envios: {envios_data: [{orderId: '1'}]}}), fetchShipmentDetail({id: 't'})),
    {kind: 'answer', data: {receipt: {envios: {monto: undefined}}, order: {shipping: {amount: undefined}}}},
  ],
])('a response without %s is read as far as possible', async (_, ask, expected) => {
  // Objects are matched in part, so a case lists just the fields it is about; a plain string such
  // as "silent" must be equal.
  const result = await ask()
  if (typeof expected === 'object') expect(result).toMatchObject(expected!)
  else expect(result).toBe(expected)
})

test('only a refusal by the courier itself says that it has no price, not one by a busy gateway', async () => {
  const reply = (statusCode: number, jsonResponse: object) =>
    vi.mocked(signedJsonPost).mockResolvedValueOnce({statusCode, jsonResponse} as never)
  // The HTTP status itself is 429 here, which gives "lost". The next reply arrives with HTTP 200
  // and carries 404 in its body, which gives "refused".
  reply(429, {})
  expect(await fetchBagRate('S', 'a', 'b')).toEqual({kind: 'lost', status: 429})
  reply(200, {statusCode: '404', userMessage: 'Sin cobertura'})
  expect(await fetchBagRate('S', 'a', 'b')).toMatchObject({kind: 'refused', code: '404'})
})

test.each([
  [undefined, undefined],
  [{horarioAtencion: []}, undefined],
  [
    {horarioAtencion: [null, null, null, null, null, {startTime: '10:00', endTime: '14:00'}]},
    ['Lun - Vie —', 'Sab 10:00-14:00', 'Dom Cerrado'],
  ],
])('a point with the opening hours %j is not shown as closed', async (horarios, expected) => {
  answer({idNimbo: 'B1', direccion: {latitud: '-33.4', longitud: '-70.6'}, horarios})
  const detail = await fetchNimboPointDetail('B1')
  // Any other kind of answer makes this `false`, which equals none of the expected values, so a
  // failed read cannot pass as unknown hours.
  expect(detail.kind === 'answer' && openingHours(detail.data.horarios)).toEqual(expected)
})

test('a shipment can be removed when its settings are unknown', async () => {
  answer({})
  await updateTrackingOrder({orderId: '1', visible: false} as TrackedShipment)
  // The third argument of the latest call holds the request. The shipment above has no alias or
  // settings, so the body must fill them with an empty text and negative values.
  const body = vi.mocked(signedJsonPost).mock.lastCall?.[2].body
  const notificaciones = {sms: false, email: false, push: false}
  expect(body).toEqual({nroOs: '1', alias: '', notificaciones, visible: '0', favorito: '0'})
})
