import {render, screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {useState, type ComponentProps} from 'react'
import {expect, test} from 'vitest'
import {formatRut, isValidRut, keptRut, stripRutPunctuation} from '@/values/rut'
import {AmountField} from './AmountField'
import {PhoneField} from './PhoneField'
import {TextField} from '../TextField'

type Kind = (props: {start: string}) => React.ReactNode

const textField =
  (rules: Partial<ComponentProps<typeof TextField>>, rewrite = (text: string) => text): Kind =>
  ({start}) => {
    const [text, setText] = useState(start)
    return <TextField label="Dato" {...rules} value={text} onChange={typed => setText(rewrite(typed))} />
  }

const Amount: Kind = ({start}) => {
  const [pesos, setPesos] = useState(Number(start))
  return <AmountField pesos={pesos} onChange={setPesos} digits={7} />
}
const Phone: Kind = ({start}) => {
  const [text, setText] = useState(start)
  return <PhoneField label="Teléfono" value={text} onChange={setText} />
}
const Rut = textField({keep: keptRut, maxLength: 12}, text => {
  const plain = stripRutPunctuation(text)
  return isValidRut(plain) ? formatRut(plain) : plain
})
const Mail = textField({keyboard: 'email'}, text => text.toLowerCase())
const Name = textField({allowed: /[a-z]/i, maxLength: 8})

/** Types `keys` at the "|" in `start`, and returns the text with the cursor as "|". */
async function correct(Field: Kind, start: string, keys: string) {
  const text = start.replace('|', '')
  render(<Field start={Field === Amount ? text.replaceAll('.', '') : text} />)
  const field = screen.getByRole<HTMLInputElement>('textbox')
  expect(field.value).toBe(text)
  const at = start.indexOf('|')
  await userEvent.type(field, keys, {initialSelectionStart: at, initialSelectionEnd: at})
  const {value, selectionStart} = field
  return `${value.slice(0, selectionStart!)}|${value.slice(selectionStart!)}`
}

test.each([
  ['an amount', Amount, '12.5|00', '{Backspace}9', '12.9|00'],
  ['an amount, across its dot', Amount, '12.|500', '{Backspace}{Backspace}3', '13|.500'],
  ['a full amount', Amount, '1.234|.567', '9', '1.234|.567'],
  ['a RUT', Rut, '12.345.6|78-5', '{Backspace}9', '123459|785'],
  ['a RUT, with an invalid letter', Rut, '12.345.6|78-5', 'xk', '12.345.6|78-5'],
  ['an e-mail address', Mail, '|rojas@correo.cl', 'Ana.', 'ana.|rojas@correo.cl'],
  ['a space in an e-mail address', Mail, 'ana|rojas@correo.cl', ' .', 'ana.|rojas@correo.cl'],
  ['a full number', Phone, '911|112222', '5', '911|112222'],
  ['a full name', Name, 'Ana|Rojas', 'b', 'Ana|Rojas'],
  ['a name', Name, 'An|Soto', '5a', 'Ana|Soto'],
])('the cursor stays in place when the user corrects %s', async (_what, Field, start, keys, end) => {
  expect(await correct(Field, start, keys)).toBe(end)
})

test.each([
  ['amount', '12.500,00', '12.500'],
  ['amount', '12500.00', '12.500'],
  ['amount', '$ 12.500 CLP', '12.500'],
  ['amount', '12,500', '12.500'],
  ['amount', '12.345.678', ''],
  ['amount', '١٢٥٠٠', '12.500'],
  ['number', '+56 9 1111 2222', '911112222'],
  ['number', '+91 98765 43210', ''],
  ['number', '۹۱۱۱۱۲۲۲۲', '911112222'],
])('a pasted %s "%s" becomes "%s"', async (kind, pasted, kept) => {
  render(kind === 'amount' ? <Amount start="" /> : <Phone start="" />)
  const field = screen.getByRole<HTMLInputElement>('textbox')
  await userEvent.click(field)
  await userEvent.paste(pasted)
  expect(field.value).toBe(kept)
})
