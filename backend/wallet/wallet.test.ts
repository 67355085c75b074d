/*
 * Runs the wallet from the app's side against a test backend, sealing requests with the app's own
 * envelope code and reading the home and movements with its own parsers. `begin` asks for a
 * session and returns its grant, and `ask` uses the token and secret of that grant for the
 * encrypted operations that follow. A session becomes usable after its state has been asked for
 * once and the clock has been hurried on until the identity check passes; `activate` goes through
 * all of these steps.
 */
import {beforeEach, describe, expect, test} from 'vitest'
import {RequestCipherContext} from '@/network/crypto'
import {
  buildEncryptedEnvelope,
  buildSessionEnvelope,
  checkGatewayResponse,
  newEnvelopeHeader,
} from '@/network/wallet/envelope'
import {setting} from '@/platform/settings'
import {readMovement, readWalletHome} from '@/features/wallet/walletData'
import {runBackend} from '../test/backend'
import type {Phone} from '../test/client'

const backend = runBackend()
const context = new RequestCipherContext()
context.loadCertificate('packages/dravi_billetera/lib/core/certificates/prod_public_certificate.pem')

type Json = Record<string, unknown>
type Grant = {billetera_token: string; sesionSecret: string; verificacion_token: string}

/** Sends an encrypted request. Returns the decrypted response, or an unencrypted refusal as it is. */
async function send(phone: Phone, path: string, seal: (header: ReturnType<typeof newEnvelopeHeader>) => Json) {
  const header = newEnvelopeHeader()
  const {status, data} = await phone.people(`telefono/personas/${path}`, seal(header))
  // Refusals without `data` come back with their HTTP status, so tests can look at `status` or
  // `statusCode`. For a decrypted response the HTTP status is dropped.
  return data.data ? checkGatewayResponse(data.data as Json, header) : {status, ...data}
}

const begin = (phone: Phone, sesionPin: string, sesionTipo = 'AUTENTICAR', data?: Json) =>
  send(phone, 'billeterasesiones', header =>
    buildSessionEnvelope(context, {access_token: phone.token, sesionTipo, sesionPin, ...(data && {data})}, header),
  )

/** The data with which a user opens a wallet. */
const customer = {
  direccion: 'Los Olmos 1234, Ñuñoa',
  numeroDireccion: '1234',
  numeroDpto: '',
  profesion: 'Arquitecta',
  pagaImpuestosEnChile: 1,
  versionTerminosCondiciones: 3,
  versionPoliticaPrivacidad: 2,
}

/**
 * `access_token` goes inside the envelope, apart from the session with which the phone sends it.
 * Passing an older token makes the two differ.
 */
const ask = (
  phone: Phone,
  grant: Json,
  transaccionTipo: string,
  sesionPin: string,
  data: Json = {},
  access_token = phone.token,
) =>
  send(phone, 'billeteragatewayinput', header => {
    const {billetera_token, sesionSecret} = grant as Grant
    return buildEncryptedEnvelope(
      context,
      {billetera_token, access_token, sesionPin, transaccionTipo, data},
      header,
      String(sesionSecret),
    )
  })

/**
 * More than a reading: the first call for a session starts its identity check.
 */
const stateOf = async (phone: Phone, grant: Json, pin = '') => {
  const {verificacion_token} = grant
  return (await ask(phone, grant, 'gateway_sesiones_consultar', pin, {verificacion_token})).data as Json
}

/**
 * Passes the check for easy PINs: its first step, from 2 to 7, is 5, and only PINs that move by 0,
 * 1 or -1 throughout are refused as easy.
 */
const pin = '271828'

async function activate(phone: Phone, chosen = pin) {
  const grant = await begin(phone, chosen)
  // Without this first question no check would be under way, and hurrying the clock would leave
  // the session at VALIDANDO.
  expect(await stateOf(phone, grant)).toMatchObject({sesionEstado: 'VALIDANDO'})
  await phone.hurry(5)
  expect(await stateOf(phone, grant)).toMatchObject({sesionEstado: 'ACTIVA', versionSesionOrvelPay: 1})
  return grant
}

let phone: Phone
beforeEach(async () => {
  phone = await backend.phone().signIn()
})

test('a new PIN opens the wallet once the identity has been checked, and closes it on other phones', async () => {
  const pending = await begin(phone, pin)
  expect(await ask(phone, pending, 'valida_pin', pin)).toMatchObject({statusCode: '404'})

  const grant = await activate(phone)
  expect(await ask(phone, grant, 'valida_pin', pin)).toMatchObject({statusCode: '200'})

  const other = await backend.phone().signIn()
  expect(await ask(other, grant, 'valida_pin', pin)).toMatchObject({statusCode: '404'})
  await activate(other, '314159')
  // `takeOver` dropped the first phone's active session from the user's list when the other
  // phone's check passed.
  expect(await ask(phone, grant, 'valida_pin', pin)).toMatchObject({statusCode: '404'})
})

test('the newest identity check counts, whichever ends first', async () => {
  const older = await begin(phone, pin)
  // The duration is read when a check starts, so `older` gets 60 seconds and `newer` gets 1.
  await phone.local('verdict', {verdict: 'approved', seconds: 60})
  await stateOf(phone, older)
  await phone.local('verdict', {verdict: 'approved', seconds: 1})
  const newer = await activate(phone, '314159')
  // The older check ends now, but its session was already rejected when the newer one took over,
  // so `conclude` leaves it alone. Otherwise the old PIN would replace the new one.
  await phone.hurry(60)
  expect(await stateOf(phone, older)).toMatchObject({sesionEstado: 'RECHAZADA'})
  expect(await ask(phone, newer, 'valida_pin', '314159')).toMatchObject({statusCode: '200'})
})

test('a request that was encrypted in another session of the same phone is refused', async () => {
  const grant = await activate(phone)
  const earlier = phone.token
  await phone.signIn()
  expect(await ask(phone, grant, 'valida_pin', pin, {}, earlier)).toMatchObject({status: 401})
})

test('three wrong PINs end the session, and a correct one in between resets the attempts', async () => {
  const grant = await activate(phone)
  const left = async (typed: string) => (await ask(phone, grant, 'valida_pin', typed)).dataEnClaro
  expect(await left('000001')).toEqual({intentosPendientesPin: 2})
  await ask(phone, grant, 'valida_pin', pin)
  // The count starts at 2 again, not at 1: the right PIN restored all three attempts. After the
  // third miss even the right PIN gets 404.
  for (const tries of [2, 1, 0]) expect(await left('000001')).toEqual({intentosPendientesPin: tries})
  expect(await ask(phone, grant, 'valida_pin', pin)).toMatchObject({statusCode: '404'})
})

// The codes come from `rejections`. `never` is absent because it leaves a session at VALIDANDO
// instead of rejecting it.
test.each([
  ['refused', '002'],
  ['underage', '003'],
  ['blurred', '004'],
  ['call', '005'],
  ['expired', '001'],
])('an identity check that ends as "%s" leaves the wallet closed', async (verdict, codigoRechazo) => {
  await phone.local('verdict', {verdict})
  const grant = await begin(phone, pin)
  await stateOf(phone, grant)
  await phone.hurry(5)
  expect(await stateOf(phone, grant)).toMatchObject({sesionEstado: 'RECHAZADA', codigoRechazo})
  expect(await ask(phone, grant, 'valida_pin', pin)).toMatchObject({statusCode: '404'})
})

describe('the default PIN, which is the same in every app,', () => {
  const known = setting('WALLET_DEFAULT_PIN')

  // 111111 moves by 0 and 654321 by -1 at every step, and 1234 is too short.
  test.each([known, '111111', '654321', '1234'])(
    'is refused as the PIN of a wallet, like other easy ones: %s',
    async easy => {
      expect(await begin(phone, easy)).toMatchObject({statusCode: '400', userMessage: expect.any(String)})
    },
  )

  test('moves no money, and does not count as a wrong attempt', async () => {
    const grant = await activate(phone)
    const pay = (typed: string, monto: number) =>
      ask(phone, grant, 'gateway_retiros_preautorizar', typed, {monto}).then(({statusCode}) => statusCode)
    // Four calls are one more than the allowed attempts, so the payment below would fail if these
    // counted.
    for (let call = 0; call < 4; call++) expect(await pay(known, 1000)).toBe('403')
    expect(await pay(pin, 1000)).toBe('200')
    expect(await pay(pin, 10_000_000)).toBe('400')
  })

  test('opens an account, whose PIN the user chooses later', async () => {
    const newcomer = await backend.phone().signIn({phone: 56922222222})
    expect(await begin(newcomer, pin)).toMatchObject({statusCode: '404'})
    const withOldTerms = {...customer, versionTerminosCondiciones: 1}
    expect(await begin(newcomer, known, 'REGISTRO', withOldTerms)).toMatchObject({statusCode: '400'})
    // For REGISTRO the PIN is sent but not stored in the session, so this one can open the account
    // and yet fails `valida_pin` below.
    const grant = await begin(newcomer, known, 'REGISTRO', customer)
    await stateOf(newcomer, grant)
    await newcomer.hurry(5)
    expect(await stateOf(newcomer, grant)).toMatchObject({sesionEstado: 'ACTIVA'})
    expect(await ask(newcomer, grant, 'valida_pin', known)).toMatchObject({statusCode: '404'})
    // The account exists now, so asking for a session with a PIN no longer gets the 404 seen at
    // the start.
    await activate(newcomer)
  })
})

test('the app can read the wallet’s home and movements, and the movements add up to the balance', async () => {
  const grant = await activate(phone)
  const tell = async (operation: string, data?: Json) =>
    ((await ask(phone, grant, operation, pin, data)).data as {body: {data: Json}}).body.data
  const home = readWalletHome(await tell('gateway_usuarios_consultar'))
  const [account] = home.cuentas
  expect(account).toMatchObject({tipoCuenta: 'natural', cuentaEstadoOrvel: 'ACTIVA'})

  const range = {fechaInicio: '20000101000000', fechaFin: '29991231235959'}
  const {transacciones} = await tell('gateway_cuentas_consultamovimientos', {
    cuentaId: account!.cuentaId,
    moneda: 'CLP',
    ...range,
  })
  const moved = (transacciones as unknown[])
    .map(movement => readMovement(movement))
    // Cancelled purchases and pending refunds have moved no money.
    .filter(({cierreEstado, cierreEstadoDescripcion, transaccionTipo}) => {
      // An ABONOS movement without `cierreEstado` hasn't settled and is left out, while other
      // types without one still count.
      const isOnItsWay = transaccionTipo === 'ABONOS' && !cierreEstado
      return cierreEstado !== 'NOK' && !cierreEstadoDescripcion && !isOnItsWay
    })
  const balance = moved.reduce((sum, {transaccionTipo, signoMovimiento, transaccionMonto}) => {
    const isIn = transaccionTipo === 'ABONOS' || signoMovimiento === 'CREDITO'
    return sum + (isIn ? transaccionMonto : -transaccionMonto)
  }, 0)
  // The sum starts at 0, so the movements have to account for the whole balance, with no opening
  // amount left unexplained.
  expect(balance).toBe(account!.cuentaSaldo)
})
