import {address} from '../address'
import {lineRestored, onLiveMessage} from './live'
import {spread} from '@/values/pause'
import {log} from '../log'
import {preferences} from '../preferences'

export type RemoteValue = string | number | boolean

const fetchTimeout = 60_000
const minimumFetchInterval = 12 * 60 * 60 * 1000
const afterRestoringMs = 5000
const storageKey = 'remote_config'

let defaults: Record<string, string> = {}
let active: Record<string, string> = {}
let fetchedAt = -Infinity

/** The values that the back-end team may change without a new version of the app. */
export const remoteConfig = {
  setDefaults(values: Record<string, RemoteValue>) {
    defaults = Object.fromEntries(Object.entries(values).map(([key, value]) => [key, String(value)]))
  },

  /** Until newer values arrive, those of the last run hold. */
  async restore(): Promise<void> {
    try {
      const kept = await preferences.read(storageKey)
      if (kept && fetchedAt === -Infinity) active = JSON.parse(kept) as Record<string, string>
    } catch (error) {
      log.error('[remoteConfig] error => ', error)
    }
  },

  async fetchAndActivate({force = false} = {}): Promise<boolean> {
    if (!force && Date.now() - fetchedAt < minimumFetchInterval) return false
    const abort = new AbortController()
    const timer = setTimeout(() => abort.abort(), fetchTimeout)
    try {
      const answer = await fetch(address('REMOTE_CONFIG_URL'), {signal: abort.signal})
      if (!answer.ok) throw new Error(`remote configuration: HTTP ${answer.status}`)
      active = (await answer.json()) as Record<string, string>
      fetchedAt = Date.now()
      preferences.write(storageKey, JSON.stringify(active)).catch(error => log.error('[remoteConfig] error => ', error))
      return true
    } finally {
      clearTimeout(timer)
    }
  },

  onUpdated(listener: () => void) {
    // A back end that has just come back is not to be asked by everybody in the same moment.
    const listenLater = () => void setTimeout(listener, spread(afterRestoringMs))
    const stops = [onLiveMessage('remote-config', listener), onLiveMessage(lineRestored, listenLater)]
    return () => stops.forEach(stop => stop())
  },

  getString: (key: string): string => active[key] ?? defaults[key] ?? '',
  getBoolean: (key: string): boolean => ['true', '1'].includes(remoteConfig.getString(key)),
  getInteger: (key: string): number => {
    const text = remoteConfig.getString(key).trim()
    return /^-?\d+$/.test(text) ? Number(text) : 0
  },
}
