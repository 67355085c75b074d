import {accountRoutes} from '@/features/account/routes'
import {billRoutes} from '@/features/bills/routes'
import {carbonRoutes} from '@/features/carbon/routes'
import {fuelRoutes} from '@/features/fuel/routes'
import {courierRoutes} from '@/features/courier/routes'
import {evRoutes} from '@/features/ev/routes'
import {galleryRoutes} from '@/features/gallery/routes'
import {helpRoutes} from '@/features/help/routes'
import {historyRoutes} from '@/features/history/routes'
import {homeEnergyRoutes} from '@/features/home-energy/routes'
import {homeRoutes} from '@/features/home/routes'
import {inboxRoutes} from '@/features/inbox/routes'
import {paymentRoutes} from '@/features/payments/routes'
import {loyaltyRoutes} from '@/features/loyalty/routes'
import {parkingRoutes} from '@/features/parking/routes'
import {pinRoutes} from '@/features/pin/routes'
import {promotionRoutes} from '@/features/promotions/routes'
import {remittanceRoutes} from '@/features/remittances/routes'
import {stationRoutes} from '@/features/stations/routes'
import {storeRoutes} from '@/features/store/routes'
import {transitCardRoutes} from '@/features/transit-card/routes'
import {walletRoutes} from '@/features/wallet/routes'
import {webviewRoutes} from '@/features/webview/routes'
import type {RouteTable} from '@/design/routes'

/**
 * Each feature adds its own table. Only `/`, which RootView adds, and the gallery may be missing.
 *
 * No page checks whether a user is signed in. Each start begins at `/`, which opens the sign-in, the introduction or home,
 * and links wait for home.
 */
export const routes = {
  ...accountRoutes,
  ...billRoutes,
  ...carbonRoutes,
  ...fuelRoutes,
  ...courierRoutes,
  ...evRoutes,
  ...galleryRoutes,
  ...helpRoutes,
  ...historyRoutes,
  ...homeEnergyRoutes,
  ...homeRoutes,
  ...inboxRoutes,
  ...paymentRoutes,
  ...loyaltyRoutes,
  ...parkingRoutes,
  ...pinRoutes,
  ...promotionRoutes,
  ...remittanceRoutes,
  ...stationRoutes,
  ...storeRoutes,
  ...transitCardRoutes,
  ...walletRoutes,
  ...webviewRoutes,
} satisfies Required<Omit<RouteTable, '/' | '/gallery'>>
