/*
 * Sends events and user properties to the sinks "firebase", "amplitude" and "social". Firebase
 * events go through `logToPlatform`, which refuses unusable names; the callers differ in how they
 * treat empty parameters before that. Reporting an event does not wait for the service, and a
 * failed delivery is only logged, so analytics cannot hold up a page. The only state kept here is
 * the contact id, which later Amplitude events carry as their user.
 */
import {getDeviceId} from './device'
import {log} from './log'
import {setting} from './settings'
import {sendToSink} from './services/sinks'

export type Properties = Record<string, unknown>
/** Parameters of `firebaseGenericTag`, which drops an event when one of them has no value. */
export type TagParameters = Record<string, NonNullable<unknown>>
export type AmplitudeEvent = {name: string; eventProperties?: Properties; userProperties?: Properties}
export type FirebaseEvent = {name: string; parameters?: Properties}
/** The events that a control sends when it is tapped. */
export type AnalyticsEventPair = {amplitude?: AmplitudeEvent; firebase?: FirebaseEvent}

/**
 * The first alternative matches a prefix, the second only a whole name: "firebase_campaign" and
 * "ad_click" are refused, but "ad_clicks" would pass.
 */
const reservedNames =
  /^firebase_|^(ad_activeview|ad_click|ad_exposure|ad_impression|ad_query|adunit_exposure|app_clear_data|app_uninstall|app_update|error|first_open|first_visit|in_app_purchase|notification_dismiss|notification_foreground|notification_open|notification_receive|os_update|session_start|session_start_with_rollout|user_engagement)$/

/**
 * Being `async`, it turns a refused name into a rejected promise instead of an exception at the
 * call. Callers therefore need a `catch`.
 */
async function logToPlatform(name: string, parameters: Properties) {
  if (!name || reservedNames.test(name)) throw new Error(`"${name}" is no event name`)
  await sendToSink('firebase', {name, parameters})
}

/** Sends an event to Firebase. */
export function firebaseGenericTag(name: string, parameters: TagParameters = {}): void {
  const fail = (error: unknown) => log.error('firebaseGenericTag Error-> ', error)
  // The loose comparison finds `null` and `undefined`, while 0, `false` and an empty text count as
  // values. One missing value drops the whole event, unlike in `sendEventPair`, which drops just
  // the property.
  const empty = Object.keys(parameters).find(key => parameters[key] == null)
  if (empty) return fail(`"${empty}" has no value`)
  logToPlatform(name, parameters).catch(fail)
  log.debug(`[firebaseGenericTag]-> (${name}) -> `, parameters)
}

/** Sends an event of a funnel, such as "boton_clic", with the device id and the funnel's name. */
export function tagFunnel(name: string, funnel: string, parameters: TagParameters): void {
  // `parameters` comes last, so a caller's own `id_equipo` or `funnel_nombre` replaces the one set
  // here.
  firebaseGenericTag(name, {id_equipo: getDeviceId(), funnel_nombre: funnel, ...parameters})
}

export type ScreenView = {id: number; screenClass: string; screenName: string}

/**
 * Returns the function that reports screens of one module. Modules differ in the funnel's key and in whether an empty
 * funnel is sent.
 */
function screenViewLogger(funnelKey: 'funnel_nombre' | 'funnel' | undefined, when: 'always' | 'given') {
  return (id: number, screenClass: string, screenName: string, funnel?: string, extra: Properties = {}): void => {
    // With 'given', a missing or empty funnel leaves the key out. With 'always', a missing one is
    // sent as an empty text: `parkingLogScreenView` without a funnel adds `funnel: ''`. Without a
    // key, `when` has no effect.
    const withFunnel = funnelKey && (when === 'always' || funnel)
    const parameters = {
      screen_class: screenClass,
      screen_name: screenName,
      id,
      ...(withFunnel ? {[funnelKey]: funnel ?? ''} : {}),
      ...extra,
    }
    // Goes past the check in `firebaseGenericTag`, so an `extra` property without a value does not
    // stop the event.
    logToPlatform('screen_view', parameters).catch(error =>
      log.error('[FirebaseTagEvents][logScreenView] error: ', error),
    )
  }
}

/**
 * The loggers differ only in these two arguments. Changing one alters the parameters under which
 * that module's screens are reported.
 */
export const FirebaseTagEvents = {logScreenView: screenViewLogger('funnel_nombre', 'given')}
export const walletLogScreenView = screenViewLogger(undefined, 'given')
export const walletLogFunnelScreenView = screenViewLogger('funnel_nombre', 'always')
export const courierLogScreenView = screenViewLogger('funnel_nombre', 'given')
export const remittancesLogScreenView = screenViewLogger('funnel_nombre', 'given')
export const parkingLogScreenView = screenViewLogger('funnel', 'always')
export const billPaymentLogScreenView = screenViewLogger(undefined, 'given')
export const transitCardLogScreenView = screenViewLogger('funnel_nombre', 'always')

/** Amplitude, the second analytics service. */
export const AmplitudService = {
  contactId: undefined as string | undefined,

  // Reads the contact id at the moment of the call, so events sent before `setContactId` have no
  // user id. The methods name `AmplitudService` instead of using `this`, and so also work when
  // passed on as plain functions.
  logEvent(name: string, eventProperties?: Properties, userProperties?: Properties): void {
    log.debug(`[AmplitudService][logEvent] ${name} -> `, eventProperties)
    sendToSink('amplitude', {
      apiKey: setting('AMPLITUD_API_TOKEN'),
      instance: setting('AMPLITUD_INSTANCE_NAME'),
      userId: AmplitudService.contactId,
      name,
      eventProperties,
      userProperties,
    }).catch(error => log.error('[AmplitudService][logEvent] error: ', error))
  },

  setContactId(contactId: string): void {
    AmplitudService.contactId = contactId
    log.debug(`[AmplitudService][setContactId] : ${contactId}`)
  },

  /** Sets properties of the user. */
  identify(userProperties: Properties): void {
    // Travels as an ordinary event with a special name. The properties go in the third argument,
    // under `$set`, and there are no event properties.
    AmplitudService.logEvent('$identify', undefined, {$set: userProperties})
  },
}

/** Conversion events for a social network. */
export const FBAppEvents = {
  tagEvent(name: string, parameters: Properties = {}): void {
    log.debug(`[FBAppEvents][tagEvent]: ${name}`)
    sendToSink('social', {name, parameters}).catch(error => log.error('[tagEvent] error: ', error))
  },
}

/**
 * Unlike the event functions, it returns the promise and catches nothing, so the caller has to
 * handle a failure. It sends no event name and thus skips `logToPlatform`.
 */
export async function setDeviceIdUserProperty(deviceId: string): Promise<void> {
  await sendToSink('firebase', {userProperties: {id_equipo: deviceId}})
}

/** Drops properties with an empty name or value. */
function cleaned(properties: Properties = {}): Properties {
  // Tests for the empty values one by one, because a plain truth test would also drop 0 and
  // `false`. For example, `{a: '', b: 'x', c: 0}` becomes `{b: 'x', c: 0}`.
  return Object.fromEntries(Object.entries(properties).filter(([key, value]) => key && value != null && value !== ''))
}

/**
 * Each half is optional and is skipped when its name is empty. They are sent independently: a
 * Firebase name that is refused does not affect the Amplitude event.
 */
export function sendEventPair({amplitude, firebase}: AnalyticsEventPair): void {
  if (amplitude?.name) AmplitudService.logEvent(amplitude.name, cleaned(amplitude.eventProperties), {})
  if (firebase?.name) {
    // Calls `logToPlatform` directly because `cleaned` has already removed the empty parameters,
    // and the event is still sent with the rest.
    logToPlatform(firebase.name, cleaned(firebase.parameters)).catch(error =>
      log.error('[sendEventPair] error: ', error),
    )
  }
}
