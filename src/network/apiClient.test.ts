import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {signedJsonPost, type ApiRequest} from './apiClient'

const request = vi.fn<typeof fetch>()
beforeEach(() => void vi.stubGlobal('fetch', request))
afterEach(() => void vi.unstubAllGlobals())

function call(status: number, body: unknown, options: Partial<ApiRequest> = {}) {
  request.mockResolvedValueOnce(new Response(typeof body === 'string' ? body : JSON.stringify(body), {status}))
  return signedJsonPost({baseUrl: 'http://api/', ...options}, 'x', {})
}

const trouble = 'Ups! Tuvimos un problema con el servidor, por favor vuelve a intentarlo'
const refusal = {statusCode: '500', userMessage: 'Sin saldo'}

test.each([
  ['accepted', 200, {statusCode: '200'}, {}, {completed: true, hasError: false}],
  ['refused with words', 200, refusal, {}, {hasError: true, userErrorMessage: 'Sin saldo'}],
  ['a refusal left to the caller', 200, refusal, {acceptsAnyCode: true}, {completed: true, hasError: false}],
  ['another accepted code', 200, {statusCode: '206'}, {okCodes: [200, 206]}, {hasError: false}],
  ['no code', 200, {}, {}, {errorTechMessage: 'Error - API Con formato incorrecto', userErrorMessage: trouble}],
  ['a code that is no text', 200, {statusCode: 200}, {}, {statusCode: -1, completed: false}],
  ['a list', 200, '[]', {}, {statusCode: -1, errorTechMessage: expect.stringMatching(/^Error - Exception error /)}],
  ['a bad request', 400, {}, {}, {statusCode: 400, userErrorMessage: trouble}],
  ['an ended session', 401, '', {}, {statusCode: 401, hasError: true, userErrorMessage: ''}],
  ['a broken server', 503, '<html>', {}, {statusCode: 503, userErrorMessage: trouble}],
  ['the server’s own time-out', 408, '', {}, {statusCode: 0, wasTimeout: true, strResponse: 'timeout'}],
  ['the same without a limit', 408, {}, {timeout: 0}, {errorTechMessage: 'Error - API Con formato incorrecto'}],
])('%s', async (_, status, body, options, response) => {
  expect(await call(status, body, options)).toMatchObject(response)
})
