/*
 * Checks how wallet movements are classified, titled, fetched, grouped and stored, with the PIN
 * request and the network gateway replaced by mocks. Most cases are tables: a row builds a
 * movement from a short string of words and compares one result. The later tests drive
 * fetchMovements through the mocked gateway, or give MovementsStore a loader of their own, so that
 * they decide when and with what a month is answered. Both mocks are shared by the whole file, so
 * a test that depends on their answers or call counts sets them first.
 */
import {expect, test, vi} from 'vitest'
import {openPayments} from '@/session/payments/openPayments'
import {displayText} from '@/values/records'
import type {HistoryFilter, WalletMovement} from '../walletData'
import {cardViewOf, formatAmountWithDecimals} from './cardViews'
import {detailOf, lookOf} from './movementKinds'
import {fetchMovements} from './movementsApi'
import {groupByDay, monthsSince, MovementsStore} from './MovementsStore'
import {receiptTextsOf} from './receiptTexts'

/**
 * vi.mock is moved above the imports, so its factory can only use a variable that vi.hoisted
 * creates just as early.
 */
const givePin = vi.hoisted(() => vi.fn(async () => ({pinStatus: 'valid', pin: '271828'})))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: givePin}))
const gateway = vi.hoisted(() => vi.fn())
vi.mock('@/network/wallet', () => ({walletGatewayRequest: gateway}))

/** Creates a movement from its type, subtype, state and sign, for example "ABONOS AUTORIZACION OK CREDITO". */
function movement(words: string, fields: Partial<WalletMovement> = {}): WalletMovement {
  // A missing third or fourth word becomes an empty string, but a missing second word stays
  // undefined: "RETIROS" alone has no subtype.
  const [transaccionTipo, transaccionSubTipo, cierreEstado = '', signoMovimiento = ''] = words.split(' ')
  // A hyphen holds the place of an empty state, so "ABONOS AUTORIZACION -" gives cierreEstado ''.
  // Hyphens in the other places are kept.
  const kind = {transaccionTipo, transaccionSubTipo, cierreEstado: cierreEstado.replace('-', ''), signoMovimiento}
  // The extra fields come last, so that they also replace a value from the words with undefined.
  // Month 2 is March.
  return {transaccionFechaDatetime: new Date(2026, 2, 3, 10), ...kind, ...fields} as WalletMovement
}
const byCard = {transaccionOrigen: 'MASTERCARD'}
const reversed = {cierreEstadoDescripcion: 'REVERSA_FORZADA'}

// An empty state and a missing one are different cases: '' is expected to be pending, undefined to
// be unclear. The reversed row has the state OK and still counts as failed.
test.each([
  ['ABONOS AUTORIZACION -', byCard, 'pending'],
  ['RETIROS AUTORIZACION NOK', byCard, 'failed'],
  ['ABONOS AUTORIZACION NOK', byCard, 'failed'],
  ['RETIROS AUTORIZACION OK', byCard, 'outgoing'],
  ['TRANSFERENCIASINTERNAS ABONO_COMERCIO OK DEBITO', reversed, 'failed'],
  ['TRANSFERENCIASINTERNAS RETIRO_COMERCIO OK CREDITO', {}, 'incoming'],
  ['TRANSFERENCIASINTERNAS PAGO OK CREDITO', {}, 'incoming'],
  ['TRANSFERENCIASINTERNAS PAGO OK DEBITO', {}, 'outgoing'],
  ['TRANSFERENCIASINTERNAS PAGO OK', {}, 'unclear'],
  ['ABONOS TARJETA OK DEBITO', {}, 'incoming'],
  ['ABONOS TARJETA OK DEBITO', {transaccionTipo: undefined}, 'unclear'],
  ['ABONOS TEF OK CREDITO', {transaccionTipo: undefined}, 'incoming'],
  ['ABONOS AUTORIZACION OK', {...byCard, cierreEstado: undefined}, 'unclear'],
  ['ABONOS AUTORIZACION -', {transaccionOrigen: undefined}, 'pending'],
])('a movement "%s" %o looks %s', (words, fields, look) => {
  expect(lookOf(movement(words, fields))).toBe(look)
})

test.each([
  ['RETIROS PREAUTORIZACION OK', 'Compra realizada'],
  ['RETIROS AUTORIZACION NOK', 'Compra anulada'],
  ['ABONOS AUTORIZACION -', 'Devolución en proceso'],
  ['ABONOS AUTORIZACION NOK', 'Lo que dice el banco'],
])('the card movement "%s" is shown as "%s"', (words, title) => {
  // Each row gets the bank's title, but only the refused refund expects it; the other rows thus
  // also prove that a fixed text replaces it.
  const glosa = {titulo: displayText('Lo que dice el banco')} as WalletMovement['glosa']
  expect(cardViewOf(movement(words, {...byCard, glosa})).title).toBe(title)
})

test.each([
  ['ABONOS AUTORIZACION NOK', byCard, 'card'],
  ['RETIROS RETIRO_COMERCIO OK', byCard, 'card'],
  ['TRANSFERENCIASINTERNAS ABONO_COMERCIO OK', {}, 'storeCash'],
  ['ABONOS TARJETA OK DEBITO', {}, 'cardTopUp'],
  ['ABONOS TEF OK CREDITO', {}, 'receipt'],
])('a movement "%s" %o opens the page "%s"', (words, fields, page) => {
  expect(detailOf(movement(words, fields))).toBe(page)
})

test.each([
  ['RETIROS PAGO', 'Monto pagado', undefined],
  ['RETIROS RETIRO_VALEVISTA', 'Retiro realizado', 'to'],
  ['RETIROS RETIRO_TRANSFERENCIA', 'Retiro realizado', undefined],
  ['RETIROS OTRO', 'Monto retirado', undefined],
  ['RETIROS', 'Movimiento realizado', undefined],
  ['ABONOS DESCONOCIMIENTO', 'Abono por regularización', 'from'],
  ['TRANSFERENCIASINTERNAS PAGO OK CREDITO', 'Pago recibido', undefined],
  ['TRANSFERENCIASINTERNAS PAGO OK DEBITO', 'Pago realizado', undefined],
  ['TRANSFERENCIASINTERNAS PAGO OK', 'Movimiento realizado', undefined],
  ['NUEVO ALGO', 'Monto abonado', undefined],
  ['- ALGO OK DEBITO', 'Movimiento realizado', undefined],
  ['- ALGO OK CREDITO', 'Monto abonado', undefined],
])('the receipt of "%s" has the title "%s"', (words, title, hides) => {
  // The helper keeps a hyphen in the first word, so the missing type has to be set here.
  const texts = receiptTextsOf(movement(words, words.startsWith('-') ? {transaccionTipo: undefined} : {}))
  // An undefined third column is compared too: it demands that neither side is hidden.
  expect([texts.title, texts.hides]).toEqual([title, hides])
})

// Numbers get two decimals, while empty or non-numeric text gives a plain "0" without them.
test.each([
  ['1234.5', '1.234,50'],
  ['25.9', '25,90'],
  ['', '0'],
  ['gratis', '0'],
])('the amount "%s" is shown as "%s"', (text, shown) => {
  expect(formatAmountWithDecimals(text)).toBe(shown)
})

test('a month is requested with one more day on each side, and contains the movements of that month in the phone’s time', async () => {
  // Pairs of times one minute before and after midnight at the start and end of February, for a
  // clock three hours behind UTC: 02:59Z is still 23:59 of the previous day. The expected days
  // depend on that time zone. 2028 is a leap year, hence day 29.
  const times = ['2028-02-01T02:59:00Z', '2028-02-01T03:01:00Z', '2028-03-01T02:59:00Z', '2028-03-01T03:01:00Z']
  const transacciones = times.map(transaccionFechaDatetime => ({
    cierreEstado: '',
    transaccionFechaEpoch: 0,
    transaccionMonto: 1,
    moneda: 'CLP',
    transaccionCodigoAutorizacion: '',
    transaccionTipo: '',
    transaccionSubTipo: '',
    transaccionOrigen: '',
    transaccionFechaDatetime,
    glosa: {titulo: '', subTitulo: '', tipoMovimiento: ''},
  }))
  gateway.mockResolvedValue({jsonResponse: {data: {statusCode: '200', body: {data: {transacciones}}}}})
  const found = await fetchMovements('1', {month: 2, year: 2028})
  expect(found?.map(({transaccionFechaDatetime: time}) => time.getDate())).toEqual([1, 29])
  // Day 0 of February is 31 January and the day after the month is 1 March, so the request covers
  // both neighbouring days in full.
  expect(gateway.mock.lastCall?.[0]).toMatchObject({fechaInicio: '20280131000000', fechaFin: '20280301235959'})
})

test('a month without movements has no list', async () => {
  // The body has no transacciones key at all, which must be read as an empty list and not as a
  // failure.
  gateway.mockResolvedValue({jsonResponse: {data: {statusCode: '200', body: {data: {}}}}})
  expect(await fetchMovements('1', {month: 2, year: 2028})).toEqual([])
})

test('the months start in the year in which the wallet was opened', () => {
  // The opening time is passed in seconds, whereas getTime returns milliseconds.
  const opened = new Date(2024, 10, 5).getTime() / 1000
  const years = monthsSince(opened, new Date(2026, 2, 9))
  // Years and months run from the newest to the oldest, with months counted from 1. 2024 has all
  // twelve, although the wallet was opened in November.
  expect(years.map(({year, months}) => [year, months[0], months.length])).toEqual([
    [2026, 3, 3],
    [2025, 12, 12],
    [2024, 12, 12],
  ])
})

test('movements are grouped by day', () => {
  const at = (day: number, hour: number) =>
    movement('RETIROS PAGO OK', {transaccionFechaDatetime: new Date(2026, 2, day, hour)})
  // The two movements of 3 March are not neighbours in the input, so grouping has to go by day and
  // not by adjacency.
  const groups = groupByDay([at(3, 10), at(2, 18), at(3, 8)], new Date(2026, 2, 3))
  expect(groups.map(({movements, isToday}) => [movements.length, isToday])).toEqual([
    [2, true],
    [1, false],
  ])
})

test('refunds in process are only listed with their filter; a late response does not replace a month that was chosen later', async () => {
  const refund = movement('ABONOS AUTORIZACION -', byCard)
  const payment = movement('RETIROS PAGO OK')
  // Collects the resolve function of each request, so that the test can answer them in any order.
  const months: ((movements: WalletMovement[]) => void)[] = []
  const store = new MovementsStore(() => new Promise(resolve => months.push(resolve)))
  const loads = [store.open('1'), store.chooseMonth({month: 1, year: 2026})]
  // Both requests must have started before they are answered, or months[1] would not exist yet.
  await vi.waitFor(() => expect(months).toHaveLength(2))
  // The month chosen last is answered first. The empty answer of the first month comes afterwards
  // and must not overwrite it.
  months[1]!([refund, payment])
  months[0]!([])
  await Promise.all(loads)
  expect(store.refundsInProcess).toEqual([refund])
  expect(store.shown).toEqual([payment])

  // The same type, subtype and empty state as the refund, so that this filter selects it and
  // leaves out the payment.
  const kind = {transaccionTipo: 'ABONOS', transaccionSubTipo: 'AUTORIZACION', cierreEstado: ''}
  store.chooseFilter({idFiltro: 1, descripcionFiltro: 'Abonos', detalle: [kind]} as HistoryFilter)
  expect(store.shown).toEqual([refund])
})

test('after a failed refresh the known movements stay', async () => {
  const payment = movement('RETIROS PAGO OK')
  // Holds one answer only: the second load shifts from an empty array and gets undefined, which
  // stands for a failed request.
  const answers = [[payment]]
  const store = new MovementsStore(async () => answers.shift())
  await store.open('1')
  await store.movements.load()
  expect(store.movements).toMatchObject({hasFailed: true, value: [payment]})
})

test('a user who cancels the PIN is asked for it once, also while a payment is open', async () => {
  const order = {operation: 'gateway_egresoscca_crear', data: {cuentaId: '1'}}
  const sent = {words: '', sentAt: Date.now(), lost: 0, isTaken: true, handle: ''}
  await openPayments().keep({what: 'wallet:bank', id: 'one other', order, total: 1000, ...sent})
  // The reset also clears calls made by earlier tests, without which the count below could be
  // wrong.
  givePin.mockReset().mockResolvedValue({pinStatus: 'cancel', pin: ''})
  await new MovementsStore().open('1')
  expect(givePin).toHaveBeenCalledOnce()
})
