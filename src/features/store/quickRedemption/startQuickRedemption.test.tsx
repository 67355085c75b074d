/*
 * Checks the steps between choosing a campaign and searching for a store: first the card, then the
 * location permission, then the GPS. The search itself is mocked, so a call of `runAutomatch`
 * shows that all steps were passed. Each test sets the permission that it needs, since the mock
 * has no default for it.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import '@test/mocks'
import {isOpen, openRoute, replaceRoute} from '@/design/navigation'
import {ask} from '@/design/questions'
import {position} from '@/platform/position'
import {openAppSettings} from '@/platform/phone/systemSettings'
import {requireCard} from '../NoCardsSheet'
import {runAutomatch} from './runAutomatch'
import {requestQuickRedeemLocation, startQuickRedemption} from './startQuickRedemption'

vi.mock('@/design/questions', () => ({ask: vi.fn()}))
vi.mock('@/platform/analytics', () => ({firebaseGenericTag: vi.fn()}))
vi.mock('@/platform/position', () => ({position: {permission: vi.fn(), request: vi.fn(), isOn: vi.fn()}}))
// The settings open successfully here, so a refusal does not go on to `explainLocationPermission`.
vi.mock('@/platform/phone/systemSettings', () => ({openAppSettings: vi.fn(async () => true)}))
vi.mock('../NoCardsSheet', () => ({requireCard: vi.fn(async () => true)}))
vi.mock('./runAutomatch', () => ({runAutomatch: vi.fn()}))

const promotion = {kind: 'promotion' as const, id: 'PROMO1', businesses: ['TINDRA']}
const till = ['/tindra/canje-rapido/caja', {title: 'Ubicación desconocida'}] as const

beforeEach(() => {
  // The test with the GPS off overrides this answer, so it is set again before each test.
  vi.mocked(position.isOn).mockResolvedValue(true)
})
afterEach(() => {
  vi.clearAllMocks()
})

// After a plain refusal the app can ask again, so the page with the reason opens. A permanent one
// leads straight to the till, with the title for an unknown location.
test.each([
  ['denied', ['/tindra/canje-rapido/ubicacion']],
  ['permanentlyDenied', till],
] as const)('goes on where the position is %s', async (permission, opened) => {
  vi.mocked(position.permission).mockResolvedValue(permission)
  await startQuickRedemption(promotion, 'CANJERAPIDO')
  expect(openRoute).toHaveBeenCalledExactlyOnceWith(...opened)
})

test('with the location permission the app looks for the store', async () => {
  vi.mocked(position.permission).mockResolvedValue('granted')
  await startQuickRedemption(promotion, 'CANJERAPIDO')
  expect(runAutomatch).toHaveBeenCalledOnce()
})

test('a user without a payment method is asked for a card, not for the location', async () => {
  // Applies to one call; afterwards the factory's `true` is back.
  vi.mocked(requireCard).mockResolvedValueOnce(false)
  await startQuickRedemption(promotion, 'CANJERAPIDO')
  expect(position.permission).not.toHaveBeenCalled()
})

test('a user whose GPS is off reads how to turn it on', async () => {
  vi.mocked(position.permission).mockResolvedValue('granted')
  vi.mocked(position.isOn).mockResolvedValue(false)
  await startQuickRedemption(promotion, 'CANJERAPIDO')
  expect(ask).toHaveBeenCalledOnce()
  expect(openRoute).not.toHaveBeenCalled()
})

test('the page for the location permission stays after a refusal, and gives way to the till after a permanent one', async () => {
  // `openPayAtTill` asks `isOpen` whether the permission page is open, and replaces that page
  // instead of opening the till on top. That is why the second request is checked with
  // `replaceRoute`.
  vi.mocked(isOpen).mockReturnValue(true)
  vi.mocked(position.request).mockResolvedValueOnce('denied')
  await requestQuickRedeemLocation()
  expect(openAppSettings).toHaveBeenCalledOnce()
  expect(replaceRoute).not.toHaveBeenCalled()
  vi.mocked(position.request).mockResolvedValueOnce('permanentlyDenied')
  await requestQuickRedeemLocation()
  expect(replaceRoute).toHaveBeenCalledExactlyOnceWith(...till)
})
