/*
 * Checks what the two changes report when the server's answer is lost. The post always fails, so
 * the outcome has to be read from a freshly fetched list, and the user is alerted only if that
 * list does not show the change. Network, dialogs and fetching are mocked, while the store is
 * real.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {signedJsonPost} from '@/network/apiClient'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {deletePaymentMethod, setFavouritePaymentMethod} from './paymentMethodChanges'

vi.mock('@/design/dialogs', () => ({showAlert: vi.fn(async () => undefined)}))
vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('@/session/userRecord', () => ({fetchAsyncHomeInfoFromAPI: vi.fn()}))
vi.mock('@/session/paymentMethods/fetchPaymentMethods', () => ({fetchPaymentMethods: vi.fn()}))

/**
 * The default date is older than `since`, so a card becomes the favourite in these lists by being
 * given `since`.
 */
const card = (code: string, favouriteSince = '1970-01-01 00:00:00'): PaymentMethod => ({
  code,
  kind: 'oneclick',
  name: 'Visa',
  lastDigits: '6623',
  description: '',
  favouriteSince,
})
const since = '2026-03-01 10:00:00'

beforeEach(() => void vi.useFakeTimers())
// Clearing the mocks keeps the alert count separate for each case.
afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
  userDataState.forget()
})

test.each([
  ['removed', deletePaymentMethod, [card('otra')], true],
  ['not removed', deletePaymentMethod, [card('una'), card('otra')], false],
  ['made the favourite', setFavouritePaymentMethod, [card('una', since), card('otra')], true],
  ['not made the favourite', setFavouritePaymentMethod, [card('una'), card('otra', since)], false],
  ['perhaps removed, but no list comes either', deletePaymentMethod, undefined, false],
])('a card that was %s is reported so after a lost response', async (_, change, now, isDone) => {
  userDataState.setPaymentMethods([card('una'), card('otra')])
  vi.mocked(signedJsonPost).mockResolvedValue({hasError: true, statusCode: 0, jsonResponse: {}})
  // Stands in for the refresh: it stores the case's list and reports success, or leaves the old
  // list and reports failure.
  vi.mocked(fetchPaymentMethods).mockImplementation(async () => {
    if (now) userDataState.setPaymentMethods(now)
    return !!now
  })
  // The timers must run alongside the change, since a wait under fake timers would otherwise never
  // end.
  const [result] = await Promise.all([change(card('una')), vi.runAllTimersAsync()])
  expect(result).toBe(isDone)
  expect(showAlert).toHaveBeenCalledTimes(isDone ? 0 : 1)
})
