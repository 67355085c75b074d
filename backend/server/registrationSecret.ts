import {createHash} from 'node:crypto'
import {setting} from '../../src/platform/settings'
import {openJson} from './privateKeys'

/** Phones' clocks are not exact. One that is ahead, as after a journey into tomorrow, shows nothing old. */
const allowedSeconds = 600

/**
 * The app's half of the session secret, from the `secretA` of a phone that registers; nothing when it was not
 * encrypted for this back end, does not come from this app, or is old.
 */
export function openRegistrationSecret(secretA: unknown): string | undefined {
  const appKey = createHash('sha256').update(setting('REGISTRATION_APP_KEY')).digest('hex')
  try {
    const {versionCertificado, encriptedSecretA, requestFecha, key} = openJson('registration', secretA)
    const isOurs = versionCertificado === 'V1' && key === appKey
    const isFresh = Date.now() / 1000 - Number(requestFecha) < allowedSeconds
    return isOurs && isFresh && /^[a-z0-9]{20}$/.test(String(encriptedSecretA)) ? String(encriptedSecretA) : undefined
  } catch {
    return undefined
  }
}
