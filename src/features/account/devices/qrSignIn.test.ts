import {beforeEach, expect, test, vi} from 'vitest'
import {showAlert, showConfirm} from '../../../design/dialogs'
import {ask} from '../../../design/questions'
import {sendSignedPost} from '../../../network/signedPost'
import {isLoginCode, readLoginCode} from './loginCode'
import {handleQrLoginLink} from './qrSignIn'
import {fetchLinkedAccess} from './devicesApi'

vi.mock('../../../design/questions', () => ({ask: vi.fn(() => ({close: vi.fn()}))}))
vi.mock('../../../network/signedPost', () => ({sendSignedPost: vi.fn()}))
vi.mock('./AccountLinkedScreen', () => ({AccountLinkedScreen: () => null}))

const post = vi.mocked(sendSignedPost)
const answer = (data?: object, hasError = false) =>
  post.mockResolvedValueOnce({hasError, statusCode: 200, strResponse: '', jsonResponse: {statusCode: '200', data}})
const operations = () => post.mock.calls.map(([path, , options]) => `${options?.method} ${path.split('/').at(-1)}`)

const confirmation = vi.mocked(showConfirm)
beforeEach(() => void vi.clearAllMocks())

test('a scanned code leads to its browser, which is signed in once the person approves', async () => {
  const inner = 'https://app.orvel.example/loginqr?qr=a%2Bb'
  const text = `https://links.orvel.example/loginqr?link=${encodeURIComponent(inner)}`
  expect(isLoginCode(text)).toBe(true)
  answer({navegador: 'Firefox'})
  confirmation.mockResolvedValueOnce('primary')
  answer({codigoRespuesta: 1})
  expect(await handleQrLoginLink(readLoginCode(text))).toBe(true)
  expect(operations()).toEqual(['GET telefonosesionqr?qr=a%2Bb', 'POST telefonosesionqr'])
  expect(post.mock.lastCall?.[1]).toEqual({qr: 'a+b'})
  expect(ask).toHaveBeenCalledTimes(1)
})

test('without the approval nothing is signed in', async () => {
  for (const choice of ['secondary', undefined] as const) {
    answer({navegador: 'Firefox'})
    confirmation.mockResolvedValueOnce(choice)
    expect(await handleQrLoginLink({qr: 'a'})).toBe(false)
  }
  expect(operations()).toEqual(['GET telefonosesionqr?qr=a', 'GET telefonosesionqr?qr=a'])
  expect(showAlert).not.toHaveBeenCalled()
})

test.each([
  ['an expired code', {codigoRespuesta: 2, user_message: 'Caducó'}, 'Caducó'],
  ['an answer that says nothing', undefined, ''],
])('%s is told, and nobody is asked', async (_, data, message) => {
  answer(data)
  expect(await handleQrLoginLink({qr: 'a'})).toBe(false)
  expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({message, title: 'Tuvimos un problema'}))
  expect(showConfirm).not.toHaveBeenCalled()
})

test('a link without a code does nothing', async () => {
  expect(await handleQrLoginLink(readLoginCode('loginqr'))).toBe(false)
  expect(post).not.toHaveBeenCalled()
})

test.each([
  [{sesiones: [{browser: 'Chrome', browser_tag: 'Mi PC', id: '1', ultimaSesion: 12.7}]}, true],
  [{codigoRespuesta: 1}, true],
  [{codigoRespuesta: 2}, false],
  [{conexiones: [{alias: 'Club'}]}, false],
  [undefined, false],
])('the lists in %j can be shown: %s', async (data, isGood) => {
  answer(data)
  expect(!!(await fetchLinkedAccess()).value).toBe(isGood)
})
