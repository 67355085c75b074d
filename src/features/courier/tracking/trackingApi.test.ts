import {expect, test, vi} from 'vitest'
import {signedJsonPost} from '../../../network/apiClient'
import type {TrackedShipment} from './trackedShipment'
import {updateTrackingOrder} from './trackingApi'

vi.mock('../../../network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('./trackedShipment', () => ({readShipment: (value: unknown) => value}))

const shipment = {orderId: '1', alias: 'Libros', isFavorite: false, visible: true} as TrackedShipment
const lost = {hasError: true, statusCode: 0, jsonResponse: {}}
const answer = (statusCode: string, ...ordenes: object[]) => ({
  statusCode: 200,
  jsonResponse: {statusCode, data: {ordenes}},
})

test.each([
  ['was saved', lost, {isFavorite: true}, true],
  ['never arrived', lost, {isFavorite: false}, false],
  ['was refused', answer('409'), {isFavorite: true}, false],
])('a change that %s', async (_, first, now, isSaved) => {
  vi.mocked(signedJsonPost)
    .mockResolvedValueOnce(first as never)
    .mockResolvedValueOnce(answer('200', {...shipment, ...now}) as never)
  const {data} = await updateTrackingOrder(shipment, {isFavorite: true})
  expect(data).toEqual(isSaved ? {...shipment, isFavorite: true} : undefined)
  vi.mocked(signedJsonPost).mockReset()
})
