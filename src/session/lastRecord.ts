import {getDeviceId} from '@/platform/device'
import {log} from '@/platform/log'
import {secureDatabase, whenTakenElsewhere, whenWrittenElsewhere} from '@/platform/storage/secureDatabase'
import {rememberPerson} from './perUser'
import {SecurityStoreService} from './keys/securityStore'

const key = 'kLastUserRecord'
let kept: string | undefined
// Another tab has replaced the record: the next one of this tab is stored even if it has not changed.
whenTakenElsewhere(key, () => (kept = undefined))

/** The user's record as the back end last sent it, stored encrypted. The next start shows home with it at once. */
export const lastRecord = {
  async keep(record: object): Promise<void> {
    const text = JSON.stringify(record)
    // Most starts bring an unchanged record.
    if (text === kept) return
    kept = text
    await SecurityStoreService.save(key, getDeviceId(), text)
  },

  async read(): Promise<object | undefined> {
    const stored = await SecurityStoreService.read(key, getDeviceId())
    try {
      if (stored === undefined) return undefined
      const record = JSON.parse(stored) as object
      kept = stored
      return record
    } catch (error) {
      log.error('[lastRecord] error => ', error)
      return undefined
    }
  },

  isKept: () => secureDatabase.has(key),

  /** Applies a change to the stored record. */
  async update(change: (record: object) => void): Promise<void> {
    const isSamePerson = rememberPerson()
    const record = await lastRecord.read()
    if (!record || !isSamePerson()) return
    change(record)
    await lastRecord.keep(record)
  },

  forget(): Promise<void> {
    kept = undefined
    return SecurityStoreService.delete(key)
  },

  whenKeptElsewhere: (listener: () => void) => whenWrittenElsewhere(key, listener),
}
