/*
 * Exercises buttons, text fields, toasts and the slide control through the rendered page, as a
 * finger, keyboard or screen reader would. Platform differences are tested by replacing
 * `Platform.OS` before rendering. Toast timing runs on fake timers, which are reset after each
 * test.
 */
import {act, fireEvent, render, screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {useState} from 'react'
import {Platform} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {AmountField} from './fields/AmountField'
import {OrvelGradientButton} from './controls/OrvelGradientButton'
import {SlideToFinishControl} from './controls/SlideToFinishControl'
import {Tap} from './Tap'
import {TextField} from './TextField'
import {OrvelToastController, OrvelToastView} from './toast'

afterEach(() => void vi.useRealTimers())

test('a second tap is ignored while the first action runs; afterwards the button works again', async () => {
  // Collects the function that ends each payment, so the test decides how long the action runs.
  const endings: (() => void)[] = []
  const pay = vi.fn(() => new Promise<void>(end => endings.push(end)))
  render(<OrvelGradientButton label="Pagar" height={50} radius={15} gradientColors={[]} onPressed={pay} />)
  const tap = () => fireEvent.click(screen.getByRole('button'))
  tap()
  tap()
  expect(pay).toHaveBeenCalledTimes(1)
  // The async `act` lets the promise's follow-up work and the resulting render finish before the
  // next tap.
  await act(async () => endings[0]?.())
  tap()
  expect(pay).toHaveBeenCalledTimes(2)
})

// In the first row, dropping the spaces and the hyphen leaves 91234567890, which is then cut to
// 912345678. Cutting to nine characters first would leave only 9123456.
test.each([
  [
    'what it does not allow, before it cuts what is too long',
    {allowed: /[+0-9]/, maxLength: 9},
    '9 1234-5678 90',
    '912345678',
  ],
  ['characters that a numeric keyboard does not have', {keyboard: 'numeric'}, '00 123-456', '00123456'],
  ['spaces around an e-mail address', {keyboard: 'email'}, ' ana@correo.cl ', 'ana@correo.cl'],
] as const)('of a pasted text a field drops %s', (_what, kind, pasted, kept) => {
  // The field shows the `value` it is given, so a parent must store each change for the filtered
  // text to appear.
  function Field() {
    const [text, setText] = useState('')
    return <TextField {...kind} label="Dato" value={text} onChange={setText} />
  }
  render(<Field />)
  const field = screen.getByRole<HTMLInputElement>('textbox', {name: 'Dato'})
  fireEvent.change(field, {target: {value: pasted}})
  expect(field.value).toBe(kept)
})

test.each(['android', 'ios'] as const)('on %s a screen reader finds the label of a field once', os => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os as 'web')
  render(<TextField label="Apellido" value="Soto" onChange={() => {}} />)
  const drawn = screen.getByText('Apellido')
  // TalkBack reads the text of a filled field instead of its `aria-label`, so the drawn label must name the field.
  const isNamedByDrawn = screen.getByDisplayValue('Soto').getAttribute('aria-labelledby') === drawn.id
  // The pair is whether the drawn label is hidden, then whether it names the input. Exactly one of
  // the two must hold: both would announce the label twice, neither would lose it.
  expect([drawn.hasAttribute('aria-hidden'), isNamedByDrawn]).toEqual(os === 'android' ? [false, true] : [true, false])
  vi.restoreAllMocks()
})

test('TalkBack also says the name of a filled field without a drawn label', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android' as 'web')
  render(<AmountField pesos={5000} digits={6} onChange={() => {}} />)
  const name = screen.getByDisplayValue('5.000').getAttribute('aria-labelledby')
  expect(document.getElementById(name!)?.textContent).toBe('Monto')
  vi.restoreAllMocks()
})

// The second toast starts at 3 s and is gone by 5.3 s, after just 2.3 s on screen. The last check,
// at 8.1 s, is more than 5 s after it was shown.
test('the timer of an earlier toast hides a later one, and neither appears again', () => {
  vi.useFakeTimers()
  render(<OrvelToastView />)
  const pass = (seconds: number) => act(() => void vi.advanceTimersByTime(seconds * 1000))
  act(() => OrvelToastController.show('Primero'))
  pass(3)
  act(() => OrvelToastController.show('Segundo', 'error'))
  expect(screen.getByText('Segundo')).toBeTruthy()
  pass(2.1)
  expect(screen.queryByText('Primero')).toBeNull()
  pass(0.2)
  expect(screen.queryByText('Segundo')).toBeNull()
  pass(2.8)
  expect(screen.queryByText('Segundo')).toBeNull()
})

test.each([
  ['button', '{Enter}'],
  ['button', ' '],
  ['link', '{Enter}'],
  ['checkbox', ' '],
  ['radio', ' '],
] as const)('a %s is pressed once by the key "%s"', async (role, key) => {
  const press = vi.fn()
  render(<Tap role={role} label="Aceptar" onPress={press} />)
  const user = userEvent.setup()
  await user.tab()
  await user.keyboard(key)
  expect(press).toHaveBeenCalledTimes(1)
})

// The number is how often `onFinish` must run. A bare `fireEvent.click` sends no pointer events
// before it, unlike `userEvent.click`, which presses and releases without moving. The keyboard
// rows ignore the handle and rely on the focus set by `tab()`.
test.each([
  ['a touch that does not drag it', 0, (handle: HTMLElement) => userEvent.click(handle)],
  ['Enter', 1, () => userEvent.keyboard('{Enter}')],
  ['the space bar', 1, () => userEvent.keyboard(' ')],
  ['a screen reader', 1, (handle: HTMLElement) => fireEvent.click(handle)],
  ['TalkBack', 1, (handle: HTMLElement) => fireEvent.click(handle, {detail: 1, buttons: 1})],
])('the handle of a slider, pressed by %s, finishes %i times', async (_who, times, press) => {
  const finish = vi.fn()
  render(<SlideToFinishControl onFinish={finish} />)
  await userEvent.tab()
  await press(screen.getByRole('button', {name: 'Desliza para finalizar'}))
  expect(finish).toHaveBeenCalledTimes(times)
})
