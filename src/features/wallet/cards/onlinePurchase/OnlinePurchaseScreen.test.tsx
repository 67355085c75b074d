/*
 * Plays a user who opens the page too early, pays in the shop and comes back: the first request
 * finds nothing, and the return must trigger exactly one more.
 */
import {act, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {showPage} from '@test/showPage'
import {fetchPendingPurchase, type OnlinePurchase} from './onlinePurchaseApi'
import {OnlinePurchaseScreen} from './OnlinePurchaseScreen'

// Without a saved PIN the screen would not look again on return.
vi.mock('@/features/pin', () => ({hasSavedPin: async () => true}))
// The purchase below has no state, so `isPending` answers true to lead it to the approval step.
vi.mock('./onlinePurchaseApi', () => ({fetchPendingPurchase: vi.fn(), isPending: () => true}))

test('a purchase that the user makes on the shop’s page while this one is open appears when they come back', async () => {
  vi.mocked(fetchPendingPurchase).mockResolvedValueOnce({kind: 'answer', data: undefined})
  showPage(<OnlinePurchaseScreen route={{}} />)
  await screen.findByText('No tienes autorizaciones pendientes')

  const purchase = {nombre_fantasia_comercio: 'Librería', fechahora_transaccion: new Date()} as OnlinePurchase
  vi.mocked(fetchPendingPurchase).mockResolvedValue({kind: 'answer', data: purchase})
  // The return is a full cycle, paused and then resumed, and `act` lets the reload reach the
  // screen before the checks.
  await act(async () => {
    await afterLifecycleChange.run('paused')
    await afterLifecycleChange.run('resumed')
  })
  expect(await screen.findByText('Autorización de pago pendiente')).toBeTruthy()
  expect(fetchPendingPurchase).toHaveBeenCalledTimes(2)
})
