import {screensOf, type RouteTable} from '../../design/routes'

declare module '../../design/navigation' {
  interface Routes {
    '/ingreso': undefined
    '/ingreso/codigo': undefined
    '/ingreso/contrasena': undefined
    '/registro/correo': undefined
    '/registro/rut': undefined
    '/registro/datos-personales': undefined
    '/registro/contrasena': undefined
  }
}

const signIn = screensOf(() => import('./signIn/screens'))
const registration = screensOf(() => import('./registration/screens'))
const intro = screensOf(() => import('./intro/IntroCarouselScreen'))

export const accountRoutes = {
  '/ingreso': signIn('PhoneNumberScreen'),
  '/ingreso/codigo': signIn('SignInCodeScreen'),
  '/ingreso/contrasena': signIn('PasswordScreen'),
  '/registro/correo': registration('RegistrationMailScreen'),
  '/registro/rut': registration('RegistrationRutScreen'),
  '/registro/datos-personales': registration('PersonalDataScreen'),
  '/registro/contrasena': registration('CreatePasswordScreen'),
  '/onboarding': intro('IntroCarouselScreen'),
} satisfies RouteTable
