import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    '/orvelpay/abono': undefined
    '/orvelpay/abono/como': undefined
    '/orvelpay/retiro': undefined
    '/orvelpay/transferir': undefined
    /** Offers a wallet. `purpose` tells why the user needs one, for example "Para pagar el cobro". */
    '/orvelpay/activar': {purpose: string}
  }
}

const screens = screensOf(() => import('./screens'))

export const choiceRoutes = {
  '/orvelpay/abono': screens('TopUpChoiceScreen'),
  '/orvelpay/abono/como': screens('TopUpMethodScreen'),
  '/orvelpay/retiro': screens('WithdrawalChoiceScreen'),
  '/orvelpay/transferir': screens('TransferChoiceScreen'),
  '/orvelpay/activar': screens('ActivateWalletScreen'),
} satisfies RouteTable
