import {screensOf, type RouteTable} from '@/design/routes'
import type {CardKind, DigitalCardIntroduction, PhysicalCardIntroduction} from './cardRecords'
import type {CardPinParams} from './physical/CardPinScreen'

declare module '@/design/navigation' {
  interface Routes {
    /** All cards; `openCardsHub` opens it. */
    '/orvelpay/tarjetas': undefined
    /** A card with what its issuer has just told; `openDigitalCard` and `openPhysicalCard` open these two. */
    '/orvelpay/tarjetas/digital': undefined
    '/orvelpay/tarjetas/fisica': {showsTips?: boolean} | undefined
    '/orvelpay/tarjetas/eliminar': {kind: CardKind}
    /** For who has no card of that kind yet. */
    '/orvelpay/tarjetas/digital/nueva': {introduction: DigitalCardIntroduction}
    '/orvelpay/tarjetas/fisica/nueva': {introduction: PhysicalCardIntroduction}
    /** How far a new card is. */
    '/orvelpay/tarjetas/digital/activacion': undefined
    '/orvelpay/tarjetas/activar': undefined
    '/orvelpay/tarjetas/clave': CardPinParams
    /** The code of a card whose owner has no wallet. */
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
