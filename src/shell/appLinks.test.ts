import {afterEach, expect, test, vi} from 'vitest'
import {AppConfig} from '@/network/endpoints'
import {initialLink, onLink} from '@/platform/pages/appLinks'
import {launchURL} from '@/platform/launchURL'
import {hasReachedHome} from '@/session/home'
import {PendingAction, redirectDynamicLink} from '@/session/links'
import {onAppLink} from './appLinks'

vi.mock('@/session/home', () => ({hasReachedHome: vi.fn(() => false)}))
vi.mock('@/platform/pages/appLinks', () => ({initialLink: vi.fn(), onLink: vi.fn()}))
vi.mock('@/platform/launchURL', () => ({launchURL: vi.fn()}))
vi.mock('@/session/links', async original => ({...(await original<object>()), redirectDynamicLink: vi.fn()}))

const own = `${AppConfig.endpoints.appLinkDomain}/cupones`

afterEach(() => {
  vi.clearAllMocks()
  vi.useRealTimers()
  PendingAction.clear()
})

test('the link that started the app waits for home, and then a second', async () => {
  vi.useFakeTimers()
  vi.mocked(initialLink).mockResolvedValue(own)
  await onAppLink()
  await vi.advanceTimersByTimeAsync(5000)
  expect(redirectDynamicLink).not.toHaveBeenCalled()
  await PendingAction.run()
  await vi.advanceTimersByTimeAsync(999)
  expect(redirectDynamicLink).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(redirectDynamicLink).toHaveBeenCalledExactlyOnceWith(own)
  expect(hasReachedHome).toHaveBeenCalled()
})

test('a link to home that started the app does not close what the user has opened from home', async () => {
  vi.mocked(initialLink).mockResolvedValue(`${AppConfig.endpoints.appLinkDomain}/home?utm_source=correo`)
  await onAppLink()
  expect(PendingAction.isEmpty).toBe(true)
})

test.each([
  ['its own', own, [own], []],
  ['of others', 'https://example.com/cupones', [], ['https://example.com/cupones']],
  [
    'of a domain that looks like its own',
    `${AppConfig.endpoints.appLinkDomain}.example.com/cupones`,
    [],
    [`${AppConfig.endpoints.appLinkDomain}.example.com/cupones`],
  ],
  ['with its own scheme', 'orvel://cupones', [], []],
])('while the app runs, links %s', async (_, link, followed, handedOn) => {
  vi.mocked(initialLink).mockResolvedValue('http://')
  await onAppLink()
  vi.mocked(onLink).mock.calls[0]![0](link)
  expect(vi.mocked(redirectDynamicLink).mock.calls.flat()).toEqual(followed)
  expect(vi.mocked(launchURL).mock.calls.flat()).toEqual(handedOn)
})
