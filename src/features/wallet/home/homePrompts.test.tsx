/*
 * Checks that overlapping runs of the home's prompts show each prompt once. The mocked navigation
 * reports the last opened route as the page in front, so opening the data page also means leaving
 * the home. Fake timers skip the pauses before the prompts.
 */
import {runInAction} from 'mobx'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {openRoute, openRoutes} from '@/design/navigation'
import {ask} from '@/design/questions'
import {firstFunding} from '../firstFunding'
import {runHomePrompts} from './homePrompts'

/**
 * Shared with the mocked store and changed during the test, which switches the request for contact
 * data on later.
 */
const user = vi.hoisted(() => ({
  actualizacionTerminosCondiciones: {requiereActualizar: false},
  actualizacionDatosNormativo: {requiereActualizar: false},
}))
vi.mock('@/design/navigation', () => {
  const openRoute = vi.fn()
  const openRoutes = vi.fn(() => [{name: openRoute.mock.lastCall?.[0] ?? '/orvelpay'}])
  return {openRoute, openRoutes, closeRoute: vi.fn()}
})
// The question is never answered, so the code after it, which would save the favourite, doesn't
// run.
vi.mock('@/design/questions', () => ({ask: vi.fn(() => ({answered: new Promise(() => {})}))}))
vi.mock('@/session/paymentMethods/paymentSelection', () => ({preferredPaymentMethod: () => ({kind: 'oneclick'})}))
vi.mock('@/features/payments', () => ({}))
vi.mock('../terms/showUpdatedTerms', () => ({}))
vi.mock('../WalletStore', () => ({wallet: () => ({home: {usuario: user}, personalAccount: {cuentaSaldo: 5000}})}))

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

/** After a top-up the home is loaded, and the user refreshes it at once. */
async function loadTwice() {
  void runHomePrompts()
  void runHomePrompts()
  // Long enough for both pauses, 600 and 2000 milliseconds.
  await vi.advanceTimersByTimeAsync(3000)
}

test('a home that is loaded twice shows each prompt once', async () => {
  runInAction(() => (firstFunding().isOffered = true))
  await loadTwice()
  expect(ask).toHaveBeenCalledOnce()
  user.actualizacionDatosNormativo.requiereActualizar = true
  // If the user has opened a sheet meanwhile, the prompt waits for the next visit.
  vi.mocked(openRoutes)
    .mockReturnValueOnce([{name: '/orvelpay'}] as never)
    .mockReturnValueOnce([{name: 'sheet'}] as never)
  // The first prepared answer serves the check at the start, the second the check after the pause.
  // The sheet in front stops the prompt before it is marked as seen, so the next load can still
  // show it.
  void runHomePrompts()
  await vi.advanceTimersByTimeAsync(3000)
  expect(openRoute).not.toHaveBeenCalled()
  await loadTwice()
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/orvelpay/datos')
})
