import {beforeEach, expect, test, vi} from 'vitest'
import {showAlert} from '../../../design/dialogs'
import {openRoute} from '../../../design/navigation'
import {sendSignedPost} from '../../../network/signedPost'
import {firebaseGenericTag} from '../../../platform/analytics'
import {AccountDeletionController} from './AccountDeletionController'

vi.mock('../../../network/signedPost', () => ({sendSignedPost: vi.fn()}))

const post = vi.mocked(sendSignedPost)
const answer = (codigoRespuesta: number, descripcionRespuesta?: string) =>
  post.mockResolvedValueOnce({
    hasError: false,
    statusCode: 200,
    strResponse: '',
    jsonResponse: {statusCode: '200', data: {codigoRespuesta, descripcionRespuesta}},
  })

let deletion: AccountDeletionController
beforeEach(() => {
  vi.clearAllMocks()
  deletion = new AccountDeletionController()
})

test('a first code leads on; a repeated one and a call stay where they are', async () => {
  answer(4)
  await deletion.sendDeletionCode()
  expect(openRoute).toHaveBeenCalledWith('/perfil/eliminar-cuenta/codigo')
  answer(4)
  await deletion.sendDeletionCode({isResend: true})
  answer(4)
  await deletion.sendDeletionCode({channel: 'llamada'})
  expect(post.mock.lastCall?.[1]).toEqual({tipoMensaje: 'llamada'})
  expect(vi.mocked(showAlert).mock.calls.map(([{title}]) => title)).toEqual(['¡Reenviado!', 'Te estamos llamando'])
  expect(openRoute).toHaveBeenCalledTimes(1)
})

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
])('the answer %i to a code', async (code, route, params, event) => {
  answer(code, 'Motivo')
  await deletion.submitDeletionCode('123456')
  expect(post.mock.lastCall?.[1]).toEqual({otp: '123456', motivoEliminacion: '', comentarioEliminacion: ''})
  expect(vi.mocked(openRoute).mock.calls).toEqual(route ? [params ? [route, params] : [route]] : [])
  expect(showAlert).toHaveBeenCalledTimes(route ? 0 : 1)
  expect(firebaseGenericTag).toHaveBeenCalledWith(event, expect.anything())
})
