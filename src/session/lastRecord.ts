import {getDeviceId} from '../platform/device'
import {log} from '../platform/log'
import {secureDatabase} from '../platform/storage/secureDatabase'
import {Fingerprint} from '../values/fingerprint'
import {rememberPerson} from './perUser'
import {SecurityStoreService} from './keys/securityStore'

const key = 'kLastUserRecord'
let keptAs: string | undefined
const fingerprint = (text: string) => String(new Fingerprint().add(text))

/** The signed-in person's record as the back end last sent it, encrypted: home is there before the network has answered. */
export const lastRecord = {
  async keep(record: object): Promise<void> {
    const text = JSON.stringify(record)
    // Most starts bring what is known already.
    if (fingerprint(text) === keptAs) return
    keptAs = fingerprint(text)
    await SecurityStoreService.save(key, getDeviceId(), text)
  },

  async read(): Promise<object | undefined> {
    const stored = await SecurityStoreService.read(key, getDeviceId())
    try {
      if (stored === undefined) return undefined
      const record = JSON.parse(stored) as object
      keptAs = fingerprint(stored)
      return record
    } catch (error) {
      log.error('[lastRecord] error => ', error)
      return undefined
    }
  },

  isKept: () => secureDatabase.has(key),

  /** Puts in what has changed since. */
  async update(change: (record: object) => void): Promise<void> {
    const isSamePerson = rememberPerson()
    const record = await lastRecord.read()
    if (!record || !isSamePerson()) return
    change(record)
    await lastRecord.keep(record)
  },

  forget(): Promise<void> {
    keptAs = undefined
    return SecurityStoreService.delete(key)
  },
}
