/*
 * Checks sendSignedPost and its two wrappers against a replaced fetch, so signing, time limits and
 * the judging of answers run as in the app and only the network is simulated. Each test queues an
 * answer, makes a call, then compares the returned response with the dialog or the route change
 * that the person would notice. The credentials are one shared object that the hooks fill and
 * empty around each test. The later tests end the visit during a call, to show that its outcome
 * then touches nobody.
 */
import {createHmac} from 'node:crypto'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert} from '../design/dialogs'
import {resetToRoute} from '../design/navigation'
import {credentials, endVisit} from './credentials'
import {postPersonasJson, sendAsyncRequest, sendSignedPost} from './signedPost'

const request = vi.fn<typeof fetch>()
/**
 * Queues one answer for the next request only. A string goes out as it stands, which lets a test
 * send a body that is not JSON.
 */
const answer = (status: number, body: unknown) =>
  request.mockResolvedValueOnce(new Response(typeof body === 'string' ? body : JSON.stringify(body), {status}))

beforeEach(() => {
  vi.stubGlobal('fetch', request)
  Object.assign(credentials, {accessToken: 'token', secret: 'secret'})
})
afterEach(() => {
  // The dialog and navigation mocks are shared by all tests here, so their recorded calls must go,
  // or checks such as "called once" would count earlier tests too.
  vi.clearAllMocks()
  vi.unstubAllGlobals()
  Object.assign(credentials, {accessToken: '', secret: ''})
})

test('the signature covers the exact text that leaves', async () => {
  answer(200, {statusCode: '200'})
  await sendSignedPost('ingreso/x', {nombre: 'Ñuñoa', monto: 1000})
  const [, sent] = request.mock.calls[0]!
  // The expected signature is computed from the very string handed to fetch, not from the object.
  // The letters outside ASCII make a difference in encoding between the signed and the sent text
  // show up.
  const firma = createHmac('sha256', 'secret')
    .update(sent?.body as string)
    .digest('hex')
  expect(sent?.headers).toMatchObject({access_token: 'token', firma})
})

const general = 'Error inesperado, compruebe su conexión a internet'
// Columns: case, HTTP status, body, the expected part of the response, and the dialog's message,
// where undefined means that no dialog may appear. Status -1 marks the cases that end as an
// exception although an HTTP answer arrived.
test.each([
  ['accepted, whatever the HTTP status', 201, {statusCode: '200'}, {hasError: false, statusCode: 201}, undefined],
  [
    'refused with words',
    200,
    {statusCode: '500', userMessage: 'Sin saldo'},
    {hasError: true, statusCode: 200},
    'Sin saldo',
  ],
  ['refused without words', 200, {statusCode: '500'}, {hasError: true, statusCode: 200}, general],
  ['a bad request', 400, {}, {statusCode: -1}, 'Ups! Tuvimos un problema, por favor vuelve a intentarlo'],
  ['a broken server', 502, '<html>', {hasError: true, statusCode: 502}, general],
  ['no code in the body', 200, {}, {hasError: true, statusCode: -1}, general],
  ['a code that is no text', 200, {statusCode: 200}, {hasError: true, statusCode: -1}, general],
  ['no object', 200, '[]', {hasError: true, statusCode: -1}, general],
])('%s', async (_, status, body, response, message) => {
  answer(status, body)
  expect(await sendSignedPost('ingreso/x', {})).toMatchObject(response)
  if (message === undefined) expect(showAlert).not.toHaveBeenCalled()
  else expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({title: 'Tuvimos un problema', message}))
})

test('a late answer is a time-out, told as such unless the caller tells it', async () => {
  vi.useFakeTimers()
  // Stays pending until the request's own signal aborts it, as a real fetch does, so only the time
  // limit can end these calls.
  const never = (_: unknown, init?: RequestInit) =>
    new Promise<Response>((_resolve, reject) => init?.signal?.addEventListener('abort', () => reject(new Error())))
  request.mockImplementationOnce(never).mockImplementationOnce(never)
  const calls = [sendSignedPost('a', {}), sendSignedPost('b', {}, {checkStatus: false})]
  // Exactly the default limit of 30 seconds, which neither call overrides.
  await vi.advanceTimersByTimeAsync(30_000)
  vi.useRealTimers()
  for (const response of await Promise.all(calls)) {
    expect(response).toMatchObject({hasError: true, statusCode: 0, strResponse: 'timeout'})
  }
  // Two calls timed out, but the one with checkStatus false leaves telling the person to its
  // caller.
  expect(showAlert).toHaveBeenCalledTimes(1)
  expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({message: 'Tiempo agotado'}))
})

test('an ended session leads back to the start without a dialog', async () => {
  answer(401, {})
  expect(await sendSignedPost('ingreso/x', {})).toMatchObject({hasError: true, statusCode: 401})
  expect(resetToRoute).toHaveBeenCalledWith('/')
  expect(showAlert).not.toHaveBeenCalled()
})

test.each([
  ['accepted', () => answer(200, {statusCode: '200', data: {}}), 'success'],
  ['refused', () => answer(200, {statusCode: '500', data: {}}), 'error'],
  ['without a connection', () => request.mockRejectedValueOnce(new TypeError('offline')), 'error'],
])('%s: a caller who does not wait hears exactly once', async (_, happen, heard) => {
  happen()
  const verdicts: string[] = []
  sendAsyncRequest(
    'x',
    {},
    '',
    () => verdicts.push('error'),
    () => verdicts.push('success'),
  )
  // sendAsyncRequest returns nothing to await, so the list is polled. Comparing the whole list
  // also fails when both callbacks have run.
  await vi.waitFor(() => expect(verdicts).toEqual([heard]))
})

test.each([
  ['a refusal', () => new Response('{}', {status: 401})],
  ['a failure', () => Promise.reject(new TypeError('offline'))],
  ['an answer', () => Response.json({statusCode: '200', data: {access_token: 'of Ana'}})],
])('%s that comes after its person has left disturbs nobody', async (_, arrive) => {
  request.mockImplementationOnce(async () => {
    // The visit ends after the request has left and before its answer arrives.
    endVisit()
    return arrive()
  })
  expect(await sendSignedPost('ingreso/x', {})).toMatchObject({hasError: true, jsonResponse: {}})
  expect(showAlert).not.toHaveBeenCalled()
  expect(resetToRoute).not.toHaveBeenCalled()
})

test('a call that waits for the phone to register is not sent for whoever signs in then', async () => {
  // The visit ends at the moment the registration settles, while the call is still waiting for it.
  credentials.registering = Promise.resolve().then(endVisit)
  await sendSignedPost('ingreso/x', {})
  // The hooks reset only the token and the secret, so this field has to be cleared here.
  credentials.registering = undefined
  expect(request).not.toHaveBeenCalled()
})

test('what a failed call brought can still be read', async () => {
  answer(400, {userMessage: 'Venta cerrada'})
  expect(await postPersonasJson('venta', {})).toMatchObject({
    hasError: true,
    statusCode: -1,
    jsonResponse: {userMessage: 'Venta cerrada'},
  })
})
