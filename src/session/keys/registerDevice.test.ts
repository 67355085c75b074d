/*
 * Runs the registration against a scripted back end: `fetch` passes requests to a mock whose
 * answers are queued in the order in which the code asks for them, and a map receives what would
 * go to the secure store. The store's `read` stays real and knows nothing of that map, so tests
 * put a session straight into `credentials`. Fake timers skip the pauses. `refusedAt` and
 * `refusedStarts` live in the tested module, so they outlast a test, unlike the state that the
 * hooks reset.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {credentials} from '@/network/credentials'
import {askPath, done} from '@/network/operation'
import {DeviceBloc} from '@/platform/device'
import {identifyDevice, keepPushToken, registerDevice, tellPushToken} from './registerDevice'
import {SecurityStoreService} from './securityStore'

vi.mock('@/platform/phone/phone', () => ({readPhone: async () => ({id: 'D1'})}))

const store = new Map<string, string>()
const request = vi.fn<(url: string, init: {body: string}) => Promise<Response>>()
/**
 * The `statusCode` is part of the body. The HTTP status is 200 even for '500', which is how a
 * failure inside an accepted answer is made.
 */
const answer = (data: object, statusCode = '200') => request.mockResolvedValueOnce(Response.json({statusCode, data}))
/**
 * Counts only registrations, from 0, so signed requests between them do not shift the index.
 */
const sent = (call = 0) => JSON.parse(request.mock.calls.filter(([url]) => url.includes('equipo'))[call]![1].body)

beforeEach(() => {
  // `Map.set` returns the map, so `!!` turns it into the `true` of a successful save. The values
  // are kept as plain text.
  for (const way of ['save', 'keep'] as const)
    vi.spyOn(SecurityStoreService, way).mockImplementation(async (key, _device, value) => !!store.set(key, value))
  vi.spyOn(SecurityStoreService, 'delete').mockImplementation(async key => void store.delete(key))
  // Requests to `/platform/` get an empty answer here, so they neither use up a queued one nor
  // count as calls.
  vi.stubGlobal('fetch', (url: string, init: {body: string}) =>
    url.includes('/platform/') ? Promise.resolve(new Response('{}')) : request(url, init),
  )
})
/**
 * `areAccepted` has to go back to `undefined`: a leftover `false` would count as a refused start
 * in the next registration.
 */
const forgetCredentials = () => void Object.assign(credentials, {accessToken: '', secret: '', areAccepted: undefined})
beforeEach(forgetCredentials)
afterEach(() => {
  store.clear()
  forgetCredentials()
  request.mockReset()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

// The stored secret has 23 characters here: the 20 that the phone generates and 'bbb'. The request
// carries the phone's half only in encrypted form, as 768 hex digits.
test('a new phone sends its half of the secret and appends the back end’s half', async () => {
  answer({codigoRespuesta: 2, access_token: 'T1', secretB: 'bbb'})
  expect(await registerDevice()).toBe('signIn')
  expect(sent()).toMatchObject({versionCertificado: 'V1', secretA: expect.stringMatching(/^[0-9a-f]{768}$/)})
  expect(sent()).not.toHaveProperty('access_token')
  expect(store.get('kAcessTokenKey')).toBe('T1')
  expect(store.get('kSecretKey')).toMatch(/^[a-z0-9]{20}bbb$/)
})

// `secretB` is ignored because the phone has sent no half of its own: `takeSession` then gets no
// client secret, and joining the halves would break a secret that still works.
test('a known phone sends its token and keeps its secret', async () => {
  Object.assign(credentials, {accessToken: 'T1', secret: 'old'})
  answer({codigoRespuesta: 3, secretB: 'bbb'})
  expect(await registerDevice()).toBe('start')
  expect(sent()).toMatchObject({access_token: 'T1'})
  expect(sent()).not.toHaveProperty('secretA')
  expect(credentials.secret).toBe('old')
})

// With a lasting token, `saveAccessToken` uses `save` and switches to 'T2' only if that succeeds,
// which it doesn't here. Otherwise it puts 'T2' into use first and then calls `keep`.
test.each([
  ['the token that it has stored: the back end lets go of it for a newer one that is used', true, 'T1'],
  ['the newest where it has stored none', false, 'T2'],
])('a full phone continues with %s', async (_, isStored, accessToken) => {
  Object.assign(credentials, {accessToken: 'T1', secret: 'old'})
  vi.spyOn(SecurityStoreService, 'isLasting').mockReturnValue(isStored)
  answer({codigoRespuesta: 3, access_token: 'T2'})
  vi.mocked(SecurityStoreService.save).mockResolvedValue(false)
  expect(await registerDevice()).toBe('start')
  expect(credentials).toMatchObject({accessToken, secret: 'old'})
})

// The answers bring no token, so `takeSession` has nothing to save. Even 'startOver' leaves the
// credentials as they are; clearing them is up to the caller.
test.each([
  ['a code as text', {codigoRespuesta: '3'}, '200', 'start'],
  ['a code that nobody knows', {codigoRespuesta: 'OK'}, '200', 'startOver'],
  ['no code', {}, '200', 'startOver'],
  ['a failure of the server in an accepted answer', {}, '500', 'failed'],
])('%s: %j', async (_, data, statusCode, registration) => {
  Object.assign(credentials, {accessToken: 'T1', secret: 'old'})
  answer(data, statusCode)
  expect(await registerDevice()).toBe(registration)
  expect(credentials).toMatchObject({accessToken: 'T1', secret: 'old'})
})

test('a refused session is reported at once, and the phone registers again after a pause, a limited number of times', async () => {
  vi.useFakeTimers()
  Object.assign(credentials, {accessToken: 'T1', secret: 'old'})
  // Builds a new response for each call, because a body can be read only once.
  request.mockImplementation(async () => new Response('{}', {status: 401}))
  expect(await registerDevice()).toBe('refused')
  // Without a token the next registration sends a new secret. A refusal then clears the stored
  // keys and leads to another try instead of returning 'refused'.
  forgetCredentials()
  // A user who sets the phone's clock back waits no longer than others.
  vi.setSystemTime(Date.now() - 86_400_000)
  const registration = registerDevice()
  // Just short of `pauseAfterRefusal`, so the only request so far is the refused one.
  await vi.advanceTimersByTimeAsync(2900)
  expect(request).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await registration).toBe('failed')
  // The first refusal and then `maxRefusals` tries, with a pause of 3000 ms before each: 1 + 3 =
  // 4.
  expect(request).toHaveBeenCalledTimes(4)
  expect(sent(1)).toHaveProperty('secretA')
})

test('when the back end knows the token but refuses every signature, the phone gets a new session instead of restarting forever', async () => {
  vi.useFakeTimers()
  Object.assign(credentials, {accessToken: 'T1', secret: 'of another session'})
  // One start of the app: the registration succeeds, then the first signed request gets a 401. The
  // 20 seconds outlast the pause that follows the first refused start.
  const start = async () => {
    answer({codigoRespuesta: 3})
    const registration = registerDevice()
    await vi.advanceTimersByTimeAsync(20_000)
    await registration
    request.mockResolvedValueOnce(new Response('', {status: 401}))
    await askPath('telefono/personas/formadepago', {}, done)
  }
  await start()
  // This registration finds the refusal of the first start, counts 1, pauses and still sends the
  // token. The third one counts 2 and returns 'refused' without a request or a pause.
  await start()
  expect(sent(1)).toMatchObject({access_token: 'T1'})
  expect(await registerDevice()).toBe('refused')
})

test('a new push token is sent once, and the next start knows it', async () => {
  Object.assign(credentials, {accessToken: 'T1', secret: 'old'})
  await identifyDevice()
  // `identifyDevice` has loaded the stored keys, found none and emptied the credentials. Without a
  // token `tellPushToken` would return at once.
  Object.assign(credentials, {accessToken: 'T1', secret: 'old'})
  await keepPushToken('push-1')
  answer({codigoRespuesta: 3})
  // The phone pauses after the refusals above.
  vi.useFakeTimers()
  const told = tellPushToken()
  await vi.runAllTimersAsync()
  expect(await told).toBe(true)
  // The registration has refreshed `deviceData`, so both push tokens are now equal and no request
  // is needed.
  expect(await tellPushToken()).toBe(true)
  expect(request).toHaveBeenCalledOnce()
  expect(sent()).toMatchObject({pushToken: 'push-1', access_token: 'T1'})

  // Imitates a restart: 'push-1' is left only in the preferences, from which `identifyDevice` has
  // to restore it.
  DeviceBloc.pushToken = 'no_push_notification_token'
  await identifyDevice()
  expect(DeviceBloc.deviceData).toMatchObject({pushToken: 'push-1'})
})

test('requests that wait for the registration wait for all of its attempts', async () => {
  vi.useFakeTimers()
  request.mockRejectedValueOnce(new TypeError('offline'))
  answer({codigoRespuesta: 2, access_token: 'T1', secretB: 'bbb'})
  answer({})
  // `registerDevice` sets `credentials.registering` before it first waits, so the request on the
  // next line already finds it. The second try comes 400 ms after the failed one, well within the
  // 15 seconds that requests wait without a session.
  const registered = registerDevice(2000)
  const call = askPath('ingreso/telefono', {}, done)
  await vi.runAllTimersAsync()
  expect(await registered).toBe('signIn')
  expect(await call).toMatchObject({kind: 'answer'})
  expect(request.mock.lastCall![1]).toMatchObject({headers: {access_token: 'T1'}})
})

test('requests that wait for the registration are not sent if it brings no session', async () => {
  vi.useFakeTimers()
  request.mockRejectedValueOnce(new TypeError('offline'))
  const registered = registerDevice()
  const call = askPath('ingreso/telefono', {}, done)
  await vi.runAllTimersAsync()
  expect(await call).toMatchObject({kind: 'refused'})
  expect(await registered).toBe('failed')
  expect(request).toHaveBeenCalledOnce()
})

// The times lie one second beyond the limits in `maxHoldMs`: 3000 ms with a session and 15,000 ms
// without one.
test.each([
  ['uses the stored session after a moment', 'T1', 4000, {kind: 'answer'}],
  ['fails after a while if there is none', '', 16_000, {kind: 'lost', status: 0}],
])('while the security service does not respond, a request %s', async (_, accessToken, ms, outcome) => {
  vi.useFakeTimers()
  Object.assign(credentials, {accessToken, secret: accessToken && 'old'})
  request.mockImplementation(async url =>
    url.includes('equipo') ? new Promise(() => {}) : Response.json({statusCode: '200'}),
  )
  void registerDevice()
  const call = askPath('telefono/personas/formadepago', {}, done)
  await vi.advanceTimersByTimeAsync(ms)
  expect(await call).toMatchObject(outcome)
  // The registration never ends, so its `finally` does not run and the field has to be cleared by
  // hand.
  credentials.registering = undefined
})
