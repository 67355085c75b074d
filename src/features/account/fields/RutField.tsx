/*
 * Lets the user type a RUT while the parent holds it without punctuation. Dots and hyphen exist
 * only in the shown value and are stripped from each change before it goes up.
 */
import {useState} from 'react'
import {TextField} from '@/design/TextField'
import {formatRut, isValidRut, rutRules, stripRutPunctuation} from '@/values/rut'

type RutFieldProps = {
  /** Without punctuation. */
  rut: string
  onChange: (rut: string) => void
  onFocus?: () => unknown
  onSubmit?: () => unknown
}

/** Formats a RUT with dots and a hyphen as soon as it is complete. */
export function RutField({rut, onChange, onFocus, onSubmit}: RutFieldProps) {
  // Until the first change, even an incomplete RUT from the parent is formatted.
  const [isTyping, setIsTyping] = useState(false)
  const change = (text: string) => {
    setIsTyping(true)
    onChange(stripRutPunctuation(text))
  }
  return (
    <TextField
      label="RUT"
      keyboard="text"
      capitalize="none"
      submitKey="next"
      {...rutRules}
      maxLength={12}
      value={isTyping && !isValidRut(rut) ? rut : formatRut(rut)}
      onChange={change}
      onFocus={onFocus}
      onSubmit={onSubmit}
    />
  )
}
