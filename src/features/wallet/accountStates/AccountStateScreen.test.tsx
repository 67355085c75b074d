import {act, render} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {currentPageName} from '@/design/navigation'
import {fetchUserRecord} from '@/session/userRecord'
import {followUpIdentityCheck, goOnToWallet} from '../openWallet'
import {accountOpening} from '../onboarding/AccountOpening'
import {ValidationScreen} from '../onboarding/ValidationScreen'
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
vi.mock('../openWallet', () => ({followUpIdentityCheck: vi.fn(async () => false), goOnToWallet: vi.fn()}))

afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
})

test.each([
  ['/orvelpay/validando', IdentityCheckScreen],
  ['/orvelpay/inscripcion/validacion', ValidationScreen],
] as const)('the result of an identity check is shown on %s, and not over other pages', async (route, Page) => {
  vi.useFakeTimers()
  vi.mocked(currentPageName).mockReturnValue('/cuentas/pagar')
  accountOpening().endValidation({kind: 'overdue'})
  render(<Page />)
  await act(() => vi.advanceTimersByTimeAsync(60_000))
  expect([followUpIdentityCheck, fetchUserRecord].map(call => vi.mocked(call).mock.calls.length)).toEqual([0, 0])
  vi.mocked(currentPageName).mockReturnValue(route)
  await act(() => vi.advanceTimersByTimeAsync(5000))
  expect(goOnToWallet).toHaveBeenCalledOnce()
})
