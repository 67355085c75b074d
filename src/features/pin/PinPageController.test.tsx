import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {openWalletEnvelope} from '../../../backend/server/envelope'
import {credentials} from '@/network/credentials'
import {paths} from '@/network/endpoints'
import {WalletSessionCredentials} from '@/network/wallet'
import {DeviceBloc} from '@/platform/device'
import {userDataState} from '@/session/appState'
import {saveBiometricsPreference} from '@/session/keys/biometricPreference'
import {clearWalletKeys, loadWalletSession} from '@/session/keys/sessionKeys'
import {savePendingSession} from '@/session/keys/walletSession'
import {dropUser} from '@/session/perUser'
import {nextSequenceNumber} from '@/session/sequenceNumber'
import {emptyUserData} from '@/session/userData'
import {PinPageController, type PinResult} from './PinPageController'
import {getBiometricPin, getPinSavedLocally, hasSavedPin, savePinLocally} from './savedPin'

const secret = '0123456789abcdef0123456789abcdef'
const json = (body: object, status = 200) => new Response(JSON.stringify(body), {status})
const gatewayRefusal = (data: object) => json({statusCode: '200', data})

let sent: Record<string, unknown>[]

/** Decrypts the app's requests like the wallet, and responds with `answer`. The app's own session is valid. */
function answerWith(answer: () => Response) {
  vi.stubGlobal('fetch', async (url: string, {body}: {body: string}) => {
    if (url.endsWith(paths.validateDevice)) return json({statusCode: '200'})
    const opened = openWalletEnvelope(JSON.parse(body), () => secret, new Set())
    sent.push(opened.body)
    const response = answer()
    const told = response.headers.get('seal')
    if (told === null) return response
    return gatewayRefusal({statusCode: '200', data: opened.seal(JSON.parse(told))})
  })
}

/** A response that `answerWith` encrypts. */
const sealed = (told: object) => new Response('', {headers: {seal: JSON.stringify(told)}})
const accepted = (data = {}) => sealed({statusCode: '200', data})

beforeEach(async () => {
  sent = []
  await DeviceBloc.retrieveDeviceInfo()
  Object.assign(credentials, {accessToken: 'app-token', secret: 'app-secret'})
  Object.assign(WalletSessionCredentials, {walletSessionToken: 'token', walletSessionSecret: secret, pinLength: 6})
  await savePinLocally('999999')
})

afterEach(async () => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
  Object.assign(credentials, {accessToken: '', secret: ''})
  await clearWalletKeys()
  userDataState.forget()
  dropUser()
})

function open() {
  const results: PinResult[] = []
  return {results, controller: new PinPageController(result => results.push(result))}
}

test.each([
  ['', accepted],
  [', also with a nested response', () => sealed({data: {statusCode: '200'}})],
])('a correct PIN is checked once, returned and stored%s', async (_, answer) => {
  answerWith(answer)
  const {controller, results} = open()
  for (const key of ['1', '9', '<', '2', '3', '4', '5', '6', '7']) controller.onKey(key)
  expect(controller.entered).toBe('123456')
  await vi.waitFor(() => expect(results).toEqual([{pinStatus: 'valid', pin: '123456', isNew: false}]))
  expect(sent).toMatchObject([{transaccionTipo: 'valida_pin', sesionPin: '123456', metodoAutenticacion: 'pin'}])
  expect(await getPinSavedLocally()).toBe('123456')
})

const offline = () => {
  throw new TypeError('Failed to fetch')
}
const noConnection = 'Error inesperado, compruebe su conexión a internet'

test.each([
  [
    'a wrong PIN',
    () => gatewayRefusal({statusCode: '403', dataEnClaro: {intentosPendientesPin: 1}}),
    {attemptsLeft: 1, errorText: ''},
  ],
  [
    'a wrong PIN without the number of tries left',
    () => gatewayRefusal({statusCode: '403'}),
    {attemptsLeft: undefined, errorText: 'El pin ingresado no coincide.'},
  ],
  ['a lost connection', offline, {errorText: noConnection}],
  ['a gateway with a code of its own', () => json({data: {statusCode: '404'}}, 400), {errorText: noConnection}],
  ['an error of the wallet', () => json({statusCode: '500'}, 500), {errorText: noConnection}],
  ['a request that a gateway has turned away', () => json({}, 403), {errorText: noConnection}],
])('after %s the page stays open for another try, and the entry is cleared', async (_, answer, state) => {
  answerWith(answer)
  const {controller, results} = open()
  await controller.validatePin('123456', 'pin')
  expect(controller).toMatchObject({entered: '', isChecking: false, ...state})
  expect(results).toEqual([])
  expect(await getPinSavedLocally()).toBeUndefined()

  answerWith(accepted)
  await controller.validatePin('654321', 'pin')
  expect(results).toMatchObject([{pinStatus: 'valid', pin: '654321'}])
})

test.each([
  ['is deleted when the wallet refuses it', () => gatewayRefusal({statusCode: '403'}), undefined],
  ['stays when the connection is lost', offline, '999999'],
])('the PIN that fingerprint or face releases %s', async (_, answer, kept) => {
  await saveBiometricsPreference(true)
  answerWith(answer)
  await open().controller.validatePin('999999', 'biometria')
  expect(await getBiometricPin()).toBe(kept)
})

test('the page closes when the wallet has closed the session', async () => {
  answerWith(() => gatewayRefusal({statusCode: '404'}))
  const {controller, results} = open()
  await controller.validatePin('123456', 'pin')
  expect(results).toEqual([{pinStatus: 'invalid', pin: ''}])
  expect(WalletSessionCredentials.walletSessionToken).toBeUndefined()
})

test('a new PIN is valid although the phone has not received the response that accepted it', async () => {
  await savePendingSession({token: 'newer', secret, verificationToken: 'check'})
  const answers = [() => gatewayRefusal({statusCode: '404'}), () => accepted({sesionEstado: 'ACTIVA'}), accepted]
  answerWith(() => answers.shift()!())
  const {controller, results} = open()
  await controller.validatePin('314159', 'pin')
  expect(results).toMatchObject([{pinStatus: 'valid', pin: '314159'}])
  expect(sent.map(({billetera_token}) => billetera_token)).toEqual(['token', 'newer', 'newer'])
})

test.each([
  ['a stored PIN, released by fingerprint,', 'biometria', false],
  ['the old PIN, which the page has asked for,', 'pin', true],
] as const)('%s is not sent to a new session, which asks for the new one', async (_, method, hasAsked) => {
  await savePendingSession({token: 'newer', secret, verificationToken: 'check'})
  answerWith(() => accepted({sesionEstado: 'VALIDANDO'}))
  const {controller, results} = open()
  if (hasAsked) await controller.open()
  const answers = [() => gatewayRefusal({statusCode: '404'}), () => accepted({sesionEstado: 'ACTIVA'})]
  answerWith(() => answers.shift()!())
  await controller.validatePin('999999', method)
  expect(sent.filter(({sesionPin}) => sesionPin === '999999')).toHaveLength(1)
  expect(results).toEqual([])
  expect(controller.hints).toEqual([expect.stringMatching(/Ingresa tu PIN nuevo/)])
})

test('a new PIN that becomes valid in the background replaces the old one, for which an open page still asks', async () => {
  await savePendingSession({token: 'newer', secret, verificationToken: 'check'})
  answerWith(() => accepted({sesionEstado: 'VALIDANDO'}))
  const {controller} = open()
  await controller.open()
  expect(await hasSavedPin()).toBe(true)
  answerWith(() => accepted({sesionEstado: 'ACTIVA'}))
  expect(await hasSavedPin()).toBe(false)
  await controller.validatePin('999999', 'pin')
  expect(sent.filter(({sesionPin}) => sesionPin === '999999')).toEqual([])
  expect(controller.hints).toEqual([expect.stringMatching(/Ingresa tu PIN nuevo/)])
})

test.each([
  [6, null, 6],
  [6, 0, 6],
  [undefined, 1, 6],
  [undefined, 0, 4],
])('a session with %s digits and a record with version %s ask for a PIN of %i', (pinLength, version, digits) => {
  Object.assign(WalletSessionCredentials, {pinLength})
  const {controller} = open()
  // The record may arrive while the page is open.
  userDataState.takeAnswer({...emptyUserData(), versionSesionOrvelPay: version}, nextSequenceNumber())
  expect(controller.pinLength).toBe(digits)
})

test.each([
  ['1379', 3000],
  ['137924', 200],
])('where nothing tells the length of the PIN, %s is sent once after %i ms, and its length stored', async (pin, ms) => {
  vi.useFakeTimers()
  WalletSessionCredentials.pinLength = undefined
  answerWith(accepted)
  const {controller, results} = open()
  for (const key of pin) {
    controller.onKey(key)
    await vi.advanceTimersByTimeAsync(199)
  }
  expect(sent).toEqual([])
  await vi.advanceTimersByTimeAsync(ms - 199)
  vi.useRealTimers()
  await vi.waitFor(() => expect(results).toMatchObject([{pinStatus: 'valid', pin}]))
  await loadWalletSession()
  expect([sent.length, WalletSessionCredentials.pinLength]).toEqual([1, pin.length])
})

test('once four digits were refused, a user who types six slowly can pause longer, also on the next page', async () => {
  vi.useFakeTimers()
  WalletSessionCredentials.pinLength = undefined
  const type = async ({controller}: ReturnType<typeof open>, digits: string) => {
    for (const key of digits) controller.onKey(key)
    await vi.advanceTimersByTimeAsync(4000)
  }
  answerWith(() => gatewayRefusal({statusCode: '403'}))
  await type(open(), '1379')
  expect(sent).toHaveLength(1)
  answerWith(accepted)
  const next = open()
  await type(next, '1379')
  await type(next, '24')
  expect(next.results).toMatchObject([{pinStatus: 'valid', pin: '137924'}])
})

test.each([
  ['is still checking their identity', 'VALIDANDO', [expect.stringMatching(/^Tu PIN nuevo servirá/)]],
  ['has rejected their identity', 'RECHAZADA', [expect.stringMatching(/^No pudimos validar tu identidad/)]],
  ['has accepted it', 'ACTIVA', [expect.stringMatching(/Ingresa tu PIN nuevo/)]],
])('the user reads whether the new PIN is valid when the wallet %s', async (_, sesionEstado, hints) => {
  await savePendingSession({token: 'newer', secret, verificationToken: 'check'})
  answerWith(() => accepted({sesionEstado}))
  const {controller} = open()
  await controller.open()
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  await vi.waitFor(() => expect(controller.hints).toEqual(hints))
})

test('a PIN that is accepted after the user has left is not stored', async () => {
  answerWith(accepted)
  const {controller, results} = open()
  const check = controller.validatePin('123456', 'pin')
  controller.leave()
  await check
  expect(results).toEqual([])
  expect(await getPinSavedLocally()).toBe('999999')
})
