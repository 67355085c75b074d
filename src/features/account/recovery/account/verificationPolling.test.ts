import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {replaceRoute} from '../../../../design/navigation'
import {sendSignedPost, type SignedPostResponse} from '../../../../network/signedPost'
import {signOutLocally} from '../../../../session/home'
import {accountRecovery} from './AccountRecoveryController'
import {showUnexpectedError} from '../../../../design/dialogs'
import {pollVerificationStatus} from './verificationPolling'

vi.mock('../../../../network/signedPost', () => ({sendSignedPost: vi.fn()}))
vi.mock('../../../../session/home', () => ({signOutLocally: vi.fn()}))
vi.mock('../../../../design/dialogs', () => ({showUnexpectedError: vi.fn()}))

const post = vi.mocked(sendSignedPost)
const answer = (codigoRespuesta: number): SignedPostResponse => ({
  hasError: false,
  statusCode: 200,
  strResponse: '',
  jsonResponse: {statusCode: '200', data: {codigoRespuesta, tituloRespuesta: 'Título'}},
})
const noAnswer: SignedPostResponse = {hasError: true, statusCode: -1, strResponse: '', jsonResponse: {}}
const pending = 6

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  accountRecovery().dispose()
  vi.useRealTimers()
  vi.clearAllMocks()
  post.mockReset()
})

test.each([
  [1, '/recuperar-cuenta/validada'],
  [2, '/recuperar-cuenta/validada'],
  [4, '/recuperar-cuenta/no-validada'],
])('asks every three seconds until verdict %i', async (verdict, route) => {
  post.mockResolvedValue(answer(pending))
  pollVerificationStatus()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(post).toHaveBeenCalledTimes(21)
  expect(replaceRoute).not.toHaveBeenCalled()

  post.mockResolvedValue(answer(verdict))
  await vi.advanceTimersByTimeAsync(30_000)
  expect(post).toHaveBeenCalledTimes(22)
  expect(replaceRoute).toHaveBeenCalledExactlyOnceWith(route)
})

test('a verdict that arrives after the person has left opens nothing', async () => {
  let arrive: (response: SignedPostResponse) => void = () => {}
  post.mockReturnValue(new Promise(resolve => (arrive = resolve)))
  pollVerificationStatus()
  accountRecovery().dispose()
  arrive(answer(1))
  await vi.advanceTimersByTimeAsync(10_000)
  expect(replaceRoute).not.toHaveBeenCalled()
  expect(post).toHaveBeenCalledOnce()
})

test('ten lost answers are borne, also with others in between; the next one ends it', async () => {
  for (let loss = 0; loss < 10; loss++) {
    post.mockResolvedValueOnce(noAnswer)
    post.mockResolvedValueOnce(answer(pending))
  }
  post.mockResolvedValue(noAnswer)
  pollVerificationStatus()
  await vi.advanceTimersByTimeAsync(59_000)
  expect(showUnexpectedError).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(post).toHaveBeenCalledTimes(21)
  expect(showUnexpectedError).toHaveBeenCalledOnce()
  expect(signOutLocally).toHaveBeenCalledOnce()
})
