/*
 * Checks that content hidden by an open keyboard returns only some time after the field loses
 * focus.
 */
import {act, render, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'

test('a page that shows more without the keyboard does not do so before the tap that closes it is over', async () => {
  vi.useFakeTimers()
  const view = Object.assign(new EventTarget(), {width: 375, height: 667, scale: 1})
  vi.stubGlobal('visualViewport', view)
  // Imported after the stub, because the module measures the full height of 667 as it loads. The
  // later 377 is 290 less, above its threshold of 100.
  const {useIsKeyboardOpen} = await import('./useKeyboardHeight')
  const Page = () => (
    <>
      <input />
      {!useIsKeyboardOpen() && 'Acepto'}
    </>
  )
  render(<Page />)
  const field = screen.getByRole('textbox')
  act(() => {
    field.focus()
    view.height = 377
    view.dispatchEvent(new Event('resize'))
  })
  expect(screen.queryByText('Acepto')).toBeNull()

  act(() => field.blur())
  expect(screen.queryByText('Acepto')).toBeNull()
  act(() => void vi.advanceTimersByTime(1000))
  screen.getByText('Acepto')
})
