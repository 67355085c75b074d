import {screensOf, type RouteTable} from '@/design/routes'
import type {WalletMovement} from '../walletData'

declare module '@/design/navigation' {
  interface Routes {
    /** Movements of one account, by default the user's own. */
    '/orvelpay/movimientos': {accountId?: string} | undefined
    /** The receipt of a movement: of one in a list, or of what has just moved money. */
    '/orvelpay/movimiento': {
      movement: WalletMovement
      isFromList?: boolean
      /** The receipt itself, also where a page of its own comes before it. */
      isReceipt?: boolean
    }
    '/orvelpay/devoluciones': undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const movementRoutes = {
  '/orvelpay/movimientos': screens('MovementHistoryScreen'),
  '/orvelpay/movimiento': screens('MovementDetailScreen'),
  '/orvelpay/devoluciones': screens('RefundsInProcessScreen'),
} satisfies RouteTable
