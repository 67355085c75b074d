import {afterEach, expect, test} from 'vitest'
import {userDataState} from './appState'
import {hasNoPaymentMethod} from './paymentMethods/paymentSelection'
import {inPoints} from '@/values/thousands'
import {emptyUserData, readCampaigns, readUserData} from './userData'

afterEach(userDataState.forget)

const record = (changes: object = {}) => ({
  ...emptyUserData(),
  usuario: {rut: '', estadoBilletera: 0},
  ...changes,
})

test('lists and numbers that the protocol leaves out on purpose have their default values', () => {
  const banner = {id: 'b1', prioridad: 1, estado: 'A', ubicacion: 'home', codigoImagen: 'x', tipo: 'url'}
  const user = readUserData(
    record({
      formasDePago: null,
      versionSesionOrvelPay: undefined,
      informacionBannerVigente: [banner, {...banner, url: null}],
    }),
  )
  expect(user).toMatchObject({formasDePago: [], cuponesVigentes: 0, versionSesionOrvelPay: null})
  expect(user.informacionBannerVigente.map(({url}) => url)).toEqual(['', ''])
})

test.each([
  [undefined, undefined],
  [0, undefined],
  ['+56911111111', 56911111111],
  ['once', undefined],
])('the phone number %j is read as %s, and never as 0', (telefono, number) => {
  const user = readUserData(record({usuario: {rut: '1-9', estadoBilletera: 0, telefono}}))
  expect(user.usuario.telefono).toBe(number)
  userDataState.setCurrentUserData(user)
  expect(userDataState.phone).toBe(number && String(number))
})

test.each([
  [undefined, undefined],
  [null, undefined],
  [[], undefined],
  [{}, 0],
])('fidelidadAsociada %j means programme %s: only an object can say that there is none', (fidelidadAsociada, code) => {
  const membership = readUserData(record({fidelidadAsociada})).fidelidadAsociada
  expect(membership.CodigoTipoFidelidad).toBe(code)
})

test('unreadable cards do not count as none, and the known ones stay', () => {
  const card = {CodigoFormaPago: '1', TipoFormaPago: 'ONECLICK', descripcion_3: 'Visa'}
  const show = (...formasDePago: object[]) => userDataState.setCurrentUserData(readUserData(record({formasDePago})))
  show({...card, descripcion_3: undefined})
  expect(hasNoPaymentMethod()).toBe(false)
  show(card)
  show({...card, descripcion_3: undefined})
  expect(userDataState.current.formasDePago).toHaveLength(1)
  userDataState.setCurrentUserData(readUserData(record({formasDePago: undefined})))
  expect(hasNoPaymentMethod()).toBe(true)
})

test.each([undefined, 'muchos'])(
  'a balance of points that reads %j locks nobody out, and the known one stays',
  unknown => {
    const show = (saldoPuntosOrvel: unknown) =>
      userDataState.setCurrentUserData(readUserData(record({saldoPuntosOrvel})))
    show(unknown)
    expect(inPoints(userDataState.current.saldoPuntosOrvel)).toBe('— puntos')
    show(700)
    show(unknown)
    expect(userDataState.current.saldoPuntosOrvel).toBe(700)
  },
)

test('coupons are counted when the record does not contain their number', () => {
  const coupon = {
    cuponId: '1',
    FechaExpiracion: '2999-01-01',
    Estado: 'ACTIVO',
    CodigoQrCupon: 'q',
    TituloCupon: 'Café',
  }
  const cupones = [coupon, {...coupon, Estado: 'AJUSTADO'}]
  const show = (list: unknown) =>
    userDataState.setCurrentUserData(readUserData(record({cupones: list, cuponesVigentes: undefined})))
  show(cupones)
  expect(userDataState.current.cuponesVigentes).toBe(1)
  show([{cuponId: '1'}])
  expect(userDataState.current.cuponesVigentes).toBe(1)
  show([])
  expect(userDataState.current.cuponesVigentes).toBe(0)
})

test('one unreadable entry or number does not make the record unreadable', () => {
  const question = {nota: 1, descripcion: 'Malo', opciones: []}
  const project = {nombre: 7}
  const {evaluaciones, configuracion} = readUserData(
    record({
      // The index of a question is its rating.
      evaluaciones: [question, {...question, nota: 'dos'}],
      cuponesVigentes: 'ninguno',
      configuracion: {...emptyUserData().configuracion, proyectoHuellaCarbono: [project]},
    }),
  )
  expect([evaluaciones, configuracion.proyectoHuellaCarbono]).toEqual([[], []])
})

test('a wallet needs no name, as the app knows it, but a card does', () => {
  const form = (TipoFormaPago: string) => ({CodigoFormaPago: '1', TipoFormaPago})
  const {formasDePago} = readUserData(record({formasDePago: [form('BILLETERA'), form('ONECLICK')]}))
  expect(formasDePago).toMatchObject([{kind: 'wallet', name: 'Orvel Pay'}])
})

test('an unknown payment type is kept as unknown: codes are compared exactly', () => {
  const form = {CodigoFormaPago: '1', descripcion_1: '', descripcion_2: '', descripcion_3: '', favorita: '1'}
  const types = ['BILLETERA', 'BANES', 'ONECLICK', 'billetera'].map(TipoFormaPago => ({...form, TipoFormaPago}))
  const read = readUserData(record({formasDePago: types})).formasDePago
  expect(read.map(({kind}) => kind)).toEqual(['wallet', 'bes', 'oneclick', 'unknown'])
})

test.each([
  ['a required key', {usuario: undefined}],
  ['a key deep inside', {usuario: {nombre: 'Ana'}}],
  ['a right type', {usuario: 'Ana'}],
])('a record without %s is unreadable', (_, changes) => {
  expect(() => readUserData(record(changes))).toThrow()
})

test.each([
  ['no coupons', {promociones: []}, ['promociones']],
  ['no promotions', {cupones: [], promociones: null}, ['cupones']],
  ['coupons that cannot be read', {cupones: [{cuponId: '1'}], promociones: []}, ['promociones']],
])('an answer with %s replaces only the list that it has', (_, answer, replaced) => {
  const told = Object.entries(readCampaigns(answer)).filter(([, list]) => list)
  expect(told.map(([key]) => key)).toEqual(replaced)
})
