/*
 * Checks what reaches `sendToSink`, which is mocked so that nothing leaves the test. The senders
 * call it before they first wait, so most tests can read the recorded calls right after the event.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {
  AmplitudService,
  courierLogScreenView,
  firebaseGenericTag,
  FirebaseTagEvents,
  parkingLogScreenView,
  sendEventPair,
  walletLogFunnelScreenView,
  walletLogScreenView,
  type TagParameters,
} from './analytics'
import {sendToSink} from './services/sinks'

vi.mock('./services/sinks', () => ({sendToSink: vi.fn(async () => {})}))

// Clears the recorded calls but keeps the mock's implementation, so `sendToSink` still returns a
// promise for the senders to call `catch` on.
afterEach(() => void vi.clearAllMocks())

const sent = () => vi.mocked(sendToSink).mock.calls

test('an event pair is sent to both services without its empty properties', async () => {
  sendEventPair({
    amplitude: {name: 'aperturaBot', eventProperties: {Origen: 'Cupones Brio', nada: null, '': 'x'}},
    firebase: {name: 'boton_clic', parameters: {a: '', b: 'x', c: 0}},
  })
  expect(sent()).toMatchObject([
    ['amplitude', {name: 'aperturaBot', userProperties: {}}],
    ['firebase', {name: 'boton_clic'}],
  ])
  // `toMatchObject` tolerates additional properties, so these exact comparisons are what prove
  // that the empty ones are gone. The 0 stays because it is a value.
  expect(sent()[0]![1].eventProperties).toEqual({Origen: 'Cupones Brio'})
  expect(sent()[1]![1].parameters).toEqual({b: 'x', c: 0})
})

test.each([
  ['a parameter without a value', 'metodo_pago_home', {id_equipo: undefined}],
  ['a name that Firebase reserves', 'firebase_campaign', {}],
])('an event with %s is neither sent nor throws', async (_, name, parameters) => {
  firebaseGenericTag(name, parameters as TagParameters)
  // The reserved name is refused through a rejected promise; this lets its handler run before the
  // check. The missing value is refused earlier, without a promise.
  await Promise.resolve()
  expect(sent()).toEqual([])
})

test('a service that never responds does not block the caller', async () => {
  vi.mocked(sendToSink).mockReturnValueOnce(new Promise(() => {}))
  // There is nothing to compare: the test passes when `identify` returns although its promise
  // stays pending.
  AmplitudService.identify({fecha_creacion_app: '2026-12-30T06:00:00'})
})

const view = {screen_class: '/gen_home', screen_name: 'Generico - Home', id: 34}
// The fourth column holds just what the funnel adds to `view`. The wallet's first logger drops
// even a given funnel, while its funnel logger sends an empty one.
test.each([
  ['the app', FirebaseTagEvents.logScreenView, 'gen', {funnel_nombre: 'gen'}],
  ['the app, without a funnel', FirebaseTagEvents.logScreenView, undefined, {}],
  ['the wallet', walletLogScreenView, 'opay', {}],
  ['a funnel of the wallet, also when it is empty', walletLogFunnelScreenView, '', {funnel_nombre: ''}],
  ['the courier, without a funnel', courierLogScreenView, '', {}],
  ['parking, whose key is another', parkingLogScreenView, 'pagEst', {funnel: 'pagEst'}],
])('a screen of %s', (_, logScreenView, funnel, more) => {
  logScreenView(34, '/gen_home', 'Generico - Home', funnel)
  expect(sent()).toEqual([['firebase', {name: 'screen_view', parameters: {...view, ...more}}]])
})
