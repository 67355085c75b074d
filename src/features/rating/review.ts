import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {storeReview} from '@/platform/phone/storeReview'
import {rememberPerson} from '@/session/perUser'
import {getReviewDate, postReviewDate} from './ratingApi'

/*
 * After a top grade the user is asked to review the app in the app store, but not every time: the back end stores when that
 * happened last. A date that could not be sent is kept on the phone, and until it is sent the user is not asked.
 */
const waitingDate = 'dateReview'

/** True for grades after which the user may be asked for a review. */
export const isTopGrade = (grade: number) => grade > 5

/** Returns 1 when the user may be asked for a review now. */
export async function reviewEligibility(): Promise<number> {
  try {
    if (await preferences.read(waitingDate)) return 0
    return (await getReviewDate()) ?? 0
  } catch (error) {
    log.error('inAppReviewDate Error=> ', error)
    return 0
  }
}

/** Stores on the back end that the user is asked for a review now. */
export async function updateReviewDate(): Promise<void> {
  const seconds = String(Math.round(Date.now() / 1000))
  const isSamePerson = rememberPerson()
  const code = await postReviewDate(seconds)
  // After a sign-out the date would count for the next user.
  if (code === undefined && isSamePerson()) await preferences.write(waitingDate, seconds)
}

/** Sends the date that was kept on the phone. */
export async function syncPendingReviewDate(): Promise<void> {
  try {
    const seconds = await preferences.read(waitingDate)
    if (!seconds) return
    const isSamePerson = rememberPerson()
    const code = await postReviewDate(seconds)
    if (code === 1 && isSamePerson()) await preferences.write(waitingDate, '')
  } catch (error) {
    log.error('inAppReviewSyncDateUpdate Error => ', error)
  }
}

export async function requestInAppReview(): Promise<void> {
  try {
    if (await storeReview.isAvailable()) await storeReview.request()
  } catch (error) {
    log.error('inAppReview Error => ', error)
  }
}
