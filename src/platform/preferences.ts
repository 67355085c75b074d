import {log} from './log'
import {storedPreferences as stored} from './storage/storedPreferences'

/** What found no room in the phone's storage, or could not be taken away from it, counts until the app is closed. */
const unstored = new Map<string, string | null>()

async function change(key: string, value: string | null, store: () => Promise<void>): Promise<Error | undefined> {
  try {
    await store()
    unstored.delete(key)
    return undefined
  } catch (error) {
    log.error(`[preferences] ${key}: `, error)
    unstored.set(key, value)
    return error as Error
  }
}

/** Plain preferences: nothing secret. None of its operations fails towards the caller. */
export const preferences = {
  async read(key: string): Promise<string | null> {
    const kept = unstored.get(key)
    if (kept !== undefined) return kept
    try {
      return (await stored.read(key)) ?? null
    } catch (error) {
      log.error(`[preferences] ${key}: `, error)
      return null
    }
  },
  /** Gives the error that has kept it out of the phone's storage. */
  write: (key: string, value: string): Promise<Error | undefined> => change(key, value, () => stored.write(key, value)),
  remove: (key: string): Promise<Error | undefined> => change(key, null, () => stored.remove(key)),
}
