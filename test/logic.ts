import {vi} from 'vitest'
import './mocks'
import {dropLateLogs} from './lateLogs'
import './patience'

// Tests send no analytics: an unreachable sink would log an error after the test has ended.
vi.mock('@/platform/services/sinks', () => ({sendToSink: async () => {}}))
vi.mock('@/platform/analytics', {spy: true})

// Node has no browser workers: the catalogue is prepared as on phones.
vi.mock('@/features/stations/data/catalogueThread', () =>
  vi.importActual('@/features/stations/data/catalogueThread.ts'),
)

// The browser functions that `src/platform` needs in tests without a page.
const stored = new Map<string, string>()

Object.assign(globalThis, {
  location: new URL('http://localhost/'),
  addEventListener() {},
  localStorage: {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => void stored.set(key, value),
    removeItem: (key: string) => void stored.delete(key),
    clear: () => stored.clear(),
  },
})

dropLateLogs()
