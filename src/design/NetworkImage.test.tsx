/*
 * Drives `NetworkImage` through failures and a success under fake timers. The mock stands in for
 * the loader: it stores the props of each newly mounted element in `requests`, and the test ends a
 * request by calling `onError` or `onLoad` on the latest entry.
 */
import {act, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {RemoteImageProps} from '@/platform/media/remoteImageProps'
import {NetworkImage} from './NetworkImage'

const requests: RemoteImageProps[] = []

vi.mock('@/platform/media/RemoteImage', async () => {
  const {useState} = await import('react')
  return {
    RemoteImage(props: RemoteImageProps) {
      // Each new element requests the image.
      useState(() => requests.push(props))
      return <span>requested</span>
    },
  }
})

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

test('an image that failed is requested again in growing pauses, until it arrives', async () => {
  render(<NetworkImage url="https://images.example/coffee.png" failure={<i>missing</i>} />)
  await pass(60_000)
  expect(requests).toHaveLength(1)

  for (const pause of [5000, 10_000, 20_000]) {
    // Only the newest props will do, because an earlier `onError` still holds an older count of
    // failures.
    act(() => requests.at(-1)!.onError())
    await pass(pause - 1)
    expect(screen.queryByText('requested')).toBeNull()
    await pass(1)
    // The failure stays visible during the request.
    expect(screen.getByText('missing')).toBeTruthy()
    expect(screen.getByText('requested')).toBeTruthy()
  }
  act(() => requests.at(-1)!.onLoad())
  expect(screen.queryByText('missing')).toBeNull()
  await pass(3_600_000)
  // The first request plus three retries make four; the hour after `onLoad` adds none.
  expect(requests).toHaveLength(4)
})
