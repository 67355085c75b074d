/*
 * Tests cash at a till, top-ups by card and declarations by calling the operation functions
 * directly, without the gateway's session and PIN checks. `ask` builds a call for a user and
 * returns the `data` of the answer, while `begin` plays the till. A new world before each test
 * keeps balances and limits apart. Time passes only through `world.clock.forward`, so a delayed
 * result appears after the clock has been moved far enough.
 */
import {beforeEach, expect, test} from 'vitest'
import {record, type Fields} from '@/values/records'
import type {Reply} from '../server/answers'
import {Connections} from '../server/connections'
import {dateTime} from '../server/dates'
import type {Call, UserCall} from '../server/feature'
import type {User} from '../server/users'
import {createWorld, type World} from '../server/world'
import {declarationOperations, declarations} from './declarations'
import {funding, fundingOperations} from './funding'
import wallet, {walletAccount} from './index'
import {tellMovement} from './movements'

const operations = {...fundingOperations, ...declarationOperations}

let world: World
let ana: User, carla: User
beforeEach(() => {
  world = createWorld(wallet, {connections: new Connections(), restart: () => {}})
  ;({ana, carla} = world.people)
})

/**
 * Checks the body against the requested fields with `record`, so a test that sends a wrong field
 * type fails in reading. The casts further down are needed because this has just the parts of a
 * call that these operations use.
 */
const callOf = (body: object) => ({
  world,
  now: world.clock.now,
  read: <F extends Fields>(fields: F) => record(fields)(body),
})
type Told = {data: {status_code: string; data?: Record<string, string>; body?: string}}
const ask = (user: User, operation: keyof typeof operations, body: object) =>
  (operations[operation]({...callOf(body), user} as unknown as UserCall) as Told).data

const begin = (type: string, pesos: number) =>
  funding.open!['POST local cash']!(callOf({type, pesos, seconds: 60}) as unknown as Call) as {code: string}
const read = (user: User, qr: string) => ask(user, 'abonoretirocomercios_leeqr_get', {qr})
const answerTill = (user: User, transaccion_id: string, estado = 'AUTORIZADO') =>
  ask(user, 'abonoretirocomercios_iniciaabonoretiro_post', {transaccion_id, estado})
const balance = (user: User) => world.ledger.balance(walletAccount(user))

test('a till’s code belongs to the first user who reads it, counts once, and expires', () => {
  const before = balance(ana)
  const {code} = begin('ABONO_EFECTIVO', 20_000)
  const {transaccion_id: id = '', fecha_pos} = read(ana, code).data!
  // Ana's reading has tied the code to her, so Carla is refused although the code is still open.
  expect(read(carla, code).status_code).toBe('400')
  // Still within the 60 seconds that `begin` asks for.
  world.clock.forward(30)
  answerTill(ana, id)
  // The second answer finds the operation already authorised and plans no second closing, so the
  // balance rises by 20,000 and not by 40,000.
  answerTill(ana, id)
  // `closeAtTill` runs three seconds after the answer. Before that the balance is unchanged.
  world.clock.forward(3)
  expect(balance(ana)).toBe(before + 20_000)
  // The movement has the same number and time as the till's receipt.
  const told = tellMovement(ana, ana.walletMovements[0]!)
  expect(told.transaccionCodigoAutorizacion).toBe(id)
  expect(dateTime(told.transaccionFechaEpoch * 1000).replace(/\D/g, '')).toBe(fecha_pos)
  expect(read(ana, code).status_code).toBe('400')

  // Two ways to be late: this code is first read after it has expired, while the next one is read
  // in time but confirmed too late. Moving 61 seconds passes the limit of 60 for both.
  const late = begin('ABONO_EFECTIVO', 20_000)
  const {transaccion_id: leftOpen = ''} = read(ana, begin('RETIRO_EFECTIVO', 20_000).code).data!
  world.clock.forward(61)
  expect([read(ana, late.code), answerTill(ana, leftOpen)].map(told => told.status_code)).toEqual(['400', '400'])
})

test('no cash is paid out without enough balance, or after the user has cancelled', () => {
  const {transaccion_id: refused = ''} = read(carla, begin('RETIRO_EFECTIVO', 30_000).code).data!
  const {transaccion_id: annulled = ''} = read(ana, begin('RETIRO_EFECTIVO', 30_000).code).data!
  // Empties Carla's wallet after she has read the code. The answer itself is still accepted, and
  // the lack of balance is found at closing.
  world.ledger.post({id: 'spent', kind: 'test', movements: [{account: walletAccount(carla), pesos: -balance(carla)}]})
  const before = balance(ana)
  answerTill(carla, refused)
  answerTill(ana, annulled, 'ANULADO')
  // Confirming after cancelling must not revive the operation: it is no longer open, so no closing
  // is planned.
  answerTill(ana, annulled)
  world.clock.forward(3)
  expect([balance(carla), balance(ana)]).toEqual([0, before])
  const end = ask(carla, 'abonoretirocomercios_consulta_get', {transaccion_id: refused}).data
  expect(end).toMatchObject({estado_cierre: 'CERRADA_NOK', user_message: expect.stringContaining('saldo')})
})

test('top-ups by card are limited for each month and kind of card', () => {
  const before = balance(ana)
  // The name decides the kind of card: "Visa" counts as credit and "RedCompra" as debit.
  ana.paymentForms = ['Visa', 'RedCompra'].map(name => {
    return {CodigoFormaPago: name, TipoFormaPago: 'ONECLICK', descripcion_3: name, descripcion_2: '6623'}
  }) as never
  const topUp = (transaccionId: string, monto: number, idFormaPago = 'Visa') => {
    // The order always says "debito", but the back end uses the kind of the stored card.
    const card = {idFormaPago, tipoFormaPago: 'ONECLICK', subTipoFormaPago: 'debito'}
    const operation = {transaccionId, transaccionCodigo: 'x'}
    ask(ana, 'gateway_ingresosmotorpagodravi_crear', {...operation, ...card, monto, cuentaId: ana.accountNumber})
    world.clock.forward(2)
    return ask(ana, 'gateway_ingresosmotorpagodravi_consultar', operation).data?.cierreEstado
  }
  // After 20,000, another 10,001 would make 30,001 and is refused. The refused amount is not added
  // to the total, so 10,000 still fits and reaches exactly 30,000.
  expect([topUp('1', 20_000), topUp('2', 10_001), topUp('3', 10_000)]).toEqual(['OK', 'NOK', 'OK'])
  // Debit cards have their own total, so the used-up credit limit does not matter here.
  expect(topUp('4', 30_000, 'RedCompra')).toBe('OK')
  // 31 days later it is another month whatever the start date, so the next refusal comes from the
  // closed account and not from the monthly limit.
  world.clock.forward(31 * 86_400)
  ana.accountState = 'CERRADA'
  expect(topUp('5', 10_000)).toBe('NOK')
  // 20,000 and 10,000 by credit plus 30,000 by debit. The two refused top-ups add nothing.
  expect(balance(ana)).toBe(before + 60_000)
})

const list = () => (JSON.parse(ask(ana, 'formularios_formularios_get', {cuentaId: '1'}).body!) as {data: object[]}).data

async function declare(formularioId: string, content: string) {
  const form = {formularioId, formVersionId: 3}
  const {body} = ask(ana, 'formularios_signedurl_get', {...form, nombresArchivos: ['sueldo.pdf']})
  const {fields} = (JSON.parse(body!) as {data: {urls: Record<string, {fields: object}>}}).data.urls.archivo1!
  const upload = (sent: object) =>
    declarations.open!['POST platform declaraciones']!({
      world,
      form: async () => new Map(Object.entries({...fields, ...sent, file: new Blob([content])})),
    } as unknown as Call) as Promise<Reply>
  // The upload must match the signed fields, so a changed signature is refused before the real
  // upload is tried.
  await expect(upload({'x-amz-signature': 'another'})).rejects.toMatchObject({status: 403})
  const {headers} = await upload({})
  // The ETag is a quoted string, and parsing it as JSON removes the quotes to leave the token.
  const tokens = [JSON.parse(headers!.ETag!) as string]
  const send = (archivosTokens: string[]) =>
    ask(ana, 'formularios_formulario_post', {
      ...form,
      dataFormulario: {origen: 'Sueldo', archivosSubidos: 1, archivosTokens},
    }).status_code
  // The order matters: an unknown token is refused, the real one is accepted, and sending the same
  // form again is refused because it has already been handed in.
  return [send(['not a file']), send(tokens), send(tokens)]
}

test('a declaration needs its documents, and is requested again when they cannot be opened', async () => {
  expect(list()).toHaveLength(2)
  // The unreadable file is accepted at first. Its content has an effect only later, when the form
  // returns to the list marked as a retry.
  expect(await declare('ana-1', 'nothing that opens')).toEqual(['400', '200', '400'])
  expect(list()).toHaveLength(1)
  world.clock.forward(30)
  expect(list()[0]).toMatchObject({formularioId: 'ana-1', isReintentado: true})
  await declare('ana-1', '%PDF-1.4')
  world.clock.forward(30)
  // With a readable PDF the form does not come back, so just the other declaration is left.
  expect(list()).toHaveLength(1)
})
