import {screensOf, type RouteTable} from '@/design/routes'
import type {CashOperation, CashType} from './cash/cashApi'

/** The account from which money is withdrawn: the personal one, or that of the business. */
export type WithdrawalSource = {isBusiness?: boolean}

declare module '@/design/navigation' {
  interface Routes {
    /** Top-up with a card. `isForCheckout` returns to the checkout below. */
    '/orvelpay/abono/tarjeta': {isForCheckout?: boolean} | undefined
    '/orvelpay/efectivo/abono': undefined
    '/orvelpay/efectivo/retiro': undefined
    /** The code on a store's till, scanned or typed. */
    '/orvelpay/efectivo/codigo': {codigo: string; type?: CashType}
    '/orvelpay/efectivo/confirmar': {operation: CashOperation}
    /** The stores for cash deposits and withdrawals. */
    '/orvelpay/efectivo/tiendas': {type: CashType}
    /** Withdraws from the personal account, or with `isBusiness` from that of the business. */
    '/orvelpay/retiro/banco': WithdrawalSource | undefined
    '/orvelpay/retiro/banco/nueva': WithdrawalSource | undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const fundingRoutes = {
  '/orvelpay/abono/tarjeta': screens('TopUpAmountScreen'),
  '/orvelpay/efectivo/abono': screens('CashTopUpScreen'),
  '/orvelpay/efectivo/retiro': screens('CashWithdrawalScreen'),
  '/orvelpay/efectivo/codigo': screens('CashCodeScreen'),
  '/orvelpay/efectivo/confirmar': screens('CashConfirmScreen'),
  '/orvelpay/efectivo/tiendas': screens('CashStoresScreen'),
  '/orvelpay/retiro/banco': screens('WithdrawalScreen'),
  '/orvelpay/retiro/banco/nueva': screens('NewAccountScreen'),
} satisfies RouteTable
