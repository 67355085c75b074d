/*
 * Connects the paths of the account feature to their screens, once for the type checker and once
 * for the running app. The Routes declaration gives paths their parameter types and disappears at
 * compile time, while accountRoutes is the table that exists at run time. Between them stand the
 * loaders: screensOf gets a function with a dynamic import, so the modules with the screens are
 * not imported statically here. A path that is renamed must change in both places.
 */
import {screensOf, type RouteTable} from '@/design/routes'

/**
 * Merges these members into the Routes interface of the navigation module. This works as an
 * addition only because the file has imports and exports of its own; in a plain script the same
 * block would declare the whole module anew.
 */
declare module '@/design/navigation' {
  // A value of `undefined` marks a path that takes no parameters. The path
  // '/perfil/cuenta-no-eliminada' is the exception: whoever opens it has to supply both the
  // message and canCall.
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

/**
 * The one loader that is exported, so other modules can build routes from the same group of
 * screens.
 */
export const signIn = screensOf(() => import('./signIn/screens'))
/**
 * Registration, password recovery and account recovery all go through this loader. PasswordScreen
 * imports the same module before it starts a recovery, and a module is evaluated once however
 * often it is imported.
 */
const beforeSignIn = screensOf(() => import('./screensBeforeSignIn'))
const profile = screensOf(() => import('./profile/screens'))
const terms = screensOf(() => import('./terms/screens'))
const devices = screensOf(() => import('./devices/screens'))
/**
 * This group has a single screen, so the import names the component's own module instead of an
 * index of screens.
 */
const intro = screensOf(() => import('./intro/IntroCarouselScreen'))

/**
 * `satisfies` checks the table against RouteTable but keeps the literal paths as its keys; a type
 * annotation would widen them to whatever RouteTable declares. The string given to a loader is the
 * name of the screen's export, so renaming a component means changing it here too.
 */
export const accountRoutes = {
  '/ingreso': signIn('PhoneNumberScreen'),
  '/ingreso/codigo': signIn('SignInCodeScreen'),
  '/ingreso/contrasena': signIn('PasswordScreen'),
  '/registro/correo': beforeSignIn('RegistrationMailScreen'),
  '/registro/rut': beforeSignIn('RegistrationRutScreen'),
  '/registro/datos-personales': beforeSignIn('PersonalDataScreen'),
  '/registro/contrasena': beforeSignIn('CreatePasswordScreen'),
  '/recuperar-contrasena/correo': beforeSignIn('PasswordRecoveryMailScreen'),
  '/recuperar-contrasena/rut': beforeSignIn('PasswordRecoveryRutScreen'),
  '/recuperar-contrasena/sms': beforeSignIn('PasswordRecoverySmsScreen'),
  '/recuperar-contrasena/nueva': beforeSignIn('NewPasswordScreen'),
  '/recuperar-cuenta/correo-vinculado': beforeSignIn('LinkedEmailScreen'),
  '/recuperar-cuenta/elegir-correo': beforeSignIn('EmailChoiceScreen'),
  '/recuperar-cuenta/rechazada': beforeSignIn('RecoveryRefusedScreen'),
  '/recuperar-cuenta/codigo': beforeSignIn('RecoveryCodeScreen'),
  '/recuperar-cuenta/bloqueada': beforeSignIn('BlockedValidationScreen'),
  '/recuperar-cuenta/correo-validado': beforeSignIn('EmailValidatedScreen'),
  '/recuperar-cuenta/cedula': beforeSignIn('DocumentScanIntroScreen'),
  '/recuperar-cuenta/rostro': beforeSignIn('FaceScanIntroScreen'),
  '/recuperar-cuenta/espera': beforeSignIn('VerificationWaitScreen'),
  '/recuperar-cuenta/validada': beforeSignIn('VerificationSuccessScreen'),
  '/recuperar-cuenta/no-validada': beforeSignIn('VerificationFailureScreen'),
  '/profile': profile('ProfilePage', {hasBar: true}),
  '/validate_email': profile('ValidateEmailPage'),
  '/perfil/correo-validado': profile('EmailValidatedPage'),
  '/perfil/eliminar-cuenta': profile('DeleteAccountScreen'),
  '/perfil/eliminar-cuenta/codigo': profile('DeletionCodeScreen'),
  '/perfil/cuenta-eliminada': profile('AccountDeletedScreen'),
  '/perfil/cuenta-no-eliminada': profile('AccountNotDeletedScreen'),
  '/dispositivos': devices('DeviceAdministratorScreen', {hasBar: true}),
  '/terminos': terms('TermsScreen'),
  '/terminos/aviso': terms('TermsNoticeScreen'),
  '/terminos/pendientes': terms('TermsBlockingScreen'),
  '/onboarding': intro('IntroCarouselScreen'),
} satisfies RouteTable
