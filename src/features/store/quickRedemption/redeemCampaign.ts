import {currentPageName, openRoute, replaceRoute} from '@/design/navigation'
import {showFarFromStore} from '../controls/Foot'
import {currentStore, storeModule} from '../StoreModule'
import type {StoreCampaign} from './campaign'
import {logCampaignOpened} from './campaignEvents'

/**
 * Opens the products that a coupon or a promotion of the open store needs. Products of the menu can be chosen from a
 * list, those of the shelves are scanned. The list also opens when there is nothing to scan: after the breakfast hours it
 * says that a breakfast is not available, and without a list of products the checkout decides about the discount.
 */
export async function redeemCampaign(campaign: StoreCampaign): Promise<void> {
  if (storeModule().isReadOnly) return void showFarFromStore()
  const {catalogue} = currentStore()
  const offered = new Set(catalogue.products.map(({sku}) => sku))
  logCampaignOpened(campaign)
  const skus = campaign.productos.flat()
  if (skus.some(sku => offered.has(sku)) || !(await catalogue.findBySku(skus)).length) {
    const open = currentPageName() === '/tindra/promocion' ? replaceRoute : openRoute
    return open('/tindra/canje', {campaign})
  }
  const {scanCampaign} = await import('./scanCampaign')
  await scanCampaign(campaign)
}
