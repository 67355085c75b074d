import {createHash} from 'node:crypto'
import {setting} from '@/platform/settings'
import {openJson} from './privateKeys'

/**
 * Returns the app's half of the session secret from the `secretA` of a registration, or `undefined` when it was not
 * encrypted for this back end or does not come from this app. Ignores the date: users set their clocks by hand, and a
 * repeated `secretA` is useless to anybody who does not know its content.
 */
export function openRegistrationSecret(secretA: unknown): string | undefined {
  const appKey = createHash('sha256').update(setting('REGISTRATION_APP_KEY')).digest('hex')
  try {
    const {versionCertificado, encriptedSecretA, key} = openJson('registration', secretA)
    const isOurs = versionCertificado === 'V1' && key === appKey
    return isOurs && /^[a-z0-9]{20}$/.test(String(encriptedSecretA)) ? String(encriptedSecretA) : undefined
  } catch {
    return undefined
  }
}
