/*
 * Checks how a forgotten password is replaced: by a code sent by e-mail, or by SMS to a user who
 * gives the right RUT. The phones here prove a number but do not sign in, and a later sign-in
 * shows which password counts.
 */
import {expect, test} from 'vitest'
import {runBackend} from '../test/backend'

const backend = runBackend()
const ana = 56911111111

async function phoneOfAna() {
  const phone = backend.phone()
  await phone.register()
  await phone.provePhone(ana)
  return phone
}

test('the temporary password is also accepted in lower case', async () => {
  const phone = await phoneOfAna()
  const {data} = await phone.security('ingreso/tokenmail')
  expect(data).toMatchObject({codigoRespuesta: 2, usuario: {mail: 'ana.soto@correo.cl'}})
  // The code contains letters, and users may type them in lower case.
  const codigo = (await phone.lastCode('ana.soto@correo.cl')).toLowerCase()
  const changed = await phone.security('ingreso/contrasena', {codigo, password: 'nueva clave'})
  expect(changed.data).toMatchObject({codigoRespuesta: 4, usuario: {nombre: 'Ana'}})
  await backend.phone().signIn({phone: ana, password: 'nueva clave'})
})

test('a code is only sent by SMS when the RUT belongs to the account', async () => {
  const phone = await phoneOfAna()
  const ask = async (rut: string) =>
    (await phone.security('ingreso/tokentelefono', {rut, numeroSerieRut: '', tipoMensaje: 'sms'})).data.usuario
  // This RUT is not the one of the account: the answer is a success without `usuario`, and no code
  // is sent.
  expect(await ask('172039944')).toBeUndefined()
  expect(await ask('156428175')).toEqual({telefono: '1111'})

  const change = async (codigo: string) =>
    (await phone.security('ingreso/contrasena', {codigo, password: 'nueva clave'})).data.codigoRespuesta
  const right = await phone.lastCode(String(ana))
  // Three wrong codes use up the tries, so even the right one then gets 3.
  expect([await change('------'), await change('------'), await change('------'), await change(right)]).toEqual([
    2, 2, 2, 3,
  ])
  await ask('156428175')
  // Lets the new code expire, which is answered with 1 instead of 3.
  await phone.hurry(181)
  expect(await change(await phone.lastCode(String(ana)))).toBe(1)
})

test('a code for one number does not change the password of another', async () => {
  const thief = backend.phone()
  await thief.register()
  await thief.provePhone(56922222222)
  await thief.security('ingreso/tokenmail')
  const codigo = await thief.lastCode('bruno.rojas@correo.cl')
  // The same session now proves another number. The code was requested for the first account, so
  // it does not count for this one.
  await thief.provePhone(ana)
  expect((await thief.security('ingreso/contrasena', {codigo, password: 'nueva clave'})).data.codigoRespuesta).toBe(1)
  await backend.phone().signIn()
})

test('after too many wrong RUTs even the right one is refused', async () => {
  const phone = await phoneOfAna()
  const ask = (rut: string) => phone.security('ingreso/tokentelefono', {rut, numeroSerieRut: '', tipoMensaje: 'sms'})
  // Five wrong RUTs reach the limit, so the sixth request is refused before its RUT is compared.
  for (const rut of ['172039944', '1', '2', '3', '4']) await ask(rut)
  const refusal = await ask('156428175')
  expect(refusal.data.usuario).toBeUndefined()
  expect(refusal.body.userMessage).toContain('Vuelve a intentarlo en 60 minutos.')
})
