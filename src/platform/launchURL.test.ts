import {Linking} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {openInApp} from './pages/inAppBrowser'
import {launchURL} from './launchURL'

vi.mock('react-native', () => ({Linking: {openURL: vi.fn()}, Platform: {OS: 'web'}}))
vi.mock('./pages/inAppBrowser', () => ({openInApp: vi.fn()}))
afterEach(() => void vi.clearAllMocks())

test('only web pages open inside the app, and a link that cannot be opened does not throw', async () => {
  await launchURL('https://orvel.example', 'inAppBrowserView')
  await launchURL('mailto:ana@correo.cl', 'inAppWebView')
  expect(openInApp).toHaveBeenCalledExactlyOnceWith('https://orvel.example')
  expect(Linking.openURL).not.toHaveBeenCalled()
  vi.mocked(Linking.openURL).mockRejectedValueOnce(new Error('no such app'))
  await expect(launchURL('waze://', 'externalApplication')).resolves.toBeUndefined()
})

test('a browser begins a call once the dialog with its button has closed, and soon enough to count it as the user’s', async () => {
  vi.useFakeTimers()
  void launchURL('tel:6000000600')
  await vi.advanceTimersByTimeAsync(200)
  expect(Linking.openURL).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(600)
  expect(Linking.openURL).toHaveBeenCalledExactlyOnceWith('tel:6000000600')
  vi.useRealTimers()
})
