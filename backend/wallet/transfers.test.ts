/*
 * Drives the wallet's transfers, charges and bank payments by calling their operations directly in
 * a fresh in-memory world, with no HTTP or encryption. `ask` builds a minimal call and unwraps the
 * answer, and the small helpers around it fill in the fields that the app would send. Transfers
 * and bank payments are ordered in one call and settle when the world's clock moves, so a test
 * orders them, moves the clock forward and then asks for the end. QR payments are settled in the
 * first call. Balances taken before and after show that money moved once or not at all.
 */
import {beforeEach, expect, test} from 'vitest'
import {record, type Fields} from '@/values/records'
import {Connections} from '../server/connections'
import {day} from '../server/dates'
import type {UserCall} from '../server/feature'
import type {User} from '../server/users'
import {createWorld, type World} from '../server/world'
import inbox from '../inbox'
import {bankAccountOperations} from './bankAccounts'
import wallet, {walletAccount} from './index'
import {messageOperations} from './messages'
import {transferOperations} from './transfers'

const operations = {...bankAccountOperations, ...messageOperations, ...transferOperations}
type Answer = {data: {status_code: string; user_message?: string; data?: Record<string, unknown>}}

let world: World
let ana: User, carla: User
beforeEach(() => {
  world = createWorld([...wallet, inbox], {connections: new Connections(), restart: () => {}})
  ;({ana, carla} = world.people)
})

/**
 * The cast lets a call pass with only these fields. An operation that starts to read `device` or
 * `session` would find `undefined` here.
 */
function ask(user: User, operation: keyof typeof operations, body: object) {
  const read = <F extends Fields>(fields: F) => record(fields)(body)
  return (operations[operation]({world, user, body, read, now: world.clock.now} as unknown as UserCall) as Answer).data
}

const balances = () => [ana, carla].map(user => world.ledger.balance(walletAccount(user)))
const ids = (id: string) => ({transaccionId: id, transaccionCodigo: id})
const pay = (user: User, id: string, order: object) =>
  ask(user, 'gateway_transferenciasinternas_preautorizar', {...ids(id), cuentaId: user.accountNumber, ...order})
const end = (user: User, id: string) => ask(user, 'gateway_transferenciasinternas_consultar', ids(id)).data

const toBank = (id: string) => ask(ana, 'gateway_egresoscca_consultar', ids(id)).data

const charge = (monto: number, phone = carla.phone) =>
  ask(ana, 'gateway_mensajes_crear', {
    cuentaId: ana.accountNumber,
    monto,
    telefonosDebito: [{telefono: String(phone), monto, alias: 'Carla'}],
    comentario: 'Café',
    mensajeFecha: 1,
  })

test('a charge is paid once by its recipient, and both users are notified', () => {
  const [ofAna, ofCarla] = balances() as [number, number]
  expect(charge(4000)).toMatchObject({status_code: '200'})
  expect(carla.inbox[0]).toMatchObject({title: 'Recibiste un cobro', text: 'Ana Soto Vidal te cobró $4.000: Café'})

  const {id} = world.walletMessages[0]!
  const order = {mensajeId: id, monto: 4000, transaccionSubTipo: 'COBRO'}
  // The clock counts in seconds and `day` is in milliseconds. A day between charge and payment
  // makes the two dates differ, so the check of `mensajeFechaEpoch` below fails if the charge
  // keeps its creation date.
  world.clock.forward(day / 1000)
  pay(carla, 'one', order)
  // The same id again must not pay twice, while `two` is a new order for a charge that is closed
  // by the time it runs, so it ends as NOK.
  pay(carla, 'one', order)
  pay(carla, 'two', order)
  world.clock.forward(5)
  expect(end(carla, 'one')).toMatchObject({cierreEstado: 'OK'})
  expect(end(carla, 'two')).toMatchObject({cierreEstado: 'NOK', cierreEstadoDescripcion: expect.any(String)})
  expect(balances()).toEqual([ofAna + 4000, ofCarla - 4000])
  expect(ana.inbox[0]).toMatchObject({title: 'Carla pagó tu cobro'})
  expect(ana.walletMovements[0]).toMatchObject({signo: 'CREDITO', pesos: 4000})
  // A paid charge has the date of its payment.
  const {mensajes} = ask(ana, 'gateway_mensajes_consultar', {tipoConsulta: ''}).data as {
    mensajes: {mensajeId: string; mensajeFechaEpoch: number}[]
  }
  expect(mensajes[0]).toMatchObject({mensajeId: id})
  expect(mensajes[0]!.mensajeFechaEpoch * 1000).toBeGreaterThan(world.clock.now() - 10_000)
  const mails = world.outbox.messages.filter(({via}) => via === 'mail').map(({to, text}) => [to, text])
  expect(mails).toEqual([
    [ana.mail, expect.stringMatching(/^Comprobante \d{8}: Pago recibido por \$4\.000\.$/)],
    [carla.mail, expect.stringContaining('Pago realizado por $4.000.')],
  ])
})

test('a user without a wallet cannot be charged, and a payment above the balance is refused', () => {
  expect(charge(4000, world.people.diego.phone)).toMatchObject({status_code: '400'})
  const before = balances()
  // The answer to the order is ignored: a balance that is too low is found only when the operation
  // runs, so the refusal shows up in its end.
  pay(carla, 'all', {telefonoCredito: String(ana.phone), monto: 400_000, transaccionSubTipo: 'PAGO'})
  world.clock.forward(5)
  expect(end(carla, 'all')).toMatchObject({cierreEstado: 'NOK'})
  expect(balances()).toEqual(before)
})

test('a blocked wallet can neither pay nor charge, and a closed one can’t receive money', () => {
  const before = balances()
  const order = {telefonoCredito: String(carla.phone), monto: 1000, transaccionSubTipo: 'PAGO'}
  carla.accountState = 'CERRADA_DURO'
  // A closed payee is refused in the first answer, before an operation is started. The blocked
  // payer further down gets past that step and fails when the operation runs.
  expect(pay(ana, 'closed', order)).toMatchObject({status_code: '400'})
  expect(charge(4000)).toMatchObject({status_code: '400'})
  // Reopened so that what fails from here on fails because of Ana's wallet alone.
  carla.accountState = 'ACTIVA'
  ana.accountState = 'BLOQUEADA_DURO'
  expect(charge(4000)).toMatchObject({status_code: '400'})
  const code = {monto: 4000, comentario: '', mensajeTipo: 'COBROQR'}
  expect(ask(ana, 'gateway_mensajes_crearqr', code)).toMatchObject({status_code: '400'})
  pay(ana, 'blocked', order)
  world.clock.forward(5)
  expect(end(ana, 'blocked')).toMatchObject({cierreEstado: 'NOK'})
  expect(balances()).toEqual(before)
})

test('a QR charge is paid once by another user, before its code expires', () => {
  const create = () => {
    const order = {monto: 7000, comentario: '', mensajeTipo: 'COBROQR'}
    return String(ask(ana, 'gateway_mensajes_crearqr', order).data?.mensajeId)
  }
  const order = (mensajeId: string) => ({mensajeId, monto: 7000, transaccionSubTipo: 'COBROQR'})
  const [code, late] = [create(), create()]
  const [ofAna] = balances() as [number]
  expect(pay(ana, 'own', order(code))).toMatchObject({status_code: '400'})
  expect(pay(carla, 'one', order(code))).toMatchObject({status_code: '200', data: {estado: 'OK'}})
  // After a lost response the app repeats the order.
  expect(pay(carla, 'one', order(code))).toMatchObject({status_code: '200', data: {estado: 'OK'}})
  expect(end(carla, 'one')).toMatchObject({estado: 'OK'})
  expect(ask(ana, 'gateway_mensajes_leeqr', {mensajeId: code}).data).toMatchObject({mensajeEstado: 'CERRADA_OK'})
  world.clock.forward(600)
  expect(pay(carla, 'late', order(late))).toMatchObject({status_code: '400'})
  expect(balances()[0]).toBe(ofAna + 7000)
})

test('transfers to a new bank account are limited on its first day, whether it was stored before or not', () => {
  const account = {ccaCuenta: '123456', ccaBanco: '012', ccaNombreBanco: 'Banco Andino', ccaUsuarioNombre: 'Luis'}
  const order = {...account, cuentaId: ana.accountNumber, ccaRut: '123456785', esCuentaPersonal: false}
  // `start` leaves the transfer waiting, and `send` also lets it settle by moving the clock 5
  // seconds.
  const start = (id: string, monto: number, more = {}) =>
    ask(ana, 'gateway_egresoscca_crear', {...ids(id), ...order, monto, ...more}).status_code
  const send = (id: string, monto: number) => {
    const code = start(id, monto)
    world.clock.forward(5)
    return code
  }
  const datosBancarios = {numeroCuenta: account.ccaCuenta, idBanco: account.ccaBanco}
  const saved = {accion: 'agregarCuenta', contactoTelefono: String(carla.phone), datosBancarios}
  expect(ask(ana, 'gateway_cuentabancaria_post', saved).status_code).toBe('200')
  // Both are accepted because neither has settled when the second one is ordered. Moving the clock
  // settles them: the first 150,000 passes, and the second, which would make 300,000 for this
  // account, ends as NOK.
  expect([start('both', 150_000), send('at once', 150_000)]).toEqual(['200', '200'])
  expect(['both', 'at once'].map(id => toBank(id)?.cierreEstado)).toEqual(['OK', 'NOK'])
  // Leading zeros or a dash don't turn 123456 into another account: 150,000 has already gone
  // there, and 60,000 more is refused at once. A blank number is refused too.
  for (const ccaCuenta of ['123456', '00123456', '123-456', ' ']) {
    expect(start(`two ${ccaCuenta}`, 60_000, {ccaCuenta})).toBe('400')
  }
  // A day later the account no longer counts as new, and 250,000 passes in one transfer.
  world.clock.forward(24 * 60 * 60)
  expect(send('three', 250_000)).toBe('200')
})
