/*
 * Registers newcomers in the order of the app: number, e-mail and RUT first, then the account
 * itself. newPhone runs the typed steps and leaves their values in the backend's session, so the
 * later request with newcomer carries neither e-mail nor RUT. The tests compare answer codes and
 * ask for the user record to see whether an account is signed in. They also cover how much a phone
 * number can learn about the accounts of others.
 */
import {describe, expect, test} from 'vitest'
import {isValidRut} from '@/values/rut'
import {runBackend} from '../test/backend'
import type {Phone} from '../test/client'

const backend = runBackend()
const newcomer = {
  nombre: 'Fernanda',
  apellido: 'Ríos',
  fechaNacimiento: '1999-05-17',
  tyc: {versionAppOrvel: 4, versionPoliticaPrivacidad: 3},
  password: 'una clave larga',
}

async function newPhone({number = 56999999999, mail = 'fer@correo.cl', rut = '192846358'} = {}): Promise<Phone> {
  const phone = backend.phone()
  await phone.register()
  await phone.provePhone(number)
  await phone.security('ingreso/mail', {mail})
  await phone.security('ingreso/rut', {rut, numeroSerieRut: ''})
  return phone
}

test('a number without an account gets one, which can sign in later', async () => {
  const phone = backend.phone()
  await phone.register()
  expect((await phone.provePhone(56999999999)).data.codigoRespuesta).toBe(3)
  expect((await phone.security('ingreso/mail', {mail: 'fer@correo.cl'})).data.codigoRespuesta).toBe(2)
  const free = await phone.security('ingreso/rut', {rut: '192846358', numeroSerieRut: ''})
  expect(free.data).toMatchObject({codigoRespuesta: 5, tyc: [{tipo: 'appOrvel'}, {tipo: 'politicaPrivacidad'}]})
  expect((await phone.security('ingreso/usuario', newcomer)).data.codigoRespuesta).toBe(3)
  expect((await phone.people('telefono/personas/validaequipo')).data.usuario).toMatchObject({nombre: 'Fernanda'})

  const later = await backend.phone().signIn({phone: 56999999999, password: newcomer.password})
  // The registration does not ask for the gender, and the profile can be saved without it.
  const saved = await later.call('PUT', 'security', 'ingreso/usuario', {nombre: 'Fernanda', apellido: 'Ríos Díaz'})
  expect(saved.body.statusCode).toBe('200')
  const {genero} = (await later.people('telefono/personas/validaequipo')).data.usuario as {genero: number}
  expect([0, 1, 2]).not.toContain(genero)
})

test('a repeated request after a lost response succeeds without a second account', async () => {
  const phone = await newPhone()
  // The backend creates the account, but the response gets lost. The repeated request finds that
  // account by the session, e-mail and password; without this the e-mail would count as taken and
  // the answer would be 1.
  await phone.local('faults', {operation: 'ingreso/usuario', kind: 'lose'})
  await expect(phone.security('ingreso/usuario', newcomer)).rejects.toThrow()
  expect((await phone.security('ingreso/usuario', newcomer)).data.codigoRespuesta).toBe(3)
  expect((await phone.people('telefono/personas/validaequipo')).data.usuario).toMatchObject({nombre: 'Fernanda'})
})

test('names the owner of an e-mail or RUT without revealing the address', async () => {
  const phone = await newPhone()
  const mail = await phone.security('ingreso/mail', {mail: 'ana.soto@correo.cl'})
  expect(mail.data).toMatchObject({codigoRespuesta: 3, usuario: {nombre: 'Ana'}})
  // The RUT is found with dots and hyphen too. The mask keeps the first two characters of the
  // address, so "ana.soto" becomes "an***".
  const rut = await phone.security('ingreso/rut', {rut: '15.642.817-5', numeroSerieRut: ''})
  expect(rut.data).toMatchObject({codigoRespuesta: 4, usuario: {nombre: 'Ana', mail: 'an***@correo.cl'}})
})

test('one phone number can find out only a few owners per hour', async () => {
  const phone = await newPhone()
  const ask = async (who: Phone, rut: string) => (await who.security('ingreso/rut', {rut, numeroSerieRut: ''})).data
  const others = ['156428175', '172039944', '184551209', '139087461', '161173827']
  for (const rut of others) expect((await ask(phone, rut)).codigoRespuesta).toBe(4)
  await phone.security('ingreso/mail', {mail: 'ana.soto@correo.cl'})
  // After the limit the phone still gets results that it knows already, but learns nothing about other e-mails.
  expect((await ask(phone, others[0]!)).codigoRespuesta).toBe(4)
  // A second phone with the same proven number shares the used-up limit. Even a free e-mail gets
  // the bare code 1, so the answer doesn't tell whether it has an owner.
  const sameNumber = await newPhone({mail: 'otra@correo.cl'})
  expect((await sameNumber.security('ingreso/mail', {mail: 'libre@correo.cl'})).data).toEqual({codigoRespuesta: 1})
})

test('one phone number can only try a limited number of RUTs', async () => {
  const phone = await newPhone()
  const told = []
  for (let digits = 15_642_790; digits <= 15_642_817; digits++) {
    // Tries the 11 possible check characters after the digits and keeps the valid one. The loop
    // asks for 28 RUTs, from 15,642,790 up to and including 15,642,817.
    const rut = Array.from('0123456789k', last => `${digits}${last}`).find(isValidRut)
    told.push((await phone.security('ingreso/rut', {rut, numeroSerieRut: ''})).data.codigoRespuesta)
  }
  // The last RUT is Ana's, but the limit hides that it has an account.
  expect([told[0], told.at(-1)]).toEqual([5, 1])
})

describe('makes no account', () => {
  test.each([
    ['for somebody under 18', {}, {fechaNacimiento: `${new Date().getFullYear() - 16}-01-01`}],
    ['with a short password', {}, {password: '1234567'}],
    ['without accepted terms', {}, {tyc: {}}],
    ['under a RUT that has one', {rut: '156428175'}, {}],
    ['under an e-mail that has one', {mail: 'ana.soto@correo.cl'}, {}],
    ['for a number that has one', {number: 56911111111}, {}],
  ])('%s', async (_, typedBefore, changes) => {
    // A RUT or e-mail that has an owner is still stored in the session, so it is the last request
    // that has to refuse the account.
    const phone = await newPhone(typedBefore)
    const answer = await phone.security('ingreso/usuario', {...newcomer, ...changes})
    // The refusals differ: 2 for the number of another account, as no identity check was passed,
    // and 1 for the other cases.
    expect(answer.data.codigoRespuesta).not.toBe(3)
    expect((await phone.people('telefono/personas/validaequipo')).status).toBe(401)
  })
})
