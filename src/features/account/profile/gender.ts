import type {Gender} from '@/values/enumerations'

/** The index is the number that the back end uses. */
export const genders: Gender[] = ['male', 'female', 'other']

export const genderLabels: Record<Gender, string> = {
  male: 'Hombre',
  female: 'Mujer',
  other: 'Prefiero no decir',
  none: '',
}

export const readGender = (number: number): Gender => genders[number] ?? 'none'
