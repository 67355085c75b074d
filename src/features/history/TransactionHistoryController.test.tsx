/*
 * Checks the history controller in two ways. The first tests hand it a ready `TransactionHistory`,
 * which isolates the choice of month, the sums and the ratings. The later ones let it use its
 * default fetch over a stubbed network, so that raw responses also pass through the parsing. The
 * clock stands ten minutes before the end of January 2026, which makes the change of month easy to
 * provoke.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {displayText} from '@/values/records'
import type {HistoryPurchase, SpendingSummary, TransactionHistory} from './historyApi'
import {buildHistoryMonths, isIn} from './months'
import {TransactionHistoryController} from './TransactionHistoryController'

/**
 * Noon keeps the entry inside its day and month in local time. `amounts` is spread last, so a test
 * can replace any field, even the date.
 */
const purchase = (codigoTx: string, company: string, day: string, amounts: Partial<HistoryPurchase> = {}) =>
  ({
    codigoTx,
    codigoEmpresa: company,
    FechaTrx: new Date(`${day}T12:00`),
    TotalPago: 1000,
    Cantidad: 1,
    evaluacion: {nota: 0},
    ...amounts,
  }) as HistoryPurchase

const card = (rubro: string, variableSumatoria2 = 'Contar', valorSumatoria1 = 0): SpendingSummary => ({
  rubro,
  nombre: displayText(rubro),
  nombreSumatoria1: displayText('Gastado'),
  variableSumatoria1: 'TotalPago',
  valorSumatoria1,
  nombreSumatoria2: displayText('Cantidad'),
  variableSumatoria2,
})

const year: TransactionHistory = {
  // Filters by the month asked for, so an entry of January 2025 must not turn up in January 2026.
  purchases: month => ({
    entries: [
      purchase('late', 'TINDRA', '2026-01-31', {FechaTrx: new Date('2026-01-31T23:30')}),
      purchase('fuel', 'ORVELCOMBUSTIBLE', '2026-01-10', {TotalPago: 20500, Cantidad: 15.4}),
      purchase('old', 'TINDRA', '2025-01-10', {TotalPago: 700}),
    ].filter(({FechaTrx}) => isIn(month, FechaTrx)),
    isComplete: true,
  }),
  movements: () => ({entries: [], isComplete: true}),
  summaries: [card('GENERAL', 'Cantidad'), card('ORVELCOMBUSTIBLE', 'Cantidad'), card('PUNTOSORVEL', '', 1234)],
}

// Just `Date` is faked. Timers and promises stay real, so the awaited loads can finish without the
// clock being advanced.
beforeEach(() => vi.useFakeTimers({now: new Date('2026-01-31T23:50'), toFake: ['Date']}))
afterEach(() => {
  vi.useRealTimers()
  // Removes the `fetch` that `load` below puts in place.
  vi.unstubAllGlobals()
})

test('a month has its own purchases and sums; January of last year is another month', async () => {
  const history = new TransactionHistoryController(async () => year)
  await history.load()
  // Thirteen months reach from January 2025 to January 2026, so the same month number occurs twice
  // and the year has to tell them apart.
  expect(history.months).toHaveLength(13)
  // Reads the controller afresh at each call, so it can be used before and after another month is
  // chosen.
  const figures = () => history.summaries?.map(({first, second}) => [first.figure, second?.figure])
  expect(history.purchases?.entries.map(({codigoTx}) => codigoTx)).toEqual(['late', 'fuel'])
  // The general card adds 1000 + 20500 = 21500 and expects 2, the number of purchases, not 16.4,
  // the sum of their `Cantidad`. The fuel card shows its own 15.4 as 15.
  expect(figures()).toEqual([
    ['$21.500', '2'],
    ['$20.500', '15'],
    ['1.234Pts', undefined],
  ])
  history.chooseMonth(history.months[0]!)
  expect(history.purchases?.entries.map(({codigoTx}) => codigoTx)).toEqual(['old'])
  // The one purchase left is not fuel, so the fuel card stays in place with zeros instead of
  // disappearing.
  expect(figures()?.slice(0, 2)).toEqual([
    ['$700', '1'],
    ['$0', '0'],
  ])
})

test('when the app returns, an earlier month stays chosen, and the present month is updated', async () => {
  const history = new TransactionHistoryController(async () => year)
  await history.load()
  // The last month is the present one, so this is December 2025.
  const december = history.months.at(-2)!
  history.chooseMonth(december)
  vi.setSystemTime(new Date('2026-02-01T08:00'))
  await history.comeBack()
  expect(history.month).toBe(december)
  // The choice of the month marks the same object.
  expect(history.months.at(-3)).toBe(december)
  // With February added at the end, January is second to last and December has moved from -2 to
  // -3.
  expect(history.months.slice(-2)).toMatchObject([{month: 1}, {month: 2, year: 2026}])

  // Second case: `load` returns the choice to January as the present month. When the app comes
  // back in February, that choice moves on with the calendar instead of staying at January.
  vi.setSystemTime(new Date('2026-01-31T23:50'))
  await history.load()
  vi.setSystemTime(new Date('2026-02-01T08:00'))
  await history.comeBack()
  expect(history.month).toMatchObject({month: 2, year: 2026})
})

test('a rating is shown without loading the history again', async () => {
  const history = new TransactionHistoryController(async () => year)
  await history.load()
  history.applyRating('fuel', 4)
  // The stub's own grades are all 0, so the 4 can come just from the ratings kept in the
  // controller.
  expect(history.purchases?.entries.map(({evaluacion}) => evaluacion.nota)).toEqual([0, 4])
})

/**
 * Entries as the server sends them, with dates as text.
 */
const sale = {
  codigoTx: 'tx',
  codigoEmpresa: 'TINDRA',
  tipoOrigen: 'TIENDA',
  FechaTrx: '2026-01-30T10:00:00',
  LugarTrx: 'Kennedy',
  TotalPago: 3490,
  Cantidad: 1,
}
const movement = {
  codigoEmpresa_codigoTx: 'a',
  codigoEmpresa: 'NIMBOORVEL',
  tituloMovimiento: 'x',
  montoTotal: 5,
  fechaTxDatetime: '2026-01-31T23:30:00',
}
const general = {rubro: 'GENERAL', variableSumatoria1: 'TotalPago', variableSumatoria2: 'Contar'}

/**
 * Without an argument the controller uses `fetchHistory`, and the stub gives the same answer
 * whatever address is asked for.
 */
async function load(data: object) {
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify({statusCode: '200', data})))
  const history = new TransactionHistoryController()
  await history.load()
  return history
}

test('each entry belongs to its month, and one without an id or a date does not hide the others', async () => {
  // Two valid entries, one dated with a space in place of the `T`, then one without an id and one
  // whose date can't be read.
  const transaccionesCuentaCorriente = [
    movement,
    {...movement, fechaTxDatetime: '2025-12-31 23:30:00'},
    {...movement, codigoEmpresa_codigoTx: null},
    {...movement, fechaTxDatetime: 'some day'},
  ]
  const {history} = await load({transacciones: [], transaccionesCuentaCorriente, tarjetas: []})
  const [december, january] = buildHistoryMonths().slice(-2)
  // Matching an array also checks its length, so exactly one entry may be left in January. Its
  // title was sent as `x` and is replaced on the way in.
  expect(history.value?.movements(january!).entries).toMatchObject([{tituloMovimiento: 'Nimbo Express'}])
  expect(history.value?.movements(december!).entries).toHaveLength(1)
  // An empty list that was sent counts as complete, unlike a list that is absent.
  expect(history.value?.purchases(january!)).toEqual({entries: [], isComplete: true})
})

// Columns: the case, changes to the second sale, changes to the card, entries listed, sum and
// count. Two intact sales give 2 × 3490 = 6980. A sale that had to be dropped makes both figures
// unknown, while a bad amount spoils just the sum, because the sale can still be counted.
test.each([
  ['is known', {}, {}, 2, '$6.980', '2'],
  ['lacks a purchase without an id', {codigoTx: undefined}, {}, 1, '—', '—'],
  ['lacks a purchase that may be of any month', {FechaTrx: 'some day'}, {}, 1, '—', '—'],
  ['lacks an amount', {TotalPago: undefined}, {}, 2, '—', '2'],
  ['has an amount that may be twelve or twelve thousand', {TotalPago: '12.000'}, {}, 2, '—', '2'],
  ['has no name', {}, {variableSumatoria1: undefined}, 2, '—', '2'],
])('the sum of a month %s', async (_, oddSale, oddCard, listed, spent, count) => {
  const history = await load({transacciones: [sale, {...sale, ...oddSale}], tarjetas: [{...general, ...oddCard}]})
  const [card] = history.summaries!
  expect([history.purchases?.entries.length, card?.first.figure, card?.second?.figure]).toEqual([listed, spent, count])
})

test('a response without purchases is a failure; one without points or summaries still shows the purchases', async () => {
  expect((await load({transaccionesCuentaCorriente: [], tarjetas: []})).history.hasFailed).toBe(true)
  const history = await load({transacciones: [sale]})
  expect(history.purchases?.entries).toHaveLength(1)
  // `isComplete` is what tells points that did not arrive from a month without points.
  expect(history.movements).toEqual({entries: [], isComplete: false})
})
