import {encryptHeaderRsa, generateRequestSecret, registrationKeyDigest, RequestCipherContext} from '@/network/crypto'
import {credentials} from '@/network/credentials'
import {AppConfig, paths} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askPath} from '@/network/operation'
import {FBAppEvents, firebaseGenericTag, setDeviceIdUserProperty} from '@/platform/analytics'
import {DeviceBloc, deviceMap, getDeviceId} from '@/platform/device'
import {hasJustReturned} from '@/platform/lifecycle'
import {earlierApp} from '@/platform/storage/earlierApp'
import {inTurn} from '@/platform/storage/otherTabs'
import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {pause, restOf} from '@/values/pause'
import {optional, or, record, text, whole, type Read, type Reader} from '@/values/records'
import {forgetPerson} from '../appState'
import {contactId} from './contactId'
import {SecurityStoreService} from './securityStore'
import {clearStoredSessionKeys, isAppInstalled, loadSessionKeys, saveAccessToken, setAppInstalled} from './sessionKeys'

type Registration =
  /** Registered. The user has to sign in. */
  | 'signIn'
  /** Registered, and the stored session is still valid. */
  | 'start'
  /** The back end does not know the session: its stored keys are useless. */
  | 'startOver'
  /** The back end has refused the session explicitly. */
  | 'refused'
  /** No usable response: stored keys are kept. */
  | 'failed'

const pauseAfterRefusal = 3000
const maxRefusals = 3
const pauseBetweenTries = 400
/**
 * Milliseconds for which signed requests wait for a registration. After that they use the stored session, which is
 * probably still valid; without one they fail.
 */
const maxHoldMs = {withSession: 3000, withoutSession: 15_000}
/** No caller can send a registration until `pauseAfterRefusal` has passed since then. */
let refusedAt = new Date(0)

const pushTokenPreference = 'kPushToken'

/**
 * Stores the push token, which the next start sends at once. Pushes reach a closed app by the token of the last
 * registration.
 */
export async function keepPushToken(token: string): Promise<void> {
  DeviceBloc.pushToken = token
  await preferences.write(pushTokenPreference, token)
}

/** Registers the phone again when the push token has changed. Returns `false` when that ends the session. */
export async function tellPushToken(): Promise<boolean> {
  if (!credentials.accessToken || DeviceBloc.deviceData?.pushToken === DeviceBloc.pushToken) return true
  await DeviceBloc.retrieveDeviceInfo()
  return ['start', 'failed'].includes(await registerDevice())
}

/** Loads the phone's data and the stored keys, without the network. */
export async function identifyDevice(): Promise<void> {
  DeviceBloc.pushToken = (await preferences.read(pushTokenPreference)) ?? DeviceBloc.pushToken
  await DeviceBloc.retrieveDeviceInfo()
  const device = getDeviceId()
  setDeviceIdUserProperty(device).catch(error => log.debug('[id_equipo] error ', error))
  await SecurityStoreService._migrateFromSecureStorage(device)
  await loadSessionKeys()
  // Without a session, the previous user's data must not reach the next user.
  if (!credentials.accessToken) void forgetPerson({isNewInstallation: !(await isAppInstalled())})
  FBAppEvents.tagEvent('session_start', {version_app: DeviceBloc.deviceData?.versionAplicacion ?? ''})
}

/**
 * Registers the phone with the security API, and creates or renews the session that signs all requests. Repeats a
 * failed registration for `patience` milliseconds. It begins when `first` has resolved. Signed requests wait for its end,
 * but not for long.
 */
export async function registerDevice(patience = 0, first?: Promise<unknown>): Promise<Registration> {
  const running = inTurn('registration', async () => {
    await first
    return registerWithin(patience)
  })
  const holdMs = credentials.accessToken ? maxHoldMs.withSession : maxHoldMs.withoutSession
  credentials.registering = Promise.race([running, pause(holdMs)])
  try {
    return await running
  } finally {
    credentials.registering = undefined
  }
}

async function registerWithin(patience: number): Promise<Registration> {
  const giveUpAt = Date.now() + patience
  // A single late response proves nothing. Only the second one means that the connection is bad.
  for (let mayTryAgain = patience > 0; ; mayTryAgain = Date.now() < giveUpAt || hasJustReturned()) {
    const registration = await register()
    if (registration !== 'failed' || !mayTryAgain) return registration
    await pause(pauseBetweenTries)
  }
}

async function register(): Promise<Registration> {
  const hadSession = !!credentials.accessToken
  // Another tab may have just registered the browser.
  if (!hadSession) await loadSessionKeys()
  if (await hasUselessSecret()) return 'refused'
  for (let refusals = 0; refusals < maxRefusals; refusals++) {
    const rest = restOf(pauseAfterRefusal, refusedAt)
    if (rest) await pause(rest)
    const clientSecret = generateRequestSecret(20)
    const {body, sendsSecret} = await registrationRequest(clientSecret)
    const answer = await askPath(paths.registerDevice, body, session, {
      baseUrl: AppConfig.endpoints.securityBase,
      sign: false,
      handlesSignOut: true,
    })
    if (answer.kind === 'refused' && answer.isSignedOut) {
      refusedAt = new Date()
      if (!sendsSecret) return 'refused'
      await clearStoredSessionKeys()
      continue
    }
    if (answer.kind !== 'answer') return 'failed'
    await setAppInstalled()
    if (sendsSecret && body.access_token) {
      firebaseGenericTag('first_login_after_update')
      earlierApp.deleteDatabase()
    }
    const registration = await takeSession(answer.data, sendsSecret ? clientSecret : undefined)
    // The next user to sign in may be another one.
    if (registration === 'signIn' && hadSession) void forgetPerson()
    return registration
  }
  return 'failed'
}

let refusedStarts = 0

/**
 * Returns whether the secret is wrong: the back end accepts the token but refuses everything that the phone signs. The
 * first time may be a temporary failure. After the second one the phone registers again, because no start would ever
 * reach home.
 */
async function hasUselessSecret(): Promise<boolean> {
  const {areAccepted} = credentials
  credentials.areAccepted = undefined
  if (areAccepted) refusedStarts = 0
  if (areAccepted !== false) return false
  refusedStarts++
  if (refusedStarts < 2) {
    await pause(pauseAfterRefusal)
    return false
  }
  refusedStarts = 0
  return true
}

const sessionData = record({
  access_token: optional(text),
  codigoRespuesta: optional(whole),
  secretB: optional(text),
  contactId: optional(text),
})
/** In this protocol, a response without data or without a code ends the session. */
const session: Reader<Read<typeof sessionData>> = or(sessionData, sessionData({}))

async function takeSession(answer: Read<typeof session>, clientSecret: string | undefined): Promise<Registration> {
  // Without its half of the secret the back end keeps using the previous one.
  const secret = answer.secretB && clientSecret ? clientSecret + answer.secretB : undefined
  if (answer.access_token) await saveAccessToken(answer.access_token, secret)
  if (answer.codigoRespuesta !== 2 && answer.codigoRespuesta !== 3) return 'startOver'
  if (answer.codigoRespuesta === 2) return 'signIn'
  if (answer.contactId) await contactId.keep(answer.contactId)
  return 'start'
}

async function registrationRequest(clientSecret: string): Promise<{body: Json; sendsSecret: boolean}> {
  const device = DeviceBloc.deviceData ? deviceMap(DeviceBloc.deviceData) : {}
  if (credentials.accessToken) {
    return {body: {...device, access_token: credentials.accessToken}, sendsSecret: false}
  }
  const body: Json = {...device, secretA: encryptedSecret(clientSecret), versionCertificado: 'V1'}
  const earlierToken = await earlierApp.readToken()
  if (earlierToken) body.access_token = earlierToken
  return {body, sendsSecret: true}
}

const registrationContext = new RequestCipherContext()

function encryptedSecret(clientSecret: string): string {
  try {
    registrationContext.loadCertificate(AppConfig.publicKeyAsset)
  } catch (error) {
    log.error('[loadRegistrationCertificate] error ', error)
  }
  return encryptHeaderRsa(registrationContext, {
    versionCertificado: 'V1',
    encriptedSecretA: clientSecret,
    requestFecha: Math.round(Date.now() / 1000),
    key: registrationKeyDigest(),
  })
}
