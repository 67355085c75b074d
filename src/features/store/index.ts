import {fetchPages} from '@/design/fetchPages'
import {openOver} from '@/design/navigation'
import type {RedeemType} from '@/values/enumerations'
import type {Campaign} from './quickRedemption/QuickRedemption'
import type {StoreStart} from './start/openStore'

export {forgetCarts} from './cart/cartTrace'
export {isWithinRouteRadius} from './start/nearbyStations'
export {howToPicture, isForTill} from './quickRedemption/campaigns'

const start = () => fetchPages(() => import('./start/screens'))

/** Finds the store that the user is in or near. `origin` is for analytics, for example "LAUNCHER". */
export const enterStore = async (origin: string) => (await start())?.enterStore(origin)

/** Opens a store by its catalogue id, which is in QR codes and links, optionally for a coupon or a promotion. */
export const openStore = async (catalogueId: string, how?: StoreStart) => (await start())?.openStore(catalogueId, how)

/** Opens the store of a station by its `CodigoTienda`. */
export const openStationStore = async (storeCode: number | undefined, how?: StoreStart) =>
  (await start())?.openStationStore(storeCode, how)

/** Opens the receipt of an order, with its progress. */
export const openStoreOrder = async (id: string) => (await start())?.openStoreOrder(id)

/** Asks users without a payment method to add one. Returns `true` when there is one. */
export const requireCard = async (where?: {isAtDoor: boolean}) => (await start())?.requireCard(where)

/** Starts the use of a coupon or a promotion in a store, over its page. An empty `origin` keeps the earlier one. */
export const startQuickRedemption = (campaign: Campaign, origin = 'CANJERAPIDO') =>
  openOver(async () =>
    (await fetchPages(() => import('./quickRedemption/screens')))?.startQuickRedemption(campaign, origin),
  )

/** Follows a link to a coupon or a promotion. */
export const openCampaignLink = async (kind: RedeemType, id: string) =>
  (await fetchPages(() => import('./quickRedemption/screens')))?.openCampaignLink(kind, id)
