/*
 * Checks what the rating requests send and how their answers are read. A stubbed `fetch` records
 * each request in `sent` and returns the body that the test prepared with `answerWith`. That call
 * has to come before the request. The list and the credentials are set anew for each test.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {computeHmacHex} from '@/network/crypto'
import {credentials} from '@/network/credentials'
import {getRatingSurvey, getReviewDate, sendRating} from './ratingApi'

const purchase = {codigoTx: 'tx 1', codigoEmpresa: 'TINDRA', tipoOrigen: 'TINDRA', fechaTx: '1767225600000'}

let sent: {url: string; headers: Record<string, string>; body?: string}[]

/**
 * A string is returned as it stands, which allows a body that is not JSON.
 */
function answerWith(body: unknown, status = 200) {
  vi.stubGlobal('fetch', async (url: string, request: {headers: Record<string, string>; body?: string}) => {
    sent.push({url, headers: request.headers, body: request.body})
    return new Response(typeof body === 'string' ? body : JSON.stringify(body), {status})
  })
}

beforeEach(() => {
  sent = []
  Object.assign(credentials, {accessToken: 'token', secret: 'secret'})
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  Object.assign(credentials, {accessToken: '', secret: ''})
})

test('the questions of a grade are sorted by their `order` as text, and unknown types do no harm', async () => {
  // The spaces around 'ESTRELLA' are trimmed before the type is looked up.
  const sections = [
    {order: '2', tipo: 'OPCIONES', opciones: [{texto: 'Rapidez'}]},
    {order: '1', tipo: ' ESTRELLA '},
    {order: '10', tipo: 'VIDEO'},
  ]
  answerWith({data: {codigoEmpresa: 'TINDRA', tipo: 'TINDRA', secciones: sections, accion: {id: 'REGALO'}}})
  // The accent, the spaces and the "&" look different in a URL and in JSON, so a signature over
  // the wrong form would not match.
  const survey = await getRatingSurvey({...purchase, codigoEmpresa: 'CAFÉ & CO'}, 3)
  expect(survey?.questions.map(({order, tipo}) => [order, tipo])).toEqual([
    ['1', 'stars'],
    ['10', 'unknown'],
    ['2', 'options'],
  ])
  expect(survey?.action).toBe('none')
  // The signature covers the query as a JSON object, although it is sent in the URL.
  const query = {codigoEmpresa: 'CAFÉ & CO', tipo: 'TINDRA', nota: '3'}
  expect(Object.fromEntries(new URL(sent[0]!.url).searchParams)).toEqual(query)
  expect(sent[0]!.headers.firma).toBe(computeHmacHex('secret', JSON.stringify(query)))
})

// A date made of digits is sent as a number, other text as 0.
test.each([
  ['1767225600000', 1767225600000],
  ['abc', 0],
])('a rating of a purchase at %s', async (fechaTx, expected) => {
  answerWith({statusCode: '200', data: {}})
  const answers = {grade: 4, options: ['Rapidez'], comment: 'Bien'}
  expect(await sendRating({...purchase, fechaTx}, 'categoriesCase', answers)).toMatchObject({kind: 'answer'})
  // Compared as text, so the order of the keys counts too.
  expect(sent[0]!.body).toBe(
    `{"codigoTx":"tx 1","codigoEmpresa":"TINDRA","fechaTx":${expected},"nota":4,"opcion":["Rapidez"],` +
      '"comentario":"Bien","tipo":"categories_case","tipoOrigen":"TINDRA"}',
  )
})

test.each([
  ['refuses', {statusCode: '404'}, 200],
  ['fails', {data: {}}, 503],
  ['answers with a page', '<html>', 200],
])('a rating is not taken for saved when the back end %s', async (_, body, status) => {
  // The fake clock lets the 15 seconds below pass at once.
  vi.useFakeTimers()
  answerWith(body, status)
  // This `sent` is the pending result and hides the shared list of requests.
  const sent = sendRating(purchase, 'defaultCase', {grade: 4})
  await vi.advanceTimersByTimeAsync(15_000)
  expect((await sent).kind).not.toBe('answer')
})

test('an unreadable `codigoRespuesta` does not allow to ask for a review', async () => {
  // 'SI' is not a whole number, so the answer is unusable despite its status code of 200.
  answerWith({statusCode: '200', data: {codigoRespuesta: 'SI'}})
  expect(await getReviewDate()).toBeUndefined()
})
