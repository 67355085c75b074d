import {waitBriefly} from '@/design/loading/waitBriefly'
import {ask} from '@/design/questions'
import {OrvelToastController} from '@/design/toast'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {VoucherType} from '@/values/enumerations'
import {logSavedGrade, logSurveyScreenView} from '../ratingEvents'
import {sendReceiptRating, type RatedPurchase} from '../ratingApi'
import {isTopGrade, requestInAppReview, reviewEligibility, updateReviewDate} from '../review'
import {SurveyPage} from './SurveyPage'
import {SurveyState} from './SurveyState'

export type SurveyOptions = {
  /** How the receipt was opened. At the end of a payment (`replaced`) the app returns home after the survey. */
  mode: VoucherType
  grade?: number
}

/** Opens the survey of a purchase. Returns the grade once it is saved and the receipt is in front again. */
export async function openSurvey(purchase: RatedPurchase, {mode, grade}: SurveyOptions): Promise<number | undefined> {
  const survey = new SurveyState(purchase, userDataState.current.evaluaciones, grade)
  const finish = async () => {
    if (!(await survey.send())) return
    logSavedGrade(survey.grade)
    if (mode === 'pushed') page.close(survey.grade)
    else void leaveService()
    setTimeout(() => OrvelToastController.show('Gracias, valoramos tu opinión', 'success', 4), 900)
  }
  const page = ask<number>(() => <SurveyPage survey={survey} onFinish={finish} />, 'page')
  return page.answered
}

/**
 * Runs for a tap on a star of the receipt's card. After a top grade, a review of the app may take the place of the
 * survey.
 */
export async function openSurveyFromCardStar(
  purchase: RatedPurchase,
  grade: number,
  mode: VoucherType,
): Promise<number | undefined> {
  logSurveyScreenView(purchase.tipoOrigen)
  const mayReview = isTopGrade(grade) && (await waitBriefly(reviewEligibility())) === 1
  return mayReview ? sendHighGradeRating(purchase, grade) : openSurvey(purchase, {mode, grade})
}

async function sendHighGradeRating(purchase: RatedPurchase, grade: number): Promise<number | undefined> {
  if (!(await sendReceiptRating(purchase, appRemoteSettings.ratingCase, {grade}))) return undefined
  void leaveService()
  void updateReviewDate()
  void requestInAppReview()
  return grade
}
