import {afterEach, expect, test, vi} from 'vitest'
import {liveServer} from '@test/liveServer'
import {LiveSession} from './LiveSession'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('the pauses grow for a pump that responds to each enrolment and closes the connection', async () => {
  vi.useFakeTimers()
  const server = liveServer(() => {
    setTimeout(server.closeConnection, 20)
    return {statusCode: '200'}
  })
  const session = new LiveSession('16000101')
  const enrolled = session.enrol()
  await vi.advanceTimersByTimeAsync(20)
  await enrolled
  session.follow('eventoSurtidor', () => {})
  await vi.advanceTimersByTimeAsync(5000)
  expect(server.connections).toBeLessThan(8)
  session.stop()
})
