/*
 * Runs `startTransferPayment` against a scripted payment engine and checks which page ends the
 * payment, how many calls were made and under how many transaction ids. The network, the PIN and
 * the messages are mocked, while the payment routine, its adapter and the stores do their real
 * work. `engine` queues the answers, `pay` runs the fake clock until the payment ends, and
 * `opened` lists the pages. `calls` and `ids` are shared by the helpers and emptied before each
 * test.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {openRoute, replaceRoute} from '@/design/navigation'
import {OrvelToastController} from '@/design/toast'
import {signedJsonPost} from '@/network/apiClient'
import {dropUser} from '@/session/perUser'
import {authoriseMethod} from '@/features/payments'
import {showRemittancesHome} from '../openRemittances'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'
import {continueToCheckout} from './continueToCheckout'
import {startTransferPayment, type TransferCheckout} from './startTransferPayment'

vi.mock('@/design/toast', () => ({OrvelToastController: {showClosable: vi.fn()}}))
vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
// The user has an open wallet from the start, so `transferMethod` finds a method at once and
// `continueToCheckout` does not turn off to the activation page.
vi.mock('@/session/appState', () => ({
  userDataState: {current: {formasDePago: [{kind: 'wallet'}], usuario: {estadoBilletera: 'open'}}},
}))
vi.mock('@/session/paymentMethods/fetchPaymentMethods', () => ({fetchPaymentMethods: vi.fn()}))
vi.mock('@/features/payments', () => ({authoriseMethod: vi.fn()}))
vi.mock('../openRemittances', () => ({showRemittancesHome: vi.fn(), reloadMovements: vi.fn()}))
vi.mock('../MessagePage', () => ({showProblem: vi.fn(), showRemittancesMessage: vi.fn()}))

const checkout = {
  simulation: {simulacion_id: 's-1', monto: '50.000', monto_recibe: '190'},
  recipient: {destinatario_id: 'rosa', datos_formulario: {personales: [], direccion: [], bancario: []}},
  option: {formulario_destinatario: {PERSONAL: [], DIRECCION: [], BANCARIO: []}, sla_label: 'Hoy'},
} as unknown as TransferCheckout

type Call = {tipoTransaccion: string; body: {transaccion_id: string}}
let calls: string[] = []
/**
 * A set, so that its size tells whether the calls shared one transaction id. A second id would
 * mean that a second payment could exist.
 */
const ids = new Set<string>()

/** The engine's responses, one for each call. A number is the status of a lost response. */
function engine(...answers: (string | number)[]) {
  vi.mocked(signedJsonPost).mockImplementation((_request, _path, call) => {
    const {tipoTransaccion, body} = call as Call
    // Other requests get status 0; they are not counted and do not use up an answer.
    if (!tipoTransaccion.startsWith('remesas_motorpago')) return Promise.resolve({statusCode: 0} as never)
    calls.push(tipoTransaccion.replace('remesas_motorpago_', ''))
    ids.add(body.transaccion_id)
    // Once the queue is empty the answer is 0, a lost response. `engine()` without arguments
    // therefore loses every response.
    const answer = answers.shift() ?? 0
    const content = {code: answer, user_message: 'Título', user_message_sub: 'Texto'}
    const data = answer === '404' ? {status_code: answer} : {status_code: '200', data: content}
    // A number becomes the HTTP status itself, whereas a text is a code inside a response with
    // status 200.
    const statusCode = typeof answer === 'number' ? answer : 200
    return Promise.resolve({statusCode, jsonResponse: {statusCode: '200', data}} as never)
  })
}

/**
 * The payment waits on timers between its questions. It has to be started first, then the fake
 * clock is run, and only then is it awaited; awaiting it straight away would never finish.
 */
async function pay(payment = checkout) {
  const end = startTransferPayment(payment, sendMoney())
  await vi.runAllTimersAsync()
  await end
}

beforeEach(() => {
  vi.useFakeTimers()
  calls = []
  ids.clear()
  vi.mocked(authoriseMethod).mockResolvedValue({wallet: {} as never})
})
afterEach(() => {
  vi.useRealTimers()
  // Clears what is kept for the user, such as the quote and an unfinished payment. Since the tests
  // pay the same recipient, a payment left undecided by one would otherwise be taken up by the
  // next.
  dropUser()
  vi.clearAllMocks()
})

/**
 * Pages from `replaceRoute` come before those from `openRoute`, whatever their order in time, so
 * the list suits tests that expect a single page.
 */
const opened = () => [replaceRoute, openRoute].flatMap(open => vi.mocked(open).mock.calls.map(([name]) => name))

// The first answer belongs to the order and the rest to the questions about its result. In `['',
// '004', '001']` the order is sent, the first question finds it undecided and the second finds it
// accepted: three calls. A payment that stays undecided takes four, the order and three questions.
test.each([
  ['accepted', ['', '001'], '/remesas/envio-exitoso', 2],
  ['accepted after a while', ['', '004', '001'], '/remesas/envio-exitoso', 3],
  ['accepted, though the first answer was lost', [0, '001'], '/remesas/envio-exitoso', 2],
  ['rejected', ['', '002'], '/remesas/envio-con-problema', 2],
  ['too little money', ['', '003'], '/remesas/saldo-insuficiente', 2],
  ['not decided in time', ['', '004', '004', '004'], '/remesas/envio-en-proceso', 4],
  ['a code that nobody knows is no success', ['', '', '009', ''], '/remesas/envio-en-proceso', 4],
])('%s', async (_, answers, page, count) => {
  engine(...answers)
  await pay()
  expect(opened()).toEqual([page])
  expect(calls).toHaveLength(count)
  expect(ids.size).toBe(1)
})

test('the page for an unknown result shows the latest message of the back end', async () => {
  engine('', '004', '004', '004')
  await pay()
  expect(replaceRoute).toHaveBeenCalledExactlyOnceWith('/remesas/envio-en-proceso', {message: 'Título'})
})

// The second attempt has a new simulation but the same recipient. It must ask about the first
// payment instead of sending an order; the answer "001" shows that the money did go through, so
// the user lands on the movements.
test('after lost responses the payment is not reported as failed, and another attempt never pays twice', async () => {
  engine()
  await pay()
  expect(opened()).toEqual(['/remesas/envio-en-proceso'])
  // `ids` is deliberately not emptied here: its size of 1 at the end proves that the second
  // attempt asked under the first payment's id.
  calls = []

  // A new price for the same transfer, while the first payment may have succeeded.
  engine('001')
  await pay({...checkout, simulation: {...checkout.simulation, simulacion_id: 's-2'}})
  expect(showRemittancesHome).toHaveBeenCalledExactlyOnceWith(1)
  expect(calls).toEqual(['get'])
  expect(ids.size).toBe(1)
})

test('nothing is sent without the PIN', async () => {
  vi.mocked(authoriseMethod).mockResolvedValue(undefined)
  engine()
  await pay()
  expect(calls).toEqual([])
})

// The last column is the number of orders expected. A new simulation id alone does not stop the
// payment, but a change in either amount does.
test.each([
  ['the same price', {}, 1],
  ['another total', {monto: '51.000'}, 0],
  ['less for the recipient', {monto_recibe: '189'}, 0],
])('a quote that is new since the tap, with %s', async (_, changes, sent) => {
  engine('001', '001')
  const simulation = {...checkout.simulation, simulacion_id: 's-2', ...changes}
  // Stands for a refresh that finished while the PIN was being typed: the flow holds simulation
  // "s-2" while the checkout still shows "s-1".
  sendMoney().quote = {kind: 'completed', simulation, at: Date.now()}
  await pay()
  const orders = vi
    .mocked(signedJsonPost)
    .mock.calls.filter(([, , call]) => /inicio/.test(String(call.tipoTransaccion)))
  expect(orders.map(([, , call]) => (call.body as {simulacion_id: string}).simulacion_id)).toEqual(
    Array(sent).fill('s-2'),
  )
  // Either an order goes out or the warning appears, never both: one order means no toast, and no
  // order means one.
  expect(OrvelToastController.showClosable).toHaveBeenCalledTimes(1 - sent)
})

test.each([
  ['PER', '/remesas/pago'],
  ['COL', '/remesas/simulador'],
])('with a price for Peru, choosing a recipient in %s opens %s', async (country, page) => {
  // Only the destination key is filled in, which is enough for the record to serve as an option in
  // the store and as the recipient.
  const at = (id: string) => ({pais_destino_modalidad_destino_moneda_destino: id}) as never
  remittances().setOptions([at('PER'), at('COL')])
  sendMoney().selectDestination(at('PER'))
  sendMoney().quote = {kind: 'completed', simulation: checkout.simulation, at: Date.now()}
  await continueToCheckout(at(country), sendMoney())
  expect(opened()).toEqual([page])
})
