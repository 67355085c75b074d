import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {showWaiting} from '@/design/waiting'
import type {Unmade} from '@/network/change'
import {sendEventPair} from '@/platform/analytics'
import type {RatingActionType, RatingType} from '@/values/enumerations'
import {latestOnly} from '@/values/latest'
import {toggled} from '@/values/toggled'
import type {RatingEventSet} from '../ratingEvents'
import {
  fetchReferralShareData,
  getRatingSurvey,
  sendRating,
  type RatedPurchase,
  type RatingOption,
  type RatingQuestion,
  type RatingSurvey,
  type ReferralShareData,
} from '../ratingApi'
import {isTopGrade, requestInAppReview, reviewEligibility, updateReviewDate} from '../review'
import {offerSupport} from './followUps'

export type RatingSheetConfig = {
  purchase: RatedPurchase
  events?: RatingEventSet
  ratingCase?: RatingType
  allowSeveralOptions?: boolean
  /** The picture above the question. Default: the logo of the company. */
  logo?: string
}

export type RatingResult =
  | {status: 'successful'; score: number; action: RatingActionType}
  /** A top grade, which is sent while the user is asked to review the app. */
  | {status: 'reviewed'; score: number; isSaved: Promise<boolean>}
  /**
   * The rating was not sent, and the user has given up. `isUnknown`: there was no response, so that it may have been
   * saved.
   */
  | {status: 'failed'; isUnknown: boolean}
  | {status: 'canceled'}

/** The state of one rating, from the first star to the result. */
export class StandardRatingController {
  score = 0
  survey: RatingSurvey | undefined = undefined
  /** The questions for the score are being loaded. */
  isAsking = false
  selectedOptions: RatingOption[] = []
  comment = ''
  /** Set when the questions for a score could not be loaded, or the rating was not saved. */
  errorState: {score: number} | {unsent: Unmade} | undefined = undefined
  /** The message for friends, once it has been loaded. */
  invitation: ReferralShareData | undefined = undefined
  /** Closes the survey; set while it is open. Without a result the rating is cancelled. */
  closeSurvey: ((result?: RatingResult) => void) | undefined = undefined

  private eligibility: Promise<number> | undefined = undefined
  private isFetchingInvitation = false
  private hasOfferedSupport = false
  private readonly latest = latestOnly()

  constructor(readonly config: RatingSheetConfig) {
    makeAutoObservable<this, 'eligibility' | 'latest'>(
      this,
      {
        config: false,
        closeSurvey: false,
        eligibility: false,
        latest: false,
        survey: observableRef,
        selectedOptions: observableRef,
      },
      {autoBind: true},
    )
  }

  /** The first question of each known type, in the order of the back end. */
  get questions() {
    const {questions = []} = this.survey ?? {}
    const isFirst = ({tipo}: RatingQuestion, index: number) => questions.findIndex(one => one.tipo === tipo) === index
    return questions.filter((question, index) => question.tipo !== 'unknown' && isFirst(question, index))
  }

  report(step: keyof RatingEventSet) {
    const event = this.config.events?.[step]
    if (event) sendEventPair(event)
  }

  setComment(comment: string) {
    this.comment = comment
  }

  toggleOption(option: RatingOption) {
    const chosen = toggled(this.selectedOptions, option)
    const replaces = !this.config.allowSeveralOptions && chosen.includes(option)
    this.selectedOptions = replaces ? [option] : chosen
  }

  /**
   * Returns whether the user may be asked to review the app. Sends one request at most, even if the user changes the
   * grade.
   */
  async mayReview(score: number): Promise<boolean> {
    if (!isTopGrade(score)) return false
    this.eligibility ??= reviewEligibility()
    return (await this.eligibility) === 1
  }

  /**
   * Sends the rating in the background, because the dialog of the app store may already cover the app. The chosen options
   * answer the question of a lower grade.
   */
  finishWithReview(score: number): RatingResult {
    void updateReviewDate()
    const isSaved = this.send(score, {comment: this.comment}).then(({kind}) => kind === 'answer')
    void requestInAppReview()
    return {status: 'reviewed', score, isSaved}
  }

  /** Loads the questions for this score. Only the latest call has an effect. */
  async selectScore(score: number) {
    this.score = score
    this.isAsking = true
    const survey = await this.latest(this.askAbout(score))
    if (!survey || !this.closeSurvey) return
    if (survey === 'none') return this.closeSurvey(this.finishWithReview(score))
    if (survey === 'failed') return this.showError({score})
    this.showSurvey(survey)
    if (survey.action === 'support') this.offerSupport()
    if (survey.action === 'referral') void this.fetchInvitation()
  }

  private async askAbout(score: number): Promise<RatingSurvey | 'none' | 'failed'> {
    if (await this.mayReview(score)) return 'none'
    return (await getRatingSurvey(this.config.purchase, score)) ?? 'failed'
  }

  async finish() {
    const {score, survey, selectedOptions, comment} = this
    const stopWaiting = showWaiting()
    const answer = await this.send(score, {options: selectedOptions.map(({texto}) => texto), comment})
    stopWaiting()
    if (answer.kind !== 'answer') return this.showError({unsent: answer})
    this.report('finish')
    this.closeSurvey?.({status: 'successful', score, action: survey?.action ?? 'none'})
  }

  /** Returns to the survey with its answers, or loads the questions again. */
  retry() {
    const error = this.errorState
    this.errorState = undefined
    return error && 'score' in error ? this.selectScore(error.score) : undefined
  }

  exit() {
    const error = this.errorState
    const isUnsent = error && 'unsent' in error
    this.closeSurvey?.(isUnsent ? {status: 'failed', isUnknown: error.unsent.kind === 'lost'} : undefined)
  }

  private send(grade: number, answers: {options?: string[]; comment?: string} = {}) {
    const {purchase, ratingCase = 'defaultCase'} = this.config
    return sendRating(purchase, ratingCase, {grade, ...answers})
  }

  private showError(error: NonNullable<StandardRatingController['errorState']>) {
    this.isAsking = false
    this.errorState = error
  }

  private showSurvey(survey: RatingSurvey) {
    const former = optionsOf(this.survey)
    const present = optionsOf(survey)
    // Chosen options are kept only if the question is the same: "what was good" and "what was bad" have different
    // answers.
    const isSameQuestion = former?.titulo === present?.titulo
    const chosen = new Set(this.selectedOptions.map(({texto}) => texto))
    this.selectedOptions = (isSameQuestion && present?.opciones.filter(({texto}) => chosen.has(texto))) || []
    this.survey = survey
    this.isAsking = false
  }

  /** Offers the support once in each rating, even if the user changes the grade. */
  private offerSupport() {
    if (this.hasOfferedSupport) return
    this.hasOfferedSupport = true
    void offerSupport(this.report)
  }

  private async fetchInvitation() {
    if (this.invitation || this.isFetchingInvitation) return
    this.isFetchingInvitation = true
    const invitation = await fetchReferralShareData()
    runInAction(() => {
      this.invitation = invitation
      this.isFetchingInvitation = false
    })
  }
}

const optionsOf = (survey?: RatingSurvey) => survey?.questions.find(({tipo}) => tipo === 'options')
