import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {liveServer} from '@test/liveServer'
import {selfServiceAdapter} from './selfServiceAdapter'

afterEach(() => void vi.unstubAllGlobals().useRealTimers())

const order = {company: 'ORVELCOMBUSTIBLE', body: {}, pump: '16000105', eventId: 'visit-1', pesos: 20_000}
const sent = {sentAt: 1, lost: 1, isTaken: false, handle: ''}
const sale = {what: 'venta:1', id: '1', order, total: 20_000, words: '', ...sent}

/** Returns the adapter's evidence for a state of the pump, or for a pump that does not respond. */
async function ask(idEstado?: string) {
  vi.useFakeTimers()
  const pump = {idSurtidor: 5, idProducto: 5, idTransaccion: '1', monto: 15_000, precio: 1250, idEstacion: 60_001}
  const data = {estadoSurtidor: {...pump, idEstado, tipoOrigen: 'COMBUSTIBLE_AUTOSERVICIO'}}
  liveServer(() => idEstado && {statusCode: '200', data})
  const asked = (selfServiceAdapter.ask as (question: typeof sale) => Promise<object>)(sale)
  await vi.runAllTimersAsync()
  return asked
}

test('once the tank is full the history proves the payment, because the pump has forgotten it', async () => {
  backEnd({transaccionesconsultadetalle: () => ({transaccion: {CodigoTx: '1'}})})
  expect(await ask()).toMatchObject({kind: 'paid', receipt: {idTransaccion: '1'}})
})

test.each([
  ['AUTORIZADO', {kind: 'paid', total: 15_000}],
  ['CARGANDO', {kind: 'paid', total: 15_000}],
  ['VENTA_PENDIENTE_DE_PAGO', {kind: 'nothing', isUnpaid: true}],
  ['DISPONIBLE', {kind: 'nothing', isUnpaid: true}],
])('until the tank is full the state of the pump decides: %s', async (idEstado, evidence) => {
  backEnd({transaccionesconsultadetalle: () => ({statusCode: '404'})})
  expect(await ask(idEstado)).toMatchObject(evidence)
})

test('a pump that does not respond may be filling the tank: nothing shows that the sale is not paid', async () => {
  backEnd({transaccionesconsultadetalle: () => ({statusCode: '404'})})
  expect(await ask()).toEqual({kind: 'nothing'})
})
