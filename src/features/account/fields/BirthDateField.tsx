import {ChoiceField} from '@/design/fields/ChoiceField'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {dayMonthYear} from '@/values/dates'
import {DateWheels} from './DateWheels'

type BirthDateFieldProps = {
  label: string
  hint?: string
  value?: Date
  /** Where the wheels stand when they come up. */
  startsAt: Date
  /** Runs at every turn of a wheel: there is nothing to confirm. */
  onChange: (day: Date) => void
}

export function BirthDateField({label, hint, value, startsAt, onChange}: BirthDateFieldProps) {
  const choose = () =>
    ask(
      answer => (
        <Sheet onClose={answer} label={label}>
          <DateWheels startsAt={startsAt} onChange={onChange} />
        </Sheet>
      ),
      'sheet',
    )
  return <ChoiceField label={label} hint={hint} value={value ? dayMonthYear(value) : ''} onPress={choose} />
}
