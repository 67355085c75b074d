import {expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import {emptyUserData, unknownList, type Coupon} from '@/session/userData'
import {redeemReferralCode} from './referralApi'

const coupon = {cuponId: 'C1', Estado: '', FechaExpiracion: ''} as Coupon

vi.mock('@/network/operation', async load => ({
  ...(await load<object>()),
  askOperation: async () => ({kind: 'refused', message: 'Ya lo usaste', code: '500', details: {}}),
}))
vi.mock('@/session/refreshCampaigns', () => ({
  refreshCampaigns: async () => {
    userDataState.current = {...userDataState.current, cupones: [coupon]}
    return true
  },
}))

test.each([
  ['a new coupon outweighs the refusal of a code', [], 'answer'],
  ['a coupon that the user had before does not', [coupon], 'refused'],
  ['nor does one that may have been there', unknownList, 'refused'],
])('%s', async (_, cupones, kind) => {
  userDataState.current = {...emptyUserData(), cupones}
  expect((await redeemReferralCode('AMIGO123')).kind).toBe(kind)
})
