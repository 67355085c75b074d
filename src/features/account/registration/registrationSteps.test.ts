/*
 * Tests the RUT step and the creation of the account against a simulated back end. The controller
 * and the steps are real, while the session, the device registration and the recovery are mocks.
 * Each test fills the shared form, sets the responses, runs a step and looks at requests, routes
 * or messages.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showMessage} from '@/design/dialogs'
import {replaceRoute} from '@/design/navigation'
import {openStartScreen, signOutLocally} from '@/session/home'
import {registerDevice} from '@/session/keys/registerDevice'
import {backEnd} from '@test/backEnd'
import {recoverAccount} from '../recovery/account/startAccountRecovery'
import {registration, type TermsDocument} from './RegistrationController'
import {openRegistrationFromSignIn} from './openRegistration'
import {submitCreateAccount, submitRut} from './registrationSteps'

// Vitest hoists vi.mock above the imports, so registrationSteps already receives these mocks when
// it loads.
vi.mock('@/session/home', () => ({openStartScreen: vi.fn(), signOutLocally: vi.fn()}))
vi.mock('@/session/keys/registerDevice', () => ({registerDevice: vi.fn()}))
vi.mock('@/session/keys/sessionKeys', () => ({saveAccessToken: vi.fn()}))
vi.mock('../recovery/account/startAccountRecovery', () => ({recoverAccount: vi.fn(), openEmailChoice: vi.fn()}))

/**
 * Gives the same response on both paths. "more" is spread last, so it can add fields or replace
 * the token.
 */
const answer = (codigoRespuesta: number, more: object = {}) => {
  const data = () => ({codigoRespuesta, access_token: 'next', ...more})
  return backEnd({usuario: data, rut: data})
}

const terms: TermsDocument = {type: 'appOrvel', version: 4, link: 'https://orvel.cl/terminos'}
const privacy: TermsDocument = {type: 'politicaPrivacidad', version: 3, link: 'https://orvel.cl/privacidad'}

/**
 * The spaces around the names and the password make it visible that names are trimmed and the
 * password is not.
 */
function fillIn(termsDocuments: TermsDocument[]) {
  const newcomer = registration()
  newcomer.form = {
    email: 'fer@correo.cl',
    rut: '192846358',
    firstName: ' Fernanda ',
    lastName: 'Ríos ',
    birthDate: new Date(1999, 4, 7),
    termsDocuments,
  }
  newcomer.typePassword(' clave larga ')
  newcomer.typePasswordRepeat(' clave larga ')
  // This flips the flag, so it accepts the terms only from the reset state; a second call in one
  // test would withdraw them.
  newcomer.toggleTerms()
}

beforeEach(() => void vi.clearAllMocks())
afterEach(() => {
  // The controller outlives a test, so without this the next one would start with accepted terms.
  registration().reset()
  vi.unstubAllGlobals()
})

// The documents stand in the opposite order to the request's fields, which shows that versions are
// matched by type and not by position.
test.each([
  ['the versions of both documents', [privacy, terms], {versionAppOrvel: 4, versionPoliticaPrivacidad: 3}],
  ['no versions where there were no documents', [], {}],
])('the request for an account contains %s, and the typed data is deleted', async (_, documents, tyc) => {
  fillIn(documents)
  const asked = answer(3)
  await submitCreateAccount()
  const body = {
    nombre: 'Fernanda',
    apellido: 'Ríos',
    fechaNacimiento: '1999-05-07',
    tyc,
    password: ' clave larga ',
  }
  expect(asked.to('usuario')).toMatchObject([{body}])
  expect(openStartScreen).toHaveBeenCalledOnce()
  // The response to the registration of the device contains the user's id.
  expect(registerDevice).toHaveBeenCalledOnce()
  expect(registration()).toMatchObject({password: '', passwordRepeat: '', termsAccepted: false, form: {rut: ''}})
})

test('after creating an account without a session, the user reads that it exists and signs in', async () => {
  fillIn([])
  // Code 3 without a token: the account exists, but there is no session to continue with.
  backEnd({usuario: () => ({codigoRespuesta: 3})})
  await submitCreateAccount()
  expect(showMessage).toHaveBeenCalledWith(expect.objectContaining({message: expect.stringContaining('quedó creada')}))
  expect(signOutLocally).toHaveBeenCalledOnce()
  expect(openStartScreen).not.toHaveBeenCalled()
})

test('no account is created when one of the two documents is missing', async () => {
  // One document is not the same as none: acceptedVersions then returns undefined instead of {},
  // and the step ends before any request.
  fillIn([terms])
  const asked = answer(3)
  await submitCreateAccount()
  expect(asked.to('usuario')).toEqual([])
  expect(showMessage).toHaveBeenCalledWith({message: 'Error al registrar usuario', primaryLabel: 'Aceptar'})
})

test('a free RUT leads to the personal data, or to the recovery when the phone number has an account', async () => {
  answer(5, {tyc: [{tipo: 'appOrvel', version: 4, link: terms.link}]})
  // The form starts without documents, so those expected below can only come from the response.
  fillIn([])
  await submitRut()
  expect(replaceRoute).toHaveBeenLastCalledWith('/registro/datos-personales')
  expect(registration().form.termsDocuments).toEqual([terms])

  // This opens the mail step, so '/registro/correo' below is its route: in mode 1 submitRut calls
  // the recovery and opens no route itself.
  openRegistrationFromSignIn(1)
  await submitRut()
  expect(replaceRoute).toHaveBeenLastCalledWith('/registro/correo')
  expect(recoverAccount).toHaveBeenCalledWith({ownerName: '', linkedEmail: '', newEmail: 'fer@correo.cl'})
})
