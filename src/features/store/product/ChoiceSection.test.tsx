/*
 * Checks that keyboard focus is not lost when a section folds away the choice that held it.
 */
import {render, screen} from '@testing-library/react'
import {expect, test} from 'vitest'
import {Tap} from '@/design/Tap'
import {ChoiceSection} from './ChoiceSection'

test('a section that closes after a choice passes the focus to its header', () => {
  const section = (isOpen: boolean) => (
    <ChoiceSection title="Salsas" text="" isDone isOpen={isOpen} onToggle={() => {}}>
      <Tap label="Palta" onPress={() => {}} />
    </ChoiceSection>
  )
  const {rerender} = render(section(true))
  screen.getByRole('button', {name: 'Palta'}).focus()
  // Closing removes the focused choice from the tree, so the focus needs a new place.
  rerender(section(false))
  expect(document.activeElement).toBe(screen.getByRole('button', {name: /Salsas/}))
})
