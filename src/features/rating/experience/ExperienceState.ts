import {makeAutoObservable} from 'mobx'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {SurveyQuestion} from '@/session/userData'
import {toggled} from '@/values/toggled'
import {categoriesAt, type CategoryVariant} from '../grades'
import {sendReceiptRating, type RatedPurchase} from '../ratingApi'

/** The rating of a payment that has just ended: grade, category and reasons. */
export class ExperienceState {
  grade = 0
  /** The category's name, which the back end expects in place of an id. */
  category = ''
  topics: string[] = []
  comment = ''

  constructor(
    readonly purchase: RatedPurchase,
    /** One entry for each grade, from 1. */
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

  /** Clears the category and the reasons that the new grade does not offer. */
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

  /** Returns `false` when the rating was not saved, after telling the user why. */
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
