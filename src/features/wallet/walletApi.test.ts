/*
 * Runs `askGateway` and `fetchWalletHome` for real, while the network request, the PIN prompt and
 * the takeover of a session are mocked. Each test sets the raw response of `walletGatewayRequest`
 * and checks which kind of answer comes out: a result, a refusal, or a lost response whose outcome
 * is unknown. The two tables send many of the same responses through twice, first as plain
 * requests and then as payment orders with `follows`, where more of them count as lost.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {silence, said, gatewayRefusal} from '@test/walletAnswers'
import {done} from '@/network/operation'
import {walletGatewayRequest, type ApiResult} from '@/network/wallet'
import {getSavedPinOrRequest} from '@/features/pin'
import {takeOverPendingSession} from '@/session/keys/walletSession'
import {whole} from '@/values/records'
import {askGateway, fetchWalletHome, sessionClosed} from './walletApi'

// Vitest moves `vi.mock` above the imports, so `walletApi` already loads with these replacements.
vi.mock('@/network/wallet', () => ({walletGatewayRequest: vi.fn(async () => ({jsonResponse: {}}))}))
// Hands back the PIN it is given, and "271828" when the caller passes none, so that a test can
// tell a typed PIN from a saved one.
vi.mock('@/features/pin', () => ({
  getSavedPinOrRequest: vi.fn(async (typed = '271828') => ({pinStatus: 'valid', pin: typed})),
}))
// With `false` there is no newer session on this phone, and a "404" from the wallet is final.
vi.mock('@/session/keys/walletSession', () => ({takeOverPendingSession: vi.fn(async () => false)}))

// This clears the recorded calls but keeps responses set with `mockResolvedValue`, so a test that
// depends on the response has to set its own.
beforeEach(vi.clearAllMocks)

test('without a PIN nothing is sent to the wallet', async () => {
  // An empty PIN makes `askGateway` return before it sends the request.
  vi.mocked(getSavedPinOrRequest).mockResolvedValueOnce({pinStatus: 'cancel', pin: ''})
  expect(await askGateway('gateway_mensajes_crear', {}, done)).toMatchObject({kind: 'refused', isCancelled: true})
  expect(walletGatewayRequest).not.toHaveBeenCalled()
})

test('requests for a payment use the PIN that the user has typed for it', async () => {
  await askGateway('gateway_mensajes_crear', {}, done)
  await askGateway('gateway_mensajes_consultar', {}, done, {pin: '314159', timeout: 4})
  // The third argument holds the options. The typed PIN arrives as `sessionPin`, and other options
  // such as `timeout` pass through unchanged.
  expect(vi.mocked(walletGatewayRequest).mock.calls.map(([, , options]) => options)).toEqual([
    {sessionPin: '271828', showLoading: false},
    {sessionPin: '314159', showLoading: false, timeout: 4},
  ])
})

test('a session is closed when the wallet says so, unless this phone has a newer one', async () => {
  // The code is inside `data` and the HTTP status is 200, so it counts as the wallet's own word
  // about the session.
  const refusal = {hasError: true, statusCode: 200, jsonResponse: {data: {statusCode: '404'}}}
  vi.mocked(walletGatewayRequest).mockResolvedValue(refusal as never)
  expect(await fetchWalletHome()).toBe('closed')
  expect(walletGatewayRequest).toHaveBeenCalledTimes(1)
  vi.mocked(takeOverPendingSession).mockResolvedValueOnce(true)
  expect(await fetchWalletHome()).toBe('closed')
  // One request from the first call and two from the second: after the takeover `askGateway`
  // repeats the operation, gets "404" again, and the mock is back to `false`, which ends the
  // recursion.
  expect(walletGatewayRequest).toHaveBeenCalledTimes(3)
})

// In all three the refusal comes from outside the wallet, by the HTTP status or by a code next to
// `data`, so no takeover is tried.
test.each([
  ['HTTP 404', {hasError: true, statusCode: 404, jsonResponse: {statusCode: '404', data: {statusCode: '404'}}}],
  ['HTTP 404 with words', {hasError: true, statusCode: 404, jsonResponse: {statusCode: '404', userMessage: 'No'}}],
  ['a gateway’s code 404', {hasError: true, statusCode: 200, jsonResponse: {statusCode: '404'}}],
])('%s does not close the session', async (_, response) => {
  vi.mocked(walletGatewayRequest).mockResolvedValue(response)
  expect(await fetchWalletHome()).not.toBe('closed')
  expect(takeOverPendingSession).not.toHaveBeenCalled()
})

test('the wallet session stays when the user has to sign in to the app again', async () => {
  vi.mocked(walletGatewayRequest).mockResolvedValue({hasError: true, statusCode: 401, jsonResponse: {}} as never)
  expect(await fetchWalletHome()).toBe('unanswered')
})

/**
 * HTTP 200 with a code outside `data`: the gateway itself has refused, and the wallet has not
 * answered.
 */
const doorShut = {...silence, statusCode: 200, jsonResponse: {statusCode: '400', userMessage: 'No'}}

// The expected objects list only the fields that matter, as `toMatchObject` ignores the others.
// For code "500" the message decides: with one it is a refusal, without one the outcome is
// unknown. Where `httpStatus` is given, it takes precedence over `statusCode`, hence 400 and not
// -1.
test.each([
  ['a result', said('200', 7), {kind: 'answer', data: 7}],
  ['a result that can not be read', said('200', 'siete'), {kind: 'lost'}],
  ['a refusal inside', said('400', undefined, 'No'), {kind: 'refused', code: '400', message: 'No'}],
  ['a failure with a reason', said('500', undefined, 'No'), {kind: 'refused', message: 'No'}],
  ['a failure without one', said('500'), {kind: 'lost'}],
  ['an outdated PIN', gatewayRefusal('403'), {kind: 'refused', code: '403'}],
  ['a session that was closed', gatewayRefusal('404'), {kind: 'refused', code: sessionClosed}],
  ['a refusal by the gateway', doorShut, {kind: 'refused', code: '400', message: 'No'}],
  ['a gateway that has failed', gatewayRefusal('500'), {kind: 'lost'}],
  ['a busy gateway', {...silence, statusCode: 429}, {kind: 'refused', message: expect.any(String), status: 429}],
  ['a gateway that rejects the request', {...silence, statusCode: -1, httpStatus: 400}, {kind: 'refused', status: 400}],
  ['no connection', {...silence, statusCode: -1}, {kind: 'lost', status: -1}],
  ['no response', silence, {kind: 'lost', status: 408}],
  [
    'a result one level deeper',
    {...silence, hasError: false, jsonResponse: {data: {data: {statusCode: '200', data: 7}}}},
    {kind: 'answer', data: 7},
  ],
])('reads %s', async (_, answer, told) => {
  vi.mocked(walletGatewayRequest).mockResolvedValue(answer)
  // `whole` throws for "siete", and `askGateway` catches that and returns a lost answer.
  expect(await askGateway('gateway_mensajes_crear', {}, data => whole(data))).toMatchObject(told)
})

/**
 * Builds an error whose code is inside `data`. With the default HTTP status 200 it passes for a
 * response of the wallet, with 500 for one of the gateway.
 */
const failed = (code: string, statusCode = 200): ApiResult => ({
  hasError: true,
  statusCode,
  jsonResponse: {data: {statusCode: code, userMessage: 'Tuvimos un problema'}},
})

// An order may only count as refused when it was surely not carried out. So "504" and "202" are
// lost in spite of their messages, and "400" inside `data` is lost when the request has failed,
// but a refusal when it arrives as a regular response.
test.each<[string, ApiResult, string]>([
  ['a failed gateway with a message', failed('500'), 'lost'],
  ['a failed server with a message', failed('500', 500), 'lost'],
  ['a gateway that reports a refusal', failed('400'), 'lost'],
  ['an operation that has failed', said('504', undefined, 'Tuvimos un problema'), 'lost'],
  ['another code for success', said('202', undefined, 'En proceso'), 'lost'],
  ['a failure that means a refusal', said('500', undefined, 'No'), 'refused'],
  ['a refusal', said('400', undefined, 'No'), 'refused'],
  ['an outdated PIN', gatewayRefusal('403'), 'refused'],
  ['a refusal by the gateway', doorShut, 'refused'],
])('as the response to an order, %s counts as %s', async (_, answer, kind) => {
  vi.mocked(walletGatewayRequest).mockResolvedValue(answer)
  // Makes "500" with a message a refusal for this order. Other codes that begin with 5 stay lost.
  const follows = {refusals: ['500']}
  expect(await askGateway('gateway_egresoscca_crear', {}, done, {follows})).toMatchObject({kind})
})
