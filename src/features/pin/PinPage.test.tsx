import {act, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {closeRoute, openRoute} from '@/design/navigation'
import {press} from '@test/person'
import {showPage} from '@test/showPage'
import {openPinPage} from './PinPage'

test('requests share the PIN page that the user sees, but not one under another page', async () => {
  showPage()
  const settled = vi.fn()
  const ask = (title: string) => void openPinPage(title).then(({pinStatus}) => settled(title, pinStatus))
  act(() => ask('Autoriza tu compra'))
  act(() => ask('Ingresa tu PIN'))
  expect(screen.queryByText('Ingresa tu PIN')).toBeNull()

  // A link opens another page, on which the user pays, too.
  act(() => openRoute('/'))
  act(() => ask('Autoriza tu transferencia'))
  await screen.findByText('Autoriza tu transferencia')
  await press('Cancelar')
  expect(settled.mock.calls).toEqual([['Autoriza tu transferencia', 'cancel']])

  act(closeRoute)
  await press('Cancelar')
  expect(settled.mock.calls.slice(1)).toEqual([
    ['Autoriza tu compra', 'cancel'],
    ['Ingresa tu PIN', 'cancel'],
  ])
})
