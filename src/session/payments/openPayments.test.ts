import {afterEach, beforeEach, expect, test} from 'vitest'
import {DeviceBloc} from '@/platform/device'
import {secureDatabase} from '@/platform/storage/secureDatabase'
import {computeHmacHex} from '@/network/crypto'
import {forgetUser, userDataState} from '../appState'
import {contactId} from '../keys/contactId'
import {SecurityStoreService} from '../keys/securityStore'
import {dropUser} from '../perUser'
import {openPayments} from './openPayments'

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

/** As before the back end named people. */
const earlierOwner = 'D1 1-9'
const keyOf = (owner: string) => `kOpenPayments_${computeHmacHex(owner, 'kOpenPayments').slice(0, 16)}`
const earlierKey = keyOf(earlierOwner)

async function signIn(contact?: string) {
  const {current} = userDataState
  userDataState.setCurrentUserData({...current, usuario: {...current.usuario, rut: '1-9'}})
  if (contact) await contactId.keep(contact)
}

beforeEach(() => void (DeviceBloc.deviceData = {idEquipo: 'D1'} as typeof DeviceBloc.deviceData))
afterEach(async () => {
  await openPayments().forget()
  await forgetUser()
  DeviceBloc.deviceData = undefined
})

test('after a sign-out nothing on the phone tells whose they are, and the next sign-in finds them', async () => {
  await signIn('0038a')
  await openPayments().keep(attempt('cuenta:1'))
  await forgetUser()
  expect(await secureDatabase.read(earlierKey)).toBeUndefined()
  expect(await contactId.read()).toBeUndefined()
  await signIn('0038b')
  expect(await openPayments().all()).toEqual([])
  await forgetUser()
  await signIn('0038a')
  expect(await openPayments().all()).toEqual([attempt('cuenta:1')])
})

test('those of an earlier version are taken over, and once all have ended no list is left', async () => {
  await SecurityStoreService.save(earlierKey, earlierOwner, JSON.stringify([attempt('cuenta:1')]))
  await signIn('0038a')
  await openPayments().keep(attempt('cuenta:2'))
  expect(await secureDatabase.read(earlierKey)).toBeUndefined()
  dropUser()
  expect((await openPayments().all()).map(({what}) => what)).toEqual(['cuenta:1', 'cuenta:2'])
  const key = keyOf('D1 0038a')
  expect(await secureDatabase.read(key)).toBeDefined()
  await openPayments().end(() => true)
  expect(await secureDatabase.read(key)).toBeUndefined()
})

test('one that another version has written otherwise spoils no other, and keeps its name', async () => {
  const stored = [{...attempt('cuenta:1'), id: {}}, 'nothing', attempt('cuenta:2')]
  await SecurityStoreService.save(earlierKey, earlierOwner, JSON.stringify(stored))
  await signIn()
  expect(await openPayments().all()).toEqual([
    {...attempt('cuenta:1'), id: '', order: null, isTaken: false},
    attempt('cuenta:2'),
  ])
})
