/*
 * Checks what storeApiSend returns and what the person is told, with fetch replaced by queued
 * answers. The table covers failures that end in a dialog, and the last test covers the ended
 * session, which restarts the module instead.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showConfirm} from '../design/dialogs'
import {storeApiSend} from './storeApi'

const request = vi.fn<typeof fetch>()
beforeEach(() => void vi.stubGlobal('fetch', request))
afterEach(() => {
  vi.unstubAllGlobals()
  vi.clearAllMocks()
})

const tryAgain = 'Por favor vuelve a intentarlo'
// Columns: case, HTTP status, body and the message shown, where undefined means success without a
// dialog. "Refused inside" has an accepted outer code, so only the check of the inner one can find
// it.
test.each([
  ['accepted', 200, {statusCode: '200', data: {statusCode: '200'}}, undefined],
  ['refused inside', 200, {statusCode: '200', data: {statusCode: '500', userMessage: 'Sin stock'}}, 'Sin stock'],
  ['refused outside', 200, {statusCode: '500'}, tryAgain],
  ['a bad request', 400, {userMessage: 'falta la tienda'}, 'Ups! Tuvimos un problema, falta la tienda'],
  ['a broken server', 502, {}, tryAgain],
  ['no code', 200, {}, tryAgain],
])('%s: %i %j tells the person "%s"', async (_, status, body, message) => {
  request.mockResolvedValueOnce(Response.json(body, {status}))
  const {hasError} = await storeApiSend({}, {}, 'getOrder')
  expect(hasError).toBe(message !== undefined)
  if (message === undefined) expect(showConfirm).not.toHaveBeenCalled()
  else expect(showConfirm).toHaveBeenCalledWith(expect.objectContaining({message, primaryLabel: 'ENTENDIDO'}))
})

test('an ended session begins the module anew, without a dialog', async () => {
  // The empty body is no obstacle: from status 400 on, a body that can't be parsed counts as an
  // empty object.
  request.mockResolvedValueOnce(new Response('', {status: 401}))
  const restart = vi.fn()
  expect(await storeApiSend({restart}, {}, 'getOrder')).toMatchObject({needResetToken: true, needRestart: true})
  expect(restart).toHaveBeenCalledTimes(1)
  expect(showConfirm).not.toHaveBeenCalled()
})
