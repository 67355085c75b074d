import {screensOf, type RouteTable} from '@/design/routes'
import type {CardKind, DigitalCardIntroduction, PhysicalCardIntroduction} from './cardRecords'
import type {CardPinParams} from './physical/CardPinScreen'

declare module '@/design/navigation' {
  interface Routes {
    /** All cards. Opened by `openCardsHub`. */
    '/orvelpay/tarjetas': undefined
    /** Opened by `openDigitalCard` and `openPhysicalCard`, which load the card first. */
    '/orvelpay/tarjetas/digital': undefined
    '/orvelpay/tarjetas/fisica': {showsTips?: boolean} | undefined
    '/orvelpay/tarjetas/eliminar': {kind: CardKind}
    /** Introductions for users without a card of that kind. */
    '/orvelpay/tarjetas/digital/nueva': {introduction: DigitalCardIntroduction}
    '/orvelpay/tarjetas/fisica/nueva': {introduction: PhysicalCardIntroduction}
    /** Progress of a new card. */
    '/orvelpay/tarjetas/digital/activacion': undefined
    '/orvelpay/tarjetas/activar': undefined
    '/orvelpay/tarjetas/clave': CardPinParams
    /** For a user with a physical card who has no wallet yet. */
    '/orvelpay/tarjetas/espera': {code: string}
  }
}

const screens = screensOf(() => import('./screens'))

export const cardRoutes = {
  '/orvelpay/tarjetas': screens('CardsHubScreen'),
  '/orvelpay/tarjetas/digital': screens('DigitalCardHomeScreen'),
  '/orvelpay/tarjetas/fisica': screens('PhysicalCardHomeScreen'),
  '/orvelpay/tarjetas/eliminar': screens('DeleteCardScreen'),
  '/orvelpay/tarjetas/digital/nueva': screens('DigitalCardOnboardingScreen'),
  '/orvelpay/tarjetas/fisica/nueva': screens('PhysicalCardOnboardingScreen'),
  '/orvelpay/tarjetas/digital/activacion': screens('DigitalCardActivationScreen'),
  '/orvelpay/tarjetas/activar': screens('CardAssignmentScreen'),
  '/orvelpay/tarjetas/clave': screens('CardPinScreen'),
  '/orvelpay/tarjetas/espera': screens('CardAwaitsWalletScreen', {bottomSlide: true}),
} satisfies RouteTable
