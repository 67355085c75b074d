import {fetchPages} from '../../design/fetchPages'
import type {RedeemType} from '../../values/enumerations'
import type {Campaign} from './quickRedemption/QuickRedemption'

export {showNoCards} from './NoCardsSheet'
export {howToPicture, isForTill} from './quickRedemption/campaigns'

/** Uses a coupon or a promotion at a till. An empty `origin` leaves the earlier one. */
export const startQuickRedemption = async (campaign: Campaign, origin = 'CANJERAPIDO') =>
  (await fetchPages(() => import('./quickRedemption/screens')))?.startQuickRedemption(campaign, origin)

/** Follows a link to a coupon or a promotion. */
export const openCampaignLink = async (kind: RedeemType, id: string) =>
  (await fetchPages(() => import('./quickRedemption/screens')))?.openCampaignLink(kind, id)
