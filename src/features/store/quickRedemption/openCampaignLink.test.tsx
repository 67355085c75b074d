/*
 * Checks where a coupon link leads: to the quick redemption, to the sheet about a campaign that
 * can't be used, or to an alert. Every case starts with an old and an expired coupon in the user
 * data, lets a mocked refresh change them, and then compares which of the three ends was called.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import '@test/mocks'
import {showAlert} from '@/design/dialogs'
import {ask} from '@/design/questions'
import {userDataState} from '@/session/appState'
import {emptyUserData, type Coupon} from '@/session/userData'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import {openCampaignLink} from './openCampaignLink'
import {startQuickRedemption} from './startQuickRedemption'

vi.mock('@/design/questions', () => ({ask: vi.fn()}))
vi.mock('@/session/refreshCampaigns', () => ({refreshCampaigns: vi.fn()}))
vi.mock('./startQuickRedemption', () => ({startQuickRedemption: vi.fn()}))

const hold = (...ids: string[]) => {
  const cupones = ids.map(cuponId => {
    // Only the id `expired` gets a date in the past.
    const FechaExpiracion = cuponId === 'expired' ? '2020-01-01' : '2099-01-01'
    return {cuponId, FechaExpiracion, codigoEmpresa_validacion: ['TINDRA']} as unknown as Coupon
  })
  userDataState.setCurrentUserData({...emptyUserData(), cupones})
}

beforeEach(() => hold('old', 'expired'))
afterEach(() => {
  userDataState.forget()
  vi.clearAllMocks()
})

test.each([
  ['a coupon that the phone knows', 'old', undefined, startQuickRedemption],
  ['one that has just been given', 'new', () => hold('old', 'new'), startQuickRedemption],
  ['one that has expired', 'expired', undefined, ask],
  ['one that is gone', 'gone', () => {}, ask],
  ['one that nobody can look for without a line', 'new', () => false, showAlert],
])('a link to %s', async (_, id, refresh, opens) => {
  // A refresh that returns nothing counts as successful; only `false` makes it fail. Cases without
  // one must not refresh, since the coupon is already in the user data.
  if (refresh) vi.mocked(refreshCampaigns).mockImplementationOnce(async () => refresh() !== false)
  await openCampaignLink('coupon', id)
  expect(refreshCampaigns).toHaveBeenCalledTimes(refresh ? 1 : 0)
  for (const end of [startQuickRedemption, ask, showAlert]) {
    expect(end).toHaveBeenCalledTimes(end === opens ? 1 : 0)
  }
})
