import {fetchPages} from '@/design/fetchPages'
import type {RedeemType} from '@/values/enumerations'
import type {Campaign} from './quickRedemption/QuickRedemption'
import type {StoreStart} from './start/openStore'

export {forgetCarts} from './cart/cartTrace'
export {isWithinRouteRadius} from './start/nearbyStations'
export {howToPicture, isForTill} from './quickRedemption/campaigns'

const start = () => fetchPages(() => import('./start/screens'))

/** Finds the store that the person is in or near. `origin` tells analytics from where they come, like "LAUNCHER". */
export const enterStore = async (origin: string) => (await start())?.enterStore(origin)

/** Opens a store by the number that its codes and links carry, for a coupon or a promotion if need be. */
export const openStore = async (catalogueId: string, how?: StoreStart) => (await start())?.openStore(catalogueId, how)

/** Opens the store of a station, by the station's own number for it. */
export const openStationStore = async (storeCode: number | undefined, how?: StoreStart) =>
  (await start())?.openStationStore(storeCode, how)

/** Shows how far an order is. */
export const openStoreOrder = async (id: string) => (await start())?.openStoreOrder(id)

/** Stops somebody who has no way to pay. True once they have added one: they go on with what they came for. */
export const requireCard = async (where?: {isAtDoor: boolean}) => (await start())?.requireCard(where)

/** Uses a coupon or a promotion at a till. An empty `origin` leaves the earlier one. */
export const startQuickRedemption = async (campaign: Campaign, origin = 'CANJERAPIDO') =>
  (await fetchPages(() => import('./quickRedemption/screens')))?.startQuickRedemption(campaign, origin)

/** Follows a link to a coupon or a promotion. */
export const openCampaignLink = async (kind: RedeemType, id: string) =>
  (await fetchPages(() => import('./quickRedemption/screens')))?.openCampaignLink(kind, id)
