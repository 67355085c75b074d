import {createHmac} from 'node:crypto'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetToRoute} from '@/design/navigation'
import {signedJsonPost, type ApiRequest} from './apiClient'
import {credentials, endVisit} from './credentials'

const request = vi.fn<typeof fetch>()
beforeEach(() => {
  vi.stubGlobal('fetch', request)
  Object.assign(credentials, {accessToken: 'token', secret: 'secret'})
})
afterEach(() => {
  vi.clearAllMocks()
  vi.unstubAllGlobals()
  Object.assign(credentials, {accessToken: '', secret: ''})
})

function call(status: number, body: unknown, options: Partial<ApiRequest> = {}) {
  request.mockResolvedValueOnce(new Response(typeof body === 'string' ? body : JSON.stringify(body), {status}))
  return signedJsonPost({baseUrl: 'http://api/', ...options}, 'x', {})
}

test.each([
  ['accepted', 200, {statusCode: '200'}, {}, {hasError: false, statusCode: 200}],
  [
    'a refusal, which the caller reads',
    200,
    {statusCode: '500'},
    {},
    {hasError: false, jsonResponse: {statusCode: '500'}},
  ],
  ['no code', 200, {}, {}, {hasError: true, statusCode: 200}],
  ['no code where there need be none', 200, {}, {mayLackCode: true}, {hasError: false}],
  ['a list', 200, '[]', {}, {hasError: true, statusCode: -1}],
  ['a bad request', 400, {error: 1}, {}, {hasError: true, statusCode: 400, jsonResponse: {error: 1}}],
  ['an ended session', 401, '', {}, {hasError: true, statusCode: 401}],
  ['a broken server', 503, '<html>', {}, {hasError: true, statusCode: 503}],
  ['the server’s own time-out', 408, '', {}, {hasError: true, statusCode: 0}],
  ['the same without a limit', 408, {}, {timeout: 0}, {hasError: true, statusCode: 408}],
])('%s', async (_, status, body, options, response) => {
  expect(await call(status, body, options)).toMatchObject(response)
})

test('the signature covers the exact text that is sent', async () => {
  request.mockResolvedValueOnce(Response.json({statusCode: '200'}))
  await signedJsonPost({baseUrl: 'http://api/'}, 'x', {nombre: 'Ñuñoa', monto: 1000})
  const [, sent] = request.mock.calls[0]!
  const firma = createHmac('sha256', 'secret')
    .update(sent?.body as string)
    .digest('hex')
  expect(sent?.headers).toMatchObject({access_token: 'token', firma})
})

test('an ended session restarts the app, unless the caller handles it or a firewall has refused the request', async () => {
  await call(401, {}, {handlesSignOut: true})
  await call(403, '<html>', {statusMeans: {403: 503}})
  expect(resetToRoute).not.toHaveBeenCalled()
  await call(401, {})
  expect(resetToRoute).toHaveBeenCalledExactlyOnceWith('/')
})

test.each([
  ['a refusal', () => new Response('{}', {status: 401})],
  ['a failure', () => Promise.reject(new TypeError('offline'))],
  ['an answer', () => Response.json({statusCode: '200', data: {access_token: 'of Ana'}})],
])('%s that arrives after the sign-out is ignored', async (_, arrive) => {
  request.mockImplementationOnce(async () => {
    endVisit()
    return arrive()
  })
  expect(await signedJsonPost({baseUrl: 'http://api/'}, 'x', {})).toMatchObject({hasError: true, jsonResponse: {}})
  expect(resetToRoute).not.toHaveBeenCalled()
})

test('a request that waits for the registration is not sent for the next user', async () => {
  credentials.registering = Promise.resolve().then(endVisit)
  await signedJsonPost({baseUrl: 'http://api/'}, 'x', {})
  credentials.registering = undefined
  expect(request).not.toHaveBeenCalled()
})
