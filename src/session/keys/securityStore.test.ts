/*
 * Checks the encrypted store against a map that plays the database and another that plays the
 * system's earlier store. Tests make single database methods fail to imitate a full phone, and
 * create a second `SecurityStore` over the same rows to imitate a restart, since changes that
 * could not be stored live only in the instance. Log output is collected, so that tests can
 * compare messages and look for leaked values.
 */
import {createCipheriv} from 'node:crypto'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {deriveStorageKey} from '@/network/crypto'
import {log} from '@/platform/log'
import {CipherService, SecurityStore} from './securityStore'

let rows: Map<string, string>
let store: SecurityStore
let logged: string[]

/**
 * The methods look up `rows` at each call, so they follow the new map of each test. The store
 * calls them through this object, so a spy set later also affects a store that already exists.
 */
const database = {
  read: async (key: string) => rows.get(key),
  write: async (key: string, value: string) => void rows.set(key, value),
  remove: async (key: string) => void rows.delete(key),
}

/** The system's secure store, which earlier versions used. */
function earlier(entries: Record<string, string>) {
  const left = new Map(Object.entries(entries))
  // `left` shows which entries the migration has not removed yet.
  return {
    left,
    readAll: async () => [...left],
    remove: async (key: string) => void left.delete(key),
  }
}

const old = (value: string, deviceId = 'equipo-1') => CipherService.encrypt(value, deviceId)

beforeEach(() => {
  rows = new Map()
  logged = []
  // Joins the parts without a separator, so a test can compare the whole message.
  const write = (...parts: unknown[]) => void logged.push(parts.map(String).join(''))
  vi.spyOn(log, 'debug').mockImplementation(write)
  vi.spyOn(log, 'error').mockImplementation(write)
  store = new SecurityStore(database, earlier({}))
})

afterEach(() => vi.restoreAllMocks())

test('stores what earlier versions of the app can read', () => {
  // Node's own cipher serves as the reference. ECB takes no initialization vector, hence `null`.
  // The text has 7 bytes in UTF-8, less than a block of 16, so the padding has to match, too.
  const cipher = createCipheriv('aes-256-ecb', deriveStorageKey('equipo-1'), null)
  const expected = cipher.update('ñandú', 'utf8', 'base64') + cipher.final('base64')
  expect(CipherService.encrypt('ñandú', 'equipo-1')).toBe(expected)
  expect(CipherService.decrypt(expected, 'equipo-1')).toBe('ñandú')
})

test('returns a value only on the phone that has stored it', async () => {
  expect(await store.save('kSecretKey', 'equipo-1', 'secreto')).toBe(true)
  expect(await store.read('kSecretKey', 'equipo-1')).toBe('secreto')
  // The other id leads to another key. Decryption fails, and `read` turns the error into
  // `undefined`.
  expect(await store.read('kSecretKey', 'equipo-2')).toBeUndefined()

  await store.delete('kSecretKey')
  expect(await store.read('kSecretKey', 'equipo-1')).toBeUndefined()
  expect(logged.at(-1)).toBe('[SecurityStoreService][read]: key-> kSecretKey: value-> undefined')
  expect(logged.join()).not.toContain('secreto')
})

// Both ids log the same text, because `save` appends the constant for an unknown device and not
// the id that it was given.
test.each(['', 'No tiene id equipo'])('stores nothing for a phone without an id ("%s")', async deviceId => {
  expect(await store.save('wallet_pin', deviceId, '123456')).toBe(false)
  expect(rows.size).toBe(0)
  expect(logged).toEqual(['[SecurityStoreService][save][key->wallet_pin]: No tiene id equipo'])
})

test('a value without room on the phone stays in memory until it is deleted or the app is closed', async () => {
  await store.keep('wallet_pin', 'equipo-1', '1234')
  const write = vi.spyOn(database, 'write').mockRejectedValue(new Error('disk full'))
  expect(await store.save('wallet_pin', 'equipo-1', '5678')).toBe(false)
  // A failed `save` leaves no trace, so the row written before still counts. `keep` puts the new
  // value into memory first, and `read` prefers that to the row.
  expect(await store.read('wallet_pin', 'equipo-1')).toBe('1234')
  expect(await store.keep('wallet_pin', 'equipo-1', '5678')).toBe(false)
  expect(await store.read('wallet_pin', 'equipo-1')).toBe('5678')
  // A new instance has the same rows but an empty memory, as after a restart, so the older PIN is
  // back.
  expect(await new SecurityStore(database, earlier({})).read('wallet_pin', 'equipo-1')).toBe('1234')
  await store.delete('wallet_pin')
  expect(await store.read('wallet_pin', 'equipo-1')).toBeUndefined()
  write.mockRestore()
})

test('a deleted value is gone at once and until it is saved again, even if the phone cannot delete it', async () => {
  const before = earlier({kSecretKey: old('secreto')})
  const remove = vi.spyOn(database, 'remove').mockRejectedValue(new Error('disk full'))
  store = new SecurityStore(database, before)
  await store.save('kSecretKey', 'equipo-1', 'secreto')
  // Not awaited on purpose: `delete` marks the key with `null` before its first wait, so the value
  // is gone while the deletion still runs.
  const deletion = store.delete('kSecretKey')
  expect(await store.read('kSecretKey', 'equipo-1')).toBeUndefined()
  await deletion
  await store._migrateFromSecureStorage('equipo-1')
  expect(await store.read('kSecretKey', 'equipo-1')).toBeUndefined()
  // The row is still in the database and only the mark hides it. The earlier store was emptied all
  // the same, because both removals start together; otherwise the migration would find the old
  // secret again.
  expect([rows.size, before.left.size]).toEqual([1, 0])
  await store.save('kSecretKey', 'equipo-1', 'nuevo')
  // A successful `save` overwrites the row and lifts the mark.
  expect(await store.read('kSecretKey', 'equipo-1')).toBe('nuevo')
  remove.mockRestore()
})

test('a broken database never throws, and the caller learns that nothing was stored', async () => {
  // A function, so that each call gets a rejection of its own that the store handles.
  const broken = () => Promise.reject(new Error('disk full'))
  const failing = new SecurityStore({read: broken, write: broken, remove: broken}, earlier({}))
  expect(await failing.save('a', 'equipo-1', 'b')).toBe(false)
  await failing.delete('a')
  expect(await failing.read('a', 'equipo-1')).toBeUndefined()
})

test('moves the secrets of an earlier version', async () => {
  // The second entry is encrypted for another device id. It is not copied but still removed, since
  // no later start could read it either.
  const before = earlier({wallet_pin: old('123456'), kSecretKey: old('ajeno', 'equipo-2')})
  store = new SecurityStore(database, before)
  await store._migrateFromSecureStorage('equipo-1')
  expect(await store.read('wallet_pin', 'equipo-1')).toBe('123456')
  // An entry that can't be decrypted on this phone is useless.
  expect(rows.has('kSecretKey')).toBe(false)
  expect(before.left.size).toBe(0)
})

test('an old secret is only deleted once it is stored, and never replaces a newer one', async () => {
  const before = earlier({wallet_pin: old('123456'), kSecretKey: old('viejo')})
  const full = {...database, write: () => Promise.reject(new Error('disk full'))}
  await new SecurityStore(full, before)._migrateFromSecureStorage('equipo-1')
  // A failed write ends `moveEntry` before the cleanup, so both entries wait for the next start.
  expect([...before.left.keys()]).toEqual(['wallet_pin', 'kSecretKey'])

  store = new SecurityStore(database, before)
  await store.save('kSecretKey', 'equipo-1', 'nuevo')
  await store._migrateFromSecureStorage('equipo-1')
  // The migration finds a readable value under this key and skips the write, but still removes the
  // old entry.
  expect(await store.read('kSecretKey', 'equipo-1')).toBe('nuevo')
  expect(await store.read('wallet_pin', 'equipo-1')).toBe('123456')
  expect(before.left.size).toBe(0)
})

// The migration has to stop before it reads anything: with a wrong id decryption would fail, and
// entries that can't be decrypted are deleted.
test('a phone without an id keeps its old secrets', async () => {
  const before = earlier({wallet_pin: old('123456')})
  await new SecurityStore(database, before)._migrateFromSecureStorage('No tiene id equipo')
  expect(before.left.size).toBe(1)
})
