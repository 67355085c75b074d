import {expect, test, vi} from 'vitest'
import {buildShipmentOrder} from './orderRecord'
import {ShipmentDraft} from './ShipmentDraft'

vi.mock('@/session/appState', () => ({userDataState: {current: {usuario: {rut: '156428175'}}}}))

test('an order contains all texts, although the records of the scanned codes lack some', () => {
  const draft = new ShipmentDraft()
  draft.startAt({idNimbo: 'B1', geolocation: []} as never)
  draft.bag = {orderId: '510000001', size: 'S', sizeLabel: undefined}
  draft.destination = {
    address: 'Los Aromos',
    streetNumber: undefined,
    unit: '',
    reference: '',
    place: {latitude: 1, longitude: 2},
  }
  const quote = {total: 3490, coupon: '', service: undefined} as never
  const order = buildShipmentOrder(draft, quote, {transactionId: 't', method: 'ONECLICK', isPaidByReceiver: false})
  expect(JSON.parse(JSON.stringify(order))).toStrictEqual(order)
  expect(order.origin).toMatchObject({idNimbo: 'B1', idEds: '', idTienda: '', tipoOrigen: '', geolocation: ['0', '0']})
})
