import '@test/mocks'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {openRoute, openRoutes, untilStack} from '@/design/navigation'
import {tellPumpWaits, tellSaleEnd} from '@/session/payments/earlierPayment'
import {openPayments} from '@/session/payments/openPayments'
import {dropUser} from '@/session/perUser'
import {hearOfSales} from './hearOfSales'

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
  'whoever closed the app while they paid at %s hears at the next start how it ended',
  async (_, what, answers, isPaid) => {
    backEnd(answers)
    await openPayments().keep(attempt(what, {company: 'X', CodigoTrx: 1}))
    // Home is reached twice before the answer comes.
    await Promise.all([hearOfSales(), hearOfSales()])
    expect(tellSaleEnd).toHaveBeenCalledExactlyOnceWith('$5.000', isPaid)
    expect(await openPayments().all()).toEqual([])
  },
)

const openScanner = () => {
  const scanner = [...home, {name: 'page', key: '2'}]
  vi.mocked(openRoutes).mockReturnValueOnce(scanner).mockReturnValueOnce(scanner)
}

test('what is being scanned or paid meanwhile is told there; home speaks once nothing lies over it', async () => {
  backEnd({motorqrconsulta: () => ({cod_respuesta: 0})})
  await openPayments().keep(attempt('qr:1', {company: 'X'}))
  // The scanner opens before the answer comes, and is closed again.
  openScanner()
  await hearOfSales()
  expect(tellSaleEnd).toHaveBeenCalledExactlyOnceWith('$5.000', true)

  await openPayments().keep(attempt('qr:2', {company: 'X'}))
  openScanner()
  vi.mocked(untilStack)
    .mockImplementationOnce(async () => {})
    .mockImplementationOnce(() => openPayments().end(() => true))
  await hearOfSales()
  expect(tellSaleEnd).toHaveBeenCalledOnce()
})

test('a pump that was paid waits, and the message leads to what is to be done there', async () => {
  const closing = {estadoCierre: 'OK'}
  backEnd({venta: () => closing, transaccionesconsultadetalle: () => undefined})
  vi.mocked(tellPumpWaits).mockResolvedValueOnce(true)
  await openPayments().keep(attempt('venta:1', {company: 'X', pump: '16000105'}, '700'))
  await hearOfSales()
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/combustible/listo')
  expect(tellSaleEnd).not.toHaveBeenCalled()
})
