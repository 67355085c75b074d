import {act, render} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {currentPageName} from '@/design/navigation'
import {fetchUserRecord} from '@/session/userRecord'
import {followUpIdentityCheck, openWallet} from '../openWallet'
import {IdentityCheckScreen} from './AccountStateScreen'

vi.mock('@/design/navigation', async original => ({
  ...(await original<typeof import('@/design/navigation')>()),
  currentPageName: vi.fn(),
  closeRoute: vi.fn(),
}))
vi.mock('@/features/pin', () => ({
  stillValidating: {picture: 'img_time_watch.svg', title: 'Estamos validando', text: ''},
}))
vi.mock('@/session/userRecord', () => ({fetchUserRecord: vi.fn()}))
vi.mock('../openWallet', () => ({followUpIdentityCheck: vi.fn(async () => false), openWallet: vi.fn()}))

afterEach(() => void vi.useRealTimers())

test('the result of an identity check is only shown on its page, and not over other pages', async () => {
  vi.useFakeTimers()
  vi.mocked(currentPageName).mockReturnValue('/cuentas/pagar')
  render(<IdentityCheckScreen />)
  await act(() => vi.advanceTimersByTimeAsync(60_000))
  expect([followUpIdentityCheck, fetchUserRecord].map(call => vi.mocked(call).mock.calls.length)).toEqual([0, 0])
  vi.mocked(currentPageName).mockReturnValue('/orvelpay/validando')
  await act(() => vi.advanceTimersByTimeAsync(5000))
  expect(openWallet).toHaveBeenCalledOnce()
})
