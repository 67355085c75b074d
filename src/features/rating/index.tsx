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

/** Comes with the first question. Without it nobody is asked, which is no reason to stop a payment's receipt. */
const load = () => import('./screens').catch(error => log.error('[rating] could not be loaded: ', error))

/**
 * After a payment, once its receipt has been seen for a moment: asks how it went, and thanks for the answer. Whoever has gone
 * on from there is asked when they are back.
 */
export async function showServiceRating(purchase: RatedPurchase, options?: ServiceRatingOptions) {
  const receipt = pageInFront()
  return (await load())?.showServiceRating(purchase, receipt, options)
}

/** The same question at once, for flows that give thanks in their own way; not when they have left meanwhile. */
export async function openRatingSheet(config: RatingSheetConfig, isWanted = () => true) {
  const screens = await load()
  return isWanted() ? screens?.openRatingSheet(config) : undefined
}

/** The longer survey of a receipt; gives the grade once it is saved and the person is back at the receipt. */
export const openSurvey = async (purchase: RatedPurchase, options: SurveyOptions) =>
  (await load())?.openSurvey(purchase, options)

/** A page of its own at the end of a payment; home follows once the rating is saved. */
export const openExperienceRating = async (purchase: RatedPurchase) => (await load())?.openExperienceRating(purchase)

/** It tells when one person was asked, and goes with them. */
export const forgetReviewDate = () => preferences.remove('dateReview')

/** A review date that could not be sent waits on the phone; nearly always there is none. */
export async function syncPendingReviewDate(): Promise<void> {
  if (await preferences.read('dateReview')) await (await load())?.syncPendingReviewDate()
}

type Part = 'RatingCard' | 'HelpButton'

function later<Props extends object>(name: Part): ComponentType<Props> {
  const Loaded = lazy(async () => ({default: ((await load())?.[name] ?? (() => null)) as ComponentType<object>}))
  return props => (
    <Suspense>
      <Loaded {...props} />
    </Suspense>
  )
}

/** Stands at the foot of a receipt: asks for a grade, or shows the one that was given. */
export const RatingCard = later<RatingCardProps>('RatingCard')

/** Floats over a screen and begins a chat with the support. */
export const HelpButton = later<{message: string}>('HelpButton')
