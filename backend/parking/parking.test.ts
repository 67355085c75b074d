import {expect, test, vi} from 'vitest'
import {fetchActiveStays, fetchMallAccess, fetchParkingDebts, fetchParkingUser} from '@/features/parking/parkingApi'
import {
  acceptAlliance,
  changeParkingPaymentMethod,
  deleteCar,
  permitMall,
  registerCar,
  registerParkingUser,
  renameCar,
} from '@/features/parking/parkingChanges'
import {askAs} from '@test/askAs'
import {runBackend} from '../test/backend'

vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))

const backend = runBackend()

const as = (phone: number, isLost?: (operation: string) => boolean) => askAs(backend.phone(), phone, isLost)

test('the app can read what it is told of parking', async () => {
  await as(56911111111)
  const user = await fetchParkingUser()
  expect(user).toMatchObject({
    paymentMethodId: 'tarjeta-ana-1',
    cars: [{id: 'KLBC42'}, {id: 'RSTV18', stay: undefined}],
  })
  expect(await fetchActiveStays()).toMatchObject([{id: 'KLBC42', stay: {time: '1:35', amount: 2850}}])
  expect(await fetchParkingDebts()).toMatchObject({codigo_respuesta: 1})
})

test('a partner whose terms were accepted is no longer offered, and lets the cars in', async () => {
  await as(56911111111)
  expect(await fetchParkingUser()).toMatchObject({alliances: [{partner: 'Mall Curicó'}]})
  await acceptAlliance('Mall Curicó')
  await backend.phone().local('clock', {forward: 5})
  const partner = {key: 'curico', status: 'ok'}
  expect(await fetchParkingUser()).toMatchObject({alliances: [], cars: [{access: [{}, {}, partner]}, {}]})
})

test('debts add up, and who is new has terms to accept', async () => {
  await as(56933333333)
  expect(await fetchParkingDebts()).toMatchObject({codigo_respuesta: 2, deudas: [{}, {}], monto_total: 3900})
  await as(56944444444)
  expect(await fetchParkingUser()).toMatchObject({terms: [{tipo: 'TyC'}, {}, {}]})
})

const allTerms = Array.from({length: 3}, () => ({version: 1, tipo: 'TyC'}))

test.each([
  ['a new name', 56911111111, () => renameCar('KLBC42', 'El rojo')],
  ['a new car', 56911111111, () => registerCar('ABCD12', 'El nuevo')],
  ['a car that goes', 56911111111, () => deleteCar('KLBC42')],
  ['another card', 56911111111, () => changeParkingPaymentMethod({idFormaPago: 'tarjeta-ana-2', tipo_forma_pago: ''})],
  ['a new partner', 56911111111, () => acceptAlliance('Mall Curicó')],
  ['a mall that is closed to a car', 56911111111, () => permitMall('KLBC42', 'pasco', false)],
  ['somebody new', 56944444444, () => registerParkingUser({TyC: allTerms, PoliticaPrivacidad: []})],
])('%s counts though the answer is lost', async (_, phone, change) => {
  await as(phone, operation => !operation.endsWith('_get'))
  expect(await change()).toMatchObject({kind: 'answer'})
})

test('a car that no mall lets go stays as it was; who asks how far it is hears why', async () => {
  await as(56911111111)
  await registerCar('BBCC15', 'El terco')
  const {hurry} = backend.phone()
  await hurry(5)
  const before = (await fetchParkingUser())!
  await deleteCar('BBCC15')
  await hurry(5)
  expect(await fetchParkingUser()).toEqual(before)
  const refusal = {status: 'invalid', description: expect.stringContaining('eliminar')}
  expect(await fetchMallAccess('BBCC15', true)).toEqual(Array(3).fill(expect.objectContaining(refusal)))

  await deleteCar('RSTV18')
  await hurry(5)
  expect(await fetchParkingUser()).toMatchObject({cars: [{id: 'KLBC42'}, {id: 'BBCC15'}]})
})

test('a stay is paid on the way out, and owed where the card refuses', async () => {
  await as(56922222222)
  const {hurry, local} = backend.phone()
  const stay = async () => {
    await local('parking', {phone: 56922222222, plate: 'GHJK77', mall: 'Mall Marina'})
    await hurry(600)
    await local('parking', {phone: 56922222222, plate: 'GHJK77'})
  }
  await stay()
  expect(await fetchParkingUser()).toMatchObject({movements: [{amount: 300, mall: 'Mall Marina'}]})
  await changeParkingPaymentMethod({idFormaPago: 'tarjeta-bruno-2', tipo_forma_pago: ''})
  await stay()
  expect(await fetchParkingDebts()).toMatchObject({monto_total: 3500})
})
