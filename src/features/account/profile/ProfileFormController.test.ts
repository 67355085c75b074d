/*
 * Checks what the profile form shows, when it can be saved and which fields it sends, against a
 * simulated back end. A helper puts a record into the session and opens the form, which loads the
 * record again; tests can let that second record differ, as if another phone had changed it.
 * Saving loads the record once more before sending, so the tests can also change it or fail that
 * request while the form is open.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert, showMessage} from '@/design/dialogs'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import {emptyUserData, readUserData} from '@/session/userData'
import {backEnd} from '@test/backEnd'
import {ProfileFormController} from './ProfileFormController'

// Vitest moves this above the imports, so the controller gets the mock too. Its calls show whether
// a save ended by leaving the form.
vi.mock('@/session/home', () => ({leaveService: vi.fn()}))

const ana = {nombre: 'Ana', apellido: 'Soto', mail: 'ana@correo.cl', mailValidado: 1, genero: 1, rut: '1'}
let form: ProfileFormController

type Profile = ReturnType<typeof emptyUserData>['usuario']

/**
 * Later spreads win: a test's changes replace Ana's values, and these replace the wallet state.
 */
const recordOf = (changes: Partial<Profile>) => ({
  ...emptyUserData(),
  usuario: {estadoBilletera: 0, ...ana, ...changes},
})

/** Responses to a changed profile. */
let saved: object | undefined
let asked: ReturnType<typeof backEnd>

/** Opens the form. `elsewhere` is a change from another phone, which arrives when the record is loaded again. */
async function open(changes: Partial<Profile> = {}, elsewhere: Partial<Profile> = {}) {
  userDataState.setCurrentUserData(readUserData(recordOf(changes)))
  saved = {codigoRespuesta: 1}
  asked = backEnd({usuario: () => saved, validaequipo: () => recordOf({...changes, ...elsewhere})})
  form = new ProfileFormController()
  form.open()
  // With an empty `elsewhere` this passes at once. Otherwise it waits until the reloaded record
  // has arrived.
  await vi.waitFor(() => expect(userDataState.current.usuario).toMatchObject(elsewhere))
}

const sent = () => asked.to('usuario').map(({body}) => body)

beforeEach(() => {
  vi.clearAllMocks()
  // Months count from 0, so today is 20 May 2026. Faking Date alone leaves real timers for the
  // requests and for waitFor.
  vi.useFakeTimers({now: new Date(2026, 4, 20, 12), toFake: ['Date']})
})
afterEach(() => {
  vi.unstubAllGlobals()
  userDataState.forget()
  vi.useRealTimers()
})

test.each([
  ['a validated address', {}, () => {}, 'none', true],
  ['an address that was never validated', {mailValidado: 0}, () => {}, 'security', false],
  ['another address', {}, () => form.onEmailChanged('otra@correo.cl'), 'modifiedData', false],
  ['the validated address in capitals', {}, () => form.onEmailChanged('Ana@correo.cl'), 'modifiedData', false],
  ['a change beside an unproved address', {mailValidado: 0}, () => form.typeName('Anita'), 'modifiedData', false],
  ['an empty surname', {}, () => form.typeSurname(''), 'none', false],
])('%s', async (_, user, change, notice, canSave) => {
  await open(user)
  change()
  expect([form.emailNotice, form.saveEnabled]).toEqual([notice, canSave])
  // Typing the recorded address again restores its proof, but just for users whose record says it
  // was validated.
  form.onEmailChanged('ana@correo.cl')
  expect(form.isMailValidated).toBe(!('mailValidado' in user))
})

test('only fields that the user has changed are sent', async () => {
  // Without a birth date the form shows 1 January 2000. This is no change by the user, so the
  // first request must not contain it.
  await open({fechaNacimiento: '', genero: 3})
  form.typeName(' Ana María ')
  await form.saveProfile()

  // Exactly 18 years before the fake today, the latest birth date that is accepted.
  form.setBirthDate(new Date(2008, 4, 20))
  form.selectGender('other')
  await form.saveProfile()
  expect(sent()).toEqual([
    {nombre: 'Ana María', apellido: 'Soto'},
    {nombre: 'Ana María', apellido: 'Soto', fechaNacimiento: '2008-05-20', genero: 2},
  ])
  expect(leaveService).toHaveBeenCalledTimes(2)
})

test('a name that was changed on another phone is not overwritten, also after failed requests', async () => {
  await open()
  // The helper has opened the form once. Closing it brings the count of pages to 0, so the next
  // open resets the form and loads the record.
  form.close()
  let isOnline = false
  asked = backEnd({
    usuario: () => saved,
    validaequipo: () => (isOnline ? recordOf({apellido: 'Soto Casada'}) : undefined),
  })
  form.open()
  form.typeName('Anita')
  // The record cannot be loaded, so saving stops with an alert before any profile is sent.
  await form.saveProfile()
  expect(showAlert).toHaveBeenCalledTimes(1)
  isOnline = true
  await form.saveProfile()
  expect(sent()).toEqual([{nombre: 'Anita', apellido: 'Soto Casada'}])
})

test('a user who is one day under 18 gets a message, and nothing is sent', async () => {
  await open()
  // This user turns 18 tomorrow, on 21 May 2026.
  form.setBirthDate(new Date(2008, 4, 21))
  await form.saveProfile()
  expect(sent()).toEqual([])
  expect(showMessage).toHaveBeenCalledWith(
    expect.objectContaining({message: 'Para guardar, debes ser mayor de 18 años'}),
  )
})

test('the form keeps its changes after a refusal, and when a link opens it again', async () => {
  await open()
  saved = {statusCode: '400', userMessage: 'Tu nombre es demasiado largo.'}
  form.typeName('Anita')
  // The count of open pages goes to 2 and back to 1, so the typed name is neither reset here nor
  // by the close.
  form.open()
  form.close()
  await form.saveProfile()
  expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({message: 'Tu nombre es demasiado largo.'}))
  expect(leaveService).not.toHaveBeenCalled()
  expect(form.name).toBe('Anita')
  // Now the count reaches 0, and opening the form discards 'Anita' in favour of the record.
  form.close()
  form.open()
  expect(form.name).toBe('Ana')
})

test('changes of another phone stay, also those made while the form is open, unless the user changes the same field', async () => {
  // The simulated back end copies this object at each request, so changing it later changes the
  // next record.
  const elsewhere = {apellido: 'Soto Vidal', genero: 2}
  await open({}, elsewhere)
  form.typeName('Anita')
  elsewhere.apellido = 'Soto Casada'
  await form.saveProfile()
  // The gender is missing because the form follows the record for fields the user left alone, and
  // so sees no difference.
  expect(sent()).toEqual([{nombre: 'Anita', apellido: 'Soto Casada'}])
})
