import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showMessage} from '../../../design/dialogs'
import {sendSignedPost} from '../../../network/signedPost'
import {userDataState} from '../../../session/appState'
import {goToHQ} from '../../../session/home'
import {emptyUserData} from '../../../session/userData'
import {ProfileFormController} from './ProfileFormController'

vi.mock('../../../network/signedPost', () => ({sendSignedPost: vi.fn()}))
vi.mock('../../../session/home', () => ({goToHQ: vi.fn()}))

const post = vi.mocked(sendSignedPost)
const answer = (statusCode: string) =>
  post.mockResolvedValue({hasError: false, statusCode: 200, strResponse: '', jsonResponse: {statusCode, data: {}}})

const ana = {nombre: 'Ana', apellido: 'Soto', mail: 'ana@correo.cl', mailValidado: 1, genero: 1, rut: '1'}
let form: ProfileFormController

async function open(changes: Partial<ReturnType<typeof emptyUserData>['usuario']> = {}) {
  const user = emptyUserData()
  userDataState.setCurrentUserData({...user, usuario: {...user.usuario, ...ana, ...changes}})
  form = new ProfileFormController()
  await form.open()
}

beforeEach(() => {
  vi.clearAllMocks()
  vi.useFakeTimers({now: new Date(2026, 4, 20, 12), toFake: ['Date']})
  answer('200')
})
afterEach(() => {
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
  form.onEmailChanged('ana@correo.cl')
  expect(form.isMailValidated).toBe(!('mailValidado' in user))
})

test('only what the person has chosen is sent', async () => {
  await open({fechaNacimiento: '', genero: 3})
  form.typeName(' Ana María ')
  await form.saveProfile()
  expect(post.mock.lastCall?.[1]).toEqual({nombre: 'Ana María', apellido: 'Soto'})

  form.setBirthDate(new Date(2008, 4, 20))
  form.selectGender('other')
  await form.saveProfile()
  expect(post.mock.lastCall?.[1]).toMatchObject({fechaNacimiento: '2008-05-20', genero: 2})
  expect(goToHQ).toHaveBeenCalledTimes(2)
})

test('who is a day short of 18 is told so, and nothing is sent', async () => {
  await open()
  form.setBirthDate(new Date(2008, 4, 21))
  await form.saveProfile()
  expect(post).not.toHaveBeenCalled()
  expect(showMessage).toHaveBeenCalledWith(
    expect.objectContaining({message: 'Para guardar, debes ser mayor de 18 años'}),
  )
})

test('changes that the back end refuses stay in the form', async () => {
  await open()
  answer('500')
  form.typeName('Anita')
  await form.saveProfile()
  expect(showMessage).toHaveBeenCalledWith(expect.objectContaining({primaryLabel: 'Entendido'}))
  expect(goToHQ).not.toHaveBeenCalled()
  expect(form.name).toBe('Anita')
})
