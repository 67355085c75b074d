import {getDeviceId} from '../platform/device'
import {log} from '../platform/log'
import {rememberPerson} from './perUser'
import {SecurityStoreService} from './keys/securityStore'

const key = 'kLastUserRecord'

/** The signed-in person's record as the back end last sent it, encrypted: home is there before the network has answered. */
export const lastRecord = {
  keep: (record: object) => SecurityStoreService.save(key, getDeviceId(), JSON.stringify(record)),

  async read(): Promise<object | undefined> {
    const stored = await SecurityStoreService.read(key, getDeviceId())
    try {
      return stored === undefined ? undefined : (JSON.parse(stored) as object)
    } catch (error) {
      log.error('[lastRecord] error => ', error)
      return undefined
    }
  },

  /** Puts in what has changed since. */
  async update(change: (record: object) => void): Promise<void> {
    const isSamePerson = rememberPerson()
    const record = await lastRecord.read()
    if (!record || !isSamePerson()) return
    change(record)
    await lastRecord.keep(record)
  },

  forget: () => SecurityStoreService.delete(key),
}
