/*
 * Runs the real `loadParkingHome` and `parkingHome` against a faked request function and checks
 * which screen opens or what state results. Each test edits `answers` first, then loads, then
 * looks at the calls of `openParkingScreen` or at the fields of `parkingHome()`. The user's state
 * is dropped before each test, so a case that needs known data has to load twice.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {signedJsonPost} from '@/network/apiClient'
import {paths} from '@/network/endpoints'
import {dropUser} from '@/session/perUser'
import {loadParkingHome} from './loadParkingHome'
import {openParkingScreen} from '../openParkingScreen'
import {parkingHome} from '../ParkingHome'

vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
// Can stay empty because no fixture has a banner: with an alliance to offer, `offerAlliance` would
// call `preferences.read`, which does not exist here.
vi.mock('@/platform/preferences', () => ({preferences: {}}))
vi.mock('@/session/home', () => ({}))
vi.mock('../newAlliance', () => ({}))
vi.mock('../openParkingScreen', () => ({openParkingScreen: vi.fn()}))

// Passes on to the mocked `openParkingScreen`, so that the car's page shows up in the same list of
// calls as the other screens.
vi.mock('../cars/openCarDetail', () => ({openCarDetail: () => openParkingScreen('car', {plate: 'KLBC42'})}))

const car = (patente: string, actividad?: object) => ({patente, aliasPatente: 'Mi auto', actividad})
const stay = {tiempo: '1:35', montoActual: 2850, nombre_mall: 'Mall Plaza', imagen: ''}
/**
 * A `codigo_respuesta` other than 3 is read as a registered user. `idFormaPago` matches the code
 * of `visa` below, so the payment method can be found.
 */
const user = {codigo_respuesta: 1, idFormaPago: 'visa', patentes: [car('KLBC42')], transacciones: [], banners: []}
const debt = {fecha: '2026-03-01T10:00:00Z', fechaSalida: '2026-03-01T12:00:00Z', nombreMall: 'Mall Plaza', tipo: 'a'}
const owes = (...deudas: object[]) => ({codigo_respuesta: 2, deudas, monto_total: 1500})
const visa = {
  CodigoFormaPago: 'visa',
  TipoFormaPago: 'ONECLICK',
  descripcion_1: '',
  descripcion_2: '',
  descripcion_3: '',
  favorita: '',
}

/** Responses by operation; a missing one makes the operation fail. */
let answers: Record<string, object | Promise<object> | undefined>

beforeEach(() => {
  vi.clearAllMocks()
  // Without this, a user loaded by an earlier test would send `loadParkingHome` down the path that
  // shows known data at once.
  dropUser()
  answers = {formasDePago: [visa], parking_usuario_get: user, parking_deuda_get: {codigo_respuesta: 1}}
  const answerTo = (data: unknown, content: object) =>
    ({hasError: !data, statusCode: data ? 200 : 500, jsonResponse: {statusCode: '200', data: content}}) as never
  // Payment methods have a path of their own; the other operations are told apart by
  // `tipoTransaccion`. The answer is awaited, so a test can put in a promise and decide when the
  // response arrives.
  vi.mocked(signedJsonPost).mockImplementation(async (_request, path, {tipoTransaccion}) => {
    if (path === paths.paymentMethods) return answerTo(answers.formasDePago, {formasDePago: answers.formasDePago})
    const data = await answers[String(tipoTransaccion)]
    return answerTo(data, {status_code: '200', data})
  })
})

// Each row gives the start options, the response about debts and the expected screen. The car of a
// link opens even when the debts fail.
test.each([
  ['one debt', {target: 'debts'}, owes(debt), 'debts'],
  ['several debts', {target: 'debts'}, owes(debt, debt), 'debts'],
  ['a debt without details', {target: 'debts'}, owes(), 'debts'],
  ['a debt that was paid meanwhile', {target: 'debts'}, {codigo_respuesta: 1}, 'home'],
  ['the home, although there are debts', {}, owes(debt), 'home'],
  ['the car of a link', {target: 'car', carId: 'KLBC42'}, undefined, 'car'],
  ['a car that was deleted', {target: 'car', carId: 'XXXX00'}, undefined, 'home'],
] as const)('opens the right screen: %s', async (_, start, debts, screen) => {
  answers.parking_deuda_get = debts
  await loadParkingHome(start)
  expect(vi.mocked(openParkingScreen).mock.calls.map(([opened]) => opened)).toEqual([screen])
})

test('a link to the movements opens their tab, and the next visit shows the cars again', async () => {
  await loadParkingHome({target: 'movements'})
  expect(parkingHome().tab).toBe('movements')
  await loadParkingHome()
  expect(parkingHome().tab).toBe('cars')
})

test('says so and leads nowhere when the parking data fail', async () => {
  answers.parking_usuario_get = undefined
  await loadParkingHome()
  expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({title: 'Ups ¡Hemos tenido un problema!'}))
  expect(openParkingScreen).not.toHaveBeenCalled()
})

// Without the list, the code `mastercard` can't be looked up, so it becomes `undefined`, which
// stands for unknown and does not raise the notice for a deleted method.
test.each([
  ['mastercard', undefined],
  ['', ''],
])(
  'opens without the list of payment methods, and does not take the method "%s" for a deleted one',
  async (id, known) => {
    answers = {...answers, formasDePago: undefined, parking_usuario_get: {...user, idFormaPago: id}}
    await loadParkingHome()
    expect(openParkingScreen).toHaveBeenCalledWith('home')
    expect(parkingHome().user).toMatchObject({paymentMethodId: known, cars: [{id: 'KLBC42'}]})
  },
)

test('a response without the list of cars is a failure, and not an account without cars', async () => {
  answers.parking_usuario_get = {...user, patentes: undefined}
  await loadParkingHome()
  expect(showAlert).toHaveBeenCalledOnce()
  expect(openParkingScreen).not.toHaveBeenCalled()
})

/**
 * Dated now, so that it falls in the current month whenever the tests run.
 */
const movement = {fechaTrx: new Date().toISOString(), amount: 2700}

// Each row gives the movements, the expected sum and how many stay in the list. 2700 and the text
// "300" add up to 3000. A movement without a date is dropped from the list and makes the sum
// unknown, since it might belong to this month; one from 2020 without an amount does no harm.
test.each([
  ['is the sum of all', [movement, {...movement, amount: '300'}], 3000, 2],
  ['does not count another year', [movement, {fechaTrx: '2020-01-01T12:00:00Z', amount: undefined}], 2700, 2],
  ['is unknown without an amount', [movement, {...movement, amount: undefined}], undefined, 2],
  ['is unknown when an amount may be twelve', [{...movement, amount: '12.000'}], undefined, 1],
  ['is unknown when a movement may be of any month', [movement, {amount: 300}], undefined, 1],
  ['is unknown when none can be read', [{amount: 300}], undefined, undefined],
  ['is unknown without a list', undefined, undefined, undefined],
  ['is nothing without movements', [], 0, 0],
])('what was spent this month %s', async (_, transacciones, spent, shown) => {
  answers.parking_usuario_get = {...user, transacciones}
  await parkingHome().account.load()
  expect(parkingHome().monthSpend).toBe(spent)
  expect(parkingHome().user?.movements?.length).toBe(shown)
})

test('known parking data is shown at once, also without a response', async () => {
  await loadParkingHome()
  answers = {}
  await loadParkingHome()
  expect(openParkingScreen).toHaveBeenCalledTimes(2)
  expect(showAlert).not.toHaveBeenCalled()
  expect(parkingHome().account.hasFailed).toBe(true)
})

test('a new user accepts the terms first', async () => {
  const terms = [{version: 1, link: '', tipo: 'TyC', descripcion: 'Mall Plaza'}]
  answers.parking_usuario_get = {codigo_respuesta: 3, TyC: terms, PoliticaPrivacidad: []}
  await loadParkingHome()
  expect(openParkingScreen).toHaveBeenCalledExactlyOnceWith('newcomer', {terms, privacy: []})
})

// The home opens first, from known data, and the refresh then opens the terms, hence the check of
// the last call.
test('a known user reads new terms in place of a home without their cars', async () => {
  await loadParkingHome()
  answers.parking_usuario_get = {codigo_respuesta: 3, TyC: [], PoliticaPrivacidad: []}
  await loadParkingHome()
  expect(openParkingScreen).toHaveBeenLastCalledWith('newcomer', {terms: [], privacy: []})
})

// The changes are laid over `user`. A stay without an amount still announces the discount, and
// `deleted` is a code that the loaded list of methods lacks.
test.each([
  ['debt', {}, owes(debt)],
  ['empty', {}, undefined],
  ['discount', {patentes: [car('KLBC42', stay)]}, undefined],
  ['discount', {patentes: [car('KLBC42', {...stay, montoActual: undefined})]}, undefined],
  ['noPaymentMethod', {idFormaPago: 'deleted'}, undefined],
  // It is unknown which payment method parking charges, which does not mean that there is none.
  ['empty', {idFormaPago: undefined}, undefined],
  ['neitherCarOrPaymentMethod', {idFormaPago: '', patentes: []}, undefined],
])('the notice on the parking home is "%s"', async (notice, changes, debts) => {
  answers.parking_usuario_get = {...user, ...changes}
  answers.parking_deuda_get = debts
  await parkingHome().account.load()
  expect(parkingHome().notice).toBe(notice)
})

test('debts that could not be loaded do not count as paid', async () => {
  answers.parking_deuda_get = owes(debt)
  await loadParkingHome()
  answers.parking_deuda_get = undefined
  await parkingHome().account.load()
  expect(parkingHome()).toMatchObject({notice: 'debt', debtTotal: 1500, owed: {hasFailed: true}})
})

// Each row gives the debts, the total told, the total expected and the amount of the first debt.
// 700 and 900 make 1600; with 700 and an unknown amount there is no sum. A single debt without an
// amount takes over the total, 1500.
test.each([
  [
    'their sum, where none is told',
    [
      {...debt, monto: 700},
      {...debt, monto: 900},
    ],
    undefined,
    1600,
    700,
  ],
  ['the total of the back end, also without a list', undefined, 3200, 3200, undefined],
  ['unknown when one of the debts is', [{...debt, monto: 700}, debt], undefined, undefined, 700],
  ['also that of the only debt, if the debt has no amount of its own', [debt], 1500, 1500, 1500],
])('the total debt is %s', async (_, deudas, monto_total, debtTotal, monto) => {
  answers.parking_deuda_get = {codigo_respuesta: 2, deudas, monto_total}
  await parkingHome().account.load()
  expect(parkingHome()).toMatchObject({hasDebts: true, debtTotal})
  expect(parkingHome().debts[0]?.monto).toBe(monto)
  expect(parkingHome().debts).toHaveLength(deudas?.length ?? 0)
})

test('only the stays tell which car is in a car park', async () => {
  answers.parking_usuario_get = {...user, patentes: [car('KLBC42'), car('RSTV18')]}
  answers.parking_usuario_estadia = {patentes: [car('KLBC42', stay)]}
  await loadParkingHome()
  await vi.waitFor(() => expect(parkingHome().user?.cars.map(({isParked}) => isParked)).toEqual([true, false]))
  expect(parkingHome().user?.cars[0]?.stay?.amount).toBe(2850)
})

test('a late response does not mark a car as parked again', async () => {
  let tell: (stays: object) => void = () => {}
  // Holds back the first response about stays until `tell` is called, after a newer one has been
  // applied.
  answers.parking_usuario_estadia = new Promise(resolve => (tell = resolve))
  await parkingHome().account.load()
  answers.parking_usuario_estadia = {patentes: []}
  await parkingHome().account.load()
  await vi.waitFor(() => expect(parkingHome().user?.cars[0]?.isParked).toBe(false))
  tell({patentes: [car('KLBC42', stay)]})
  // Lets the late response run through its pending callbacks; without this pause the check could
  // pass before the response had any effect.
  await new Promise(setImmediate)
  expect(parkingHome().user?.cars[0]?.isParked).toBe(false)
})
