/*
 * Runs `paySale` against scripted responses and a fake clock, so that polling takes no real time.
 * `answer` sets the responses and empties the log of request methods, and the tests compare that
 * log with the outcome. The process number of a sale outlives a single call, which is why the user
 * is dropped after each test.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {dropUser} from '../perUser'
import {paySale} from './paySale'

vi.mock('../../design/dialogs', () => ({}))
vi.mock('../../design/navigation', () => ({}))
vi.mock('../../design/waiting', () => ({}))

type Answer = [status: number, body: object] | 'lost'

const taken: Answer = [200, {statusCode: '200', data: {codigoRespuesta: 3, numeroProceso: 700}}]
const working: Answer = [202, {statusCode: '202', userMessage: 'Confirmando tu compra'}]
const closed = (estadoCierre: string): Answer => [
  200,
  {statusCode: '200', userMessage: 'Listo', data: {estadoCierre, codigoEmpresa: 'X', idTransaccion: 'sale-1'}},
]

/** The calls that the back end has heard, in short. */
let heard: string[] = []

function answer(...answers: Answer[]) {
  heard = []
  vi.stubGlobal('fetch', async (url: string, {method = ''}: RequestInit) => {
    heard.push(method)
    // The last answer stays in place and serves all further requests, however often the payment is
    // polled.
    const next = answers.length > 1 ? answers.shift()! : answers[0]!
    if (next === 'lost') throw new TypeError('Failed to fetch')
    return new Response(JSON.stringify(next[1]), {status: next[0]})
  })
}

async function pay() {
  const outcome = paySale({id: 'sale-1', body: {}})
  // Has to run before the outcome is awaited: its waits end only when the fake clock moves.
  await vi.runAllTimersAsync()
  return outcome
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  dropUser()
})

test('a payment is followed under its number until it is closed', async () => {
  answer(taken, working, working, closed('OK'))
  expect(await pay()).toMatchObject({kind: 'paid', receipt: {idTransaccion: 'sale-1'}})
  expect(heard).toEqual(['POST', 'GET', 'GET', 'GET'])
})

test('an order whose answer was lost is asked for under the same sale, and is no failure', async () => {
  answer('lost', taken, closed('OK'))
  expect(await pay()).toMatchObject({kind: 'paid'})
  // The lost answer left no process number, so asking means posting the same sale id again.
  expect(heard).toEqual(['POST', 'POST', 'GET'])
})

test('without a line nobody says that it has failed; the next try asks for the same payment first', async () => {
  answer(taken, 'lost')
  expect(await pay()).toEqual({kind: 'running'})
  answer(closed('NOK'))
  expect(await pay()).toMatchObject({kind: 'refused', refusal: {message: 'Listo', isAtOnce: false}})
  // Number 700 from the first try is still kept, so this one starts with a GET.
  expect(heard).toEqual(['GET'])
  // Only now may it be paid in another way.
  answer(taken, closed('OK'))
  expect(await pay()).toMatchObject({kind: 'paid'})
  // The `NOK` closing deleted the number, so a new order is posted.
  expect(heard).toEqual(['POST', 'GET'])
})
