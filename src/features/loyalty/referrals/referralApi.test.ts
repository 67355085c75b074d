/*
 * Checks when a refused code still counts as redeemed: a coupon must have appeared that a known
 * earlier list lacks. Each case scripts the lists that successive refreshes bring.
 */
import {expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import {emptyUserData, type Coupon} from '@/session/userData'
import {redeemReferralCode} from './referralApi'

vi.mock('@/network/operation', async load => ({
  ...(await load<object>()),
  // The request is refused in all cases, so 'answer' can only result from comparing the coupons.
  askOperation: async () => ({kind: 'refused', message: 'Ya lo usaste', code: '409', details: {}}),
}))
vi.mock('@/session/refreshCampaigns', () => ({refreshCampaigns: vi.fn()}))

const coupon = {cuponId: 'C1', Estado: '', FechaExpiracion: ''} as Coupon

test.each([
  ['a new coupon outweighs the refusal of a code', [[], [coupon]], 'answer'],
  ['one that came earlier does not, even if the phone did not know it yet', [[coupon], [coupon]], 'refused'],
  ['nor does one that may have come earlier', [undefined, [coupon]], 'refused'],
])('%s', async (_, lists, kind) => {
  userDataState.current = {...emptyUserData(), cupones: []}
  vi.mocked(refreshCampaigns).mockImplementation(async () => {
    // An undefined entry plays a failed refresh: the stored coupons stay and the mock returns
    // false.
    const cupones = lists.shift()
    if (cupones) userDataState.current = {...userDataState.current, cupones}
    return !!cupones
  })
  expect((await redeemReferralCode('AMIGO123')).kind).toBe(kind)
})
