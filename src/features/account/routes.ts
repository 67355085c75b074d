import {screensOf, type RouteTable} from '../../design/routes'

declare module '../../design/navigation' {
  interface Routes {
    '/ingreso': undefined
    '/ingreso/codigo': undefined
    '/ingreso/contrasena': undefined
  }
}

const signIn = screensOf(() => import('./signIn/screens'))
const intro = screensOf(() => import('./intro/IntroCarouselScreen'))

export const accountRoutes = {
  '/ingreso': signIn('PhoneNumberScreen'),
  '/ingreso/codigo': signIn('SignInCodeScreen'),
  '/ingreso/contrasena': signIn('PasswordScreen'),
  '/onboarding': intro('IntroCarouselScreen'),
} satisfies RouteTable
