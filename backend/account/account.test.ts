/*
 * Plays a phone against a test backend and checks how the account features answer: profile, e-mail
 * change, deletion, terms, review dates and browser sign-in. Each test signs a phone in, sends the
 * requests of one feature and compares the response codes. Several then read the user back through
 * the `validate` path, because a success code alone would not show what was stored. One-time codes
 * are taken from the backend with `lastCode`, so a code has to be requested before it can be
 * typed.
 */
import {expect, test} from 'vitest'
import {runBackend} from '../test/backend'

const backend = runBackend()
const bruno = 56922222222
const validate = 'telefono/personas/validaequipo'

test('a changed profile is stored, and an invalid one is refused', async () => {
  const phone = await backend.phone().signIn()
  // Spreads the changes over a valid name, so each call tests only what it passes. A refused
  // profile is told by `statusCode` in the body, not by a code in `data`.
  const save = async (changes: object) =>
    (await phone.call('PUT', 'security', 'ingreso/usuario', {nombre: 'Anita', apellido: 'Soto', ...changes})).body
      .statusCode
  expect(await save({nombre: '  '})).toBe('500')
  // The year is computed, so the user is about ten years old whenever the test runs.
  expect(await save({fechaNacimiento: `${new Date().getFullYear() - 10}-01-01`})).toBe('500')
  expect(await save({fechaNacimiento: '1991-02-03', genero: 2})).toBe('200')
  const {usuario} = (await phone.people(validate)).data
  expect(usuario).toMatchObject({nombre: 'Anita', apellido: 'Soto', fechaNacimiento: '1991-02-03', genero: 2})
})

test('a new e-mail counts once its code has been typed', async () => {
  const phone = await backend.phone().signIn({phone: bruno})
  // Answers 2 when the address belongs to another account and 7 when a code was sent.
  const ask = async (mail: string) => (await phone.people('telefono/personas/cambiarmail', {mail})).data.codigoRespuesta
  expect(await ask('ana.soto@correo.cl')).toBe(2)
  expect(await ask('bruno@otro.cl')).toBe(7)
  // The old address stays in force after the code was sent: the new one waits until the code comes
  // back.
  expect((await phone.people(validate)).data.usuario).toMatchObject({mail: 'bruno.rojas@correo.cl', mailValidado: 0})

  const confirm = async (validacionMail: string) =>
    (await phone.people('telefono/personas/validarmail', {validacionMail})).data.codigoRespuesta
  // The calls run in this order: a wrong code gives 1 and must not spoil the right one, which then
  // gives 4.
  expect([await confirm('------'), await confirm(await phone.lastCode('bruno@otro.cl'))]).toEqual([1, 4])
  expect((await phone.people(validate)).data.usuario).toMatchObject({mail: 'bruno@otro.cl', mailValidado: 1})
})

test('deletes an account without a wallet, and another one with this RUT only a year later', async () => {
  // Returns the answer to the confirmation and the HTTP status of a later call with the same
  // session: 401 shows that the deletion ended it.
  const tryToDelete = async (phone: number) => {
    const client = await backend.phone().signIn({phone})
    await client.people('telefono/personas/usuarioeliminar', {tipoMensaje: 'sms'})
    const otp = await client.lastCode(String(phone))
    const reasons = {motivoEliminacion: '', comentarioEliminacion: ''}
    const {data} = await client.people('telefono/personas/usuarioeliminarconfirma', {otp, ...reasons})
    return [data.codigoRespuesta, (await client.people(validate)).status]
  }
  // This user has a wallet, so the answer is 3 and the session goes on working.
  expect(await tryToDelete(56911111111)).toEqual([3, 200])
  expect(await tryToDelete(bruno)).toEqual([4, 401])

  // The new account has the same RUT. The backend remembers deletions by RUT, not by user, so this
  // account is refused with 5 although it was never deleted itself.
  const again = backend.phone()
  await again.register()
  await again.provePhone(bruno)
  await again.security('ingreso/mail', {mail: 'bruno.rojas@correo.cl'})
  await again.security('ingreso/rut', {rut: '172039944', numeroSerieRut: ''})
  await again.security('ingreso/usuario', {
    nombre: 'Bruno',
    apellido: 'Rojas',
    fechaNacimiento: '1988-11-03',
    tyc: {versionAppOrvel: 4, versionPoliticaPrivacidad: 3},
    password: 'Orvel2024',
  })
  expect(await tryToDelete(bruno)).toEqual([5, 200])
})

test('terms change from announced to seen to accepted', async () => {
  const phone = await backend.phone().signIn()
  await phone.local('terms', {phone: 56911111111, tipo: 'appOrvel', status: 1})
  const status = async () => {
    const {TyCConComentarioLegal} = (await phone.people(validate)).data
    return (TyCConComentarioLegal as {status: number}[]).map(term => term.status)
  }
  // The list has another name for each `tipo`, so its key is passed along.
  const tell = (tipo: string, key: string) =>
    phone.people('telefono/personas/parametros', {tipo, [key]: [{tipo: 'appOrvel', version: 4}]})

  // The first term goes from 1 to 2 to 0. The second stays 0, because only `appOrvel` is reported.
  expect(await status()).toEqual([1, 0])
  await tell('TyCNotifica', 'tycNotificados')
  expect(await status()).toEqual([2, 0])
  await tell('TyCAcepta', 'tycAceptados')
  expect(await status()).toEqual([0, 0])
})

test('a review is requested once in three months', async () => {
  const phone = await backend.phone().signIn()
  const mayAsk = async () => (await phone.get('people', 'telefono/personas/fechareview')).data.codigoRespuesta
  expect(await mayAsk()).toBe(1)
  const askedDaysAgo = (days: number) => {
    // The date is sent in seconds, and a day has 86,400 of them.
    const fechaReview = String(Math.round(Date.now() / 1000) - days * 86_400)
    return phone.people('telefono/personas/parametros', {tipo: 'inAppReview', fechaReview})
  }
  // A phone may send the date days after the request, for example because it was offline.
  await askedDaysAgo(100)
  // 100 days are more than three months, so the app may ask again. One day, below, is not enough.
  expect(await mayAsk()).toBe(1)
  await askedDaysAgo(1)
  expect(await mayAsk()).toBe(0)
})

test('a browser is signed in once with its scanned code, and signed out again', async () => {
  const phone = await backend.phone().signIn()
  const path = 'oidcpersonas/telefonopersonas'
  const {body} = await phone.local('browser', {browser: 'Firefox'})
  const qr = String(body.qr)
  // The link is itself a parameter of another link, so it appears encoded: `?qr=` becomes
  // `%3Fqr%3D`.
  expect(body.text).toContain(encodeURIComponent(`/loginqr?qr=${qr}`))
  // The last argument matches the `{}` over which the backend expects this request to be signed.
  const read = () => phone.get('login', `${path}/telefonosesionqr?qr=${qr}`, '{}')
  const confirm = async () => (await phone.call('POST', 'login', `${path}/telefonosesionqr`, {qr})).data.codigoRespuesta

  expect((await read()).data.navegador).toBe('Firefox')
  // The first confirmation uses the code up, so the second gets 2, as for an expired code.
  expect([await confirm(), await confirm()]).toEqual([1, 2])
  expect((await read()).data).toMatchObject({codigoRespuesta: 2, user_message: expect.any(String)})

  const sessions = async () => {
    const {sesiones} = (await phone.call('POST', 'login', `${path}/telefonotokens`, {})).data
    return (sesiones as {browser: string}[]).map(session => session.browser)
  }
  // The newest session comes first, before the two that are seeded.
  expect(await sessions()).toEqual(['Firefox', 'Chrome', 'Safari'])
  // The scanned code has become the id of the session, so it also serves to revoke it.
  await phone.call('POST', 'login', `${path}/telefonotokenrevoke`, {tipo: 'sesion', id: qr})
  expect(await sessions()).toEqual(['Chrome', 'Safari'])
})
