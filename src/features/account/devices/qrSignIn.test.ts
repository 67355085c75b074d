/*
 * Checks the sign-in of another browser from the scanned text to the message the user sees, and
 * which responses count as a readable list of devices. A mocked back end answers two paths that
 * share one list of sessions, so a confirmed code can show up in the list afterwards. The dialogs
 * supply the user's choice and record what was told. Refusal, lost answers and silent answers are
 * kept apart because each has its own outcome.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert, showConfirm} from '@/design/dialogs'
import {ask} from '@/design/questions'
import {backEnd} from '@test/backEnd'
import {failureText} from './LinkedDevicesState'
import {isLoginCode} from './loginCode'
import {handleLoginCode, handleQrLoginLink} from './qrSignIn'
import {fetchLinkedAccess} from './devicesApi'

// The sign-in reads `close` from the returned object to end its success page, so the mock has to
// return one.
vi.mock('@/design/questions', () => ({ask: vi.fn(() => ({close: vi.fn()}))}))
vi.mock('./AccountLinkedScreen', () => ({AccountLinkedScreen: () => null}))

/**
 * The time has a fraction on purpose: the last test expects a list with this session to be
 * accepted all the same.
 */
const firefox = {browser: 'Firefox', browser_tag: 'Firefox', id: '7', ultimaSesion: 12.7}

/**
 * Mocks a back end without signed-in browsers. `answer` is its response to the confirmed code, `isDone` tells whether
 * it signs the browser in.
 */
function listen({browser = {navegador: 'Firefox'} as object, answer = undefined as object | undefined, isDone = true}) {
  // Confirming pushes to this array and `telefonotokens` returns the same one, so the list
  // reflects what really happened, even if `answer` says nothing about it.
  const sesiones: object[] = []
  return backEnd({
    telefonosesionqr({body}) {
      // Both requests use one path. Reading the waiting browser is a GET without a body, and
      // confirming sends the code in a body.
      if (!body) return browser
      if (isDone) sesiones.push(firefox)
      return answer
    },
    telefonotokens: () => ({codigoRespuesta: 1, sesiones}),
  })
}

const confirmation = vi.mocked(showConfirm)
// Clearing drops the recorded calls but keeps the implementations, so `ask` still returns its
// object with `close`.
beforeEach(() => void vi.clearAllMocks())
afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

test('a scanned code signs its browser in after the approval of the user', async () => {
  // The code is encoded twice. Reading `link` undoes the outer layer and leaves `a%2Bb`; reading
  // `qr` from the inner link gives `a+b`. A bare plus sign would have become a space.
  const inner = 'https://app.orvel.example/loginqr?qr=a%2Bb'
  const text = `https://links.orvel.example/loginqr?link=${encodeURIComponent(inner)}`
  expect(isLoginCode(text)).toBe(true)
  const asked = listen({answer: {codigoRespuesta: 1}})
  confirmation.mockResolvedValueOnce('primary')
  await handleLoginCode(text)
  expect(asked.to('telefonosesionqr')).toMatchObject([{query: {qr: 'a+b'}}, {body: {qr: 'a+b'}}])
  expect(ask).toHaveBeenCalledTimes(1)
})

test('without an approval no browser is signed in', async () => {
  const asked = listen({})
  // Only `primary` is an approval, so a dialog that ends without a choice counts like the second
  // button.
  for (const choice of ['secondary', undefined] as const) {
    confirmation.mockResolvedValueOnce(choice)
    expect(await handleQrLoginLink({qr: 'a'})).toBe(false)
  }
  // The GET that reads the browser's name is still sent, so only requests with a body are counted.
  expect(asked.to('telefonosesionqr').filter(({body}) => body)).toEqual([])
  expect(showAlert).not.toHaveBeenCalled()
})

// A refusal is recognised by code 2, or by a reason if there is no code. The third response has
// neither, so reading it fails and the general text is shown.
test.each([
  ['that has expired', {codigoRespuesta: 2, user_message: 'Caducó'}, 'Caducó'],
  ['that is turned down without a code of its own', {user_message: 'Caducó'}, 'Caducó'],
  ['behind which no browser is known', {statusCode: '200'}, failureText],
])('the user is not asked to approve a code %s', async (_, browser, message) => {
  listen({browser})
  expect(await handleQrLoginLink({qr: 'a'})).toBe(false)
  expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({message, title: 'Tuvimos un problema'}))
  expect(showConfirm).not.toHaveBeenCalled()
})

// `answer` and `isDone` vary independently: if the answer proves nothing, the list of sessions
// decides. With `{}` the answer is lost but Firefox is listed, so the sign-in counts as done and
// no message appears.
test.each([
  [
    'has expired while the question was read',
    {answer: {codigoRespuesta: 2, user_message: 'Caducó'}, isDone: false},
    'Caducó',
  ],
  ['that is turned down with a reason alone', {answer: {user_message: 'Caducó'}, isDone: false}, 'Caducó'],
  ['whose lost answer was a yes', {}, undefined],
  ['whose order was lost', {isDone: false}, 'No se inició la sesión.'],
  ['whose answer says nothing, but the browser is signed in,', {answer: {}}, undefined],
  ['whose answer only says "OK"', {answer: {statusCode: '200', userMessage: 'OK', data: {}}}, undefined],
  ['whose answer says nothing, and no browser is signed in,', {answer: {}, isDone: false}, 'No se inició la sesión.'],
])('a code %s shows one message or none', async (_, answer, told) => {
  vi.useFakeTimers()
  listen(answer)
  confirmation.mockResolvedValueOnce('primary')
  const ended = handleQrLoginLink({qr: 'a'})
  // The clock has to move before the promise is awaited, because a delay inside it would never
  // elapse under fake timers.
  await vi.advanceTimersByTimeAsync(15_000)
  expect(await ended).toBe(!told)
  // Comparing the whole list of messages also catches a second alert. The text may be longer than
  // `told`, which is only the part that has to occur.
  expect(vi.mocked(showAlert).mock.calls.map(([{message}]) => message)).toEqual(
    told ? [expect.stringContaining(told)] : [],
  )
})

test('a link without a code does nothing', async () => {
  const asked = listen({})
  expect(await handleQrLoginLink({})).toBe(false)
  expect(asked.to('telefonosesionqr')).toEqual([])
})

// Missing lists count as empty, so `{}` and a bare code 1 are good answers. The lists may also lie
// inside `data`. A `statusCode` alone does not prove that the lists are empty.
test.each([
  [{sesiones: [firefox]}, true],
  [{codigoRespuesta: 1}, true],
  [{codigoRespuesta: 2}, false],
  [{conexiones: [{id: 'c'}]}, true],
  // Without an id the app could not remove this connection.
  [{conexiones: [{alias: 'Club'}]}, false],
  [{}, true],
  [{statusCode: '200', userMessage: 'OK', data: {sesiones: [firefox]}}, true],
  [{user_message: 'Inténtalo más tarde'}, false],
  [{statusCode: '200'}, false],
])('the lists in %j can be shown: %s', async (data, isGood) => {
  backEnd({telefonotokens: () => data})
  expect((await fetchLinkedAccess()).kind === 'answer').toBe(isGood)
})
