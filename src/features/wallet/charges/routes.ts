import {screensOf, type RouteTable} from '@/design/routes'
import type {Participant} from './chargeAmount'
import type {QrCharge} from './qr/qrChargesApi'

declare module '@/design/navigation' {
  interface Routes {
    /** Opened by `openPayAndCharge`. */
    '/orvelpay/cobros': undefined
    '/orvelpay/cobros/bienvenida': undefined
    /** Payments and charges with one contact, who is identified by their number. */
    '/orvelpay/contacto': {phone: string}
    /** Opened by `openWalletPayFlow`, after the user has allowed the wallet to read their contacts. */
    '/orvelpay/pagar': undefined
    '/orvelpay/cobrar': undefined
    '/orvelpay/cobrar/contactos': undefined
    '/orvelpay/cobrar/monto': {contacts: Participant[]}
    /** Opened by `checkQrChargeOnboarding`. */
    '/orvelpay/cobro-qr': undefined
    '/orvelpay/cobro-qr/bienvenida': undefined
    '/orvelpay/cobro-qr/codigo': {charge: QrCharge; pesos: number; comment: string}
    /** Another user's QR charge. */
    '/orvelpay/pago-qr': {mensajeId: string}
  }
}

const screens = screensOf(() => import('./screens'))
const qrScreens = screensOf(() => import('./qr/screens'))

export const chargeRoutes = {
  '/orvelpay/cobros': screens('PayAndChargeScreen'),
  '/orvelpay/cobros/bienvenida': screens('PayAndChargeIntroScreen'),
  '/orvelpay/contacto': screens('ContactMovementsScreen'),
  '/orvelpay/pagar': screens('PayContactScreen'),
  '/orvelpay/cobrar': screens('ChargeChoiceScreen'),
  '/orvelpay/cobrar/contactos': screens('ChargeContactsScreen'),
  '/orvelpay/cobrar/monto': screens('ChargeAmountScreen'),
  '/orvelpay/cobro-qr': qrScreens('QrChargeAmountScreen'),
  '/orvelpay/cobro-qr/bienvenida': qrScreens('QrChargeIntroScreen'),
  '/orvelpay/cobro-qr/codigo': qrScreens('QrChargeScreen'),
  '/orvelpay/pago-qr': qrScreens('QrPaymentScreen'),
} satisfies RouteTable
