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
    '/profile': undefined
    '/validate_email': undefined
    '/perfil/correo-validado': undefined
    '/perfil/eliminar-cuenta': undefined
    '/perfil/eliminar-cuenta/codigo': undefined
    '/perfil/cuenta-eliminada': undefined
    '/perfil/cuenta-no-eliminada': {message: string; canCall: boolean}
    '/dispositivos': undefined
    '/terminos': undefined
    '/terminos/aviso': undefined
    '/terminos/pendientes': undefined
    '/recuperar-contrasena/correo': undefined
    '/recuperar-contrasena/rut': undefined
    '/recuperar-contrasena/sms': undefined
    '/recuperar-contrasena/nueva': undefined
    '/recuperar-cuenta/correo-vinculado': undefined
    '/recuperar-cuenta/elegir-correo': undefined
    '/recuperar-cuenta/rechazada': undefined
    '/recuperar-cuenta/codigo': undefined
    '/recuperar-cuenta/bloqueada': undefined
    '/recuperar-cuenta/correo-validado': undefined
    '/recuperar-cuenta/cedula': undefined
    '/recuperar-cuenta/rostro': undefined
    '/recuperar-cuenta/espera': undefined
    '/recuperar-cuenta/validada': undefined
    '/recuperar-cuenta/no-validada': undefined
  }
}

const signIn = screensOf(() => import('./signIn/screens'))
const registration = screensOf(() => import('./registration/screens'))
const passwordRecovery = screensOf(() => import('./recovery/password/screens'))
const accountRecovery = screensOf(() => import('./recovery/account/screens'))
const profile = screensOf(() => import('./profile/screens'))
const terms = screensOf(() => import('./terms/screens'))
const devices = screensOf(() => import('./devices/screens'))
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
  '/recuperar-cuenta/correo-vinculado': accountRecovery('LinkedEmailScreen'),
  '/recuperar-cuenta/elegir-correo': accountRecovery('EmailChoiceScreen'),
  '/recuperar-cuenta/rechazada': accountRecovery('RecoveryRefusedScreen'),
  '/recuperar-cuenta/codigo': accountRecovery('RecoveryCodeScreen'),
  '/recuperar-cuenta/bloqueada': accountRecovery('BlockedValidationScreen'),
  '/recuperar-cuenta/correo-validado': accountRecovery('EmailValidatedScreen'),
  '/recuperar-cuenta/cedula': accountRecovery('DocumentScanIntroScreen'),
  '/recuperar-cuenta/rostro': accountRecovery('FaceScanIntroScreen'),
  '/recuperar-cuenta/espera': accountRecovery('VerificationWaitScreen'),
  '/recuperar-cuenta/validada': accountRecovery('VerificationSuccessScreen'),
  '/recuperar-cuenta/no-validada': accountRecovery('VerificationFailureScreen'),
  '/profile': profile('ProfilePage'),
  '/validate_email': profile('ValidateEmailPage'),
  '/perfil/correo-validado': profile('EmailValidatedPage'),
  '/perfil/eliminar-cuenta': profile('DeleteAccountScreen'),
  '/perfil/eliminar-cuenta/codigo': profile('DeletionCodeScreen'),
  '/perfil/cuenta-eliminada': profile('AccountDeletedScreen'),
  '/perfil/cuenta-no-eliminada': profile('AccountNotDeletedScreen'),
  '/dispositivos': devices('DeviceAdministratorScreen'),
  '/terminos': terms('TermsScreen'),
  '/terminos/aviso': terms('TermsNoticeScreen'),
  '/terminos/pendientes': terms('TermsBlockingScreen'),
  '/onboarding': intro('IntroCarouselScreen'),
} satisfies RouteTable
