import {log} from './log'
import {storedPreferences as stored} from './storage/storedPreferences'

/** Changes that the phone's storage has rejected. They are valid until the app is closed; `null` is a removed key. */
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

/** Unencrypted key-value storage, not for secrets. None of its functions throws. */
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
  /** Returns the error if the value could not be stored. */
  write: (key: string, value: string): Promise<Error | undefined> => change(key, value, () => stored.write(key, value)),
  remove: (key: string): Promise<Error | undefined> => change(key, null, () => stored.remove(key)),
}
