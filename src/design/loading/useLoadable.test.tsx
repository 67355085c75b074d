/*
 * Follows one return after an absence through `useReturn` with fake timers: the load stays due
 * while other pages lie in front, and runs once when the page is back in front for long enough.
 */
import {act} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {afterAbsence} from '@/platform/lifecycle'
import {showPage} from '@test/showPage'
import {ask} from '../questions'
import {useReturn} from './useLoadable'

const pass = (ms = 1000) => act(() => vi.advanceTimersByTimeAsync(ms))

test('after an absence a page loads again once the user is back on it, not while the next page opens over it', async () => {
  vi.useFakeTimers()
  const load = vi.fn()
  function Page() {
    useReturn(load)
    return null
  }
  showPage(<Page />)
  const waiting = ask(() => null, 'page')
  await pass()
  await afterAbsence.run()
  waiting.close()
  // Shorter than the 300 ms that `useReturn` waits after a focus, so the receipt covers the page
  // before the load starts.
  await pass(100)
  const receipt = ask(() => null, 'page')
  await pass()
  expect(load).not.toHaveBeenCalled()

  receipt.close()
  await pass()
  expect(load).toHaveBeenCalledOnce()
  vi.useRealTimers()
})
