/*
 * Checks how `redeemCampaign` chooses between the product list, the scanner and a message about
 * the distance. A fake visit answers for the menu and the shelves, and the cases vary just the
 * product groups of one coupon.
 */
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
/**
 * `vi.mock` is moved above the other statements, so the mock that its factory uses must be hoisted
 * too.
 */
const scanCampaign = vi.hoisted(() => vi.fn())
vi.mock('./scanCampaign', () => ({scanCampaign}))

/** The menus contain product 2, and the shelves product 9. */
const findBySku = async (skus: string[]) => skus.filter(sku => sku === '9').map(sku => ({sku}))
const visit = {catalogue: {products: [{sku: '2'}], findBySku}} as unknown as StoreVisit

// The second visit opens the list because product 2 of the first group is on the menu. One offered
// product is enough, so the shelves are not searched for the others.
test('a coupon opens its products; users who are too far away to buy read that first', async () => {
  storeModule().enter(visit, {mode: 'readOnly'})
  await redeemCampaign(coupon)
  expect(openRoute).not.toHaveBeenCalled()
  expect(showMessage).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({title: 'Estás lejos de la tienda'}))

  storeModule().enter(visit)
  await redeemCampaign(coupon)
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/tindra/canje', {campaign: coupon})
})

test.each([
  ['products of the shelves opens the scanner', [['9']], true],
  [
    'products of a menu that has closed does not open the scanner, because the shelves do not have them',
    [['5']],
    false,
  ],
  ['products of a closed menu and of the shelves does not open the scanner either', [['5'], ['9']], false],
  ['no products does not open the scanner, which would reject every product', [], false],
])('a coupon with %s', async (_, productos, isScanned) => {
  storeModule().enter(visit)
  const campaign = {...coupon, productos}
  // Drops the calls recorded so far, so that the comparisons below see just this one redemption.
  vi.clearAllMocks()
  await redeemCampaign(campaign)
  expect(scanCampaign.mock.calls).toEqual(isScanned ? [[campaign]] : [])
  expect(vi.mocked(openRoute).mock.calls).toEqual(isScanned ? [] : [['/tindra/canje', {campaign}]])
})
