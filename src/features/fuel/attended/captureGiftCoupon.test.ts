import {afterEach, expect, test, vi} from 'vitest'
import {OrvelToastController} from '@/design/toast'
import {signedJsonPost} from '@/network/apiClient'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import type {PumpVisit} from '../pump/PumpVisit'
import {captureGiftCoupon} from './captureGiftCoupon'

vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('@/design/toast', () => ({OrvelToastController: {show: vi.fn()}}))
vi.mock('@/session/refreshCampaigns', () => ({refreshCampaigns: vi.fn()}))

afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
})

test.each([
  ['without a code of its own', {}, 'done', '¡Cupón guardado!'],
  ['with a message', {statusCode: '200', data: {user_message_app: 'Es tuyo'}}, 'done', 'Es tuyo'],
  ['that refuses the coupon', {statusCode: '404', data: {user_message_app: 'Ya no está'}}, 'init', 'Ya no está'],
])('taking the gift coupon, with a response %s', async (_, jsonResponse, state, message) => {
  vi.mocked(signedJsonPost).mockResolvedValue({statusCode: 200, jsonResponse} as never)
  const visit = {gift: 'init', eventId: 'carga', setGift: vi.fn()}
  await captureGiftCoupon(visit as unknown as PumpVisit)
  expect(visit.setGift).toHaveBeenLastCalledWith(state)
  expect(OrvelToastController.show).toHaveBeenLastCalledWith(message, expect.anything(), 3)
  expect(refreshCampaigns).toHaveBeenCalledTimes(state === 'done' ? 1 : 0)
})

test('without a response the app does not say that the coupon was not saved', async () => {
  vi.useFakeTimers()
  vi.mocked(signedJsonPost).mockResolvedValue({statusCode: -1, hasError: true, jsonResponse: {}} as never)
  void captureGiftCoupon({gift: 'init', eventId: 'carga', setGift: vi.fn()} as unknown as PumpVisit)
  await vi.advanceTimersByTimeAsync(20_000)
  const [message] = vi.mocked(OrvelToastController.show).mock.lastCall!
  expect(message).toBe('No pudimos saber si tu cupón se guardó. Tócalo otra vez.')
})
