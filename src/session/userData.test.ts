import {expect, test} from 'vitest'
import {emptyUserData, readUserData} from './userData'

const record = (changes: object = {}) => ({
  ...emptyUserData(),
  usuario: {rut: '', estadoBilletera: 0},
  ...changes,
})

test('what the back end leaves out gets its default', () => {
  const banner = {
    id: 'b1',
    prioridad: 1,
    estado: 'A',
    ubicacion: 'home',
    fechaInicio: '',
    fechaTermino: '',
    codigoImagen: 'x',
    tipo: 'url',
  }
  const user = readUserData(
    record({
      formasDePago: null,
      cuponesVigentes: undefined,
      versionSesionOrvelPay: undefined,
      informacionBannerVigente: [banner, {...banner, url: null}],
    }),
  )
  expect(user).toMatchObject({formasDePago: [], cuponesVigentes: 0, versionSesionOrvelPay: null})
  expect(user.informacionBannerVigente.map(({url}) => url)).toEqual(['', ''])
})

test('one odd entry or figure costs nobody their record', () => {
  const question = {nota: 1, descripcion: 'Malo', opciones: []}
  const project = {nombre: 7}
  const {evaluaciones, configuracion} = readUserData(
    record({
      // A question's place is its grade.
      evaluaciones: [question, {...question, nota: 'dos'}],
      usuario: {rut: '', estadoBilletera: 0, telefono: '+56 9 1111 1111'},
      cuponesVigentes: 'ninguno',
      configuracion: {...emptyUserData().configuracion, proyectoHuellaCarbono: [project]},
    }),
  )
  expect([evaluaciones, configuracion.proyectoHuellaCarbono]).toEqual([[], []])
})

test('an unknown payment type is kept as unknown: codes are compared exactly', () => {
  const form = {CodigoFormaPago: '1', descripcion_1: '', descripcion_2: '', descripcion_3: '', favorita: '1'}
  const types = ['BILLETERA', 'BANES', 'ONECLICK', 'billetera'].map(TipoFormaPago => ({...form, TipoFormaPago}))
  const read = readUserData(record({formasDePago: types})).formasDePago
  expect(read.map(({kind}) => kind)).toEqual(['wallet', 'bes', 'oneclick', 'unknown'])
})

test.each([
  ['a required key', {saldoPuntosOrvel: undefined}],
  ['a key deep inside', {usuario: {nombre: 'Ana'}}],
  ['a right type', {saldoPuntosOrvel: 'muchos'}],
])('a record without %s is refused as a whole', (_, changes) => {
  expect(() => readUserData(record(changes))).toThrow()
})
