import {afterEach, expect, test, vi} from 'vitest'
import {WebSocketClient} from './WebSocketClient'

/** A connection that opens, but never responds and never closes. */
class DeadSocket {
  static OPEN = 1
  readyState = 1
  onopen?: () => void
  onclose?: () => void
  constructor() {
    queueMicrotask(() => this.onopen?.())
  }
  send() {}
  close() {}
}

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a silent connection is closed, so that a new one can replace it', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', DeadSocket)
  const client = new WebSocketClient()
  const isGivenUp = vi.fn()
  client.onConnectionDone = isGivenUp
  expect(await client.connect()).toBe(true)
  await vi.advanceTimersByTimeAsync(8000)
  expect(isGivenUp).toHaveBeenCalledOnce()
})
