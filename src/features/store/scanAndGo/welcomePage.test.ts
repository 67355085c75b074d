import {expect, test, vi} from 'vitest'
import {closeScanAndGoOnboarding, readWelcomePageCount} from './welcomePage'

const stored = vi.hoisted(() => new Map<string, string>())
vi.mock('@/platform/preferences', () => ({
  preferences: {
    read: async (key: string) => stored.get(key) ?? null,
    write: async (key: string, value: string) => void stored.set(key, value),
  },
}))

test.each([
  ['on a new phone', undefined, 1],
  ['with three left', '3', 3],
  ['after something unreadable', 'dos', 1],
])('the welcome to Scan&Go is shown %s', async (_, value, times) => {
  stored.clear()
  if (value) stored.set('kWelcomePageViewCount', value)
  let shown = 0
  for (; (await readWelcomePageCount()) > 0; shown++) await closeScanAndGoOnboarding(() => {})
  expect(shown).toBe(times)
  expect(stored.get('kWelcomePageViewCount')).toBe('0')
})
