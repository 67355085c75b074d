/*
 * Checks how long after the frame's load event a failed connection test still reaches `onError`,
 * using fake time and a `fetch` that rejects after a given delay.
 */
import {fireEvent, render, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {pause} from '@/values/pause'
import {WebPage} from './webPage.web'

declare const happyDOM: {settings: {enableIframePageLoading: boolean}}
happyDOM.settings.enableIframePageLoading = true

test.each([
  ['soon, the page could not be loaded', 2000, 1],
  ['a minute later, the user may be typing on the page', 60_000, 0],
])('when the test of the connection fails %s', async (_, afterMs, failures) => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', async () => {
    // Ignores the abort signal, so the request still rejects at 60,000 ms, long after `WebPage`
    // aborted it at 5000 ms. The component has to drop that error itself.
    await pause(afterMs)
    throw new TypeError('Failed to fetch')
  })
  const onError = vi.fn()
  const does = {onStart: vi.fn(), onProgress: vi.fn(), onFinish: vi.fn(), onHttpError: vi.fn(), onError}
  render(<WebPage url="about:blank" {...does} />)
  fireEvent.load(screen.getByTitle('Página web'))
  // Runs past both the abort and the later rejection.
  await vi.advanceTimersByTimeAsync(120_000)
  expect(onError).toHaveBeenCalledTimes(failures)
  vi.useRealTimers()
})
