import {latestOnly} from '@/values/latest'
import {map, or, record} from '@/values/records'
import {log} from '../log'
import {preferences} from '../preferences'
import {setting} from '../settings'
import {askPlatform, findInstallation} from './installation'
import {lineRestored, onLiveMessage} from './live'

export type RemoteValue = string | number | boolean

const minFetchIntervalMs = 12 * 60 * 60 * 1000
const storageKey = 'remote_config'

let defaults: Record<string, string> = {}
let active: Record<string, string> = {}
let fetchedAt = -Infinity

/** `entries` is missing in a project without values. */
const configResponse = record({entries: or(map, {})})

/** The response to an earlier change may arrive after that to a later one. */
const latest = latestOnly()

async function fetchValues(): Promise<Record<string, string>> {
  const {id, token} = await findInstallation()
  const answer = await askPlatform('REMOTE_CONFIG_URL', 'namespaces/firebase:fetch', {
    app_id: setting('FIREBASE_MOBILESDK_APP_ID'),
    app_instance_id: id,
    app_instance_id_token: token,
    language_code: 'es-CL',
  })
  return configResponse(answer).entries as Record<string, string>
}

/** Values that the back-end team can change without a new version of the app. */
export const remoteConfig = {
  setDefaults(values: Record<string, RemoteValue>) {
    defaults = Object.fromEntries(Object.entries(values).map(([key, value]) => [key, String(value)]))
  },

  /** Restores the values of the last run, which are valid until newer ones arrive. */
  async restore(): Promise<void> {
    try {
      const kept = await preferences.read(storageKey)
      if (kept && fetchedAt === -Infinity) active = JSON.parse(kept) as Record<string, string>
    } catch (error) {
      log.error('[remoteConfig] error => ', error)
    }
  },

  async fetchAndActivate({force = false} = {}): Promise<boolean> {
    if (!force && Date.now() - fetchedAt < minFetchIntervalMs) return false
    const values = await latest(fetchValues())
    if (!values) return false
    active = values
    fetchedAt = Date.now()
    void preferences.write(storageKey, JSON.stringify(active))
    return true
  },

  /** Calls `listener` when values have changed, or may have changed during an outage: on all phones in the same second. */
  onUpdated(listener: () => void) {
    const stops = [onLiveMessage('remote-config', listener), onLiveMessage(lineRestored, listener)]
    return () => stops.forEach(stop => stop())
  },

  getString: (key: string): string => active[key] ?? defaults[key] ?? '',
  getBoolean: (key: string): boolean => ['true', '1'].includes(remoteConfig.getString(key)),
  getInteger: (key: string): number => {
    const text = remoteConfig.getString(key).trim()
    return /^-?\d+$/.test(text) ? Number(text) : 0
  },
}
