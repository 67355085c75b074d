import {useState, type ComponentProps} from 'react'
import {TextField} from '@/design/TextField'

type CourierFormFieldProps = Omit<ComponentProps<typeof TextField>, 'error' | 'onBlur'> & {
  /**
   * Returns the error message for the text. Shown once the user has been in the field, and at once for a text that was
   * there before.
   */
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
