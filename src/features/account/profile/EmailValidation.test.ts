/*
 * Checks the validation of an e-mail address from the request for a code to its confirmation,
 * against a simulated back end. Each test sets the next response, starts one request and lets the
 * fake clock run until it has ended. The checks then look at the requests made, the user's record,
 * the dialogs and routes, and the error and buttons that the page would show.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {CodeCountdown} from '@/design/notices/CodeCountdown'
import {showAlert} from '@/design/dialogs'
import {openRoute} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {backEnd} from '@test/backEnd'
import {EmailValidation} from './EmailValidation'

/**
 * Undefined stands for a lost connection.
 */
type Answer = object | undefined
/**
 * The HTTP-like status is '200' even for a refusal, so codigoRespuesta alone decides. In these
 * tests 7 accepts a request for a code and 4 accepts a code, while 1 and 2 refuse.
 */
const step = (codigoRespuesta: number, userMessage = ''): Answer => ({
  statusCode: '200',
  data: {codigoRespuesta},
  userMessage,
})

/** Response to the next request, which asks for a code or checks one. */
let answer: Answer
let asked: ReturnType<typeof backEnd>
let form: {mail: string}
let validation: EmailValidation

beforeEach(() => {
  vi.clearAllMocks()
  vi.useFakeTimers()
  // The functions read the variable at each request, so a response set later in the test still
  // counts.
  asked = backEnd({cambiarmail: () => answer, validarmail: () => answer})
  form = {mail: ' Ana.Nueva@Correo.cl '}
  validation = new EmailValidation(form)
})
afterEach(() => {
  // A resend starts a countdown that lives outside the EmailValidation object, so creating a new
  // object would not end it.
  CodeCountdown.stop()
  userDataState.forget()
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

async function say(next: Answer, ask: () => Promise<unknown>) {
  answer = next
  const ended = ask()
  // The request must be started before the clock moves and awaited afterwards. Awaiting it first
  // would hang on any timer inside it, because the fake clock stands still by itself.
  await vi.advanceTimersByTimeAsync(15_000)
  await ended
}

test('an address is validated in lower case and without spaces', async () => {
  await say(step(7), validation.startEmailValidation)
  expect(asked.to('cambiarmail')).toMatchObject([{body: {mail: 'ana.nueva@correo.cl'}}])
  expect(openRoute).toHaveBeenLastCalledWith('/validate_email')

  validation.onEmailCodeChanged('123456')
  await say(step(4), validation.confirmEmailCode)
  expect(userDataState.current.usuario).toMatchObject({mail: 'ana.nueva@correo.cl', mailValidado: 1})
})

test('a code validates the address to which it was sent, also when the form has changed', async () => {
  await say(step(7), validation.startEmailValidation)
  form.mail = 'otra@correo.cl'
  await say(step(7), validation.resendEmailCode)
  expect(asked.to('cambiarmail').at(-1)?.body).toEqual({mail: 'ana.nueva@correo.cl'})
  // The code is empty here, since nothing was typed. confirmEmailCode does not check the length,
  // so the response decides.
  await say(step(4), validation.confirmEmailCode)
  expect(userDataState.current.usuario.mail).toBe('ana.nueva@correo.cl')
  expect(form.mail).toBe('otra@correo.cl')
})

test.each([
  [
    'an address of somebody else',
    step(2, 'Este correo pertenece a otra cuenta.'),
    'Este correo pertenece a otra cuenta.',
  ],
  ['a lost connection', undefined, 'No pudimos saber si el código se envió.'],
])('%s is shown, and the page for the code does not open', async (_, said, message) => {
  await say(said, validation.startEmailValidation)
  expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({message: expect.stringContaining(message)}))
  expect(openRoute).not.toHaveBeenCalled()
})

test('the user reads why a code was refused, and needs a new one after too many attempts', async () => {
  validation.onEmailCodeChanged('123456')
  await say(undefined, validation.confirmEmailCode)
  expect(validation.error).toContain('No pudimos saber si tu correo quedó validado.')
  // Refusal 1 leaves the buttons as typing set them, so the user can correct the code.
  await say(step(1, 'El código es incorrecto.'), validation.confirmEmailCode)
  expect(validation).toMatchObject({error: 'El código es incorrecto.', buttons: {canConfirm: true}})

  // Refusal 2 turns off confirming although six digits are still in the field.
  await say(step(2, 'Demasiados intentos.'), validation.confirmEmailCode)
  expect(validation.buttons).toEqual({canResend: true, canConfirm: false})
  // The countdown calls this with an unchanged code when it ends.
  validation.onCountdown(0)
  expect(validation.error).toBe('Demasiados intentos.')
  await say(step(7), validation.resendEmailCode)
  // The three attempts to confirm went to validarmail, so the resend is the single request here.
  expect(asked.to('cambiarmail')).toHaveLength(1)
  expect(validation.error).toBe('')
})

test('after a new code was sent, the field is empty, and "Confirmar" disabled until six digits are typed', async () => {
  validation.onEmailCodeChanged('123456')
  await say(step(7), validation.resendEmailCode)
  expect(validation).toMatchObject({code: '', buttons: {canResend: false, canConfirm: false}})
  validation.onCountdown(90)
  // A tick before the end, here at 90 seconds, does not free the resend button.
  expect(validation.buttons.canResend).toBe(false)
  validation.onCountdown(0)
  expect(validation.buttons).toEqual({canResend: true, canConfirm: false})
  validation.onEmailCodeChanged('654321')
  expect(validation.buttons.canConfirm).toBe(true)
})
