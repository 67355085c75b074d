/*
 * Walks a phone through account recovery on the test backend: it proves a number and an e-mail,
 * then passes or fails an identity check. proveMail returns a phone whose session holds the
 * recovery, and checkIdentity continues from there, so the first has to run before the second.
 * Some tests stop earlier, at the code or at the request for it. Results are judged by answer
 * codes and by the state of the accounts afterwards.
 */
import {describe, expect, test} from 'vitest'
import {runBackend} from '../test/backend'
import type {Phone} from '../test/client'

const backend = runBackend()
const newNumber = 56977777777

/** A user with a new number types an e-mail and proves it with the code. */
async function proveMail({number = newNumber, mail = 'ana.soto@correo.cl', rut = ''} = {}): Promise<Phone> {
  const phone = backend.phone()
  await phone.register()
  await phone.provePhone(number)
  await phone.security('ingreso/mail', {mail})
  // The RUT has to follow the e-mail, because ingreso/mail replaces what the session remembers of
  // a newcomer and would drop a RUT typed earlier.
  if (rut) await phone.security('ingreso/rut', {rut, numeroSerieRut: ''})
  // A change to the e-mail just typed is accepted in both uses: Ana's belongs to the account being
  // recovered, and the new user's belongs to nobody.
  await phone.security('recuperacion/iniciar', {cambiaMail: true, mail})
  const answer = await phone.security('recuperacion/mailvalida', {codigo: await phone.lastCode(mail)})
  expect(answer.data).toMatchObject({codigoRespuesta: 1, mail, flagAutenticar: 0})
  return phone
}

/** Polls until the check has ended. */
async function checkIdentity(phone: Phone) {
  await phone.security('recuperacion/jumiosession')
  // The first request starts the clock and answers 6 for pending. The check takes 5 seconds unless
  // a test sets another duration, so hurrying by less would still give 6.
  const pending = await phone.security('recuperacion/verificacion')
  expect(pending.data.codigoRespuesta).toBe(6)
  await phone.hurry(5)
  return (await phone.security('recuperacion/verificacion')).data
}

test('the owner of an e-mail moves the account to a new phone number', async () => {
  const phone = await proveMail()
  expect((await checkIdentity(phone)).codigoRespuesta).toBe(1)

  const owner = await backend.phone().signIn({phone: newNumber})
  const {data} = await owner.people('telefono/personas/validaequipo')
  // toMatchObject compares the length of arrays too, so a card that survived the move would fail
  // here.
  expect(data).toMatchObject({
    usuario: {nombre: 'Ana', telefono: newNumber},
    formasDePago: [{TipoFormaPago: 'BILLETERA'}],
  })
})

test('a new user gets the number of a previous owner', async () => {
  const phone = await proveMail({number: 56922222222, mail: 'nueva@correo.cl', rut: '192846358'})
  expect((await checkIdentity(phone)).codigoRespuesta).toBe(2)
  const answer = await phone.security('ingreso/usuario', {
    nombre: 'Nora',
    apellido: 'Paz',
    fechaNacimiento: '1990-01-01',
    tyc: {versionAppOrvel: 4, versionPoliticaPrivacidad: 3},
    password: 'otra clave larga',
  })
  expect(answer.data.codigoRespuesta).toBe(3)
})

test('an identity check allows an account only for the checked number and RUT', async () => {
  const phone = await proveMail({number: 56922222222, mail: 'nueva@correo.cl', rut: '192846358'})
  await phone.security('recuperacion/jumiosession')
  await phone.security('recuperacion/verificacion')
  await phone.security('ingreso/rut', {rut: '201234565', numeroSerieRut: ''})
  await phone.hurry(5)
  const account = {nombre: 'Nora', apellido: 'Paz', fechaNacimiento: '1990-01-01', password: 'otra clave larga'}
  const register = async () => {
    const tyc = {versionAppOrvel: 4, versionPoliticaPrivacidad: 3}
    return (await phone.security('ingreso/usuario', {...account, tyc})).data.codigoRespuesta
  }
  // The user typed another RUT while the check was running: the check does not count for it.
  expect(await register()).toBe(2)
  await phone.security('ingreso/rut', {rut: '192846358', numeroSerieRut: ''})
  // Now the RUT fits but the number does not. This number has an account as well; otherwise
  // registration would need no check and answer 3.
  await phone.provePhone(56933333333)
  expect(await register()).toBe(2)
  await phone.provePhone(56922222222)
  expect(await register()).toBe(3)
})

test.each([
  ['refused', 3],
  ['blurred', 4],
  ['call', 5],
  ['expired', 7],
  ['never', 6],
])('a check with the result "%s" changes no account', async (verdict, codigoRespuesta) => {
  const phone = await proveMail()
  // The verdict is read when the check ends, so it can be set after the e-mail is proven. With
  // "never" no result is stored, and the answer stays 6.
  await phone.local('verdict', {verdict})
  expect((await checkIdentity(phone)).codigoRespuesta).toBe(codigoRespuesta)
  expect((await phone.provePhone(newNumber)).data.codigoRespuesta).toBe(3)
})

test('six wrong codes end the recovery, also with new codes in between', async () => {
  const phone = backend.phone()
  await phone.register()
  await phone.provePhone(newNumber)
  await phone.security('ingreso/mail', {mail: 'ana.soto@correo.cl'})
  const outcomes = []
  for (const _ of [1, 2]) {
    await phone.security('recuperacion/iniciar', {cambiaMail: false})
    // A code takes three wrong tries (5) and refuses the fourth (6) without counting it. After 3 +
    // 3 counted tries the limit of 6 is reached, and the eighth try gets 3 before its code is
    // looked at.
    for (const __ of [1, 2, 3, 4])
      outcomes.push((await phone.security('recuperacion/mailvalida', {codigo: '------'})).data.codigoRespuesta)
  }
  expect(outcomes).toEqual([5, 5, 5, 6, 5, 5, 5, 3])
})

describe('recovery is refused', () => {
  test.each([
    ['for a blocked account', 'elisa.vera@correo.cl', {cambiaMail: false}, 2],
    ['to the e-mail of another account', 'ana.soto@correo.cl', {cambiaMail: true, mail: 'bruno.rojas@correo.cl'}, 4],
  ])('%s', async (_, mail, body, codigoRespuesta) => {
    const phone = backend.phone()
    await phone.register()
    await phone.provePhone(newNumber)
    // The account to recover is found by this e-mail, as no RUT is typed.
    await phone.security('ingreso/mail', {mail})
    const {data} = await phone.security('recuperacion/iniciar', body)
    expect(data).toMatchObject({codigoRespuesta, userMessage: expect.any(String)})
  })
})
