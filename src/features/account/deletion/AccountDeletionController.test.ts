/*
 * Runs the deletion form against replaced navigation, alerts, analytics and back end, and reads
 * each result from the calls these have recorded. The first two tests answer requests through
 * `backEnd`. The last one stubs `fetch` itself, because it needs requests that fail without a
 * response.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {openRoute, resetToRoute} from '@/design/navigation'
import {firebaseGenericTag} from '@/platform/analytics'
import {backEnd} from '@test/backEnd'
import {AccountDeletionController} from './AccountDeletionController'

let deletion: AccountDeletionController
beforeEach(() => {
  vi.clearAllMocks()
  // A new form for each test, so that no text or unknown result is carried over. The reason and
  // comment are therefore empty in the bodies expected below.
  deletion = new AccountDeletionController()
})
afterEach(() => {
  vi.unstubAllGlobals()
  // Fake timers left on would stall a later test that waits for real time.
  vi.useRealTimers()
})

test('the first code opens the next page, a repeated one and a call do not', async () => {
  const asked = backEnd({usuarioeliminar: () => ({codigoRespuesta: 4})})
  await deletion.sendDeletionCode()
  expect(openRoute).toHaveBeenCalledWith('/perfil/eliminar-cuenta/codigo')
  await deletion.sendDeletionCode({isResend: true})
  await deletion.sendDeletionCode({channel: 'llamada'})
  expect(asked.to('usuarioeliminar').at(-1)?.body).toEqual({tipoMensaje: 'llamada'})
  // Three requests give two alerts, because the first one opens the page instead.
  expect(vi.mocked(showAlert).mock.calls.map(([{title}]) => title)).toEqual(['¡Reenviado!', 'Te estamos llamando'])
  expect(openRoute).toHaveBeenCalledTimes(1)
})

// Each row holds the response code, the page it opens, the page's params and the logged event.
// Code 1 opens no page, so that one alert is expected instead.
test.each([
  [4, '/perfil/cuenta-eliminada', undefined, 'eliminacion_OTP_ok'],
  [
    3,
    '/perfil/cuenta-no-eliminada',
    {message: expect.stringContaining('Eres cliente de Orvel Pay'), canCall: true},
    'eliminacion_otp_nok_billetera',
  ],
  [5, '/perfil/cuenta-no-eliminada', {message: 'Motivo', canCall: false}, 'eliminacion_otp_nok_billetera'],
  [1, undefined, undefined, 'eliminacion_OTP_nok'],
])('the response %i to a code', async (code, route, params, event) => {
  const asked = backEnd({usuarioeliminarconfirma: () => ({codigoRespuesta: code, descripcionRespuesta: 'Motivo'})})
  await deletion.submitDeletionCode('123456')
  const body = {otp: '123456', motivoEliminacion: '', comentarioEliminacion: ''}
  expect(asked.to('usuarioeliminarconfirma')).toMatchObject([{body}])
  // `resetToRoute` also closes the account's pages. Below the farewell page they would request deleted data, and the
  // refusal would end the session.
  const opened = vi.mocked(code === 4 ? resetToRoute : openRoute)
  expect(opened.mock.calls).toEqual(route ? [params ? [route, params] : [route]] : [])
  expect(showAlert).toHaveBeenCalledTimes(route ? 0 : 1)
  expect(firebaseGenericTag).toHaveBeenCalledWith(event, expect.anything())
})

test('a deletion without a response counts as done when the session has ended, at once or after another attempt', async () => {
  vi.useFakeTimers()
  // With 1, the second request already gets the 401. With 20, a whole submission can end without a
  // response, and the form must remember this for the next one.
  for (const silentFor of [1, 20]) {
    vi.clearAllMocks()
    let calls = 0
    vi.stubGlobal('fetch', async () => {
      if (++calls <= silentFor) throw new TypeError('Failed to fetch')
      return new Response('{}', {status: 401})
    })
    // Submits again as a user would, until the farewell page opens, but at most five times.
    for (let tries = 0; tries < 5 && !vi.mocked(resetToRoute).mock.calls.length; tries++) {
      const ended = deletion.submitDeletionCode('123456')
      await vi.advanceTimersByTimeAsync(15_000)
      await ended
    }
    expect(resetToRoute).toHaveBeenCalledExactlyOnceWith('/perfil/cuenta-eliminada')
  }
})
