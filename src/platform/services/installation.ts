import {record, text} from '@/values/records'
import {address} from '../address'
import {randomBytes} from '../phone/randomBytes'
import {preferences} from '../preferences'
import {setting} from '../settings'

const timeoutMs = 60_000
const storageKey = 'platform_installation'

/** Sends a request to Firebase on behalf of this app. */
export async function askPlatform(service: string, path: string, body: object, headers = {}): Promise<unknown> {
  const abort = new AbortController()
  const timer = setTimeout(() => abort.abort(), timeoutMs)
  const project = `${address(service)}/v1/projects/${setting('PROJECT_ID')}`
  try {
    const answer = await fetch(`${project}/${path}?key=${encodeURIComponent(setting('FIREBASE_CURRENT_KEY'))}`, {
      method: 'POST',
      headers: {'Content-Type': 'application/json', ...headers},
      body: JSON.stringify(body),
      signal: abort.signal,
    })
    if (!answer.ok) throw new Error(`${service}: HTTP ${answer.status}`)
    return await answer.json()
  } finally {
    clearTimeout(timer)
  }
}

/** `expiresIn` is a text such as "604800s". */
const authToken = record({token: text, expiresIn: text})
const installation = record({fid: text, refreshToken: text, authToken})

type Installation = {id: string; refreshToken: string; token: string; goodFrom: number; goodUntil: number}

const about = () => ({appId: setting('FIREBASE_MOBILESDK_APP_ID'), sdkVersion: 'w:0.6.4'})

const withExpiry = ({token, expiresIn}: {token: string; expiresIn: string}) => {
  const goodFrom = Date.now()
  return {token, goodFrom, goodUntil: goodFrom + parseInt(expiresIn) * 1000}
}

/** A token from the future was created while the phone's clock was wrong: it may have expired long ago. */
const isGood = ({goodFrom, goodUntil}: Installation, now = Date.now()) => goodFrom <= now && now < goodUntil

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_'

/** Returns a Firebase installation id: 22 characters, the first of which marks its type. */
const newId = () => [...randomBytes(22)].map((byte, at) => letters[at ? byte % 64 : 28 + (byte % 4)]).join('')

async function register(): Promise<Installation> {
  const made = await askPlatform('INSTALLATIONS_URL', 'installations', {
    fid: newId(),
    authVersion: 'FIS_v2',
    ...about(),
  })
  const {fid: id, refreshToken, authToken} = installation(made)
  return {id, refreshToken, ...withExpiry(authToken)}
}

async function renew(known: Installation): Promise<Installation> {
  const path = `installations/${known.id}/authTokens:generate`
  const headers = {Authorization: `FIS_v2 ${known.refreshToken}`}
  return {
    ...known,
    ...withExpiry(authToken(await askPlatform('INSTALLATIONS_URL', path, {installation: about()}, headers))),
  }
}

/** Returns the id under which Firebase knows this phone or browser, with a valid token. */
export async function findInstallation(): Promise<Installation> {
  const kept = await preferences.read(storageKey)
  const known = kept ? (JSON.parse(kept) as Installation) : undefined
  if (known && isGood(known)) return known
  // Firebase may have deleted the installation.
  const found = known ? await renew(known).catch(register) : await register()
  void preferences.write(storageKey, JSON.stringify(found))
  return found
}
