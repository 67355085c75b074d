/*
 * Checks what finishCardTopUp does after a refused and after a completed top-up, with a bare
 * confirm function in place of the store.
 */
import '@test/mocks'
import {expect, test, vi} from 'vitest'
import {closeRoute} from '@/design/navigation'
import {showOperationFailed} from '../../accountStates/failurePages'
import type {CardTopUp} from './CardTopUp'
import {finishCardTopUp} from './finishCardTopUp'

// Answers undefined at once, like a page closed without a tap.
vi.mock('@/design/questions', () => ({ask: () => ({answered: Promise.resolve(undefined)})}))
// 'primary' stands for a tap on "Reintentar".
vi.mock('../../accountStates/failurePages', () => ({showOperationFailed: vi.fn(async () => 'primary')}))

test('after a refusal "Reintentar" does not charge the same card again: the user may choose another one', async () => {
  const confirm = vi.fn(async () => ({
    kind: 'refused',
    refusal: {message: 'Tu banco rechazó el abono. Intenta con otra tarjeta.', wasTakenOn: true},
  }))
  await finishCardTopUp({confirm} as unknown as CardTopUp, false)
  expect(showOperationFailed).toHaveBeenCalledOnce()
  expect(confirm).toHaveBeenCalledOnce()
})

test('a success page that was closed without a tap closes no page of the checkout', async () => {
  // The movement can be empty, because the mocked ask never renders the success page.
  const confirm = async () => ({kind: 'done', movement: {}})
  await finishCardTopUp({confirm} as unknown as CardTopUp, true)
  expect(closeRoute).not.toHaveBeenCalled()
})
