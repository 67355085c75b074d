import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {fetchHistory, type HistoryPurchase, type SpendingSummary, type TransactionHistory} from './historyApi'
import {buildHistoryMonths, isIn} from './months'
import {TransactionHistoryController} from './TransactionHistoryController'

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
  nombre: rubro,
  nombreSumatoria1: 'Gastado',
  variableSumatoria1: 'TotalPago',
  valorSumatoria1,
  nombreSumatoria2: 'Cantidad',
  variableSumatoria2,
})

const year: TransactionHistory = {
  purchases: month =>
    [
      purchase('late', 'TINDRA', '2026-01-31', {FechaTrx: new Date('2026-01-31T23:30')}),
      purchase('fuel', 'ORVELCOMBUSTIBLE', '2026-01-10', {TotalPago: 20500, Cantidad: 15.4}),
      purchase('old', 'TINDRA', '2025-01-10', {TotalPago: 700}),
    ].filter(({FechaTrx}) => isIn(month, FechaTrx)),
  movements: () => [],
  summaries: [card('GENERAL', 'Cantidad'), card('ORVELCOMBUSTIBLE', 'Cantidad'), card('PUNTOSORVEL', '', 1234)],
}

beforeEach(() => vi.useFakeTimers({now: new Date('2026-01-31T23:50'), toFake: ['Date']}))
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a month has its own purchases and sums; January of last year is another month', async () => {
  const history = new TransactionHistoryController(async () => year)
  await history.load()
  expect(history.months).toHaveLength(13)
  const figures = () => history.summaries?.map(({first, second}) => [first.figure, second?.figure])
  expect(history.purchases?.map(({codigoTx}) => codigoTx)).toEqual(['late', 'fuel'])
  expect(figures()).toEqual([
    ['$21.500', '2'],
    ['$20.500', '15'],
    ['1.234Pts', undefined],
  ])
  history.chooseMonth(history.months[0]!)
  expect(history.purchases?.map(({codigoTx}) => codigoTx)).toEqual(['old'])
  expect(figures()?.slice(0, 2)).toEqual([
    ['$700', '1'],
    ['$0', '0'],
  ])
})

test('whoever comes back after an absence goes on with an earlier month, and with the new one that has begun', async () => {
  const history = new TransactionHistoryController(async () => year)
  await history.load()
  const [january] = history.months
  history.chooseMonth(january!)
  await history.comeBack()
  expect(history.month).toBe(january)

  await history.load()
  vi.setSystemTime(new Date('2026-02-01T08:00'))
  await history.comeBack()
  expect(history.month).toMatchObject({month: 2, year: 2026})
})

test('a grade is shown at once', async () => {
  const history = new TransactionHistoryController(async () => year)
  await history.load()
  history.applyRating('fuel', 4)
  expect(history.purchases?.map(({evaluacion}) => evaluacion.nota)).toEqual([0, 4])
})

test('each entry belongs to its month, and one that cannot be read spoils none of the others', async () => {
  const movement = {codigoEmpresa_codigoTx: 'a', codigoEmpresa: 'NIMBOORVEL', tituloMovimiento: 'x', montoTotal: 5}
  const transaccionesCuentaCorriente = [
    {...movement, fechaTxDatetime: '2026-01-31T23:30:00'},
    {...movement, fechaTxDatetime: '2025-12-31 23:30:00'},
    {...movement, fechaTxDatetime: '2026-01-30T10:00:00', montoTotal: 'five'},
    {...movement, fechaTxDatetime: 'some day'},
  ]
  const data = {transacciones: [{codigoTx: 'tx'}], transaccionesCuentaCorriente, tarjetas: []}
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify({statusCode: '200', data})))
  const history = (await fetchHistory()) as TransactionHistory
  const [december, january] = buildHistoryMonths().slice(-2)
  expect(history.movements(january!)).toMatchObject([{tituloMovimiento: 'Nimbo Express'}])
  expect(history.movements(december!)).toHaveLength(1)
  expect(history.purchases(january!)).toEqual([])
})
