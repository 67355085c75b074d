import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {storeReview} from '@/platform/phone/storeReview'
import {rememberPerson} from '@/session/perUser'
import {getReviewDate, postReviewDate} from './ratingApi'

/*
 * Who gives a top grade is asked to review the app in its shop, but not again and again: the back end remembers when
 * it last happened. A date that could not be sent waits on the phone, and until it has been sent nobody is asked.
 */
const waitingDate = 'dateReview'

/** Grades from which the person is asked for a review. */
export const isTopGrade = (grade: number) => grade > 5

/** 1 when the person may be asked for a review now. */
export async function reviewEligibility(): Promise<number> {
  try {
    if (await preferences.read(waitingDate)) return 0
    return (await getReviewDate()) ?? 0
  } catch (error) {
    log.error('inAppReviewDate Error=> ', error)
    return 0
  }
}

/** Tells the back end that the person is being asked now. */
export async function updateReviewDate(): Promise<void> {
  const seconds = String(Math.round(Date.now() / 1000))
  if ((await postReviewDate(seconds)) === undefined) await preferences.write(waitingDate, seconds)
}

/** Sends the date that has been waiting, as it stands. */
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
