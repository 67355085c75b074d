import {ecb} from '@noble/ciphers/aes.js'
import {deriveStorageKey, fromBase64, fromUtf8, toBase64, toUtf8} from '@/network/crypto'
import {unknownDevice} from '@/platform/device'
import {log} from '@/platform/log'
import {oldSecureStore} from '@/platform/storage/oldSecureStore'
import {secureDatabase} from '@/platform/storage/secureDatabase'

const storageKeys = new Map<string, Uint8Array>()

/** A phone takes some time to derive it, and its id stays the same. */
function storageKey(deviceId: string): Uint8Array {
  const key = storageKeys.get(deviceId) ?? deriveStorageKey(deviceId)
  storageKeys.set(deviceId, key)
  return key
}

/** Encrypts what the phone stores, under a key made from its id. The same text always gives the same result. */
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

/** Keeps the app's secrets between runs. None of its operations fails towards the caller. */
export class SecurityStore {
  /** What has been kept without room for it, encrypted as it would be stored. */
  private unstored = new Map<string, string>()

  constructor(
    private database: Omit<typeof secureDatabase, 'has'> = secureDatabase,
    private earlierStore = oldSecureStore,
  ) {}

  /** Gives whether it was stored: a full phone takes nothing more. */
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

  /** The same for what has to be known until the app is closed, also where the phone has no room for it. */
  keep(key: string, deviceId: string, value: string): Promise<boolean> {
    if (isKnown(deviceId)) this.unstored.set(key, CipherService.encrypt(value, deviceId))
    return this.save(key, deviceId, value)
  }

  /** Whether what `read` gives will be there after the app was closed. */
  isLasting = (key: string): boolean => !this.unstored.has(key)

  async read(key: string, deviceId: string): Promise<string | undefined> {
    const prefix = `[SecurityStoreService][read]: key-> ${key}`
    try {
      const stored = this.unstored.get(key) ?? (await this.database.read(key))
      if (stored === undefined) {
        log.debug(`${prefix}: value-> undefined`)
        return undefined
      }
      return CipherService.decrypt(stored, deviceId)
    } catch (error) {
      log.error(`${prefix}: Exception-> `, error)
      return undefined
    }
  }

  async delete(key: string): Promise<void> {
    this.unstored.delete(key)
    try {
      await this.database.remove(key)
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

  /** Brings over what earlier versions kept in the system's own store. */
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
      // An entry that stayed behind an earlier time is older than what the app has saved since.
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
