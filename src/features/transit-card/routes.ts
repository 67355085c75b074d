import {screensOf, type RouteTable} from '@/design/routes'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import type {ZezCard} from './zezRecords'

declare module '@/design/navigation' {
  interface Routes {
    '/zez': undefined
    /** A top-up of the moment, or one every night. */
    '/zez/tipo-de-carga': undefined
    '/zez/agregar-tarjeta': {isAutomatic: boolean}
    '/zez/tarjeta-eliminada': undefined
    /** For this card, also one that is used without being kept; else for the one that the person looks at. */
    '/zez/monto': {isAutomatic: boolean; card?: ZezCard}
    '/zez/pago': {pesos: number; card: ZezCard; method: PaymentMethod}
    /** Paid; a totem activates it. */
    '/zez/carga-lista': {pesos: number; card: ZezCard; method: PaymentMethod}
    /** Nobody knows yet how a payment ends. */
    '/zez/carga-en-proceso': {card: ZezCard; message?: string}
    '/zez/carga-automatica': undefined
    /** Without an amount it has been switched off. */
    '/zez/carga-automatica/lista': {pesos?: number}
    '/zez/textos': {terms: 'tyc_spot' | 'tyc_alt' | 'bases_promo'}
  }
}

const screens = screensOf(() => import('./screens'))

export const transitCardRoutes = {
  '/zez': screens('ZezHomeScreen', {hasBar: true}),
  '/zez/tipo-de-carga': screens('ZezOnboardingScreen'),
  '/zez/agregar-tarjeta': screens('ZezRegistrationScreen'),
  '/zez/tarjeta-eliminada': screens('ZezCardDeletedScreen'),
  '/zez/monto': screens('ZezAmountScreen'),
  '/zez/pago': screens('ZezCheckoutScreen'),
  '/zez/carga-lista': screens('ZezTotemPendingScreen'),
  '/zez/carga-en-proceso': screens('ZezTopUpInProcessScreen'),
  '/zez/carga-automatica': screens('ZezAutoTopUpOnboardingScreen'),
  '/zez/carga-automatica/lista': screens('ZezAutoTopUpResultScreen'),
  '/zez/textos': screens('StoredTermsScreen'),
} satisfies RouteTable
