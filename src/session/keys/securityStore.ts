import {ecb} from '@noble/ciphers/aes.js'
import {deriveStorageKey, fromBase64, fromUtf8, toBase64, toUtf8} from '@/network/crypto'
import {unknownDevice} from '@/platform/device'
import {log} from '@/platform/log'
import {oldSecureStore} from '@/platform/storage/oldSecureStore'
import {secureDatabase} from '@/platform/storage/secureDatabase'

const storageKeys = new Map<string, Uint8Array>()

/** Caches the key: deriving it takes long, and the device id does not change. */
function storageKey(deviceId: string): Uint8Array {
  const key = storageKeys.get(deviceId) ?? deriveStorageKey(deviceId)
  storageKeys.set(deviceId, key)
  return key
}

/** Encrypts stored texts with a key that is derived from the device id. The same text always has the same result. */
export const CipherService = {
  encrypt(text: string, deviceId: string): string {
    try {
      return toBase64(ecb(storageKey(deviceId)).encrypt(toUtf8(text)))
    } catch (error) {
      log.error('[CipherService][encrypt] error=> ', error)
      throw error
    }
  },

  decrypt(text: string, deviceId: string): string {
    try {
      return fromUtf8(ecb(storageKey(deviceId)).decrypt(fromBase64(text)))
    } catch (error) {
      log.error('[CipherService][decrypt] error=> ', error)
      throw error
    }
  },
}

/** Stores the app's secrets. None of the methods throws. */
export class SecurityStore {
  /** Changes that are not stored, valid until the app is closed: encrypted values, and `null` for a deleted entry. */
  private unstored = new Map<string, string | null>()

  constructor(
    private database: Omit<typeof secureDatabase, 'has'> = secureDatabase,
    private earlierStore = oldSecureStore,
  ) {}

  /** Returns whether the value was stored. A full phone stores nothing. */
  async save(key: string, deviceId: string, value: string): Promise<boolean> {
    const prefix = `[SecurityStoreService][save][key->${key}]: `
    if (!isKnown(deviceId)) {
      log.debug(prefix + unknownDevice)
      return false
    }
    try {
      await this.database.write(key, CipherService.encrypt(value, deviceId))
      this.unstored.delete(key)
      return true
    } catch (error) {
      log.error(prefix, error)
      return false
    }
  }

  /** Like `save`, but keeps the value in memory until the app is closed when it can't be stored. */
  keep(key: string, deviceId: string, value: string): Promise<boolean> {
    if (isKnown(deviceId)) this.unstored.set(key, CipherService.encrypt(value, deviceId))
    return this.save(key, deviceId, value)
  }

  /** Returns whether the value of `read` is still there after a restart of the app. */
  isLasting = (key: string): boolean => !this.unstored.has(key)

  async read(key: string, deviceId: string): Promise<string | undefined> {
    const prefix = `[SecurityStoreService][read]: key-> ${key}`
    try {
      const unstored = this.unstored.get(key)
      const stored = unstored === undefined ? await this.database.read(key) : unstored
      if (stored === undefined || stored === null) {
        log.debug(`${prefix}: value-> undefined`)
        return undefined
      }
      return CipherService.decrypt(stored, deviceId)
    } catch (error) {
      log.error(`${prefix}: Exception-> `, error)
      return undefined
    }
  }

  /** Deletes a value. `read` no longer returns it, even if the phone fails to delete it. */
  async delete(key: string): Promise<void> {
    this.unstored.set(key, null)
    try {
      // A value in the earlier store would be moved to this one at the next start.
      await Promise.all([this.database.remove(key), this.earlierStore.remove(key)])
      if (this.unstored.get(key) === null) this.unstored.delete(key)
    } catch (error) {
      log.error('[SecurityStoreService][delete] error: ', error)
    }
  }

  decryptHandler(stored: string, deviceId: string): string | undefined {
    try {
      return CipherService.decrypt(stored, deviceId)
    } catch (error) {
      log.error('[SecurityStoreService][decryptHandler] error=> ', error)
      return undefined
    }
  }

  /** Moves the entries that earlier versions kept in the system's secure store. */
  async _migrateFromSecureStorage(deviceId: string): Promise<void> {
    if (!isKnown(deviceId)) return
    try {
      const entries = await this.earlierStore.readAll()
      if (!entries.length) return log.debug('[_migrateFromSecureStorage] nothing to move')
      await Promise.all(entries.map(([key, stored]) => this.moveEntry(key, stored, deviceId)))
    } catch (error) {
      log.error('[_migrateFromSecureStorage] error-> : ', error)
    }
  }

  private async moveEntry(key: string, stored: string, deviceId: string): Promise<void> {
    const value = this.decryptHandler(stored, deviceId)
    try {
      // An entry that could not be moved at an earlier start is older than the app's own.
      if (value !== undefined && (await this.read(key, deviceId)) === undefined) {
        await this.database.write(key, CipherService.encrypt(value, deviceId))
      }
    } catch (error) {
      return log.error(`[_migrateFromSecureStorage] ${key} stays where it is: `, error)
    }
    await this._cleanOldSecureStore(key)
  }

  private async _cleanOldSecureStore(key: string): Promise<void> {
    try {
      await this.earlierStore.remove(key)
    } catch (error) {
      log.error('[_cleanOldSecureStore] error -> ', error)
    }
  }
}

const isKnown = (deviceId: string) => deviceId !== '' && deviceId !== unknownDevice

export const SecurityStoreService = new SecurityStore()
