import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert, showMessage} from '@/design/dialogs'
import {replaceRoute} from '@/design/navigation'
import {signOutLocally} from '@/session/home'
import {dropUser} from '@/session/perUser'
import {PasswordRecoveryController} from './PasswordRecoveryController'

vi.mock('@/session/home', () => ({signOutLocally: vi.fn()}))

const post = vi.fn<typeof fetch>()
const answer = (data: object, userMessage = '') =>
  post.mockResolvedValueOnce(new Response(JSON.stringify({statusCode: '200', data, userMessage})))
const asked = () => post.mock.calls.map(([address]) => /ingreso.*/.exec(address as string)?.[0])

let recovery: PasswordRecoveryController

beforeEach(() => {
  // The user taps the main button of each message.
  vi.mocked(showMessage).mockImplementation(async ({onPrimary}) => {
    await onPrimary?.()
    return 'primary'
  })
  vi.stubGlobal('fetch', post)
  recovery = new PasswordRecoveryController()
})
afterEach(() => {
  recovery.dispose()
  dropUser()
  vi.clearAllMocks()
  post.mockReset()
  vi.unstubAllGlobals()
})

test('if the response has no address, the one from the sign-in stays', async () => {
  answer({codigoRespuesta: 2})
  await recovery.startPasswordRecovery('ana@correo.cl', 'Ana')
  expect(recovery.mail).toBe('ana@correo.cl')
  expect(replaceRoute).toHaveBeenLastCalledWith('/recuperar-contrasena/correo')
})

function typeNewPassword(proof: 'mail' | 'rut') {
  recovery.openNewPasswordScreen('ABC123', proof)
  recovery.typePassword('una clave nueva')
  recovery.typeRepeatedPassword('una clave nueva')
}

const said = () => vi.mocked(showAlert).mock.calls.map(([{message}]) => message)
const sentByMail = {codigoRespuesta: 2, usuario: {mail: 'ana@correo.cl'}}
const sentBySms = {codigoRespuesta: 2, usuario: {telefono: '1111'}}

test.each([
  ['mail', 1, sentByMail, 'ingreso/tokenmail', '/recuperar-contrasena/correo'],
  ['rut', 2, sentBySms, 'ingreso/tokentelefono', '/recuperar-contrasena/sms'],
] as const)('a refused code from %s is followed by a new one', async (proof, code, sent, operation, route) => {
  typeNewPassword(proof)
  answer({codigoRespuesta: code})
  answer(sent)
  await recovery.submitNewPassword()
  expect(asked()).toEqual(['ingreso/contrasena', operation])
  expect(replaceRoute).toHaveBeenLastCalledWith(route)
  expect(signOutLocally).not.toHaveBeenCalled()
})

test('too many wrong codes end the session', async () => {
  typeNewPassword('rut')
  answer({codigoRespuesta: 3})
  await recovery.submitNewPassword()
  expect(signOutLocally).toHaveBeenCalledOnce()
})

test('a password can be sent again after a refusal and after a lost response', async () => {
  vi.useFakeTimers()
  typeNewPassword('rut')
  answer({codigoRespuesta: 5}, 'Ya usaste esta contraseña. Elige otra.')
  await recovery.submitNewPassword()
  post.mockRejectedValue(new TypeError('Failed to fetch'))
  const ended = recovery.submitNewPassword()
  await vi.advanceTimersByTimeAsync(15_000)
  await ended
  expect(said()).toEqual([
    'Ya usaste esta contraseña. Elige otra.',
    expect.stringContaining('No pudimos saber si tu contraseña cambió.'),
  ])
  expect(recovery.saveEnabled).toBe(true)
  expect(signOutLocally).not.toHaveBeenCalled()
  vi.useRealTimers()
})

test.each(['in the same attempt', 'in the next attempt'])(
  'a code that is refused %s after a lost response may have been used up: the sign-in shows which password is valid',
  async when => {
    vi.useFakeTimers()
    typeNewPassword('mail')
    const submit = async () => {
      const ended = recovery.submitNewPassword()
      await vi.advanceTimersByTimeAsync(15_000)
      await ended
    }
    if (when === 'in the next attempt') {
      post.mockRejectedValue(new TypeError('Failed to fetch'))
      await submit()
      expect(replaceRoute).toHaveBeenLastCalledWith('/recuperar-contrasena/nueva')
    } else post.mockRejectedValueOnce(new TypeError('Failed to fetch'))
    answer({codigoRespuesta: 2})
    await submit()
    expect(said().at(-1)).toMatch(/No pudimos saber si tu contraseña cambió.*incorrecto.*Prueba iniciar sesión/)
    expect(replaceRoute).toHaveBeenLastCalledWith('/ingreso/contrasena')
    expect(showMessage).not.toHaveBeenCalled()
    vi.useRealTimers()
  },
)

test('a response without a phone means that the RUT belongs to another account, and keeps the session', async () => {
  recovery.typeRut('172039944')
  answer({}, 'Operación exitosa')
  await recovery.submitRecoveryRut()
  expect(vi.mocked(showMessage).mock.calls[0]![0].message).toMatch(/^El rut ingresado no corresponde/)
  expect(recovery.rutValid).toBe(false)
  expect(signOutLocally).not.toHaveBeenCalled()
})

test('while no new code can be requested, the typed password is kept and a refused code is not sent again', async () => {
  typeNewPassword('mail')
  answer({codigoRespuesta: 1})
  answer({codigoRespuesta: 1}, 'Inténtalo más tarde')
  await recovery.submitNewPassword()
  expect(recovery.saveEnabled).toBe(true)
  answer(sentByMail)
  await recovery.submitNewPassword()
  expect(asked()).toEqual(['ingreso/contrasena', 'ingreso/tokenmail', 'ingreso/tokenmail'])
  expect(replaceRoute).toHaveBeenLastCalledWith('/recuperar-contrasena/correo')
})
