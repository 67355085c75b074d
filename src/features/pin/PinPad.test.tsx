import {render, screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {expect, test, vi} from 'vitest'
import {PinPad} from './PinPad'

const pad = {icon: '', title: '', pinLength: 6, onKey: () => {}, onCancel: () => {}}
const wrong = 'El pin ingresado no coincide. '

test.each([
  [2, 'Te quedan 2 intentos.'],
  [1, 'Te queda 1 intento.'],
  [0, 'Te quedan 0 intentos.'],
  [-1, 'Te quedan 0 intentos.'],
])('with %d tries left the pad says "%s", until something is typed', (attemptsLeft, text) => {
  const {rerender} = render(<PinPad {...pad} entered="" attemptsLeft={attemptsLeft} hints={['Consejo']} />)
  expect(screen.getByText(wrong + text)).toBeTruthy()
  rerender(<PinPad {...pad} entered="1" attemptsLeft={attemptsLeft} hints={['Consejo']} />)
  expect(screen.queryByText(wrong + text)).toBeNull()
  expect(screen.getByText('Consejo')).toBeTruthy()
})

test('a keyboard can be used in place of the pad', async () => {
  const onKey = vi.fn()
  render(<PinPad {...pad} entered="" onKey={onKey} />)
  const user = userEvent.setup()
  await user.tab()
  await user.keyboard('4a2{Backspace}<')
  expect(onKey.mock.calls.flat()).toEqual(['4', '2', '<'])
})

test('the user can cancel while the PIN is being checked', async () => {
  const [onCancel, onForgotten] = [vi.fn(), vi.fn()]
  render(<PinPad {...pad} entered="271828" isChecking onCancel={onCancel} onForgotten={onForgotten} />)
  await userEvent.click(screen.getByText('Olvidé mi PIN'))
  await userEvent.click(screen.getByText('Cancelar'))
  expect([onForgotten.mock.calls.length, onCancel.mock.calls.length]).toEqual([0, 1])
})
