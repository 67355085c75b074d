/*
 * Builds the analytics events of a rating and sends the few that do not depend on a step.
 * `ratingEvents` starts from defaults that depend on where the purchase was made, lets the caller
 * replace or remove them, and returns a set in which a missing step means that nothing is
 * reported. The table of businesses supplies the funnel and screen names, both for that set and
 * for the screen view that is sent directly. Nothing here keeps state between calls.
 */
import {FBAppEvents, firebaseGenericTag, sendEventPair, type AnalyticsEventPair} from '@/platform/analytics'
import {log} from '@/platform/log'

/** The analytics events of the rating sheet, by step. */
export type RatingEventSet = {
  back?: AnalyticsEventPair
  finish?: AnalyticsEventPair
  intent?: AnalyticsEventPair
  close?: AnalyticsEventPair
  opened?: AnalyticsEventPair
  referralShown?: AnalyticsEventPair
  referralInvite?: AnalyticsEventPair
  supportCall?: AnalyticsEventPair
  supportShown?: AnalyticsEventPair
  supportWhatsapp?: AnalyticsEventPair
}

const firebase = (name: string, parameters: object = {}): AnalyticsEventPair => ({
  firebase: {name, parameters: {...parameters}},
})

type Place = {codigoEmpresa: string; tipoOrigen: string}

/** Events for support and invitations that most callers use. */
export const usualHelpEvents = {
  referralInvite: firebase('modalReferido_invitar', {id: 78}),
  supportCall: firebase('modalSoporte_llamado', {id: 77}),
  supportWhatsapp: firebase('modalSoporte_ws', {id: 76}),
}

/** Events that replace the usual ones; `null` removes an event. */
export type GivenRatingEvents = {[Step in keyof RatingEventSet]?: AnalyticsEventPair | null}

/**
 * A key in `given` wins even when its value is `undefined`, because the spread copies it over the
 * default. So `{finish: null}` and `{finish: undefined}` both leave the step without an event,
 * while omitting the key keeps the default.
 */
export function ratingEvents(place: Place, funnel: string, given: GivenRatingEvents = {}): RatingEventSet {
  const attended = (name: string) => attendedFuelEvent(name, place)
  // For places other than the attended fuel of the one company, `attended` gives `undefined`:
  // `finish`, `close`, `referralShown` and `supportShown` then have no event, while the invitation
  // and the two support contacts fall back to the usual ones.
  const usual: RatingEventSet = {
    back: firebase('volver_evaluación'),
    finish: attended('finalizarEvaluacion'),
    intent: firebase('intencion_evaluar', {funnel_nombre: funnel}),
    close: attended('cerrarEvaluacion'),
    opened: surveyScreenViewForBusinessType(place.tipoOrigen),
    referralShown: attended('evaluacionReferidos'),
    referralInvite: attended('evaluacionReferidosInvitar') ?? usualHelpEvents.referralInvite,
    supportShown: attended('evaluacionSoporte'),
    supportCall: attended('evaluacionSoporteContact') ?? usualHelpEvents.supportCall,
    supportWhatsapp: attended('evaluacionSoporteWs') ?? usualHelpEvents.supportWhatsapp,
  }
  // Drops the `null` and `undefined` entries, which is what makes the cast below hold.
  const chosen = Object.entries({...usual, ...given}).filter(([, event]) => event)
  return Object.fromEntries(chosen) as RatingEventSet
}

/**
 * Both the origin and the company must match; either one alone gives no event.
 */
function attendedFuelEvent(name: string, {codigoEmpresa, tipoOrigen}: Place): AnalyticsEventPair | undefined {
  if (tipoOrigen !== 'COMBUSTIBLE_ASISTIDO' || codigoEmpresa !== 'ORVELCOMBUSTIBLE') return undefined
  return {amplitude: {name, eventProperties: {codigo_empresa: codigoEmpresa, tipo_origen: tipoOrigen}}}
}

export const serviceRatingOk = (grade: number) => firebase('evaluacion_servicio_ok', {nota: grade})

/** Reports that the rating of a receipt was saved. */
export function logSavedGrade(grade: number): void {
  const event = {nota_evaluacion: grade}
  firebaseGenericTag('evaluacion_servicio_ok', event)
  FBAppEvents.tagEvent('evaluacion_servicio_ok', event)
}

type Business = {funnel: string; screenName: string; screenFunnel?: string; id?: number}

/**
 * The funnel and the screen view use different names here: `funnelNameForBusinessType('EDS')`
 * gives `amb`, but the screen class becomes `/ambCar_encuestaDeSatisfaccion`.
 */
const charging: Business = {
  funnel: 'amb',
  screenFunnel: 'ambCar',
  screenName: 'Ambrel Carga - Encuesta de Satisfaccion',
  id: 23,
}
const shop: Business = {funnel: 'tieCajTx', screenName: 'Tienda encuesta satisfaccion', id: 330}

const businesses: Record<string, Business | undefined> = {
  COMBUSTIBLE_ASISTIDO: {funnel: 'comAsiTx', screenName: 'Combustible Asistido - Encuesta de satisfaccion'},
  COMBUSTIBLE_AUTOSERVICIO: {
    funnel: 'comAutTx',
    screenName: 'Combustible Autoservicio - Encuesta de Satisfaccion',
    id: 76,
  },
  COMBUSTIBLE_VENTAISLA: {funnel: 'venIslTx', screenName: 'Venta en Isla - Encuesta de Satisfaccion', id: 149},
  EDS: charging,
  URBANO: charging,
  TINDRA: shop,
  LUMBA: shop,
}

export const funnelNameForBusinessType = (businessType: string) => businesses[businessType]?.funnel

function surveyScreenViewForBusinessType(businessType: string): AnalyticsEventPair | undefined {
  const business = businesses[businessType]
  if (!business) return undefined
  // Without a `screenFunnel` the funnel name serves for both, so `TINDRA` gives
  // `/tieCajTx_encuestaDeSatisfaccion`.
  const {funnel, screenFunnel = funnel, screenName, id} = business
  return firebase('screen_view', {
    screen_class: `/${screenFunnel}_encuestaDeSatisfaccion`,
    screen_name: screenName,
    funnel_name: screenFunnel,
    id,
  })
}

/**
 * A business type that is not in the table leaves a debug line and sends nothing.
 */
export function logSurveyScreenView(businessType: string): void {
  const view = surveyScreenViewForBusinessType(businessType)
  if (view) sendEventPair(view)
  else log.debug('No existe evento Screen View asociado para el tipo origen: ', businessType)
}
