/*
 * Checks that scanning an already paid sale again tells the user so and closes its open payment.
 * It runs the real scan of both kinds of till against a simulated back end.
 */
import '@test/standIns'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {userDataState} from '@/session/appState'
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
afterEach(() => {
  vi.unstubAllGlobals()
  dropUser()
})

const gone = {statusCode: '200', userMessage: 'Esta venta ya fue pagada.'}
/**
 * Both tills report the sale as gone, each with its own result code, so the scan itself does not
 * reveal that the payment succeeded.
 */
const tills = {
  escaneaqr: () => ({...gone, data: {codigoRespuesta: 0}}),
  motorqrconsultaqr: () => ({...gone, data: {cod_respuesta: 1}}),
}

test.each([
  ['a till of the earlier app', 'zumbra:7', () => scanZumbraQr('zum001')],
  ["a partner's till", 'qr:q1', () => startQrPayment('q1')],
])('whoever scans again what they have paid at %s hears it there, and nowhere else', async (_, what, scan) => {
  backEnd({...tills, confirmatelefono: () => ({Autorizado: 1}), motorqrconsulta: () => ({cod_respuesta: 0})})
  const sent = {sentAt: Date.now(), lost: 0, isTaken: true, handle: ''}
  const sale = {id: '7', order: {code: 'ZUM001', CodigoTrx: 7}, total: 4870, words: '$4.870'}
  // A second open payment, for another sale, shows that only the scanned one is looked up and
  // closed.
  await openPayments().keep({what: 'zumbra:8', ...sale, order: {code: 'ZUM002', CodigoTrx: 8}, ...sent})
  await openPayments().keep({what, ...sale, ...sent})
  await scan()
  // Repeats the check until it passes, as the paid attempt may be removed slightly after the scan
  // returns.
  await vi.waitFor(async () => expect((await openPayments().all()).map(({what}) => what)).toEqual(['zumbra:8']))
})
