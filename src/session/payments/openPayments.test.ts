/*
 * Checks which open payments a user gets back after a sign-out, from lists under older keys, after
 * a deletion in another tab and from damaged data. Lists pass through the storage modules under
 * keys made from the device id and the RUT or contact id. Just the registration for deletions
 * elsewhere is replaced, so that a test can fire it by hand.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {DeviceBloc} from '@/platform/device'
import {secureDatabase} from '@/platform/storage/secureDatabase'
import {computeHmacHex} from '@/network/crypto'
import {forgetUser, userDataState} from '../appState'
import {contactId} from '../keys/contactId'
import {SecurityStoreService} from '../keys/securityStore'
import {dropUser} from '../perUser'
import {openPayments} from './openPayments'

/**
 * Vitest moves the mock above the imports, so the map that it fills has to be hoisted too.
 */
const whenTaken = vi.hoisted(() => new Map<string, () => void>())
vi.mock('@/platform/storage/secureDatabase', async original => ({
  ...(await original<object>()),
  whenTakenElsewhere: (key: string, listener: () => void) => whenTaken.set(key, listener),
}))

const attempt = (what: string) => ({
  what,
  id: '1',
  order: {card: 'Visa'},
  total: 5000,
  words: '$5.000',
  sentAt: 7,
  lost: 0,
  isTaken: true,
  handle: '',
})

/**
 * Has to derive the same key as `placeOf`. Here `owner` already includes the device id, as in `D1
 * 1-9`.
 */
const keyOf = (owner: string) => `kOpenPayments_${computeHmacHex(owner, 'kOpenPayments').slice(0, 16)}`
const store = (owner: string, attempts: unknown[]) =>
  SecurityStoreService.save(keyOf(owner), owner, JSON.stringify(attempts))
const names = async () => (await openPayments().all()).map(({what}) => what)

async function signIn(contact?: string, rut = '1-9') {
  const {current} = userDataState
  userDataState.setCurrentUserData({...current, usuario: {...current.usuario, rut}})
  if (contact) await contactId.keep(contact)
}

beforeEach(() => void (DeviceBloc.deviceData = {idEquipo: 'D1'} as typeof DeviceBloc.deviceData))
afterEach(async () => {
  // Comes before `forgetUser`, because the key is computed from the RUT of the user who is still
  // signed in.
  await openPayments().forget()
  await forgetUser()
  DeviceBloc.deviceData = undefined
})

test('after a sign-out the same user finds their open payments again, also without a contact id', async () => {
  await signIn('0038a')
  await openPayments().keep(attempt('cuenta:1'))
  await forgetUser()
  expect(await contactId.read()).toBeUndefined()
  await signIn()
  expect(await openPayments().all()).toEqual([attempt('cuenta:1')])
  await forgetUser()
  await signIn('0038b', '2-7')
  expect(await openPayments().all()).toEqual([])
})

test('payments that earlier versions stored under the RUT or the contact id are found, also when that id arrives late', async () => {
  await store('D1 1-9', [attempt('cuenta:1'), {...attempt('cuenta:2'), sentAt: 6}])
  await store('D1 0038a', [{...attempt('cuenta:2'), sentAt: 8}, attempt('cuenta:3')])
  await signIn()
  expect(await names()).toEqual(['cuenta:1', 'cuenta:2'])
  await contactId.keep('0038a')
  // The new contact id makes `all` load the second list, and of the two copies `sentAt` 8 beats 6.
  expect((await openPayments().find('cuenta:2'))?.sentAt).toBe(8)
  await openPayments().keep(attempt('cuenta:4'))
  // The merged list was saved under the RUT before this one was deleted.
  expect(await secureDatabase.read(keyOf('D1 0038a'))).toBeUndefined()
  dropUser()
  expect((await names()).sort()).toEqual(['cuenta:1', 'cuenta:2', 'cuenta:3', 'cuenta:4'])
  await openPayments().end(() => true)
  expect(await secureDatabase.read(keyOf('D1 1-9'))).toBeUndefined()
})

test('a page that waits for a payment still finds it after another tab has seen its end', async () => {
  await signIn()
  await openPayments().keep(attempt('cuenta:1'))
  const key = keyOf('D1 1-9')
  await secureDatabase.remove(key)
  // Drops the list in memory, but first notes its attempts for `findLast`.
  whenTaken.get(key)!()
  expect(await names()).toEqual([])
  expect(await openPayments().findLast('cuenta:1')).toEqual(attempt('cuenta:1'))
})

test('an unreadable payment keeps its name, and the others stay readable', async () => {
  await store('D1 1-9', [{...attempt('cuenta:1'), id: {}}, 'nothing', attempt('cuenta:2')])
  await signIn()
  // An `id` that is no text costs the first entry its order, while its total and time survive. The
  // bare string has no name to keep, so it is left out.
  expect(await openPayments().all()).toEqual([
    {...attempt('cuenta:1'), id: '', order: null, isTaken: false},
    attempt('cuenta:2'),
  ])
})
