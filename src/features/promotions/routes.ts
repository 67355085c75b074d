/*
 * Declares the promotion routes with their parameters and links them to screens behind a dynamic
 * import.
 */
import {screensOf, type RouteTable} from '@/design/routes'
import type {Promotion} from '@/session/userData'
import type {RedeemType} from '@/values/enumerations'

/**
 * Merges these entries into the navigation module's `Routes` interface.
 */
declare module '@/design/navigation' {
  interface Routes {
    '/promotions': undefined
    '/promotion_detail': {promotion: Promotion}
    /** Explains how to use a promotion or a coupon at a till. */
    '/promociones/como-canjear': {kind: RedeemType; id: string}
  }
}

const screens = screensOf(() => import('./screens'))

/**
 * `satisfies` checks the table without widening its type, so the exact paths stay known.
 */
export const promotionRoutes = {
  '/promotions': screens('PromotionsListScreen', {hasBar: true}),
  '/promotion_detail': screens('PromotionDetailScreen'),
  '/promociones/como-canjear': screens('RedeemHowToScreen'),
} satisfies RouteTable
