import {fetchPages} from '../../design/fetchPages'
import type {Campaign} from './quickRedemption/QuickRedemption'

export {howToPicture, isForTill, type CampaignKind} from './quickRedemption/campaigns'

/** Uses a coupon or a promotion at a till. An empty `origin` leaves the earlier one. */
export const startQuickRedemption = async (campaign: Campaign, origin = 'CANJERAPIDO') =>
  (await fetchPages(() => import('./quickRedemption/screens')))?.startQuickRedemption(campaign, origin)
