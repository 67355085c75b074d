import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {chargingHistory} from './ChargingHistoryController'

afterEach(() => vi.unstubAllGlobals())

test('what the company pays is among the charges, and none of what the person has spent', async () => {
  const charge = {transaccionId: '1', costoTotal: 2400, fechaCreacion: '2026-12-16T12:00:00Z', direccion: 'Kennedy'}
  const historialTransacciones = ['PAGADO', 'NO_COBRADO'].map(transaccionEstadoPago => ({
    ...charge,
    transaccionEstadoPago,
  }))
  backEnd({ambrelinput: () => ({status_code: '200', data: {historialTransacciones}})})
  await chargingHistory().charges.load()
  const {first, second} = chargingHistory().summaryOf({name: 'diciembre', month: 12, year: 2026})
  expect([first.figure, second?.figure]).toEqual(['$2.400', '2'])
})
