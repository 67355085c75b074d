/*
 * Checks which page the user reads when the wallet has not confirmed their identity. The face
 * check succeeds at once and the session state is mocked, so that `checkIdentity` runs its real
 * polling on fake timers.
 */
import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {fetchSessionState} from '@/session/keys/walletSession'
import {checkIdentity} from './identityCheck'
import type {Show} from './stage'

vi.mock('@/platform/analytics', () => ({firebaseGenericTag: vi.fn(), AmplitudService: {logEvent: vi.fn()}}))
vi.mock('@/features/account', () => ({checkFace: () => Promise.resolve('true')}))
vi.mock('@/session/keys/walletSession', () => ({
  fetchSessionState: vi.fn(),
  forgetOnceRead: vi.fn(),
  savePendingSession: vi.fn(),
}))

beforeEach(() => void vi.useFakeTimers())
// Without `cleanup`, the page of one row would still be in the document when the next row looks
// for its title.
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const session = {pin: '135790', token: 't', secret: 's', verificationToken: 'v', identityToken: 'i'}

/** Closes each page as soon as it is shown. */
const show: Show = draw => {
  render(draw(() => {}))
  return Promise.resolve(undefined)
}

test.each([
  ['EN_PROCESO', 'Estamos validando tu identidad'],
  ['RECHAZADA', '¡No hemos podido verificar tus datos!'],
])('a check with the state %s after a minute shows "%s"', async (state, title) => {
  vi.mocked(fetchSessionState).mockResolvedValue({state, rejection: '', message: ''})
  const outcome = checkIdentity(session, false, show, () => true)
  // Passes the limit of 60 seconds. Awaiting `outcome` first would hang for `EN_PROCESO`, because
  // the fake clock stands still until it is advanced.
  await vi.advanceTimersByTimeAsync(61_000)
  expect(await outcome).toBe('failed')
  expect(screen.getByText(title)).toBeTruthy()
})
