/*
 * Switches the header between both sizes and checks with `toBe` that the heading is still the very
 * same element, not a new one with equal text.
 */
import {render, screen} from '@testing-library/react'
import {expect, test} from 'vitest'
import {HomeHeader} from './HomeHeader'

test('while home is scrolled its title stays, so that screen readers announce no other one', () => {
  const {rerender} = render(<HomeHeader isExpanded top={0} />)
  const title = screen.getByRole('heading', {name: /^¡Hola/})
  for (const isExpanded of [false, true]) {
    rerender(<HomeHeader isExpanded={isExpanded} top={0} />)
    expect(screen.getByRole('heading', {name: /^¡Hola/})).toBe(title)
  }
})
