import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    /** The steps to open a wallet. */
    '/orvelpay/inscripcion': undefined
    '/orvelpay/inscripcion/terminos': undefined
    '/orvelpay/inscripcion/datos': undefined
    '/orvelpay/inscripcion/ocupacion': undefined
    '/orvelpay/inscripcion/identidad': undefined
    /** Progress and result of the identity check. */
    '/orvelpay/inscripcion/validacion': undefined
    '/orvelpay/inscripcion/pin': undefined
    '/orvelpay/inscripcion/confirmacion': undefined
    '/orvelpay/inscripcion/lista': undefined
    /** The shorter registration, with one page of questions and a list of finished steps. */
    '/orvelpay/inscripcion/pasos': undefined
    '/orvelpay/inscripcion/formulario': undefined
    '/orvelpay/inscripcion/avance': undefined
    '/orvelpay/inscripcion/fotos': {/** What the pictures are for. */ of: 'account' | 'pin'}
    /** The benefits of a first top-up. */
    '/orvelpay/abono/incentivo': undefined
  }
}

const screens = screensOf(() => import('./screens'))

export const onboardingRoutes = {
  '/orvelpay/inscripcion': screens('OnboardingEntryScreen'),
  '/orvelpay/inscripcion/terminos': screens('WalletTermsScreen'),
  '/orvelpay/inscripcion/datos': screens('PersonalAddressScreen'),
  '/orvelpay/inscripcion/ocupacion': screens('OccupationScreen'),
  '/orvelpay/inscripcion/identidad': screens('IdentityIntroScreen'),
  '/orvelpay/inscripcion/validacion': screens('ValidationScreen'),
  '/orvelpay/inscripcion/pin': screens('PinIntroScreen'),
  '/orvelpay/inscripcion/confirmacion': screens('PinConfirmationScreen'),
  '/orvelpay/inscripcion/lista': screens('AccountActivatedScreen'),
  '/orvelpay/inscripcion/pasos': screens('StepsIntroScreen'),
  '/orvelpay/inscripcion/formulario': screens('PersonalDataScreen'),
  '/orvelpay/inscripcion/avance': screens('ProgressScreen'),
  '/orvelpay/inscripcion/fotos': screens('PhotoHintsScreen'),
  '/orvelpay/abono/incentivo': screens('FirstStepsScreen'),
} satisfies RouteTable
