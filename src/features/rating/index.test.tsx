/*
 * Checks that a failed load is not final: the mocked './screens' throws until `connection.isOn` is
 * set.
 */
import {render, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {HelpButton} from '.'

/**
 * Hoisted, because `vi.mock` is moved above ordinary constants and its factory reads this.
 */
const connection = vi.hoisted(() => ({isOn: false}))
vi.mock('./screens', () => {
  if (!connection.isOn) throw new TypeError('Failed to fetch')
  return {HelpButton: () => <span>help</span>}
})

test('a part whose code could not be loaded appears on the next page', async () => {
  render(<HelpButton message="" />)
  await new Promise(resolve => setTimeout(resolve, 20))
  expect(screen.queryByText('help')).toBeNull()
  connection.isOn = true
  render(<HelpButton message="" />)
  expect(await screen.findByText('help')).toBeTruthy()
})
