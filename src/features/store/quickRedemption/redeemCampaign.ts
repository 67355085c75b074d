import {currentPageName, openRoute, replaceRoute} from '@/design/navigation'
import {showFarFromStore} from '../controls/Foot'
import {currentStore, storeModule} from '../StoreModule'
import type {StoreCampaign} from './campaign'
import {logCampaignOpened} from './campaignEvents'

/** Leads to the products that a coupon or a promotion of the open store needs: on the menu, or on the shelves. */
export async function redeemCampaign(campaign: StoreCampaign): Promise<void> {
  if (storeModule().isReadOnly) return void showFarFromStore()
  const offered = new Set(currentStore().catalogue.products.map(({sku}) => sku))
  logCampaignOpened(campaign)
  if (campaign.productos.flat().some(sku => offered.has(sku))) {
    const open = currentPageName() === '/tindra/promocion' ? replaceRoute : openRoute
    return open('/tindra/canje', {campaign})
  }
  const {scanCampaign} = await import('./scanCampaign')
  await scanCampaign(campaign)
}
