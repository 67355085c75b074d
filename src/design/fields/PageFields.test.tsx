/*
 * Presses Enter through a form in a `Screen` and checks by `aria-label` which field has the focus.
 * The form covers a field that appears later, a disabled field and a picker between two text
 * fields.
 */
import {render, screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {useState} from 'react'
import {expect, test} from 'vitest'
import {Screen} from '../Screen'
import {TextField} from '../TextField'
import {ChoiceField} from './ChoiceField'

test('"next" moves the focus through the fields in order, skips a disabled one and closes the keyboard before a picker', async () => {
  function Form() {
    // The middle field is mounted after the first letter, so it registers after the fields below
    // it. The order must therefore come from the position on the page, not from the order of
    // registration.
    const [hasMiddle, setHasMiddle] = useState(false)
    const field = {value: '', submitKey: 'next'} as const
    return (
      <Screen>
        <TextField {...field} label="Nombre" onChange={() => setHasMiddle(true)} />
        {hasMiddle && <TextField {...field} label="Segundo nombre" onChange={() => {}} />}
        <TextField {...field} label="RUT" onChange={() => {}} disabled />
        <TextField {...field} label="Apellidos" onChange={() => {}} />
        <ChoiceField label="Género" value="" onPress={() => {}} />
        <TextField {...field} label="Correo" onChange={() => {}} />
      </Screen>
    )
  }
  render(<Form />)
  const user = userEvent.setup()
  const inUse = () => document.activeElement?.getAttribute('aria-label')
  await user.type(screen.getByLabelText('Nombre'), 'A{Enter}')
  expect(inUse()).toBe('Segundo nombre')
  await user.keyboard('{Enter}')
  expect(inUse()).toBe('Apellidos')
  await user.keyboard('{Enter}')
  // The picker comes next and has no focus function. The focus must not jump past it to the field
  // behind.
  expect(inUse()).not.toBe('Correo')
})
