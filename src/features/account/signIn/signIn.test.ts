/*
 * Runs the two controllers of the sign-in without their screens, against a back end whose
 * responses each test sets by endpoint. The tests look at what the user would notice: the message
 * in the alert, whether a page opens, the attempts left and the password that stays in the field.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {openRoute} from '@/design/navigation'
import {dropUser} from '@/session/perUser'
import {backEnd} from '@test/backEnd'
import {PasswordSignInController} from './PasswordSignInController'
import {PhoneSignInController} from './PhoneSignInController'

// Alerts are counted by these tests, so calls left over from an earlier test would make them fail.
afterEach(() => {
  dropUser()
  vi.clearAllMocks()
  vi.unstubAllGlobals()
})

/**
 * Nine digits make the number complete, and only then does typePhone store it as the phoneNumber
 * that is sent.
 */
const typedNumber = () => {
  const signIn = new PhoneSignInController()
  signIn.typePhone('911111111')
  return signIn
}

// Code 2 means that a code was sent, but without a token it can't be checked, so the outcome is
// told as unknown. Code 1 is a plain refusal, so the message says that sending failed.
test.each([
  ['without the token that checks it', {codigoRespuesta: 2}, 'No pudimos saber si el código se envió.'],
  ['refused without a reason', {codigoRespuesta: 1}, 'No pudimos enviarte el código.'],
])(
  'after a response for a code %s the user reads a message, and stays on the page for the number',
  async (_, data, message) => {
    backEnd({telefono: () => data})
    await typedNumber().sendFirstSignInCode()
    expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({message: expect.stringContaining(message)}))
    expect(openRoute).not.toHaveBeenCalled()
  },
)

// Only 3 and 4 count as a right code, so 2 is a refusal even though the request itself succeeded.
test('a wrong code that is refused without a reason is not reported as a connection problem', async () => {
  backEnd({smstelefono: () => ({codigoRespuesta: 2, intentosRestantes: 4})})
  const signIn = typedNumber()
  await signIn.checkSignInCode('000000')
  expect(showAlert).toHaveBeenCalledWith(
    expect.objectContaining({message: 'Revisa lo que ingresaste e inténtalo de nuevo.'}),
  )
  // The count from the response replaces the initial 10.
  expect(signIn.remainingAttempts).toBe(4)
})

// The rows follow the choice of message: a given reason is shown as it is, a code without a reason
// gets the general advice to check the input, and a response with neither is not treated as being
// about the password.
test.each([
  ['refused with a reason', {codigoRespuesta: 1}, 'Tu contraseña no es correcta.', 'Tu contraseña no es correcta.'],
  ['refused without a reason', {codigoRespuesta: 1}, '', 'Revisa lo que ingresaste e inténtalo de nuevo.'],
  ['answered without a code and a reason', {}, '', 'Error inesperado, compruebe su conexión a internet'],
])('a password that is %s is sent once, and kept', async (_, data, userMessage, message) => {
  const asked = backEnd({token: () => ({statusCode: '200', data, userMessage})})
  const signIn = new PasswordSignInController()
  signIn.typePassword('Orvel2024')
  await signIn.submitPasswordSignIn()
  expect(showAlert).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({message}))
  expect(asked.to('token')).toHaveLength(1)
  // The field is emptied only after a successful sign-in, so the user can correct a typing
  // mistake.
  expect(signIn.password).toBe('Orvel2024')
})
