/*
 * Checks that fields which reformat their text keep the cursor in place, read pasted text and lose
 * no quick keys. Small components hold the value in state as a page would, so each change passes
 * through the rewrite and returns as a new `value`. `correct` types at a marked place, the paste
 * cases replace the whole text, and `hurry` sends input events whose text ignores the
 * reformatting.
 */
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {useState, type ComponentProps} from 'react'
import {expect, test} from 'vitest'
import {formatRut, isValidRut, rutRules, stripRutPunctuation} from '@/values/rut'
import {AmountField} from './AmountField'
import {PhoneField} from './PhoneField'
import {TextField} from '../TextField'

type Kind = (props: {start: string}) => React.ReactNode

/**
 * `rewrite` stands for the caller's formatting, applied to each change before it is stored. By
 * default the text is stored as it arrives.
 */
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
/**
 * Only a valid RUT has punctuation. Changing the 6 of 12.345.678-5 to 9 makes it invalid, so the
 * field then shows 123459785 and the cursor has to move with the lost dots.
 */
const Rut = textField({...rutRules, maxLength: 12}, text => {
  const plain = stripRutPunctuation(text)
  return isValidRut(plain) ? formatRut(plain) : plain
})
const Mail = textField({keyboard: 'email'}, text => text.toLowerCase())
const Name = textField({allowed: /[a-z]/i, maxLength: 8})
const fields = {amount: Amount, number: Phone, RUT: Rut}

function show(Field: Kind, text: string) {
  // `Amount` keeps a number, and `Number` would read "12.500" as 12.5 and "1.234.567" as NaN.
  render(<Field start={Field === Amount ? text.replaceAll('.', '') : text} />)
  return screen.getByRole<HTMLInputElement>('textbox')
}

/** Types `keys` at the "|" in `start`, and returns the text with the cursor as "|". */
async function correct(Field: Kind, start: string, keys: string) {
  const text = start.replace('|', '')
  const field = show(Field, text)
  // The start must already be in the field's own format, or the "|" would mark a different place
  // in the shown text.
  expect(field.value).toBe(text)
  const at = start.indexOf('|')
  await userEvent.type(field, keys, {initialSelectionStart: at, initialSelectionEnd: at})
  const {value, selectionStart} = field
  return `${value.slice(0, selectionStart!)}|${value.slice(selectionStart!)}`
}

// In the case across the dot, the first backspace removes only the dot, which formatting puts
// back. The second removes the 2, and the 3 then gives 13.500. In a full field, the extra key
// changes neither the text nor the cursor.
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

// Text that does not give one fitting value leaves the field as it was: 12.345.678 has eight
// digits where the field takes seven, and "$1.000 y $2.000" holds two amounts.
test.each([
  ['amount', '', '12.500,00', '12.500'],
  ['amount', '', '12500.00', '12.500'],
  ['amount', '', '$ 12.500 CLP', '12.500'],
  ['amount', '', '12,500', '12.500'],
  ['amount', '', 'Total: $12.500.- al 05/03', '12.500'],
  ['amount', '', '12.345.678', ''],
  ['amount', '', '١٢٥٠٠', '12.500'],
  ['amount', '1.250.000', '12.500,00', '12.500'],
  ['amount', '12.500', 'Hola', '12.500'],
  ['amount', '12.500', '$1.000 y $2.000', '12.500'],
  ['number', '', '+56 9 1111 2222', '911112222'],
  ['number', '', '۹۱۱۱۱۲۲۲۲', '911112222'],
  ['number', '933334444', '+91 98765 43210', '933334444'],
  ['RUT', '', 'RUT: 17.203.994-4', '17.203.994-4'],
  ['RUT', '17.555.444-2', '17.203.994–4 Ana', '17.203.994-4'],
  ['RUT', '17.203.994-4', 'Hola', '17.203.994-4'],
] as const)('in a field with the %s "%s", a pasted "%s" becomes "%s"', async (kind, start, pasted, kept) => {
  const field = show(fields[kind], start)
  await userEvent.click(field)
  // The second time, the field has seen the same text already.
  for (let times = 0; times < 2; times++) {
    // With everything selected, the paste replaces the old text instead of adding to it.
    field.setSelectionRange(0, field.value.length)
    await userEvent.paste(pasted)
    expect(field.value).toBe(kept)
  }
})

/** Presses "<" (delete) and digits at the "|" in `start`, so fast that the phone still shows its own text in between. */
function hurry(Field: Kind, start: string, keys: string) {
  let [before = '', behind = ''] = start.split('|')
  const field = show(Field, before + behind)
  for (const key of keys) {
    // The next text is built from the previous typed text, not from `field.value`. "4|56" with
    // "<7" sends "56" and then "756", whatever the field has made of it meanwhile.
    before = key === '<' ? before.slice(0, -1) : before + key
    const at = before.length
    fireEvent.input(field, {target: {value: before + behind, selectionStart: at, selectionEnd: at}})
  }
  const {value} = field
  // One test calls this many times, and `getByRole` throws when it finds more than one text box.
  cleanup()
  return {value, typed: before + behind}
}

const plain = (text: string) => text.replace(/[.-]/g, '')

test.each([
  ['amount', ['456', '12.345']],
  ['RUT', ['1.234.567-4']],
  ['number', ['9111122']],
] as const)('quick keys in a formatted %s are all read', (kind, texts) => {
  for (const text of texts) {
    // Tries each cursor position after the first character, including those right behind a dot or
    // dash.
    for (let at = 1; at <= text.length; at++) {
      for (const keys of ['<<', '77', '<7', '<<<7']) {
        const start = `${text.slice(0, at)}|${text.slice(at)}`
        const {value, typed} = hurry(fields[kind], start, keys)
        // A full field accepts no more.
        if (plain(typed).length > 9) continue
        // Only the characters count here, not their punctuation. The start and the keys stand on
        // both sides so that a failure names its case.
        expect(`${start} ${keys} ${plain(value)}`).toBe(`${start} ${keys} ${plain(typed)}`)
      }
    }
  }
})
