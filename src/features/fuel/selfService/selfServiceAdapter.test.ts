import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {selfServiceAdapter} from './selfServiceAdapter'

afterEach(() => void vi.unstubAllGlobals().useRealTimers())

class DeadLine {
  close() {}
}

test('whoever asks again once their tank is full hears that they have paid: the pump knows nothing of it any more', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', DeadLine)
  backEnd({transaccionesconsultadetalle: () => ({transaccion: {CodigoTx: '1'}})})
  const order = {company: 'ORVELCOMBUSTIBLE', body: {}, pump: '16000105', eventId: 'visit-1', pesos: 20_000}
  const sale = {
    what: 'venta:1',
    id: '1',
    order,
    total: 20_000,
    words: '',
    sentAt: 1,
    lost: 1,
    isTaken: false,
    handle: '',
  }
  const asked = (selfServiceAdapter.ask as (question: typeof sale) => Promise<object>)(sale)
  await vi.runAllTimersAsync()
  expect(await asked).toMatchObject({kind: 'paid', receipt: {idTransaccion: '1'}})
})
