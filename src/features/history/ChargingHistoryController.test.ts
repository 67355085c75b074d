import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {chargingHistory} from './ChargingHistoryController'

afterEach(() => vi.unstubAllGlobals())

const charge = {transaccionId: '1', costoTotal: 2400, fechaCreacion: '2026-12-16T12:00:00Z', direccion: 'Kennedy'}

test.each([
  ['charges that the company pays do not count as spent', ['PAGADO', 'NO_COBRADO'], {}, '$2.400'],
  ['the sum is unknown without one of the costs', ['PAGADO', 'PAGADO'], {costoTotal: undefined}, '—'],
  ['the sum is unknown when a response does not say who pays', ['PAGADO', undefined], {}, '—'],
])('%s', async (_, states, odd, spent) => {
  const historialTransacciones = states.map((transaccionEstadoPago, at) => ({
    ...charge,
    ...(at > 0 && odd),
    transaccionEstadoPago,
  }))
  backEnd({ambrelinput: () => ({status_code: '200', data: {historialTransacciones}})})
  await chargingHistory().charges.load()
  const {first, second} = chargingHistory().summaryOf({name: 'diciembre', month: 12, year: 2026})
  expect([first.figure, second?.figure]).toEqual([spent, '2'])
})
