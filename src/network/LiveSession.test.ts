import {afterEach, expect, test, vi} from 'vitest'
import {liveServer} from '@test/liveServer'
import {keepScreenOn} from '@/platform/phone/keepAwake'
import type {Json} from './http'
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
  const session = new LiveSession('16000101', Date.now())
  const enrolled = session.enrol()
  await vi.advanceTimersByTimeAsync(20)
  await enrolled
  session.follow('eventoSurtidor', () => {})
  await vi.advanceTimersByTimeAsync(5000)
  expect(server.connections).toBeLessThan(8)
  session.stop()
})

test('the screen stays on while a session is followed, not after it has ended', async () => {
  const release = vi.fn()
  vi.mocked(keepScreenOn).mockClear().mockReturnValue(release)
  liveServer(() => ({statusCode: '200'}))
  const session = new LiveSession('37001001', Date.now())
  await session.enrol()
  session.follow('eventoCaja', () => {})
  session.stop()
  // The response to the scan may already contain the closed sale: then the session ends before it is followed.
  session.follow('eventoCaja', () => {})
  expect(keepScreenOn).toHaveBeenCalledOnce()
  expect(release).toHaveBeenCalledOnce()
})

test.each(['while it connects', 'before the response arrives', 'before the sale begins'])(
  'a phone that sleeps %s never shows the sale of the next customer',
  async moment => {
    vi.useFakeTimers()
    const sleep = () => vi.setSystemTime(Date.now() + 30 * 60_000)
    const server = liveServer(() => {
      if (moment === 'before the response arrives') sleep()
      return {statusCode: '200'}
    })
    const session = new LiveSession('37001001', Date.now())
    const enrolled = session.enrol()
    if (moment === 'while it connects') sleep()
    const response = await enrolled
    expect(!!response).toBe(moment === 'before the sale begins')
    const onFrame = vi.fn()
    const onSilence = vi.fn()
    session.follow('eventoCaja', onFrame, onSilence)
    if (moment === 'before the sale begins') sleep()
    // Arrives before any timer of the phone runs.
    server.send('eventoCaja', {})
    await vi.advanceTimersByTimeAsync(100)
    expect(onFrame).not.toHaveBeenCalled()
    expect(onSilence).toHaveBeenCalledExactlyOnceWith(true)
  },
)

test('a locked Android phone, on which messages arrive but timers stand still, follows the sale', async () => {
  vi.useFakeTimers()
  const sales = ['', '', 'own']
  const server = liveServer(() => ({statusCode: '200', sale: sales.shift()}))
  const session = new LiveSession('37001001', Date.now())
  await session.enrol()
  const seen: unknown[] = []
  const onSilence = vi.fn()
  const look = ({sale}: Json) => seen.push(sale) && session.continueSale({id: String(sale), total: 900}, true)
  session.follow('eventoCaja', look, onSilence)
  for (const silence of [12_000, 7000]) {
    vi.setSystemTime(Date.now() + silence)
    server.send('eventoCaja', {})
    // The app connects again without any timer.
    for (let count = 0; count < 20; count++) await Promise.resolve()
  }
  vi.setSystemTime(Date.now() + 5 * 60_000)
  await vi.advanceTimersByTimeAsync(100)
  expect(onSilence).not.toHaveBeenCalled()
  expect(seen.at(-1)).toBe('own')
  session.stop()
})

test('a response that a busy phone reads late still counts, and a new connection tells whose sale it is by now', async () => {
  vi.useFakeTimers()
  const sales = ['own 900', 'own 900', 'other 1800']
  liveServer(() => {
    const sale = sales.shift()
    if (sales.length) vi.setSystemTime(Date.now() + 7000)
    return {statusCode: '200', sale}
  })
  const session = new LiveSession('37001001', Date.now())
  const seen: unknown[] = []
  const look = (frame?: Json) => {
    const [id = '', total] = String(frame?.sale).split(' ')
    seen.push([id, session.continueSale({id, total: Number(total)}, true)])
  }
  look(await session.enrol())
  session.follow('eventoCaja', look)
  await vi.advanceTimersByTimeAsync(2000)
  session.stop()
  expect(seen).toEqual([
    ['own', true],
    ['own', true],
    ['other', false],
  ])
})
