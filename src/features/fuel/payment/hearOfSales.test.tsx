import '@test/standIns'
import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {tellSaleEnd} from '@/session/payments/earlierPayment'
import {openPayments} from '@/session/payments/openPayments'
import {dropUser} from '@/session/perUser'
import {hearOfSales} from './hearOfSales'

afterEach(() => {
  vi.unstubAllGlobals()
  vi.mocked(tellSaleEnd).mockClear()
  dropUser()
})

test.each([
  ['a pump', 'venta:1', {transaccionesconsultadetalle: () => ({})}, true],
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
    const order = {company: 'X', CodigoTrx: 1}
    const sent = {sentAt: Date.now(), lost: 0, isTaken: true, handle: ''}
    await openPayments().keep({what, id: '1', order, total: 5000, words: '$5.000', ...sent})
    // Home is reached twice before the answer comes.
    await Promise.all([hearOfSales(), hearOfSales()])
    expect(tellSaleEnd).toHaveBeenCalledExactlyOnceWith('$5.000', isPaid)
    expect(await openPayments().all()).toEqual([])
  },
)
