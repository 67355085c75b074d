/*
 * Sends the analytics of the wallet registration: screen views, clicks, steps and the result of
 * the identity check. Tables map short keys to the ids and names that are sent, and the parameter
 * types derive from those tables, so an unknown key doesn't compile. The functions only send
 * events and keep no state of their own.
 */
import {
  AmplitudService,
  FBAppEvents,
  firebaseGenericTag,
  walletLogFunnelScreenView,
  type Properties,
} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {localTimeText} from '@/values/dates'

const funnel = 'oPayOnb'

/**
 * Each entry is id, screen and name, in the order `logOnboardingView` unpacks them. The two
 * outcomes of the identity check share id 124 and differ only in screen and name.
 */
const views = {
  terms: [120, 'tyc', 'TyC'],
  personalData: [121, 'datosPersonales', 'Datos Personales'],
  identityIntro: [123, 'validacionIdentidad_inicio', 'Inicio Validación Identidad'],
  identityPassed: [124, 'validacionIdentidad_ok', 'Validación Identidad Exitosa'],
  identityFailed: [124, 'validacionIdentidad_nok', 'Validación Identidad Error'],
  pinCreation: [125, 'creacionPinSeguridad', 'Creación PIN de Seguridad'],
  pinPhotos: [126, 'validacionIdentidadPin', 'Validación Identidad PIN de Seguridad'],
  pinCreated: [127, 'creacionPin_ok', 'Creación PIN de Seguridad Existosa'],
  activated: [128, 'cuentaActivada', 'Cuenta Activada'],
  occupation: [255, 'ocupacion', 'Ocupación'],
  pinConfirmation: [256, 'confirmacionPinSeguridad', 'Confirmación PIN de Seguridad'],
} as const

export function logOnboardingView(view: keyof typeof views): void {
  // For example, 'terms' sends id 120, the screen "/oPayOnb_tyc" and the name "Orvel Pay
  // Onboarding - TyC".
  const [id, screen, name] = views[view]
  walletLogFunnelScreenView(id, `/oPayOnb_${screen}`, `Orvel Pay Onboarding - ${name}`, funnel)
}

/** Analytics expects this screen of the shorter registration without a slash. */
export const logDataEntered = () =>
  walletLogFunnelScreenView(122, 'oPayOnb_datosingresados', 'Orvel Pay Onboarding - Datos Ingresados', funnel)

/**
 * The numeric keys count pages from zero, so page 1 is "segundaVista". 'single' is for a lone page
 * without a position.
 */
const awareness = {
  single: ['vistaUnica', 'Vista unica'],
  0: ['primeraVista', 'Primera vista'],
  1: ['segundaVista', 'Segunda vista'],
  2: ['terceraVista', 'Tercera vista'],
} as const

export function logAwareness(page: keyof typeof awareness): void {
  const [screen, name] = awareness[page]
  firebaseGenericTag('screen_view', {
    screen_name: `Orvel Pay Onboarding - ${name} awareness`,
    screen_class: `/oPayOnb_awareness_${screen}`,
    funnel_nombre: funnel,
    id_equipo: getDeviceId(),
  })
}

/**
 * The keys are also the prefixes that `logOnboardingClick` accepts. A new kind needs an entry here
 * and in its `event` table.
 */
const clicks = {boton: 28, link: 28, checkBox: 27, radioButton: 32} as const

/** Logs a tap on a control, whose name begins with its kind: "checkBox_tyc". */
export function logOnboardingClick(control: `${keyof typeof clicks}_${string}`): void {
  // Takes the part before the first underscore, so 'radioButton_impuestosExtranjero' gives
  // 'radioButton'. The cast holds because the parameter type demands a known kind followed by an
  // underscore.
  const kind = control.slice(0, control.indexOf('_')) as keyof typeof clicks
  // Buttons and links share one event name and one id; the component name still tells them apart.
  const event = {boton: 'boton_clic', link: 'boton_clic', checkBox: 'checkbox_clic', radioButton: 'radioButton_clic'}
  firebaseGenericTag(event[kind], {
    id: clicks[kind],
    funnel_nombre: funnel,
    componenteUi_nombre: `oPayOnb_${control}`,
  })
}

export const logOnboardingStep = (name: string, properties?: Properties) => AmplitudService.logEvent(name, properties)

export const onboardingFunnel = {funnel: 'Onboarding Orvel Pay'}

export function logIdentityCheckStart(): void {
  firebaseGenericTag('billetera_inicio_validacion_identidad')
  FBAppEvents.tagEvent('oPayOnb_inicio_validacion_identidad')
}

/**
 * Logs the 'identityPassed' view as well, so a caller must not log that view again.
 */
export function logIdentityPassed(isShort: boolean): void {
  firebaseGenericTag(isShort ? 'billetera_validacion_identidad_ok' : 'billetera_inicio_validacion_identidad')
  FBAppEvents.tagEvent('oPayOnb_validacion_identidad_ok')
  logOnboardingView('identityPassed')
}

/** Logs the result of the identity check. */
export function logIdentityAnswer(
  answer: 'OK' | 'NOK',
  {funnel = onboardingFunnel.funnel, description = '', ocupacion = ''} = {},
): void {
  const fecha_creacion_orvel_pay = localTimeText(new Date())
  // Sets the user properties before the event below, so that Amplitude has them when the event
  // arrives.
  AmplitudService.identify({fecha_creacion_orvel_pay, es_orvel_pay: true, ocupacion})
  // `funnel` is the parameter here and hides the module constant of the same name. By default it
  // is "Onboarding Orvel Pay", not "oPayOnb".
  AmplitudService.logEvent('respuestaValidacionIdentidad', {
    funnel,
    respuesta_jumio: answer,
    respuesta_jumio_descripcion: description,
  })
}
