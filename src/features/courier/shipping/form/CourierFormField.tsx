import {useState, type ComponentProps} from 'react'
import {TextField} from '@/design/TextField'

type CourierFormFieldProps = Omit<ComponentProps<typeof TextField>, 'error' | 'onBlur'> & {
  /** What is wrong with the text; said at once of one that was there before, else when the person has been at the field. */
  rule?: (text: string) => string | undefined
}

export function CourierFormField({rule, onChange, maxLength = 50, ...field}: CourierFormFieldProps) {
  const [isTouched, setIsTouched] = useState(!!field.value)
  const change = (text: string) => {
    setIsTouched(true)
    onChange(text)
  }
  return (
    <TextField
      {...field}
      maxLength={maxLength}
      submitKey="done"
      onChange={change}
      onBlur={() => setIsTouched(true)}
      error={isTouched && !field.disabled ? rule?.(field.value) : undefined}
    />
  )
}
