import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {chargingHistory} from './ChargingHistoryController'

afterEach(() => vi.unstubAllGlobals())

const charge = {transaccionId: '1', costoTotal: 2400, fechaCreacion: '2026-12-16T12:00:00Z', direccion: 'Kennedy'}

test.each([
  ['the sum contains what the list shows, also a charge that the company pays', 60, '$2.460'],
  ['the sum is unknown without one of the costs', undefined, '—'],
])('%s', async (_, costoTotal, spent) => {
  const paidByCompany = {...charge, transaccionEstadoPago: 'NO_COBRADO', costoTotal}
  const historialTransacciones = [{...charge, transaccionEstadoPago: 'PAGADO'}, paidByCompany]
  backEnd({ambrelinput: () => ({status_code: '200', data: {historialTransacciones}})})
  await chargingHistory().charges.load()
  const {first, second} = chargingHistory().summaryOf({name: 'diciembre', month: 12, year: 2026})
  expect([first.figure, second?.figure]).toEqual([spent, '2'])
})
