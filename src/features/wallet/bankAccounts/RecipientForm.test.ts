/*
 * Checks what the form derives from its input: the formatted RUT, the error texts, the number to
 * send and the account to store. Typed text goes through the setters, since `setRut` and
 * `setPhone` convert it and `setRut` also remembers a wrong RUT. A stored account goes through the
 * constructor instead.
 */
import {runInAction} from 'mobx'
import {expect, test} from 'vitest'
import {userDataState} from '@/session/appState'
import {RecipientForm} from './RecipientForm'

const current = {id: 2, name: 'Cuenta Corriente'}
const north = {id: '001', name: 'Banco del Norte', accountTypes: [current], imageUrl: ''}

test.each([
  ['123456785', '12.345.678-5', ''],
  ['12.345.678-5', '12.345.678-5', ''],
  ['123456784', '123456784', 'Rut inválido'],
  ['1234567890', '1234567890', 'Rut inválido'],
  ['', '', ''],
])('the RUT "%s" is shown as "%s"', (typed, shown, complaint) => {
  const form = new RecipientForm([])
  // With a name and neither mail nor phone, `isPersonComplete` depends on the RUT alone.
  // "1234567890" stays as typed because it has ten characters, one above the limit.
  form.setName('Ana')
  form.setRut(typed)
  expect([form.rut, form.rutError, form.isPersonComplete]).toEqual([shown, complaint, !!typed && !complaint])
})

test.each([
  [{}, ''],
  [{keepsRutError: true}, 'Rut inválido'],
])('the error after clearing a wrong RUT, with %j', (options, complaint) => {
  const form = new RecipientForm([], undefined, options)
  form.setRut('123456784')
  // For an empty field `hadWrongRut` keeps its value with `keepsRutError` and turns false without
  // it.
  form.setRut('')
  expect(form.rutError).toBe(complaint)
  form.setRut('123456785')
  expect(form.rutError).toBe('')
})

test.each([
  ['', ''],
  ['Rosa.Espinoza@alumnos.universidadmayor.cl', ''],
  ['rosa@correo', 'Email inválido'],
  ['rosa espinoza@correo.cl', 'Email inválido'],
])('the e-mail address "%s"', (typed, complaint) => {
  const form = new RecipientForm([])
  form.setMail(typed)
  expect(form.mailError).toBe(complaint)
})

test.each([
  ['+56 9 2222 2222', '56922222222'],
  ['9222', ''],
  // The user's own number: the recipient's account would be stored as one of the user's.
  ['+56911111111', ''],
])('a recipient’s number "%s" is sent as "%s"', (typed, known) => {
  // The user's number has to be set first, because `knownPhone` compares the typed one with it.
  runInAction(() => (userDataState.current.usuario.telefono = 56911111111))
  const form = new RecipientForm([])
  form.setPhone(typed)
  expect(form.knownPhone).toBe(known)
})

test('the form of a stored account is filled in; a bank that no longer exists has to be chosen again', () => {
  const known = {
    idDatosBancarios: '7',
    rut: '123456785',
    tipoCuenta: 'Cuenta Corriente',
    tipoCuentaId: '2',
    idBanco: '001',
    banco: 'Banco del Norte',
    nombre: 'Ana',
    alias: '',
    numeroCuenta: '123456',
    mail: '',
    logo: '',
  }
  const form = new RecipientForm([north], known)
  expect([form.isPersonComplete, form.picks.formValid]).toEqual([true, true])
  form.setAlias('Anita')
  // The stored `rut` comes back without dots, although the form shows "12.345.678-5".
  expect(form.account).toEqual({...known, alias: 'Anita'})
  // Without banks the search for "001" gives index -1, which leaves the picks invalid.
  expect(new RecipientForm([], known).picks.formValid).toBe(false)
})
