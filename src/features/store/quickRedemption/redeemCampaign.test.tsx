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

test('a coupon opens its products; users who are too far away to buy read that first', async () => {
  storeModule().enter(visit, {mode: 'readOnly'})
  await redeemCampaign(coupon)
  expect(openRoute).not.toHaveBeenCalled()
  expect(showMessage).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({title: 'Estás lejos de la tienda'}))

  storeModule().enter(visit)
  await redeemCampaign(coupon)
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/tindra/canje', {campaign: coupon})
})

test('a coupon without products does not open the scanner, which would reject every product', async () => {
  storeModule().enter(visit)
  const campaign = {...coupon, productos: []}
  await redeemCampaign(campaign)
  expect(openRoute).toHaveBeenLastCalledWith('/tindra/canje', {campaign})
})
