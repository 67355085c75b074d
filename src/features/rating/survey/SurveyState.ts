import {makeAutoObservable} from 'mobx'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {SurveyQuestion} from '@/session/userData'
import {toggled} from '@/values/toggled'
import {categoriesAt, type CategoryVariant} from '../grades'
import {sendReceiptRating, type RatedPurchase} from '../ratingApi'

/** The answers of the survey for one purchase. They are lost when its page closes. */
export class SurveyState {
  grade = 0
  /** Names of the categories that the user wants improved. */
  chosenCategories: string[] = []
  comment = ''

  constructor(
    readonly purchase: RatedPurchase,
    /** One entry for each grade, from 1. */
    readonly grades: SurveyQuestion[],
    grade = 0,
  ) {
    makeAutoObservable(this, {purchase: false, grades: false}, {autoBind: true})
    this.grade = grade
  }

  /** The categories of the chosen grade, in the variant of this company. */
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

  /** Returns `false` when the rating was not saved, after telling the user why. */
  send(): Promise<boolean> {
    const {purchase, grade, comment} = this
    return sendReceiptRating(purchase, appRemoteSettings.ratingCase, {
      grade,
      comment,
      options: [...this.chosenCategories],
    })
  }
}
