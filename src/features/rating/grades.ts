import {log} from '@/platform/log'
import type {SurveyQuestion} from '@/session/userData'

type Category = SurveyQuestion['opciones'][number]
export type CategoryVariant = Category['empresas'][number]

/** Returns the categories of a grade, in the variant of this company. `grades` has one entry for each grade, from 1. */
export function categoriesAt(grades: SurveyQuestion[], grade: number, company: string): CategoryVariant[] {
  const categories = grades[grade - 1]?.opciones ?? []
  return categories.flatMap(({empresas}) => findCategoryVariant(empresas, company) ?? [])
}

function findCategoryVariant(variants: CategoryVariant[], company: string): CategoryVariant | undefined {
  const own = variants.find(({codigoEmpresa}) => codigoEmpresa === company)
  if (own) return own
  log.debug('Could not find venue option: ', company)
  return variants.find(({codigoEmpresa}) => codigoEmpresa === 'GENERAL')
}

/** Returns the captions of the stars, one for each grade. */
export const captionsOf = (grades: SurveyQuestion[]) => grades.map(({nota}) => String(nota))
