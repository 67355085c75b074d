import {lazy, Suspense, type ComponentType} from 'react'
import {pageInFront} from '@/design/pageHandle'
import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import type {RatedPurchase} from './ratingApi'
import type {ServiceRatingOptions} from './sheet/openRatingSheet'
import type {RatingResult, RatingSheetConfig} from './sheet/StandardRatingController'
import type {SurveyOptions} from './survey/openSurvey'
import type {RatingCardProps} from './survey/RatingCard'

export {logSurveyScreenView, usualHelpEvents} from './ratingEvents'
export type {RatedPurchase, RatingResult}

/**
 * Loads the rating code on first use. If that fails, the user is not asked for a rating, and the receipt works without
 * it.
 */
const load = () => import('./screens').catch(error => log.error('[rating] could not be loaded: ', error))

/**
 * Asks for a rating after a payment, once the receipt has been in front for a moment, and thanks the user. While another
 * page covers the receipt, the question waits.
 */
export async function showServiceRating(purchase: RatedPurchase, options?: ServiceRatingOptions) {
  const receipt = pageInFront()
  return (await load())?.showServiceRating(purchase, receipt, options)
}

/** Asks for a rating at once, and leaves the thanks to the caller. `isWanted` is checked after the code is loaded. */
export async function openRatingSheet(config: RatingSheetConfig, isWanted = () => true) {
  const screens = await load()
  return isWanted() ? screens?.openRatingSheet(config) : undefined
}

/** Opens the survey of a receipt. Returns the grade once it is saved and the receipt is in front again. */
export const openSurvey = async (purchase: RatedPurchase, options: SurveyOptions) =>
  (await load())?.openSurvey(purchase, options)

/** Opens the rating page at the end of a payment. The app returns home once the rating is saved. */
export const openExperienceRating = async (purchase: RatedPurchase) => (await load())?.openExperienceRating(purchase)

/** Deletes the review date at sign-out, because it belongs to the user who was asked. */
export const forgetReviewDate = () => preferences.remove('dateReview')

/** Sends a review date that was kept on the phone. Usually there is none, and the rating code is not loaded. */
export async function syncPendingReviewDate(): Promise<void> {
  if (await preferences.read('dateReview')) await (await load())?.syncPendingReviewDate()
}

type Part = 'RatingCard' | 'HelpButton'

function later<Props extends object>(name: Part): ComponentType<Props> {
  const create = () =>
    lazy(async () => {
      const screens = await load()
      // React remembers what was loaded, so the next page needs another component to try again.
      if (!screens) Loaded = create()
      return {default: (screens?.[name] ?? (() => null)) as ComponentType<object>}
    })
  let Loaded = create()
  return props => (
    <Suspense>
      <Loaded {...props} />
    </Suspense>
  )
}

/** Asks for a rating at the foot of a receipt, or shows the one that was given. */
export const RatingCard = later<RatingCardProps>('RatingCard')

/** Floats over a screen and opens a chat with the support. */
export const HelpButton = later<{message: string}>('HelpButton')
