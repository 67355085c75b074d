import {makeAutoObservable} from 'mobx'
import {log} from '../../../platform/log'
import {appRemoteSettings} from '../../../session/remoteSettings'
import type {SurveyQuestion} from '../../../session/userData'
import {sendReceiptRating, type RatedPurchase} from '../ratingApi'

type Category = SurveyQuestion['opciones'][number]
export type CategoryVariant = Category['empresas'][number]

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
    const categories = this.grades[this.grade - 1]?.opciones ?? []
    return categories.flatMap(({empresas}) => findCategoryVariant(empresas, this.purchase.codigoEmpresa) ?? [])
  }

  setGrade(grade: number) {
    this.grade = grade
    const offered = new Set(this.categories.map(({nombre}) => nombre))
    this.chosenCategories = this.chosenCategories.filter(name => offered.has(name))
  }

  toggleCategory(name: string) {
    const others = this.chosenCategories.filter(chosen => chosen !== name)
    this.chosenCategories = others.length < this.chosenCategories.length ? others : [...others, name]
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

/** What stands under the stars: one for each grade. */
export const captionsOf = (grades: SurveyQuestion[]) => grades.map(({nota}) => String(nota))

export function findCategoryVariant(variants: CategoryVariant[], company: string): CategoryVariant | undefined {
  const own = variants.find(({codigoEmpresa}) => codigoEmpresa === company)
  if (own) return own
  log.debug('Could not find venue option: ', company)
  return variants.find(({codigoEmpresa}) => codigoEmpresa === 'GENERAL')
}
