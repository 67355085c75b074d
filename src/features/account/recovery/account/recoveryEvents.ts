import {AmplitudService, FirebaseTagEvents, tagFunnel} from '@/platform/analytics'

const funnel = 'appRecCue'
/** Misspelt, but some events have always been reported with this name. */
const oddFunnel = 'esappRecCue'

const views = {
  code: [44, '/appRecCue_correoPorValidar', 'App Recuperacion de Cuenta - Correo Por Validar'],
  mailValidated: [45, '/appRecCue_correoValidado', 'App Recupacion de Cuenta - Correo Validado'],
  blocked: [31, '/appRecCue_validacionBloqueada', 'App Recupepracion Cuenta - Validacion Bloqueada de usuario'],
  face: [164, '/appRecCue_onboardingJumio', 'App Recupacion de Cuenta - Onboarding de Jumio'],
  document: [164, '/appRecCue_onboardingJumio', 'App Recupacion de Cuenta - Onboarding de Jumio', 'registroJumio'],
  waiting: [166, '/appRecCue_validacionJumio', 'App Recupacion de Cuenta - Validacion de Jumio'],
  verified: [167, '/appRecCue_validacionCorrecta', 'App Recupacion de Cuenta - Validacion Correcta'],
  failed: [168, '/appRecCue_validacionIncorrecta', 'App Recupacion de Cuenta - Validacion Incorrecta'],
} satisfies Record<string, View>
type View = Parameters<typeof FirebaseTagEvents.logScreenView>

export const logRecoveryView = (view: keyof typeof views) => FirebaseTagEvents.logScreenView(...(views[view] as View))

export const logRecoveryClick = (button: string) =>
  tagFunnel('boton_clic', funnel, {id: 28, componenteUi_nombre: `${funnel}_boton_${button}`})

export const logMailChoice = (which: 'nuevo' | 'Antiguo') =>
  tagFunnel('lista_clic', funnel, {id: 31, componenteUi_nombre: `${funnel}_clic_${which}`})

export const logCodeTyped = () =>
  tagFunnel('solicitudInformacion_clic', funnel, {id: 70, componenteUi_nombre: `${funnel}_codigoCorreo`})

const errorButtons = {
  bloqueo: 'llamarAhora',
  codigoCaducado: 'reintentar',
  codigoIncorrecto: 'reintentar',
  maximoIntentos: 'aceptar',
}

/** Returns functions that report an error dialog: when it appears, and when its button is pressed. */
export function recoveryErrorEvents(reason: keyof typeof errorButtons) {
  const dialog = `${funnel}_modal_${reason}`
  return {
    shown: () => tagFunnel('modal_error_ver', funnel, {id: 21, componenteUi_nombre: dialog, error_razon: reason}),
    pressed: () =>
      tagFunnel('modal_error_clic', reason === 'bloqueo' ? oddFunnel : funnel, {
        id: 24,
        componenteUi_nombre: `${dialog}_boton_${errorButtons[reason]}`,
        error_razon: reason,
      }),
  }
}

/** What the identity check photographs. */
export type Scan = 'document' | 'face'

export function exitDialogEvents(scan: Scan) {
  const componenteUi_nombre = `${funnel}_modal_salirJumio${scan === 'face' ? 'Rostro' : 'Registro'}`
  const clickFunnel = scan === 'face' ? oddFunnel : funnel
  const pressed = (id: number, boton_cta: string) =>
    tagFunnel('modal_informacion_clic', clickFunnel, {id, componenteUi_nombre, boton_cta})
  return {
    shown: () => tagFunnel('modal_informacion_ver', funnel, {id: 47, componenteUi_nombre}),
    cancelled: () => pressed(48, 'cancelar'),
    left: () => pressed(scan === 'face' ? 48 : 28, 'salirSinValidar'),
  }
}

export const logIdentityCheckStart = () => tagFunnel('recuperacionJumio_inicio', funnel, {id: 61})

export const logIdentityVerdict = (respuesta_jumio: 'OK' | 'NOK', respuesta_jumio_descripcion: string) =>
  AmplitudService.logEvent('respuestaValidacionIdentidad', {
    funnel: 'Recuperacion de Cuenta',
    respuesta_jumio,
    respuesta_jumio_descripcion,
  })
