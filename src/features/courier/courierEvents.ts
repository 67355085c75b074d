/*
 * Names the courier's analytics events in one place, so that screens call a function instead of
 * repeating ids, paths and funnel names. Taps go to Firebase or Amplitude and screen views through
 * `courierLogScreenView`.
 */
import {AmplitudService, courierLogScreenView, FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {log} from '@/platform/log'

/** Logs a tap on one of the courier's buttons. */
export function tagCourierButton(componenteUi_nombre: string, {isShipping = false} = {}): void {
  const funnel_nombre = isShipping ? 'nimExpEnv' : 'nimExp'
  firebaseGenericTag('boton_clic', {id: 28, funnel_nombre, componenteUi_nombre})
  log.debug(`[FirebaseTagEvents][boton_clic]: ${componenteUi_nombre}`)
}

/**
 * Does not use `tagCourierButton`, because this tap belongs to the funnel "gen" and not to one of
 * the courier's own.
 */
export const tagCourierLaunch = () =>
  firebaseGenericTag('boton_clic', {
    id: 28,
    funnel_nombre: 'gen',
    componenteUi_nombre: 'gen_boton_launcher_nimboExpress',
  })

/**
 * `extra` is spread last, so a `nombre_cta` in it would replace the first argument.
 */
export const logSubhomeSelection = (nombre_cta: string, extra: object = {}) =>
  AmplitudService.logEvent('seleccionSubhomeNimbo', {nombre_cta, ...extra})

/**
 * The one view here that is also reported to Facebook.
 */
export function logSubhomeView(): void {
  courierLogScreenView(257, '/nimExp_subhomeNimbo', 'Nimbo Express - Subhome', 'nimExp')
  FBAppEvents.tagEvent('nimExp_subhomeNimbo')
}

export const logHelpView = () =>
  courierLogScreenView(260, '/nimExp_centroAyuda', 'Nimbo Express - Centro de ayuda', 'nimExp')

export const logTrackingListView = () =>
  courierLogScreenView(
    259,
    '/nimExpSeg_listadoSeguimientos',
    'Nimbo Express Seguimiento - Listado seguimientos',
    'nimExpSeg',
  )

export const logTrackingDetailView = () =>
  courierLogScreenView(
    258,
    '/nimExpSeg_detalleSeguimiento',
    'Nimbo Express Seguimiento - Detalle Seguimiento',
    'nimExpSeg',
  )
