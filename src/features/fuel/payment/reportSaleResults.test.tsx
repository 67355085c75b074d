import '@test/mocks'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {fetchPages} from '@/design/fetchPages'
import {openRoute, openRoutes, untilStack} from '@/design/navigation'
import {tellPumpWaits, tellSaleEnd} from '@/session/payments/paymentMessages'
import {openPayments} from '@/session/payments/openPayments'
import {dropUser} from '@/session/perUser'
import {reportSaleResults} from './reportSaleResults'

const home = [{name: '/hq', key: '1'}]

beforeEach(() => void vi.mocked(openRoutes).mockReturnValue(home))
afterEach(() => {
  vi.unstubAllGlobals()
  vi.mocked(tellSaleEnd).mockClear()
  dropUser()
})

const attempt = (what: string, order: object, handle = '') => {
  const sent = {sentAt: Date.now(), lost: 0, isTaken: true, handle}
  return {what, id: '1', order, total: 5000, words: '$5.000', ...sent}
}

test.each([
  ['a pump', 'venta:1', {transaccionesconsultadetalle: () => ({transaccion: {CodigoTx: '1'}})}, true],
  [
    'the island',
    'isla:1',
    {apporvelpagoinput: () => ({status_code: '200', data: {estado_cierre: 'CERRADA_OK'}})},
    true,
  ],
  ["a partner's till", 'qr:1', {motorqrconsulta: () => ({cod_respuesta: 0})}, true],
  ['a till of the earlier app', 'zumbra:1', {confirmatelefono: () => ({Autorizado: 2})}, false],
])(
  'after closing the app during a payment at %s, the next start tells how it ended',
  async (_, what, answers, isPaid) => {
    backEnd(answers)
    await openPayments().keep(attempt(what, {company: 'X', CodigoTrx: 1}))
    // Home is reached twice before the response comes.
    await Promise.all([reportSaleResults(), reportSaleResults()])
    expect(tellSaleEnd).toHaveBeenCalledExactlyOnceWith('$5.000', isPaid)
    expect(await openPayments().all()).toEqual([])
  },
)

test('when one of two cards has paid a sale, home says so once, without naming a card', async () => {
  backEnd({transaccionesconsultadetalle: () => ({transaccion: {CodigoTx: '1'}})})
  const sent = {isTaken: false, lost: 1, rivalSentAt: Date.now() - 60_000}
  await openPayments().keep({...attempt('venta:1', {company: 'X'}), ...sent})
  await reportSaleResults()
  await reportSaleResults()
  expect(tellSaleEnd).toHaveBeenCalledExactlyOnceWith('Pagaste una sola vez', true)
})

const answered = () => new Promise<void>(resolve => backEnd({motorqrconsulta: () => (resolve(), {cod_respuesta: 0})}))

test('while the scanner or another page covers home, the result of a sale is not shown; it follows afterwards', async () => {
  const scanner = [...home, {name: 'page', key: '2'}]
  vi.mocked(untilStack)
    .mockImplementationOnce(async () => {})
    .mockImplementationOnce(async () => {
      expect(tellSaleEnd).not.toHaveBeenCalled()
      vi.mocked(openRoutes).mockReturnValue(home)
    })
  await openPayments().keep(attempt('qr:1', {company: 'X'}))
  const asked = answered()
  const heard = reportSaleResults()
  // The scanner opens before the response comes, and is closed again.
  await asked
  vi.mocked(openRoutes).mockReturnValue(scanner)
  await heard
  expect(tellSaleEnd).toHaveBeenCalledExactlyOnceWith('$5.000', true)
  expect(openRoutes()).toBe(home)
})

test('home shows no result between the end of a scan and the page that it opens', async () => {
  await openPayments().keep(attempt('qr:1', {company: 'X'}))
  const asked = answered()
  const heard = reportSaleResults()
  await asked
  let open = () => {}
  void fetchPages(() => new Promise<void>(resolve => (open = resolve)))
  await new Promise(resolve => setTimeout(resolve, 20))
  expect(tellSaleEnd).not.toHaveBeenCalled()
  // Looking up the scanned sale has already told the user the result.
  await openPayments().end(() => true)
  open()
  await heard
  expect(tellSaleEnd).not.toHaveBeenCalled()
})

test('the message about a paid pump leads to the instructions for refuelling', async () => {
  const closing = {estadoCierre: 'OK'}
  backEnd({venta: () => closing, transaccionesconsultadetalle: () => undefined})
  vi.mocked(tellPumpWaits).mockResolvedValueOnce(true)
  await openPayments().keep(attempt('venta:1', {company: 'X', pump: '16000105'}, '700'))
  await reportSaleResults()
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/combustible/listo', {id: '1'})
  expect(tellSaleEnd).not.toHaveBeenCalled()
})

test.each([
  [{Tipo: 2, MontoAjuste: 4000}, 0, '$5.000. Te devolvimos $4.000'],
  [{Tipo: 1, MontoAjuste: 4000}, 4000, '$5.000. Tienes un vuelto de $4.000 por cobrar'],
  [undefined, 0, '$5.000'],
])('the message about a refuelling that has ended names the change: %o', async (DataVuelto, Vuelto, words) => {
  const sale = {codigoTx: '1', codigoEmpresa: 'X', FechaTrx: '2026-05-04T10:00:00Z', DataVuelto, Vuelto}
  backEnd({venta: () => ({estadoCierre: 'OK'}), transaccionesconsultadetalle: () => ({transaccion: sale})})
  await openPayments().keep(attempt('venta:1', {company: 'X', pump: '16000105'}, '700'))
  await reportSaleResults()
  expect(tellSaleEnd).toHaveBeenCalledExactlyOnceWith(words, true)
})
