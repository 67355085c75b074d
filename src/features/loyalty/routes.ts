/*
 * Declares the loyalty paths with their parameters and connects each path to a screen. The
 * declaration exists only for the type checker, while `loyaltyRoutes` is the table used at run
 * time, so a new path belongs in both. Screens are named by strings and come from one module per
 * area.
 */
import {screensOf, type RouteTable} from '@/design/routes'
import type {Coupon, Mission} from '@/session/userData'
import type {Alliances} from '@/values/enumerations'
import type {CatalogProduct} from './catalogue/catalogueApi'
import type {ProgrammeChoice} from './programme/programmeApi'
import type {CodeEntryParameters} from './referrals/CodeEntryScreen'

/**
 * Merges these paths into the `Routes` interface of the navigation module, next to those declared
 * elsewhere. A path with `undefined` takes no parameters; where `undefined` is one part of a
 * union, the screen must cope without them.
 */
declare module '@/design/navigation' {
  interface Routes {
    '/brio': undefined
    '/brio/programas': {choice: ProgrammeChoice}
    '/brio/sin-programa': undefined
    '/brio/alianzas': undefined
    '/brio/alianza': {kind: Alliances}
    '/catalog': undefined
    '/catalog/search': undefined
    '/catalog/filter_page': undefined
    '/catalog/product': {product: CatalogProduct}
    '/catalog/redemption': {product: CatalogProduct}
    /** A map of the stations that have one of these services. */
    '/map/coupons_promotions': {services: string[]}
    '/coupons': undefined
    '/coupon_detail': {coupon: Coupon}
    '/missions': undefined
    '/missions/detail': {mission: Mission}
    '/share_and_win': undefined
    '/redeem_manual': CodeEntryParameters | undefined
    '/redeem_manual/listo': {isFromLink: boolean} | undefined
  }
}

/**
 * Each import is wrapped in a function, so loading this table does not load the screens. A static
 * import of a screen's value would undo that; the imports at the top are types and vanish at run
 * time.
 */
const catalogue = screensOf(() => import('./catalogue/screens'))
const coupons = screensOf(() => import('./coupons/screens'))
const missions = screensOf(() => import('./missions/screens'))
const places = screensOf(() => import('./places/screens'))
const programme = screensOf(() => import('./programme/screens'))
const referrals = screensOf(() => import('./referrals/screens'))

/**
 * `satisfies` checks the table against `RouteTable` but keeps the exact paths in its type, which
 * an annotation would widen.
 */
export const loyaltyRoutes = {
  '/brio': programme('BrioScreen'),
  '/brio/programas': programme('ProgrammeTypesScreen'),
  '/brio/sin-programa': programme('NoProgrammeScreen'),
  '/brio/alianzas': programme('AlliancesScreen'),
  '/brio/alianza': programme('AllianceDetailScreen'),
  '/catalog': catalogue('CatalogHomeScreen'),
  '/catalog/search': catalogue('CatalogSearchScreen'),
  '/catalog/filter_page': catalogue('CatalogFilterScreen'),
  '/catalog/product': catalogue('CatalogProductScreen'),
  '/catalog/redemption': catalogue('RedemptionScreen'),
  '/map/coupons_promotions': places('PlacesMapScreen'),
  '/coupons': coupons('MyCouponsScreen', {hasBar: true}),
  '/coupon_detail': coupons('CouponDetailScreen'),
  '/missions': missions('MissionsScreen'),
  '/missions/detail': missions('MissionDetailScreen'),
  '/share_and_win': referrals('ShareAndWinScreen'),
  '/redeem_manual': referrals('CodeEntryScreen'),
  '/redeem_manual/listo': referrals('CouponReadyScreen'),
} satisfies RouteTable
