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
  /** The picture above the question, in place of the app's own. */
  logo?: string
}

export type RatingResult =
  | {status: 'successful'; score: number; action: RatingActionType}
  /** A top grade: it is being sent while the person is asked to review the app. */
  | {status: 'reviewed'; score: number; isSaved: Promise<boolean>}
  /** The person has given up sending it; it may have been saved when nobody has answered. */
  | {status: 'failed'; isUnknown: boolean}
  | {status: 'canceled'}

/** One rating, from its first star to its end. */
export class StandardRatingController {
  score = 0
  survey: RatingSurvey | undefined = undefined
  /** What belongs to the score is on its way. */
  isAsking = false
  selectedOptions: RatingOption[] = []
  comment = ''
  /** What went wrong: the questions for a score could not be loaded, or the rating was not saved. */
  errorState: {score: number} | {unsent: Unmade} | undefined = undefined
  /** What the person may send to friends, as soon as it is there. */
  invitation: ReferralShareData | undefined = undefined
  /** Ends the rating; set while the survey is open. Without a result it is cancelled. */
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

  /** One question of a kind, in the order of the back end. */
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

  /** Asks the back end at most once, whatever grades follow. */
  async mayReview(score: number): Promise<boolean> {
    if (!isTopGrade(score)) return false
    this.eligibility ??= reviewEligibility()
    return (await this.eligibility) === 1
  }

  /** Nobody waits for what is sent here: the shop's own prompt may already lie over the app. */
  finishWithReview(score: number): RatingResult {
    void updateReviewDate()
    const isSaved = this.send(score).then(({kind}) => kind === 'answer')
    void requestInAppReview()
    return {status: 'reviewed', score, isSaved}
  }

  /** Asks what belongs to this score; of several the last one counts. */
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

  /** Brings the survey back as it was, or asks again for the one that did not come. */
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
    // What was good is no answer to what was bad: options stay chosen only under the same question.
    const isSameQuestion = former?.titulo === present?.titulo
    const chosen = new Set(this.selectedOptions.map(({texto}) => texto))
    this.selectedOptions = (isSameQuestion && present?.opciones.filter(({texto}) => chosen.has(texto))) || []
    this.survey = survey
    this.isAsking = false
  }

  /** Once in a rating, whatever grades follow. */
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
