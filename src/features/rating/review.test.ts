/*
 * Checks how the review date is kept, sent again and dropped, by steering the answers of the
 * rating API and reading the stored preference after each step.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {preferences} from '@/platform/preferences'
import {dropUser} from '@/session/perUser'
import * as api from './ratingApi'
import {reviewEligibility, syncPendingReviewDate, updateReviewDate} from './review'

// With `spy` the real functions stay in place and record their calls; a test replaces an answer
// for one call at a time.
vi.mock('./ratingApi', {spy: true})

const waiting = () => preferences.read('dateReview')

beforeEach(async () => {
  vi.clearAllMocks()
  await preferences.write('dateReview', '')
})

test('a date that could not be sent is kept, prevents the next question, and is sent again until the back end has it', async () => {
  vi.mocked(api.postReviewDate).mockResolvedValueOnce(undefined)
  await updateReviewDate()
  const date = await waiting()
  // A precision of -1 accepts a difference of less than 5 seconds.
  expect(Number(date)).toBeCloseTo(Date.now() / 1000, -1)

  expect(await reviewEligibility()).toBe(0)
  expect(api.getReviewDate).not.toHaveBeenCalled()

  const post = vi.mocked(api.postReviewDate).mockClear()
  // No response and code 0 both keep the date; code 1 clears it, so the fourth sync has nothing to
  // send.
  post.mockResolvedValueOnce(undefined).mockResolvedValueOnce(0).mockResolvedValueOnce(1)
  await syncPendingReviewDate()
  await syncPendingReviewDate()
  expect(await waiting()).toBe(date)
  await syncPendingReviewDate()
  expect(await waiting()).toBe('')
  await syncPendingReviewDate()
  expect(post.mock.calls).toEqual(Array(3).fill([date]))
})

test('a date whose request ends after the sign-out is not kept for the next user', async () => {
  vi.mocked(api.postReviewDate).mockImplementationOnce(async () => {
    // Signs out while the request is under way.
    dropUser()
    return undefined
  })
  await updateReviewDate()
  expect(await waiting()).toBe('')
})

test('without a response the user is not asked for a review', async () => {
  vi.mocked(api.getReviewDate).mockResolvedValueOnce(undefined)
  expect(await reviewEligibility()).toBe(0)
})
