import {AppConfig} from '@/network/endpoints'
import type {RedeemType} from '@/values/enumerations'

/** The types of coupons and promotions that can be used at a till with the app. */
const tillTypes: Record<RedeemType, string[]> = {
  coupon: ['CUPON_001', 'CUPON_002', 'CUPON_003'],
  promotion: ['PROMOCION_003', 'PROMOCION_007', 'PROMOCION_008', 'PROMOCION_009'],
}

export const isForTill = (kind: RedeemType, type: string | undefined) =>
  type !== undefined && tillTypes[kind].includes(type)

/** Returns the URL of the picture that explains how to use a coupon or a promotion. */
export const howToPicture = (kind: RedeemType) =>
  AppConfig.endpoints.storeResourcesUrl + {coupon: 'CTACupones.png', promotion: 'CTAPromociones.png'}[kind]
