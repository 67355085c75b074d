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
    '/recuperar-contrasena/correo': undefined
    '/recuperar-contrasena/rut': undefined
    '/recuperar-contrasena/sms': undefined
    '/recuperar-contrasena/nueva': undefined
  }
}

const signIn = screensOf(() => import('./signIn/screens'))
const registration = screensOf(() => import('./registration/screens'))
const passwordRecovery = screensOf(() => import('./recovery/password/screens'))
const intro = screensOf(() => import('./intro/IntroCarouselScreen'))

export const accountRoutes = {
  '/ingreso': signIn('PhoneNumberScreen'),
  '/ingreso/codigo': signIn('SignInCodeScreen'),
  '/ingreso/contrasena': signIn('PasswordScreen'),
  '/registro/correo': registration('RegistrationMailScreen'),
  '/registro/rut': registration('RegistrationRutScreen'),
  '/registro/datos-personales': registration('PersonalDataScreen'),
  '/registro/contrasena': registration('CreatePasswordScreen'),
  '/recuperar-contrasena/correo': passwordRecovery('PasswordRecoveryMailScreen'),
  '/recuperar-contrasena/rut': passwordRecovery('PasswordRecoveryRutScreen'),
  '/recuperar-contrasena/sms': passwordRecovery('PasswordRecoverySmsScreen'),
  '/recuperar-contrasena/nueva': passwordRecovery('NewPasswordScreen'),
  '/onboarding': intro('IntroCarouselScreen'),
} satisfies RouteTable
