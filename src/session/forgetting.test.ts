/*
 * Checks what remains of a user once their session is gone, either by a sign-out or because the
 * back end ends it. The setup puts data of one user into memory, secure storage, analytics and the
 * last record, and each test then ends the session and looks at what is left. The network is a
 * stubbed `fetch`, so a test decides what the back end answers and when.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {credentials} from '@/network/credentials'
import {AmplitudService} from '@/platform/analytics'
import {DeviceBloc} from '@/platform/device'
import {forgetUser, userDataState} from './appState'
import {refreshPerson} from './home'
import {lastRecord} from './lastRecord'
import {perUser} from './perUser'
import {registerDevice} from './keys/registerDevice'
import {SecurityStoreService} from './keys/securityStore'
import {saveAccessToken} from './keys/sessionKeys'
import {emptyUserData, readUserData} from './userData'
import {isWalletSessionStored, saveWalletSession} from './keys/walletSession'

vi.mock('@/platform/services/sinks', () => ({sendToSink: vi.fn(async () => {})}))

const post = vi.fn<typeof fetch>()
const record = () => ({...emptyUserData(), usuario: {nombre: 'Ana', rut: '156428175', estadoBilletera: 0}})
const answer = (data: object) => Response.json({statusCode: '200', data})

/**
 * Stands for the state that a feature keeps per user. It must be read through `basket()` again
 * after the sign-out, because an object held from before would still belong to the previous user.
 */
const basket = perUser(() => ({items: [] as string[]}))
/**
 * Lists the keys that still have a value for device D1. A missing key becomes an empty array,
 * which `flat` removes, so the result keeps the order of the list above.
 */
const stored = async () =>
  (
    await Promise.all(
      ['kAcessTokenKey', 'kSecretKey', 'wallet_pin', 'finger_wallet_pin', 'kLastUserRecord'].map(async key =>
        (await SecurityStoreService.read(key, 'D1')) === undefined ? [] : key,
      ),
    )
  ).flat()

// Every place that the tests look at is filled first; otherwise they would pass on state that was
// empty from the start.
beforeEach(async () => {
  vi.stubGlobal('fetch', post)
  credentials.areAccepted = undefined
  DeviceBloc.deviceData = {idEquipo: 'D1'} as typeof DeviceBloc.deviceData
  await saveAccessToken('token', 'secret')
  await saveWalletSession('wallet', 'secret')
  await SecurityStoreService.save('wallet_pin', 'D1', '1234')
  await SecurityStoreService.save('finger_wallet_pin', 'D1', '1234')
  AmplitudService.setContactId('ana')
  userDataState.setCurrentUserData(readUserData(record()))
  await lastRecord.keep(record())
  basket().items.push('coffee')
})
afterEach(async () => {
  await forgetUser()
  DeviceBloc.deviceData = undefined
  post.mockReset()
  vi.unstubAllGlobals()
})

/**
 * Holds for both ways a session can end. The stored keys are left to the tests, because the two
 * endings differ there.
 */
const nothingOfAna = async () => {
  expect(userDataState.current).toEqual(emptyUserData())
  expect(basket().items).toEqual([])
  expect(AmplitudService.contactId).toBeUndefined()
  expect(await isWalletSessionStored()).toBe(false)
}

test('a sign-out deletes everything of the user', async () => {
  await forgetUser()
  await nothingOfAna()
  expect(await stored()).toEqual([])
  expect(credentials).toMatchObject({accessToken: '', secret: ''})
})

// Here the back end's answer to the registration ends the session. The access token and its secret
// stay, while the wallet session, both PIN entries and the last record go.
test('a session that ends by itself leaves nothing of the user, and the phone can still sign requests', async () => {
  post.mockResolvedValueOnce(answer({codigoRespuesta: 2}))
  expect(await registerDevice()).toBe('signIn')
  await nothingOfAna()
  expect(await stored()).toEqual(['kAcessTokenKey', 'kSecretKey'])
})

test('a record that arrives after the sign-out is ignored', async () => {
  // The promise runs its executor at once, so `arrive` is the real resolver before the request
  // starts. That lets the test hold the response back until `forgetUser` has finished.
  let arrive: (response: Response) => void = () => {}
  post.mockReturnValueOnce(new Promise(resolve => (arrive = resolve)))
  const validation = refreshPerson()
  await forgetUser()
  arrive(answer(record()))
  expect(await validation).toBe(false)
  expect(userDataState.isSignedIn).toBe(false)
})
