import {makeAutoObservable} from 'mobx'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {SurveyQuestion} from '@/session/userData'
import {toggled} from '@/values/toggled'
import {categoriesAt, type CategoryVariant} from '../grades'
import {sendReceiptRating, type RatedPurchase} from '../ratingApi'

/** What somebody says of one purchase; it ends with its page, however that closes. */
export class SurveyState {
  grade = 0
  /** By name: what was bad in this person's eyes. */
  chosenCategories: string[] = []
  comment = ''

  constructor(
    readonly purchase: RatedPurchase,
    /** One entry a grade, from 1. */
    readonly grades: SurveyQuestion[],
    grade = 0,
  ) {
    makeAutoObservable(this, {purchase: false, grades: false}, {autoBind: true})
    this.grade = grade
  }

  /** What can be improved at the chosen grade, in the words for this company. */
  get categories(): CategoryVariant[] {
    if (appRemoteSettings.ratingCase !== 'categoriesCase') return []
    return categoriesAt(this.grades, this.grade, this.purchase.codigoEmpresa)
  }

  setGrade(grade: number) {
    this.grade = grade
    const offered = new Set(this.categories.map(({nombre}) => nombre))
    this.chosenCategories = this.chosenCategories.filter(name => offered.has(name))
  }

  toggleCategory(name: string) {
    this.chosenCategories = toggled(this.chosenCategories, name)
  }

  setComment(comment: string) {
    this.comment = comment
  }

  /** Whether it was saved; the person has been told if not. */
  send(): Promise<boolean> {
    const {purchase, grade, comment} = this
    return sendReceiptRating(purchase, appRemoteSettings.ratingCase, {
      grade,
      comment,
      options: [...this.chosenCategories],
    })
  }
}
