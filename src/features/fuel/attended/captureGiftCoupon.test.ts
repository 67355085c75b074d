import {expect, test, vi} from 'vitest'
import {OrvelToastController} from '../../../design/toast'
import {signedJsonPost} from '../../../network/apiClient'
import type {PumpVisit} from '../pump/PumpVisit'
import {captureGiftCoupon} from './captureGiftCoupon'

vi.mock('../../../network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('../../../design/toast', () => ({OrvelToastController: {show: vi.fn()}}))

test.each([
  ['without a code of its own', {}, 'done', '¡Cupón guardado!'],
  ['with words', {statusCode: '200', data: {user_message_app: 'Es tuyo'}}, 'done', 'Es tuyo'],
  ['that refuses', {statusCode: '404', data: {user_message_app: 'Ya no está'}}, 'init', 'Ya no está'],
])('an answer %s', async (_, jsonResponse, state, message) => {
  vi.mocked(signedJsonPost).mockResolvedValue({statusCode: 200, jsonResponse} as never)
  const visit = {gift: 'init', eventId: 'carga', setGift: vi.fn()}
  await captureGiftCoupon(visit as unknown as PumpVisit)
  expect(visit.setGift).toHaveBeenLastCalledWith(state)
  expect(OrvelToastController.show).toHaveBeenLastCalledWith(message, expect.anything(), 3)
})
