import {ChoiceField} from '@/design/fields/ChoiceField'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {dayMonthYear} from '@/values/dates'
import {DateWheels} from './DateWheels'

type BirthDateFieldProps = {
  label: string
  hint?: string
  /** Where the wheels stand when they come up; today as long as there is none. */
  value?: Date
  /** Runs at every turn of a wheel: there is nothing to confirm. */
  onChange: (day: Date) => void
}

export function BirthDateField({label, hint, value, onChange}: BirthDateFieldProps) {
  const choose = () =>
    ask(
      answer => (
        <Sheet onClose={answer} label={label}>
          <DateWheels startsAt={value ?? new Date()} onChange={onChange} />
        </Sheet>
      ),
      'sheet',
    )
  return <ChoiceField label={label} hint={hint} value={value ? dayMonthYear(value) : ''} onPress={choose} />
}
