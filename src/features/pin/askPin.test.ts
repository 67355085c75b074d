import {beforeEach, expect, test, vi} from 'vitest'
import {Loadable} from '@/design/loading/Loadable'
import {closeServiceOf} from '@/design/navigation'
import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {getSavedPinOrRequest, requestPinFromUser, requestPinIfExpired} from './askPin'
import type {PinResult} from './PinPageController'
import {afterPinExpired} from './savedPin'

const stack = vi.hoisted(() => ({routes: [] as string[], onChange: () => {}}))
vi.mock('@/design/navigation', () => ({
  currentPageName: () => stack.routes.findLast(name => name.startsWith('/')),
  isOpen: (name: string) => stack.routes.includes(name),
  untilStack: (isSo: () => boolean) =>
    new Promise<void>(resolve => {
      stack.onChange = () => isSo() && resolve()
      stack.onChange()
    }),
  closeServiceOf: vi.fn(),
}))
const pages = vi.hoisted(() => ({openPinPage: vi.fn<() => Promise<PinResult>>(), recoverSession: vi.fn()}))
vi.mock('@/design/fetchPages', () => ({fetchPages: async () => pages}))

beforeEach(() => {
  vi.clearAllMocks()
  pages.openPinPage.mockResolvedValue({pinStatus: 'valid', pin: '271828'})
})

test.each([
  [['/hq', '/orvelpay', 'page'], 1],
  [['/hq', '/estaciones'], 0],
  [['/hq', '/orvelpay', '/orvelpay/cambiar-pin', 'page'], 0],
])('when the PIN expires with the pages %j open, the user is asked for it %i times', async (routes, times) => {
  stack.routes = routes
  await afterPinExpired.run()
  expect(pages.openPinPage).toHaveBeenCalledTimes(times)
})

test.each(['/pagina', '/zez'])('%s is not interrupted: the user is asked for the PIN after closing it', async page => {
  stack.routes = ['/hq', '/orvelpay', page]
  const expiry = afterPinExpired.run()
  await Promise.resolve()
  expect(pages.openPinPage).not.toHaveBeenCalled()
  stack.routes = ['/hq', '/orvelpay']
  stack.onChange()
  await expiry
  expect(pages.openPinPage).toHaveBeenCalledOnce()
})

test.each([
  [['/hq', '/orvelpay', '/orvelpay/movimientos', 'page'], 1, getSavedPinOrRequest],
  // Paying a bill is not part of the wallet, which is open below.
  [['/hq', '/orvelpay', '/cuentas/pagar', 'page'], 0, getSavedPinOrRequest],
  // What the user has typed there would be lost.
  [['/hq', '/orvelpay', '/orvelpay/cobrar', 'page'], 0, requestPinIfExpired],
])('a user who cancels the PIN at %j leaves the wallet %i times', async (routes, times, request) => {
  stack.routes = routes
  pages.openPinPage.mockResolvedValue({pinStatus: 'cancel', pin: ''})
  expect(await request()).toMatchObject({pinStatus: 'cancel'})
  expect(closeServiceOf).toHaveBeenCalledTimes(times)
})

test.each([
  ['is enough', false, '314159'],
  ['is no longer sent once a new one has replaced it', true, '271828'],
])('the PIN that was typed for a payment %s', async (_, isPinNew, pin) => {
  WalletSessionCredentials.isPinNew = isPinNew
  expect(await getSavedPinOrRequest('314159')).toEqual({pinStatus: 'valid', pin})
  expect(pages.openPinPage).toHaveBeenCalledTimes(isPinNew ? 1 : 0)
  WalletSessionCredentials.isPinNew = false
})

test('a payment in process asks for a new PIN only once if the user cancels', async () => {
  WalletSessionCredentials.isPinNew = true
  pages.openPinPage.mockResolvedValue({pinStatus: 'cancel', pin: ''})
  for (let request = 0; request < 3; request++) {
    expect(await getSavedPinOrRequest('314159')).toMatchObject({pinStatus: 'cancel'})
  }
  expect(pages.openPinPage).toHaveBeenCalledOnce()
  WalletSessionCredentials.isPinNew = false
})

test('a user who cancels the PIN right after coming back to a list is not asked again', async () => {
  vi.useFakeTimers()
  pages.openPinPage.mockResolvedValue({pinStatus: 'cancel', pin: ''})
  await afterLifecycleChange.run('paused')
  await afterLifecycleChange.run('resumed')
  void new Loadable(async () => (await getSavedPinOrRequest()).pin || undefined).load()
  await vi.advanceTimersByTimeAsync(10_000)
  vi.useRealTimers()
  expect(pages.openPinPage).toHaveBeenCalledOnce()
})

test('a user who is typing the PIN is not asked twice, and one whose session is closed leaves the wallet', async () => {
  stack.routes = ['/hq', '/orvelpay', 'page']
  let answer: (result: PinResult) => void
  pages.openPinPage.mockReturnValue(new Promise(resolve => (answer = resolve)))
  const asked = requestPinFromUser()
  await afterPinExpired.run()
  expect(pages.openPinPage).toHaveBeenCalledOnce()
  answer!({pinStatus: 'invalid', pin: ''})
  await asked
  expect(closeServiceOf).toHaveBeenCalledExactlyOnceWith('/orvelpay')
})
