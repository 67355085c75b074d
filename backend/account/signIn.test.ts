/*
 * Signs phones in through the requests of the app: register, prove the number with a code, then
 * give the password. Besides the plain path, the tests use up the limits on wrong codes, requested
 * codes and wrong passwords, and move the backend's clock with hurry to see what ends with time.
 * Where a limit is shared between phones, several phones on one backend play the owner and
 * strangers.
 */
import {expect, test} from 'vitest'
import {readUserData} from '@/session/userData'
import {runBackend} from '../test/backend'
import type {Phone} from '../test/client'

const ana = 56911111111
const backend = runBackend()

test('a new phone registers, signs in and receives a record that the app can read', async () => {
  const phone = backend.phone()
  expect((await phone.register()).data.codigoRespuesta).toBe(2)
  expect((await phone.people('telefono/personas/validaequipo')).status).toBe(401)

  const known = await phone.provePhone(ana)
  expect(known.data).toMatchObject({codigoRespuesta: 4, usuario: {nombre: 'Ana', mail: 'ana.soto@correo.cl'}})
  const signedIn = await phone.security('ingreso/token', {password: 'Orvel2024', username: 'ana.soto@correo.cl'})
  expect(signedIn.data).toMatchObject({codigoRespuesta: 3, contactId: expect.any(String)})

  const {data} = await phone.people('telefono/personas/validaequipo')
  const user = readUserData(data)
  expect(user.usuario.nombre).toBe('Ana')
  expect(user.cuponesVigentes).toBe(4)
})

test('wrong codes count down, and then even the right one is refused', async () => {
  const phone = backend.phone()
  await phone.register()
  await phone.security('ingreso/telefono', {telefono: ana, tipoMensaje: 'sms'})
  const right = await phone.lastCode(String(ana))
  // The right code could happen to be 000000, so the wrong one is chosen to differ from it.
  const wrong = right === '000000' ? '111111' : '000000'

  for (const intentosRestantes of [2, 1, 0]) {
    const answer = await phone.security('ingreso/smstelefono', {sms: wrong})
    expect(answer.data).toMatchObject({codigoRespuesta: 2, intentosRestantes})
  }
  expect((await phone.security('ingreso/smstelefono', {sms: right})).data.codigoRespuesta).toBe(5)
})

test('new codes and phones do not allow unlimited attempts, and lock the owner out only for minutes', async () => {
  const hers = await backend.phone().signIn()
  for (let code = 0; code < 5; code++) {
    const phone = backend.phone()
    await phone.register()
    await phone.security('ingreso/telefono', {telefono: ana, tipoMensaje: 'sms'})
    // Three wrong codes from each of five phones make 15 against the limit that phones share for
    // Ana's number.
    for (let tries = 0; tries < 3; tries++) await phone.security('ingreso/smstelefono', {sms: '------'})
  }
  // Ana's own phone, on which she was signed in before.
  expect((await hers.provePhone(ana)).data.codigoRespuesta).toBe(4)
  const guesser = backend.phone()
  await guesser.register()
  // Code 5 comes from typing the code; a refused request for a code would have answered 1.
  const refusal = await guesser.provePhone(ana)
  expect(refusal.data.codigoRespuesta).toBe(5)
  expect(refusal.body.userMessage).toContain('Vuelve a intentarlo en 10 minutos.')
  await guesser.hurry(600)
  expect((await guesser.provePhone(ana)).data.codigoRespuesta).toBe(4)
  const guess = (password: string) => guesser.security('ingreso/token', {password, username: 'ana.soto@correo.cl'})
  // Ten wrong passwords reach the limit. The count is checked before the password, so the correct
  // one is refused as well.
  for (let tries = 0; tries < 10; tries++) await guess('wrong')
  expect((await guess('Orvel2024')).body.userMessage).toContain('Has superado la cantidad de reintentos.')
})

test('a phone may request a limited number of codes until it types a correct one, and the owner still gets theirs', async () => {
  const stranger = backend.phone()
  await stranger.register()
  const ask = async (phone: Phone, telefono = ana) =>
    (await phone.security('ingreso/telefono', {telefono, tipoMensaje: 'sms'})).data.codigoRespuesta
  for (let codes = 0; codes < 10; codes++) expect(await ask(stranger)).toBe(2)
  const bruno = 56922222222
  // Bruno is now the last number to which this phone had a code sent. The eleventh request for Ana
  // is refused and doesn't change that, which is why Bruno's code still works below.
  expect([await ask(stranger, bruno), await ask(stranger)]).toEqual([2, 1])
  const newPhone = backend.phone()
  await newPhone.register()
  expect(await ask(newPhone)).toBe(2)
  // The last code that was sent still proves its own number.
  const proven = await stranger.security('ingreso/smstelefono', {sms: await stranger.lastCode(String(bruno))})
  expect(proven.data.usuario?.nombre).toBe('Bruno')
  // Twelve rounds are more than the ten requests allowed above. They pass because a correct code
  // clears the count.
  for (let codes = 0; codes < 12; codes++) expect((await stranger.provePhone(bruno)).data.codigoRespuesta).toBe(4)
})

test('a correct code counts again after a lost response, for a short time', async () => {
  const phone = backend.phone()
  await phone.register()
  await phone.provePhone(ana)
  // Nothing new was requested, so this types the code that was already used.
  const again = async () =>
    (await phone.security('ingreso/smstelefono', {sms: await phone.lastCode(String(ana))})).data.codigoRespuesta
  expect(await again()).toBe(4)
  await phone.hurry(31)
  expect(await again()).toBe(1)
})

test('a code expires after three minutes', async () => {
  const phone = backend.phone()
  await phone.register()
  await phone.security('ingreso/telefono', {telefono: ana, tipoMensaje: 'voice'})
  // Three minutes are 180 seconds, so the code is one second too old.
  await phone.hurry(181)
  const answer = await phone.security('ingreso/smstelefono', {sms: await phone.lastCode(String(ana))})
  expect(answer.data.codigoRespuesta).toBe(1)
  expect(answer.body.userMessage).toBe('El código que ingresaste ha caducado. Pide uno nuevo.')
})

// The first password differs in the case of one letter. In the second case the password is Ana's
// own, and the refusal comes from the e-mail, which has to belong to the proven number. In the
// third the credentials are right, but the account is looked up by the proven number, and there is
// none.
test.each([
  ['a wrong password', ana, {password: 'orvel2024', username: 'ana.soto@correo.cl'}],
  ['the password of somebody else', ana, {password: 'Orvel2024', username: 'bruno.rojas@correo.cl'}],
  ['a password before the number is proven', undefined, {password: 'Orvel2024', username: 'ana.soto@correo.cl'}],
])('refuses %s', async (_, number, credentials) => {
  const phone = backend.phone()
  await phone.register()
  if (number) await phone.provePhone(number)
  expect((await phone.security('ingreso/token', credentials)).data.codigoRespuesta).toBe(1)
  expect((await phone.people('telefono/personas/validaequipo')).status).toBe(401)
})

test('a known phone registers with its token until the sign-out', async () => {
  const phone = await backend.phone().signIn()
  const comeBack = () => phone.security('ingreso/equipo', {...phone.description, access_token: phone.token})

  // A phone that comes back with a valid token gets 3, where a new one gets 2.
  expect((await comeBack()).data).toMatchObject({codigoRespuesta: 3, access_token: phone.token})
  await phone.security('ingreso/tokendelete')
  expect((await comeBack()).status).toBe(401)
})
