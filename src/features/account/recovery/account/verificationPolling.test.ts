import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {replaceRoute} from '@/design/navigation'
import {signOutLocally} from '@/session/home'
import {accountRecovery} from './AccountRecoveryController'
import {showUnexpectedError} from '@/design/dialogs'
import {pollVerificationStatus} from './verificationPolling'

vi.mock('@/session/home', () => ({signOutLocally: vi.fn()}))
vi.mock('@/design/dialogs', () => ({showUnexpectedError: vi.fn()}))

const post = vi.fn<typeof fetch>()
const answer = (codigoRespuesta?: number) =>
  new Response(JSON.stringify({statusCode: '200', data: {codigoRespuesta, tituloRespuesta: 'Título'}}))
const noAnswer = new TypeError('Failed to fetch')
const pending = 6

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', post)
})
afterEach(() => {
  accountRecovery().dispose()
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.clearAllMocks()
  post.mockReset()
})

test.each([
  [1, '/recuperar-cuenta/validada'],
  [2, '/recuperar-cuenta/validada'],
  [4, '/recuperar-cuenta/no-validada'],
])('polls every three seconds until verdict %i', async (verdict, route) => {
  post.mockImplementation(async () => answer(post.mock.calls.length % 2 ? pending : undefined))
  pollVerificationStatus()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(post).toHaveBeenCalledTimes(21)
  expect(replaceRoute).not.toHaveBeenCalled()

  post.mockImplementation(async () => answer(verdict))
  await vi.advanceTimersByTimeAsync(30_000)
  expect(post).toHaveBeenCalledTimes(22)
  expect(replaceRoute).toHaveBeenCalledExactlyOnceWith(route)
})

test('a verdict that arrives after the user has left opens no page', async () => {
  let arrive: (response: Response) => void = () => {}
  post.mockReturnValue(new Promise(resolve => (arrive = resolve)))
  pollVerificationStatus()
  accountRecovery().dispose()
  arrive(answer(1))
  await vi.advanceTimersByTimeAsync(10_000)
  expect(replaceRoute).not.toHaveBeenCalled()
  expect(post).toHaveBeenCalledOnce()
})

test('polling goes on after ten lost responses, also with others in between, and ends after the next one', async () => {
  for (let loss = 0; loss < 10; loss++) {
    post.mockRejectedValueOnce(noAnswer)
    post.mockResolvedValueOnce(answer(pending))
  }
  post.mockRejectedValue(noAnswer)
  pollVerificationStatus()
  await vi.advanceTimersByTimeAsync(59_000)
  expect(showUnexpectedError).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(post).toHaveBeenCalledTimes(21)
  expect(showUnexpectedError).toHaveBeenCalledOnce()
  expect(signOutLocally).toHaveBeenCalledOnce()
})
