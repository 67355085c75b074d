/*
 * Checks the month's summary card, from a made-up answer of the back end to the finished figures.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {chargingHistory} from './ChargingHistoryController'

afterEach(() => vi.unstubAllGlobals())

const charge = {transaccionId: '1', costoTotal: 2400, fechaCreacion: '2026-12-16T12:00:00Z', direccion: 'Kennedy'}

// Each case changes only the second charge. In the first one 2400 + 60 gives `$2.460`.
test.each([
  ['the sum contains what the list shows, also a charge that the company pays', {costoTotal: 60}, ['$2.460', '2']],
  ['the sum is unknown without one of the costs', {costoTotal: undefined}, ['—', '2']],
  ['sum and number are unknown if a charge can’t be read', {transaccionId: undefined}, ['—', '—']],
])('%s', async (_, second, figures) => {
  // `second` is spread last, so an undefined value replaces the field of `charge`.
  const paidByCompany = {...charge, transaccionEstadoPago: 'NO_COBRADO', ...second}
  const historialTransacciones = [{...charge, transaccionEstadoPago: 'PAGADO'}, paidByCompany]
  backEnd({ambrelinput: () => ({status_code: '200', data: {historialTransacciones}})})
  await chargingHistory().charges.load()
  // The month has to match `fechaCreacion`, or the charges would not be counted.
  const summary = chargingHistory().summaryOf({name: 'diciembre', month: 12, year: 2026})
  expect([summary.first.figure, summary.second?.figure]).toEqual(figures)
})
