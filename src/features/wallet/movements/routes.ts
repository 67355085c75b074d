import {screensOf, type RouteTable} from '@/design/routes'
import type {WalletMovement} from '../walletData'

declare module '@/design/navigation' {
  interface Routes {
    /** Movements of one account, by default the user's own. */
    '/orvelpay/movimientos': {accountId?: string} | undefined
    /** The receipt of a movement, opened from a list or right after the transaction. */
    '/orvelpay/movimiento': {
      movement: WalletMovement
      isFromList?: boolean
      /** Opens the receipt at once, without the success page that a top-up by card has before it. */
      isReceipt?: boolean
    }
    '/orvelpay/devoluciones': {refunds: WalletMovement[]}
  }
}

const screens = screensOf(() => import('./screens'))

export const movementRoutes = {
  '/orvelpay/movimientos': screens('MovementHistoryScreen'),
  '/orvelpay/movimiento': screens('MovementDetailScreen'),
  '/orvelpay/devoluciones': screens('RefundsInProcessScreen'),
} satisfies RouteTable
