import type {Gender} from '../../../values/enumerations'

/** In the order of the back end's numbers. */
export const genders = ['male', 'female', 'other'] as const

export const genderLabels: Record<Gender, string> = {
  male: 'Hombre',
  female: 'Mujer',
  other: 'Prefiero no decir',
  none: '',
}

export const readGender = (number: number): Gender => genders[number] ?? 'none'
