/*
 * Plays a user who scans a sale again whose payment was kept as open, once for each kind of till.
 * In the first scan the payment's result is still unknown, so nothing is told and both open sales
 * stay. In the second the payment has succeeded, so the user is told and that sale is dropped from
 * the open ones.
 */
import '@test/mocks'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {userDataState} from '@/session/appState'
import {tellSaleEnd} from '@/session/payments/paymentMessages'
import {openPayments} from '@/session/payments/openPayments'
import {dropUser} from '@/session/perUser'
import {startQrPayment} from './qr/startQrPayment'
import {scanZumbraQr} from './zumbra/scanZumbraQr'

const visa = {
  code: '1',
  kind: 'oneclick',
  name: 'Visa',
  lastDigits: '6623',
  favouriteSince: '',
  description: '',
} as const

beforeEach(() => userDataState.setPaymentMethods([visa]))
// Clearing the mocks resets the count of calls to `tellSaleEnd`, which each case expects to be
// exactly one.
afterEach(() => {
  vi.unstubAllGlobals()
  vi.clearAllMocks()
  dropUser()
})

const gone = {statusCode: '200', userMessage: 'Pide un código nuevo en caja.'}
/**
 * Either till answers that its code is gone, whether or not the user has paid.
 */
const tills = {
  escaneaqr: () => ({...gone, data: {codigoRespuesta: 0}}),
  motorqrconsultaqr: () => ({...gone, data: {cod_respuesta: 1}}),
}
const paid = {confirmatelefono: () => ({Autorizado: 1}), motorqrconsulta: () => ({cod_respuesta: 0})}
const running = {confirmatelefono: () => ({statusCode: '202'}), motorqrconsulta: () => ({statusCode: '206'})}

test.each([
  ['a till of the earlier app', 'zumbra:7', () => scanZumbraQr('zum001')],
  ["a partner's till", 'qr:q1', () => startQrPayment('q1')],
])(
  'a user who scans again what they have paid at %s reads so there, and home keeps what is still open',
  async (_, what, scan) => {
    backEnd({...tills, ...running})
    const sent = {sentAt: Date.now(), lost: 0, isTaken: true, handle: ''}
    const sale = {id: '7', order: {code: 'ZUM001', CodigoTrx: 7}, total: 4870, words: '$4.870'}
    // A second open sale that is not scanned. It has to outlast both scans.
    await openPayments().keep({what: 'zumbra:8', ...sale, order: {code: 'ZUM002', CodigoTrx: 8}, ...sent})
    await openPayments().keep({what, ...sale, ...sent})
    const openSales = async () => (await openPayments().all()).map(({what}) => what)
    await scan()
    expect(tellSaleEnd).not.toHaveBeenCalled()
    expect(await openSales()).toEqual(['zumbra:8', what])

    backEnd({...tills, ...paid})
    await scan()
    expect(tellSaleEnd).toHaveBeenCalledExactlyOnceWith('$4.870', true)
    expect(await openSales()).toEqual(['zumbra:8'])
  },
)
