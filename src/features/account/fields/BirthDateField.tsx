import {ChoiceField} from '@/design/fields/ChoiceField'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {dayMonthYear} from '@/values/dates'
import {DateWheels} from './DateWheels'

type BirthDateFieldProps = {
  label: string
  hint?: string
  /** Initial date of the wheels. Default: today. */
  value?: Date
  /** Called for every turn of a wheel: there is no button to confirm. */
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
