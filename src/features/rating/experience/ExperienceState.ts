import {makeAutoObservable} from 'mobx'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {SurveyQuestion} from '@/session/userData'
import {toggled} from '@/values/toggled'
import {categoriesAt, type CategoryVariant} from '../grades'
import {sendReceiptRating, type RatedPurchase} from '../ratingApi'

/** What somebody says of a payment that has just ended: a grade, what it was about, and why. */
export class ExperienceState {
  grade = 0
  /** By name, as the back end wants it. */
  category = ''
  topics: string[] = []
  comment = ''

  constructor(
    readonly purchase: RatedPurchase,
    /** One entry a grade, from 1. */
    readonly grades: SurveyQuestion[],
  ) {
    makeAutoObservable(this, {purchase: false, grades: false}, {autoBind: true})
  }

  get description() {
    return this.grades[this.grade - 1]?.descripcion ?? ''
  }

  get categories(): CategoryVariant[] {
    return categoriesAt(this.grades, this.grade, this.purchase.codigoEmpresa)
  }

  get offeredTopics() {
    return this.categories.find(({nombre}) => nombre === this.category)?.opciones ?? []
  }

  /** What is not offered at the new grade is not sent with it. */
  setGrade(grade: number) {
    this.grade = grade
    if (!this.categories.some(({nombre}) => nombre === this.category)) this.category = ''
    this.topics = this.topics.filter(topic => this.offeredTopics.includes(topic))
  }

  setCategory(name: string) {
    this.category = name
    this.topics = []
  }

  toggleTopic(topic: string) {
    this.topics = toggled(this.topics, topic)
  }

  setComment(comment: string) {
    this.comment = comment
  }

  /** Whether it was saved; the person has been told if not. */
  send(): Promise<boolean> {
    const {purchase, grade, category, topics, comment} = this
    return sendReceiptRating(purchase, appRemoteSettings.ratingCase, {
      grade,
      options: category ? [category] : [],
      topics: [...topics],
      comment,
    })
  }
}
