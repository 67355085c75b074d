import {currentPageName, openRoute, replaceRoute} from '@/design/navigation'
import {showFarFromStore} from '../controls/Foot'
import {currentStore, storeModule} from '../StoreModule'
import type {StoreCampaign} from './campaign'
import {logCampaignOpened} from './campaignEvents'

/**
 * Opens the products that a coupon or a promotion of the open store needs: those of the menu to choose from, or the scanner
 * for those of the shelves. Without a list of products there is nothing to scan: the checkout decides what it takes off.
 */
export async function redeemCampaign(campaign: StoreCampaign): Promise<void> {
  if (storeModule().isReadOnly) return void showFarFromStore()
  const offered = new Set(currentStore().catalogue.products.map(({sku}) => sku))
  logCampaignOpened(campaign)
  const skus = campaign.productos.flat()
  if (!skus.length || skus.some(sku => offered.has(sku))) {
    const open = currentPageName() === '/tindra/promocion' ? replaceRoute : openRoute
    return open('/tindra/canje', {campaign})
  }
  const {scanCampaign} = await import('./scanCampaign')
  await scanCampaign(campaign)
}
