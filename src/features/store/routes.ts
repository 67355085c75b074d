import {screensOf, type RouteTable} from '@/design/routes'
import type {StoreCategory, StoreProduct} from './catalogue/products'
import type {StoreOrder} from './orders/storeOrder'
import type {StoreCampaign} from './quickRedemption/campaign'
import type {StoreVisit} from './StoreVisit'
import type {CashierCheckoutController} from './till/CashierCheckoutController'

declare module '@/design/navigation' {
  interface Routes {
    '/tindra/adelanta-tu-pedido': undefined
    '/tindra/ubicacion': undefined
    '/tindra/entrada': undefined
    '/tindra/delivery': undefined
    '/tindra/sin-tiendas': undefined
    /** The home of an open store. Use `openStore` to open one. */
    '/tindra': {visit: StoreVisit}
    /** Starts at a category. */
    '/tindra/catalogo': {category: number} | undefined
    '/tindra/categoria': {category: StoreCategory}
    '/tindra/buscar': undefined
    '/tindra/pasillo': undefined
    '/tindra/promociones': undefined
    '/tindra/promocion': {campaign: StoreCampaign; showsAction: boolean}
    /** `similarTo` is the category whose other products are shown, too. */
    '/tindra/producto': {product: StoreProduct; similarTo?: number}
    '/tindra/carro': undefined
    '/tindra/pago': undefined
    '/tindra/pedido': {order: StoreOrder; isNew?: boolean}
    /** Explains buying with the scanner, before its first use. */
    '/tindra/bienvenida': undefined
    /** The products that a coupon or a promotion needs, from the menu. `/escaner` is for products of the shelves. */
    '/tindra/canje': {campaign: StoreCampaign}
    '/tindra/canje/escaner': {campaign: StoreCampaign}
    /** The sale at a till while its products are being scanned. `codigo` is the scanned code of the till. */
    '/tindra/caja': {codigo: string; scannedAt: number}
    '/tindra/caja/compra': {checkout: CashierCheckoutController}
    '/tindra/caja/pago': {checkout: CashierCheckoutController}
    '/tindra/canje-rapido/ubicacion': undefined
    /** `title` is the kind of store, or "Ubicación desconocida". */
    '/tindra/canje-rapido/caja': {title: string}
  }
}

const start = screensOf(() => import('./start/screens'))
export const storeScreens = screensOf(() => import('./screens'))
const till = screensOf(() => import('./till/screens'))
const quickRedemption = screensOf(() => import('./quickRedemption/screens'))

export const storeRoutes = {
  '/tindra/adelanta-tu-pedido': start('OrderAheadScreen'),
  '/tindra/ubicacion': start('StoreLocationPermissionScreen'),
  '/tindra/entrada': start('StoreLandingScreen'),
  '/tindra/delivery': start('StoreDeliveryScreen'),
  '/tindra/sin-tiendas': start('StoreNotFoundPage'),
  '/tindra': storeScreens('StoreHomeScreen'),
  '/tindra/catalogo': storeScreens('CatalogueScreen'),
  '/tindra/categoria': storeScreens('CategoryScreen'),
  '/tindra/buscar': storeScreens('SearchScreen'),
  '/tindra/pasillo': storeScreens('AisleProductsScreen'),
  '/tindra/promociones': storeScreens('StorePromotionsScreen'),
  '/tindra/promocion': storeScreens('StorePromotionScreen'),
  '/tindra/producto': storeScreens('ProductDetailScreen'),
  '/tindra/carro': storeScreens('CartScreen'),
  '/tindra/pago': storeScreens('StorePaymentScreen'),
  '/tindra/pedido': storeScreens('OrderScreen'),
  '/tindra/bienvenida': storeScreens('ScanAndGoWelcomeScreen'),
  '/tindra/canje': storeScreens('CampaignDetailScreen'),
  '/tindra/canje/escaner': storeScreens('QuickRedeemScannerIntroScreen'),
  '/tindra/caja': till('TillProductListScreen'),
  '/tindra/caja/compra': till('TillPurchaseDetailScreen'),
  '/tindra/caja/pago': till('TillPaymentProgressScreen'),
  '/tindra/canje-rapido/ubicacion': quickRedemption('LocationPermissionScreen'),
  '/tindra/canje-rapido/caja': quickRedemption('PayAtTillScreen'),
} satisfies RouteTable
