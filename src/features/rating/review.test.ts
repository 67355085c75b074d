import {beforeEach, expect, test, vi} from 'vitest'
import {sendSignedPost} from '../../network/signedPost'
import {preferences} from '../../platform/preferences'
import * as api from './ratingApi'
import {reviewEligibility, syncPendingReviewDate, updateReviewDate} from './review'

vi.mock('../../network/signedPost', () => ({sendSignedPost: vi.fn()}))
vi.mock('./ratingApi', {spy: true})

const waiting = () => preferences.read('dateReview')
const answer = (codigoRespuesta: number, hasError = false) =>
  vi.mocked(sendSignedPost).mockResolvedValueOnce({
    hasError,
    statusCode: 200,
    strResponse: '',
    jsonResponse: hasError ? {} : {statusCode: '200', data: {codigoRespuesta}},
  })

beforeEach(async () => {
  vi.clearAllMocks()
  await preferences.write('dateReview', '')
})

test('a date that could not be sent waits, forbids the next question, and goes as it stands until it is taken', async () => {
  vi.mocked(api.postReviewDate).mockResolvedValueOnce(undefined)
  await updateReviewDate()
  const date = await waiting()
  expect(Number(date)).toBeCloseTo(Date.now() / 1000, -1)

  expect(await reviewEligibility()).toBe(0)
  expect(await reviewEligibility({aloud: true})).toBe(0)
  expect(sendSignedPost).not.toHaveBeenCalled()

  const post = vi.mocked(api.postReviewDate).mockClear()
  post.mockResolvedValueOnce(undefined).mockResolvedValueOnce(0).mockResolvedValueOnce(1)
  await syncPendingReviewDate()
  await syncPendingReviewDate()
  expect(await waiting()).toBe(date)
  await syncPendingReviewDate()
  expect(await waiting()).toBe('')
  await syncPendingReviewDate()
  expect(post.mock.calls).toEqual(Array(3).fill([date]))
  // Home asks for this each time it comes to the front: no dialog may tell of a failure.
  expect(sendSignedPost).not.toHaveBeenCalled()
})

test('without an answer nobody is asked for a review', async () => {
  answer(1, true)
  expect(await reviewEligibility({aloud: true})).toBe(0)
  vi.mocked(api.getReviewDate).mockResolvedValueOnce(undefined)
  expect(await reviewEligibility()).toBe(0)
})
