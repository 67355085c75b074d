import {screensOf, type RouteTable} from '@/design/routes'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import type {ZezCard} from './zezRecords'

declare module '@/design/navigation' {
  interface Routes {
    '/zez': undefined
    /** The choice between a single and a nightly top-up. */
    '/zez/tipo-de-carga': undefined
    '/zez/agregar-tarjeta': {isAutomatic: boolean}
    '/zez/tarjeta-eliminada': undefined
    /** The card, which may not be saved. Without it, the selected card of the home. */
    '/zez/monto': {isAutomatic: boolean; card?: ZezCard}
    '/zez/pago': {pesos: number; card: ZezCard; method: PaymentMethod}
    /** The top-up is paid, and has to be activated at a totem. */
    '/zez/carga-lista': {pesos: number; card: ZezCard; method: PaymentMethod}
    /** The payment has no result yet. */
    '/zez/carga-en-proceso': {card: ZezCard; message?: string}
    '/zez/carga-automatica': undefined
    /** `undefined` when the nightly top-up was ended. */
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
