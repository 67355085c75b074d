/*
 * Renders `Picture` in a DOM and checks its frame size before and after the drawing arrives, and
 * its recolouring.
 */
import {render, screen, waitFor} from '@testing-library/react'
import {expect, test} from 'vitest'
import {Picture} from './Picture'

test('the frame keeps its size while the drawing loads', async () => {
  const {container} = render(<Picture name="lib/assets/wallet_friends.png" width={80} height={60} label="Amigos" />)
  // Taken right after the render, without waiting, so the size is also checked for a frame that is
  // still empty.
  const frame = container.firstElementChild as HTMLElement
  expect(getComputedStyle(frame)).toMatchObject({width: '80px', height: '60px'})

  const picture = await screen.findByRole('img', {name: 'Amigos'})
  expect(getComputedStyle(picture)).toMatchObject({width: '80px', height: '60px'})
})

test('`color` replaces all colours of a picture', async () => {
  const {container} = render(<Picture name="icon_zez.svg" size={24} color="#123456" />)
  await waitFor(() => expect(container.querySelector('svg path')).not.toBeNull())
  // The set merges repeats, so one leftover colour would add a second entry.
  const colors = new Set(container.innerHTML.match(/#[\da-f]{6}/g))
  expect([...colors]).toEqual(['#123456'])
})
