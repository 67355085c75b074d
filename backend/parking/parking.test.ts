/*
 * Runs the app's own parking functions against a real backend, so that both sides of the format
 * are tested together. `as` picks the user by phone number and has to come first in a test,
 * because the app functions take no user. Time is moved on with `hurry` or `local` instead of
 * waiting, which makes stays, decisions of malls and late payments quick to test.
 */
import {expect, test, vi} from 'vitest'
import {
  fetchActiveStays,
  fetchMallAccess,
  fetchParkingDebts,
  fetchParkingUser,
  payParkingDebt,
  type ParkingUser,
} from '@/features/parking/parkingApi'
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

// Vitest moves this call above the imports, so the parking functions already get the mock when
// they load.
vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))

const backend = runBackend()

/**
 * `isLost` picks the operations whose response doesn't reach the app.
 */
const as = (phone: number, isLost?: (operation: string) => boolean) => askAs(backend.phone(), phone, isLost)

test('the app can read the parking data', async () => {
  await as(56911111111)
  const user = await fetchParkingUser()
  expect(user).toMatchObject({
    paymentMethodId: 'tarjeta-ana-1',
    cars: [{id: 'KLBC42'}, {id: 'RSTV18', stay: undefined}],
  })
  // The seeded stay began 95 minutes ago: 1 hour 35, and 95 × 30 = 2850 pesos.
  expect(await fetchActiveStays()).toMatchObject([{id: 'KLBC42', stay: {time: '1:35', amount: 2850}}])
  expect(await fetchParkingDebts()).toMatchObject({codigo_respuesta: 1})
})

test('a partner is no longer offered after its terms were accepted, and lets the cars in', async () => {
  await as(56911111111)
  expect(await fetchParkingUser()).toMatchObject({alliances: [{partner: 'Mall Curicó'}]})
  await acceptAlliance('Mall Curicó')
  // The cars aren't let in at once, so the clock moves on before the status is expected to be
  // `ok`.
  await backend.phone().local('clock', {forward: 5})
  const partner = {key: 'curico', status: 'ok'}
  expect(await fetchParkingUser()).toMatchObject({alliances: [], cars: [{access: [{}, {}, partner]}, {}]})
})

test('debts have a total, and a new user has terms to accept', async () => {
  await as(56933333333)
  // Code 2 means that there are debts; 1500 + 2400 = 3900.
  expect(await fetchParkingDebts()).toMatchObject({codigo_respuesta: 2, deudas: [{}, {}], monto_total: 3900})
  await as(56944444444)
  expect(await fetchParkingUser()).toMatchObject({terms: [{tipo: 'TyC'}, {}, {}]})
})

/**
 * Three entries match the three earlier malls. With two, `register` would answer code 4.
 */
const allTerms = Array.from({length: 3}, () => ({version: 1, tipo: 'TyC'}))

test.each([
  ['a new name', 56911111111, () => renameCar('KLBC42', 'El rojo')],
  ['a new car', 56911111111, () => registerCar('ABCD12', 'El nuevo')],
  ['a deleted car', 56911111111, () => deleteCar('KLBC42')],
  ['another card', 56911111111, () => changeParkingPaymentMethod({idFormaPago: 'tarjeta-ana-2', tipo_forma_pago: ''})],
  ['a new partner', 56911111111, () => acceptAlliance('Mall Curicó')],
  ['a mall that is closed to a car', 56911111111, () => permitMall('KLBC42', 'pasco', false)],
  ['a new user', 56944444444, () => registerParkingUser({TyC: allTerms, PoliticaPrivacidad: []})],
])('%s counts despite a lost response', async (_, phone, change) => {
  // Loses the response to whatever isn't a `_get`, so the app can learn that its change counted
  // just by reading the state again.
  await as(phone, operation => !operation.endsWith('_get'))
  expect(await change()).toMatchObject({kind: 'answer'})
})

test('a car that no mall deletes stays unchanged, with a reason; other cars are deleted', async () => {
  await as(56911111111)
  await registerCar('BBCC16', 'El terco')
  const {hurry} = backend.phone()
  await hurry(5)
  const before = (await fetchParkingUser())!
  await deleteCar('BBCC16')
  await hurry(5)
  expect(await fetchParkingUser()).toEqual(before)
  const refusal = {status: 'invalid', description: expect.stringContaining('eliminar')}
  // Expects one refusal for each of the three groups of malls, not for each mall.
  expect(await fetchMallAccess('BBCC16', true)).toEqual(Array(3).fill(expect.objectContaining(refusal)))

  // "BBCC15" can be deleted although no mall has ever accepted it.
  await registerCar('BBCC15', 'El rechazado')
  await hurry(5)
  for (const plate of ['RSTV18', 'BBCC15']) await deleteCar(plate)
  await hurry(5)
  expect(await fetchParkingUser()).toMatchObject({cars: [{id: 'KLBC42'}, {id: 'BBCC16'}]})
})

test('a stay is paid at the exit; after a refused card it is owed, and keeps its date when it is paid later', async () => {
  await as(56922222222)
  await registerCar('ABCD12', 'El segundo')
  const {hurry, local} = backend.phone()
  // Naming a mall drives the car in, and leaving it out drives the car out. The 600 seconds
  // between cost 10 × 30 = 300 pesos.
  const stay = async (plate: string) => {
    await local('parking', {phone: 56922222222, plate, mall: 'Mall Marina'})
    await hurry(600)
    await local('parking', {phone: 56922222222, plate})
  }
  await stay('GHJK77')
  expect(await fetchParkingUser()).toMatchObject({movements: [{amount: 300, mall: 'Mall Marina'}]})
  // This card is refused, so the next stay ends as a debt instead of a payment.
  await changeParkingPaymentMethod({idFormaPago: 'tarjeta-bruno-2', tipo_forma_pago: ''})
  await stay('ABCD12')
  const debts = (await fetchParkingDebts())!
  // The seeded debt of 3200 plus the new stay of 300.
  expect(debts).toMatchObject({monto_total: 3500})

  await hurry(24 * 3600)
  await changeParkingPaymentMethod({idFormaPago: 'tarjeta-bruno-1', tipo_forma_pago: ''})
  // The new debt is expected at the end of the list, after the seeded one.
  const owed = debts.deudas!.at(-1)!
  // `getDebts` sends the debt's id as `tipo`, and `payDebt` expects it back under that name.
  await payParkingDebt(owed.tipo)
  const paid = ((await fetchParkingUser()) as ParkingUser).movements?.[0]
  const {fechaSalida: leftAt} = owed
  // The entry time is worked back from the price: 300 pesos are 10 minutes, or 600,000 ms before
  // the exit. Paying a day later must not shift either time.
  expect(paid).toMatchObject({plate: 'ABCD12', enteredAt: new Date(leftAt.getTime() - 600_000), leftAt})
  expect(paid!.paidAt.getTime() - paid!.leftAt!.getTime()).toBeGreaterThanOrEqual(24 * 3600 * 1000)
})
