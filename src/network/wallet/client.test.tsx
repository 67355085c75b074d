/*
 * Runs the wallet client against a replaced fetch that plays the back end, using the back end's
 * own envelope code to open requests and seal answers. A test thus sees the decrypted body as the
 * wallet would, and the client has to decrypt a real answer. Two sets of credentials are in play,
 * the app's and the wallet's, and the hooks set and clear both. The tests go from a successful
 * operation through the ways to fail, to opening a session and authorising another feature's
 * payment.
 */
import '@test/mocks'
import {createHmac} from 'node:crypto'
import {afterEach, beforeEach, describe, expect, test, vi} from 'vitest'
import {resetToRoute} from '@/design/navigation'
import {openSessionEnvelope, openWalletEnvelope} from '../../../backend/server/envelope'
import {credentials} from '../credentials'
import {paths} from '../endpoints'
import {preauthorizeWalletPayment, requestWalletSession, walletGatewayRequest, WalletSessionCredentials} from '.'

type Sent = {url: string; headers: Record<string, string>; body: string}

const walletSecret = '0123456789abcdef0123456789abcdef'
const quiet = {showLoading: false}
let sent: Sent[]

/** Responds to every request with an HTTP status and a body. */
function answerWith(answer: (envelope: unknown) => unknown, status = 200) {
  vi.stubGlobal('fetch', async (url: string, init: Sent) => {
    sent.push({url, headers: init.headers, body: init.body})
    // The answer is computed from the envelope just received, because a sealed answer has to
    // belong to its request.
    const body = answer(JSON.parse(init.body))
    // Strings go out unchanged, so a case can send HTML or an empty body.
    return new Response(typeof body === 'string' ? body : JSON.stringify(body), {status})
  })
}

/**
 * Each opening gets its own Set, so nothing is remembered between openings and one envelope can be
 * opened twice, as a test below does.
 */
const open = (envelope: unknown) => openWalletEnvelope(envelope, () => walletSecret, new Set())
/**
 * Wraps the data in the two levels of an answer, each with its own code. A refusal can sit at
 * either level.
 */
const accepted = (data: unknown) => ({statusCode: '200', data: {statusCode: '200', data}})

beforeEach(() => {
  sent = []
  Object.assign(credentials, {accessToken: 'app-token', secret: 'app-secret'})
  Object.assign(WalletSessionCredentials, {walletSessionToken: 'wallet-token', walletSessionSecret: walletSecret})
})

afterEach(() => {
  vi.unstubAllGlobals()
  Object.assign(credentials, {accessToken: '', secret: ''})
  Object.assign(WalletSessionCredentials, {walletSessionToken: undefined, walletSessionSecret: undefined})
})

test('an operation is encrypted and signed, and its response is decrypted', async () => {
  let body: object = {}
  answerWith(envelope => {
    const opened = open(envelope)
    // Kept for the checks after the call, as the decrypted body exists only inside this callback.
    body = opened.body
    return accepted(opened.seal({data: {statusCode: '200', saldo: 1000}}))
  })
  const result = await walletGatewayRequest({cuentaId: 7}, 'gateway_cuentas_consultar', {
    ...quiet,
    sessionPin: '123456',
  })

  expect(result).toMatchObject({hasError: false, statusCode: 200, jsonResponse: {data: {saldo: 1000}}})
  // Compared as text because the order of the keys counts here, which toEqual would ignore.
  expect(JSON.stringify(body)).toBe(
    JSON.stringify({
      billetera_token: 'wallet-token',
      access_token: 'app-token',
      sesionPin: '123456',
      transaccionTipo: 'gateway_cuentas_consultar',
      metodoAutenticacion: 'sesion',
      data: {cuentaId: 7},
    }),
  )
  const [{url, headers, body: text}] = sent as [Sent]
  expect(url).toMatch(/\/TE1\/PR\/telefono\/personas\/billeteragatewayinput$/)
  // toEqual allows no further headers. The signature is made with the app's secret over the
  // encrypted text, not over the operation inside.
  expect(headers).toEqual({
    'Content-Type': 'application/json',
    access_token: 'app-token',
    firma: createHmac('sha256', 'app-secret').update(text).digest('hex'),
  })
  // The PIN may travel only inside the encrypted part.
  expect(text).not.toContain('123456')
})

describe('a failed operation says so', () => {
  // Columns: case, body, HTTP status and the expected statusCode. Answers that can't be read, and
  // HTTP 400, end as -1, whereas a refusal keeps its HTTP status of 200 and is known by hasError
  // alone.
  test.each([
    ['HTTP 400', {}, 400, -1],
    ['HTTP 401', {}, 401, 401],
    ['HTTP 408', '', 408, 408],
    ['HTTP 503', {}, 503, 503],
    ['no JSON', '<html>', 200, -1],
    ['no code', {data: {}}, 200, -1],
    ['a refusal', {statusCode: '403', userMessage: 'PIN incorrecto'}, 200, 200],
    ['a refusal inside', {statusCode: '200', data: {statusCode: '404', data: {}}}, 200, 200],
    ['nothing to open', {statusCode: '200', data: {statusCode: '200'}}, 200, 200],
    ['a forged answer', accepted({bodyEncriptado: '00', bodyFirma: '00'}), 200, -1],
  ])('%s', async (_, answer, status, statusCode) => {
    answerWith(() => answer, status)
    expect(await walletGatewayRequest({}, 'gateway_x', quiet)).toMatchObject({
      hasError: true,
      statusCode,
    })
  })

  test('a response to another request', async () => {
    // This first exchange serves only to record a genuine request.
    answerWith(envelope => accepted(open(envelope).seal({})))
    await walletGatewayRequest({}, 'gateway_x', quiet)
    // Correctly sealed, but for the first request. The second one must reject it, so an old answer
    // can't be passed off as a new one.
    const earlier = open(JSON.parse(sent[0]!.body)).seal({})
    answerWith(() => accepted(earlier))
    expect(await walletGatewayRequest({}, 'gateway_x', quiet)).toMatchObject({hasError: true, statusCode: -1})
  })
})

// Columns: the HTTP status of the device check and the number of restarts. A 403 from the wallet
// alone is not enough to sign the person out.
test.each([
  [401, 1],
  [200, 0],
])(
  'after the wallet has refused a request, another service decides with HTTP %i whether the app starts again',
  async (status, times) => {
    // Only the device check gets the status from the table; other addresses answer 403 as the
    // wallet.
    vi.stubGlobal('fetch', async (url: string) =>
      url.endsWith(paths.validateDevice)
        ? Response.json({statusCode: '200'}, {status})
        : new Response('{}', {status: 403}),
    )
    const result = await walletGatewayRequest({}, 'gateway_x', quiet)
    expect(result).toMatchObject({hasError: true, statusCode: 403, isSignedOut: times > 0})
    expect(resetToRoute).toHaveBeenCalledTimes(times)
  },
)

test('a wallet session can be requested without having one', async () => {
  // A first session has to be requested before a session secret exists, so the request can't
  // depend on one.
  WalletSessionCredentials.walletSessionSecret = undefined
  let body: object = {}
  answerWith(envelope => {
    const opened = openSessionEnvelope(envelope, new Set())
    body = opened.body
    return accepted(opened.seal({billetera_token: 'new'}))
  })
  const data = {direccion: 'Av. Siempre Viva'}
  const result = await requestWalletSession('register', {...quiet, sessionPin: '123456', data})
  // The token is read straight from jsonResponse, so the client has already removed both outer
  // levels.
  expect(result.jsonResponse.billetera_token).toBe('new')
  expect(sent[0]!.url).toMatch(/billeterasesiones$/)
  expect(body).toEqual({
    access_token: 'app-token',
    sesionTipo: 'REGISTRO',
    sesionPin: '123456',
    versionAutenticacion: 1,
    data,
  })
})

test('the wallet can decrypt an authorisation for another feature', () => {
  const authorisation = preauthorizeWalletPayment({monto: 5000}, '123456')
  // Here toEqual suffices, as only the content matters. The operation is the default one, since
  // the call names none.
  expect(open(authorisation).body).toEqual({
    billetera_token: 'wallet-token',
    access_token: 'app-token',
    sesionPin: '123456',
    transaccionTipo: 'gateway_retiros_preautorizar',
    data: {monto: 5000},
  })

  // Whether the secret is unusable or absent, the caller gets undefined instead of an exception,
  // the sign not to send the payment.
  for (const unusable of ['broken', undefined]) {
    WalletSessionCredentials.walletSessionSecret = unusable
    expect(preauthorizeWalletPayment({monto: 5000}, '123456')).toBeUndefined()
  }
})
