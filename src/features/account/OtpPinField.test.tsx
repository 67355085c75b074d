/*
 * Types and pastes into the six-box code field and checks what reaches `onComplete`. Pasted text
 * is reduced to one code before it is reported; a report blocks further ones until its promise
 * settles, and then the focus returns.
 */
import {render, screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {expect, test, vi} from 'vitest'
import {OtpPinField} from './OtpPinField'

const label = 'Código'
const field = () => screen.getByLabelText<HTMLInputElement>(label)

// In the last row "KWMPRA" and "correo" both have six letters; without digits, two capitals in a
// row decide. In the row before, digits beat the later "EQUIPO".
test.each([
  [true, 'Tu código es: 123 456.', '123456'],
  [true, '1234567', '123456'],
  [false, ' Ab12cd\n', 'Ab12cd'],
  [false, 'Tu código para recuperar tu contraseña es 123456. EQUIPO Orvel', '123456'],
  [false, 'Tu contraseña provisoria es KWMPRA. No respondas este correo.', 'KWMPRA'],
])(
  'a pasted code loses everything that does not belong to it, numeric: %s, from "%s"',
  async (numeric, copied, code) => {
    const onComplete = vi.fn()
    render(<OtpPinField label={label} numeric={numeric} onComplete={onComplete} />)
    const user = userEvent.setup()
    await user.click(field())
    await user.paste(copied)
    expect(onComplete).toHaveBeenCalledExactlyOnceWith(code)
  },
)

test('while a code is checked no other one is reported, and after a refusal the next can be typed at once', async () => {
  let refuse = () => {}
  const onComplete = vi.fn(() => new Promise<void>(resolve => (refuse = resolve)))
  render(<OtpPinField label={label} numeric onComplete={onComplete} />)
  const user = userEvent.setup()
  await user.click(field())
  await user.keyboard('111111')
  await user.click(field())
  await user.paste('111111')
  expect(onComplete).toHaveBeenCalledOnce()

  // Blurred first, so that only the return of focus after the refusal can satisfy the check.
  field().blur()
  refuse()
  await vi.waitFor(() => expect(document.activeElement).toBe(field()))
  await user.keyboard('222222')
  expect(onComplete).toHaveBeenLastCalledWith('222222')
})
