/*
 * Walks through the introduction as a user would, by the names of its buttons, and counts how
 * often it reports its end and how often it sends its event. Analytics and in-app messages are
 * mocked.
 */
import {act, fireEvent, screen, waitFor} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {ask} from '@/design/questions'
import {firebaseGenericTag} from '@/platform/analytics'
import {OrderAheadOnboardingScreen} from './OrderAheadOnboardingScreen'

vi.mock('@/platform/analytics', () => ({firebaseGenericTag: vi.fn(), tagFunnel: vi.fn()}))
vi.mock('@/platform/services/inAppMessages', () => ({triggerInAppMessage: vi.fn()}))

/**
 * `act` is given an async function so that the state updates that follow a click are flushed
 * before the next step.
 */
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', {name})))

// `finish` is a mock that closes nothing, so one open page can serve for both "Saltar" and
// "Comenzar". The two events expected at the end belong to the two taps on "Siguiente".
test('the introduction ends on its last page or with "Saltar"; closing returns to the page before', async () => {
  const finish = vi.fn()
  showPage()
  await act(async () => void ask(() => <OrderAheadOnboardingScreen onFinish={finish} />, 'page'))
  await press('Siguiente')
  expect(await screen.findByRole('button', {name: 'Comenzar'})).toBeTruthy()
  expect(screen.queryByRole('button', {name: 'Saltar'})).toBeNull()
  await press('Cerrar')
  await press('Saltar')
  expect(finish).toHaveBeenCalledTimes(1)
  await press('Siguiente')
  await press('Comenzar')
  expect(finish).toHaveBeenCalledTimes(2)
  await press('Cerrar')
  await press('Cerrar')
  expect(screen.queryByText('Saltar')).toBeNull()
  expect(finish).toHaveBeenCalledTimes(2)
  // The event is sent once the next page has settled.
  await waitFor(() => expect(firebaseGenericTag).toHaveBeenCalledTimes(2))
})
