import {currentPageName, openRoute, replaceRoute} from '@/design/navigation'
import {showFarFromStore} from '../controls/Foot'
import {currentStore, storeModule} from '../StoreModule'
import type {StoreCampaign} from './campaign'
import {logCampaignOpened} from './campaignEvents'

/**
 * Opens the products that a coupon or a promotion of the open store needs. Products of the menu can be chosen from a
 * list, those of the shelves are scanned. The list also opens when scanning can't complete the campaign: after the
 * breakfast hours it says that a breakfast is not available, and without a list of products the checkout decides about the
 * discount.
 */
export async function redeemCampaign(campaign: StoreCampaign): Promise<void> {
  if (storeModule().isReadOnly) return void showFarFromStore()
  const {catalogue} = currentStore()
  const offered = new Set(catalogue.products.map(({sku}) => sku))
  logCampaignOpened(campaign)
  const groups = campaign.productos
  const isOffered = groups.flat().some(sku => offered.has(sku))
  const findOnShelves = () => Promise.all(groups.map(skus => catalogue.findBySku(skus)))
  if (!groups.length || isOffered || (await findOnShelves()).some(found => !found.length)) {
    const open = currentPageName() === '/tindra/promocion' ? replaceRoute : openRoute
    return open('/tindra/canje', {campaign})
  }
  const {scanCampaign} = await import('./scanCampaign')
  await scanCampaign(campaign)
}
