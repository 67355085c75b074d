import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetToRoute} from '@/design/navigation'
import {paths} from '@/network/endpoints'
import {dropUser} from '../perUser'
import {payOnce} from './payment'
import {nameOfSale, saleAdapter} from './saleAdapter'

type Answer = [status: number, body: object] | 'lost'

const takenUnder = (numeroProceso: unknown): Answer => [
  200,
  {statusCode: '200', data: {codigoRespuesta: 3, numeroProceso}},
]
const taken = takenUnder(700)
const working: Answer = [202, {statusCode: '202', userMessage: 'Confirmando tu compra'}]
const closed = (estadoCierre: string): Answer => [
  200,
  {statusCode: '200', userMessage: 'Listo', data: {estadoCierre, codigoEmpresa: 'X', idTransaccion: 'sale-1'}},
]

/** HTTP methods of the requests for orders and states that the back end has received. */
let heard: string[] = []
/** Sales in the user's history, and its response for any other sale. */
let history: string[] = []
let noPurchase: object = {statusCode: '404'}

function answer(...answers: Answer[]) {
  heard = []
  vi.stubGlobal('fetch', async (url: string, {method = '', body}: RequestInit) => {
    if (url.endsWith(paths.transactionDetail)) {
      const isKnown = history.some(id => (body as string).includes(id))
      return new Response(
        JSON.stringify(isKnown ? {statusCode: '200', data: {transaccion: {CodigoTx: '1'}}} : noPurchase),
      )
    }
    heard.push(method)
    const next = answers.length > 1 ? answers.shift()! : answers[0]!
    if (next === 'lost') throw new TypeError('Failed to fetch')
    return new Response(JSON.stringify(next[1]), {status: next[0]})
  })
}

async function pay() {
  const outcome = payOnce(saleAdapter, {
    what: nameOfSale('sale-1'),
    id: 'sale-1',
    order: {company: 'X', body: {}},
    total: 1000,
    words: '$1.000',
    price: 'fixed',
  })
  await vi.runAllTimersAsync()
  return outcome
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  history = []
  dropUser()
})

test.each([700, '700'])(
  'a payment is followed under %j until it is closed, and told with the last word',
  async number => {
    answer(takenUnder(number), working, working, closed('OK'))
    expect(await pay()).toMatchObject({kind: 'paid', receipt: {idTransaccion: 'sale-1', message: 'Listo'}})
    expect(heard).toEqual(['POST', 'GET', 'GET', 'GET'])
  },
)

const refusal = (message: string, code?: string) => ({kind: 'refused', refusal: code ? {message, code} : {message}})
const said = (statusCode: string, data?: object): Answer => [200, {statusCode, userMessage: 'Sin cupo', data}]

test.each<[string, Answer, object, string[]]>([
  ['a plain refusal', said('409'), refusal('Sin cupo', '409'), ['POST']],
  ['the message of a failed server', said('500'), {kind: 'paid'}, ['POST', 'POST', 'GET']],
  [
    'a code other than that of an accepted order',
    said('200', {codigoRespuesta: 1}),
    refusal('Sin cupo', '200'),
    ['POST'],
  ],
  [
    'an accepted order without a process number',
    said('200', {codigoRespuesta: 3}),
    {kind: 'paid'},
    ['POST', 'POST', 'GET'],
  ],
  ['a response without a code', said('200', {}), {kind: 'paid'}, ['POST', 'POST', 'GET']],
  ['a failed gateway', [502, {}], {kind: 'paid'}, ['POST', 'POST', 'GET']],
  ['no response', 'lost', {kind: 'paid'}, ['POST', 'POST', 'GET']],
])('the response to an order is %s', async (_, first, outcome, expected) => {
  answer(first, taken, closed('OK'))
  expect(await pay()).toMatchObject(outcome)
  expect(heard).toEqual(expected)
})

test.each<[string, Answer, object]>([
  ['a refused sale', closed('NOK'), refusal('Listo')],
  [
    'a paid sale without further data',
    [200, {statusCode: '200', data: {estadoCierre: 'OK'}}],
    {kind: 'paid', receipt: {codigoEmpresa: 'X', idTransaccion: 'sale-1'}},
  ],
  ['a refused sale with another status code', said('409', {estadoCierre: 'NOK'}), refusal('Sin cupo')],
  ['a sale in process', working, {kind: 'running'}],
  ['a state that the app does not know', closed('EN_REVISION'), {kind: 'running'}],
  ['a message of a failed server', said('500'), {kind: 'running'}],
])('the response to a request for the state is %s', async (_, told, outcome) => {
  answer(taken, told)
  expect(await pay()).toMatchObject(outcome)
})

test('a back end that does not accept orders receives only a few', async () => {
  answer(said('500'))
  expect(await pay()).toMatchObject({kind: 'running'})
  expect(heard.length).toBeLessThan(25)
})

test('a refused session restarts the app once, and no further request is sent', async () => {
  answer(taken, [401, {}])
  expect(await pay()).toMatchObject({kind: 'running'})
  expect(heard).toEqual(['POST', 'GET'])
  expect(resetToRoute).toHaveBeenCalledOnce()
})

test('an offline payment is not shown as failed; the next attempt requests its state first', async () => {
  answer(taken, 'lost')
  expect(await pay()).toMatchObject({kind: 'running'})
  // After a refusal the user may pay with another method.
  answer(closed('NOK'), taken, closed('OK'))
  expect(await pay()).toMatchObject({kind: 'paid'})
  expect(heard).toEqual(['GET', 'POST', 'GET'])
})

test.each([{}, {transaccion: null}, {transaccion: {}}])(
  'a refusal stays a refusal when the history returns %j',
  async data => {
    answer(said('409'))
    noPurchase = {statusCode: '200', data}
    expect(await pay()).toEqual(refusal('Sin cupo', '409'))
  },
)

test('a refused sale that the history contains is paid: perhaps with another card', async () => {
  answer(said('200', {codigoRespuesta: 0}))
  history = ['sale-1']
  expect(await pay()).toMatchObject({kind: 'paid', receipt: {codigoEmpresa: 'X', idTransaccion: 'sale-1'}})
})
