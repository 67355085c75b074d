import {openRoute} from '../../../design/navigation'
import type {StoreCoupon, StorePromotion} from '../storeApi'
import {currentStore} from '../StoreModule'

/** Shows what is needed for a coupon or a promotion of the open store; the discount comes with the checkout. */
export function redeemCampaign(campaign: StoreCoupon | StorePromotion): void {
  currentStore().redeem(campaign)
  openRoute('/tindra/categoria', {title: campaign.titulo, skus: campaign.productos.flat()})
}
