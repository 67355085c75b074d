import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {CodeCountdown} from '../../../design/notices/CodeCountdown'
import {showMessage} from '../../../design/dialogs'
import {openRoute} from '../../../design/navigation'
import {sendSignedPost} from '../../../network/signedPost'
import {userDataState} from '../../../session/appState'
import {EmailValidation} from './EmailValidation'

vi.mock('../../../network/signedPost', () => ({sendSignedPost: vi.fn()}))

const post = vi.mocked(sendSignedPost)
const answer = (jsonResponse: object, hasError = false) =>
  post.mockResolvedValueOnce({hasError, statusCode: 200, strResponse: '', jsonResponse: {...jsonResponse}})
const step = (codigoRespuesta: number, userMessage = '') => ({statusCode: '200', data: {codigoRespuesta}, userMessage})

let form: {mail: string; validatedMail: string | undefined}
let validation: EmailValidation

beforeEach(() => {
  vi.clearAllMocks()
  form = {mail: ' Ana.Nueva@Correo.cl ', validatedMail: undefined}
  validation = new EmailValidation(form)
})
afterEach(() => {
  CodeCountdown.stop()
  userDataState.forget()
})

test('an address is proved as it is written, without blanks and capitals', async () => {
  answer(step(7))
  await validation.startEmailValidation()
  expect(post.mock.lastCall?.[1]).toEqual({mail: 'ana.nueva@correo.cl'})
  expect(openRoute).toHaveBeenLastCalledWith('/validate_email')

  validation.onEmailCodeChanged('123456')
  answer(step(4))
  await validation.confirmEmailCode()
  expect(userDataState.current.usuario).toMatchObject({mail: 'ana.nueva@correo.cl', mailValidado: 1})
  expect(form).toEqual({mail: 'ana.nueva@correo.cl', validatedMail: 'ana.nueva@correo.cl'})
})

test('a code proves the address to which it went, whatever stands in the form by now', async () => {
  answer(step(7))
  await validation.startEmailValidation()
  form.mail = 'otra@correo.cl'
  answer(step(7))
  validation.resendEmailCode()
  expect(post.mock.lastCall?.[1]).toEqual({mail: 'ana.nueva@correo.cl'})
  answer(step(4))
  await validation.confirmEmailCode()
  expect(userDataState.current.usuario.mail).toBe('ana.nueva@correo.cl')
  expect(form).toEqual({mail: 'otra@correo.cl', validatedMail: 'ana.nueva@correo.cl'})
})

test.each([
  [
    'an address of somebody else',
    step(2, 'Este correo pertenece a otra cuenta.'),
    false,
    'Este correo pertenece a otra cuenta.',
  ],
  ['a lost connection', {}, true, 'Ha ocurrido un error, intente nuevamente'],
  [
    'a failure that says too much',
    {statusCode: '500', userMessage: 'NullPointer'},
    false,
    'Ha ocurrido un error, intente nuevamente',
  ],
])('%s is told, and no code is asked for', async (_, response, hasError, message) => {
  answer(response, hasError)
  await validation.startEmailValidation()
  expect(showMessage).toHaveBeenCalledWith({message, primaryLabel: 'Entendido'})
  expect(openRoute).not.toHaveBeenCalled()
})

test('who has to sign in again is told nothing else', async () => {
  post.mockResolvedValueOnce({hasError: true, statusCode: 401, strResponse: '', jsonResponse: {}})
  await validation.startEmailValidation()
  expect(showMessage).not.toHaveBeenCalled()
  expect(openRoute).not.toHaveBeenCalled()
})

test('a refused code is explained; too many of them stop the person until they type again', async () => {
  validation.onEmailCodeChanged('123456')
  answer(step(1, 'El código es incorrecto.'))
  await validation.confirmEmailCode()
  expect(validation).toMatchObject({error: 'El código es incorrecto.', buttons: {canConfirm: true}})

  answer(step(2, 'Demasiados intentos.'))
  await validation.confirmEmailCode()
  expect(validation.buttons).toEqual({canResend: false, canConfirm: false})
  // Another code would only be sent from the profile.
  validation.resendEmailCode()
  expect(post).toHaveBeenCalledTimes(2)

  // The end of the countdown changes no code, a person does.
  validation.onCountdown(0)
  expect(validation.error).toBe('Demasiados intentos.')
  validation.onEmailCodeChanged('12345')
  expect(validation.error).toBe('')

  validation.resetEmailCode()
  expect(validation).toMatchObject({code: '', error: '', buttons: {canResend: true, canConfirm: false}})
})

test('after a new code was sent, confirming waits for six digits or for the end of the countdown', async () => {
  validation.onEmailCodeChanged('123456')
  answer(step(7))
  validation.resendEmailCode()
  expect(validation.buttons).toEqual({canResend: false, canConfirm: false})
  validation.onCountdown(90)
  expect(validation.buttons.canConfirm).toBe(false)
  validation.onCountdown(0)
  expect(validation.buttons).toEqual({canResend: true, canConfirm: true})
  validation.onEmailCodeChanged('12345')
  expect(validation.buttons.canConfirm).toBe(false)
})
