import {expect, test, vi} from 'vitest'
import '@test/mocks'
import {showMessage} from '@/design/dialogs'
import {openRoute} from '@/design/navigation'
import {storeModule} from '../StoreModule'
import type {StoreVisit} from '../StoreVisit'
import type {StoreCampaign} from './campaign'
import {redeemCampaign} from './redeemCampaign'

vi.mock('@/platform/analytics', () => ({firebaseGenericTag: vi.fn()}))

const coupon = {cuponId: 'C', productos: [['1', '2'], ['3']]} as unknown as StoreCampaign
const visit = {catalogue: {products: [{sku: '2'}]}} as unknown as StoreVisit

test('a coupon leads to its products, and who is too far away to buy hears so before they choose any', async () => {
  storeModule().enter(visit, {mode: 'readOnly'})
  await redeemCampaign(coupon)
  expect(openRoute).not.toHaveBeenCalled()
  expect(showMessage).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({title: 'Estás lejos de la tienda'}))

  storeModule().enter(visit)
  await redeemCampaign(coupon)
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/tindra/canje', {campaign: coupon})
})

test('a coupon without products asks for none: a scanner would turn each of them away', async () => {
  storeModule().enter(visit)
  const campaign = {...coupon, productos: []}
  await redeemCampaign(campaign)
  expect(openRoute).toHaveBeenLastCalledWith('/tindra/canje', {campaign})
})
