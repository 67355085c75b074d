/*
 * Renders the tile for a card whose nightly top-up is on, and checks its badge against the user's
 * payment methods.
 */
import {render, screen} from '@testing-library/react'
import {expect, test} from 'vitest'
import {userDataState} from '@/session/appState'
import {emptyUserData, unknownList} from '@/session/userData'
import {guestCard, transitCards} from '../TransitCardStore'
import {AutoTopUpCard} from './AutoTopUpCard'

// An empty list proves that 'visa' is gone, while `unknownList` proves nothing, so the badge must
// stay 'Activa'.
test.each([
  ['stopped once its payment method was removed', [], 'Detenida'],
  ['not reported as stopped while the payment methods are unknown', unknownList, 'Activa'],
])('a nightly top-up is %s', (_, formasDePago, state) => {
  userDataState.current = {...emptyUserData(), formasDePago}
  transitCards().select({...guestCard('1', 'Mía'), isALT: true, montoALT: 5000, idFormaPago: 'visa'})
  render(<AutoTopUpCard />)
  expect(screen.queryByText(state)).toBeTruthy()
})
