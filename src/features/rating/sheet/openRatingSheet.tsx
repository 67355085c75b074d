import {waitBriefly} from '@/design/loading/waitBriefly'
import {currentPageName} from '@/design/navigation'
import type {PageHandle} from '@/design/pageHandle'
import {ask} from '@/design/questions'
import {OrvelToastController} from '@/design/toast'
import {sendEventPair} from '@/platform/analytics'
import {rememberPerson} from '@/session/perUser'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {RatingType} from '@/values/enumerations'
import {pause} from '@/values/pause'
import {type GivenRatingEvents, funnelNameForBusinessType, ratingEvents, serviceRatingOk} from '../ratingEvents'
import type {RatedPurchase} from '../ratingApi'
import {askFirstScore} from './askFirstScore'
import {inviteFriends} from './followUps'
import {RatingSurveyScreen} from './RatingSurveyScreen'
import {StandardRatingController, type RatingResult, type RatingSheetConfig} from './StandardRatingController'

let isShowing = false

/** Asks the user to rate a purchase. Returns `undefined` when another rating sheet is open. */
export async function openRatingSheet(config: RatingSheetConfig): Promise<RatingResult | undefined> {
  if (isShowing) return undefined
  isShowing = true
  try {
    return await rate(new StandardRatingController(config))
  } finally {
    isShowing = false
  }
}

async function rate(rating: StandardRatingController): Promise<RatingResult> {
  const isSamePerson = rememberPerson()
  const page = currentPageName()
  const {purchase, logo = logoOf(purchase)} = rating.config

  const score = await askFirstScore(logo, () => rating.report('intent'))
  if (!score) {
    rating.report('close')
    return {status: 'canceled'}
  }
  // After a top grade a review of the app may take the place of the survey.
  const mayReview = await waitBriefly(rating.mayReview(score))
  if (!isSamePerson()) return {status: 'canceled'}
  if (mayReview) return rating.finishWithReview(score)

  const result = await askForReasons(rating, score)
  const isOnSamePage = currentPageName() === page
  if (result.status === 'successful' && result.action === 'referral' && rating.invitation && isOnSamePage) {
    void inviteFriends(rating.invitation, rating.report)
  }
  return result
}

async function askForReasons(rating: StandardRatingController, score: number): Promise<RatingResult> {
  const survey = ask<RatingResult>(() => <RatingSurveyScreen rating={rating} />, 'page')
  rating.closeSurvey = survey.close
  rating.report('opened')
  void rating.selectScore(score)
  const result = await survey.answered
  rating.closeSurvey = undefined
  if (!result) rating.report('back')
  return result ?? {status: 'canceled'}
}

function logoOf({codigoEmpresa, tipoOrigen}: RatedPurchase): string {
  if (codigoEmpresa === 'FALBO') return 'icon_falbo_burger.svg'
  return tipoOrigen === 'SCANGO' ? 'tindrin_evaluacion.svg' : 'lib/assets/orvel_world_logo.png'
}

export type ServiceRatingOptions = {
  /** Analytics name of the payment flow. Default: the one of `tipoOrigen`. */
  funnel?: string
  events?: GivenRatingEvents
  /** Default: the logo of the company. */
  logo?: string
  /** Default: the one of the remote settings. */
  ratingCase?: RatingType
  /** Called right before the sheet opens: `false` when the receipt has been closed. */
  isWanted?: () => boolean
  /** Whether the user is thanked when an invitation for friends follows, too, which the message then covers. */
  thanksInvited?: boolean
}

export async function showServiceRating(
  purchase: RatedPurchase,
  receipt: PageHandle,
  {
    funnel = funnelNameForBusinessType(purchase.tipoOrigen) ?? '',
    events,
    logo,
    ratingCase = appRemoteSettings.ratingCase,
    isWanted,
    thanksInvited = true,
  }: ServiceRatingOptions = {},
): Promise<RatingResult | undefined> {
  const isSamePerson = rememberPerson()
  await pause(800)
  const isThere = await receipt.isBackInFront()
  if (!isThere || !isSamePerson() || isWanted?.() === false) return undefined
  const result = await openRatingSheet({
    purchase,
    logo,
    events: ratingEvents(purchase, funnel, events),
    ratingCase,
    allowSeveralOptions: true,
  })
  if (result?.status === 'successful') {
    sendEventPair(serviceRatingOk(result.score))
    if (thanksInvited || result.action !== 'referral') OrvelToastController.show('Gracias, valoramos tu opinión')
  }
  if (result?.status === 'failed') {
    const whatIsKnown = result.isUnknown ? 'saber si tu evaluación se guardó' : 'guardar tu evaluación'
    OrvelToastController.show(`No pudimos ${whatIsKnown}`, 'error')
  }
  return result
}
