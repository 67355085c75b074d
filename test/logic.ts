import type {EvaluatedModules} from 'vite/module-runner'
import {afterAll, vi} from 'vitest'
import './mocks'
import {dropLateLogs} from './lateLogs'

// Files share a worker: mocks of an earlier file must not stay in the modules that this one imports.
vi.resetModules()

// Vitest would also use the factory of an earlier file's `vi.mock` where this file has `{spy: true}`, or no factory.
const {evaluatedModules} = (globalThis as unknown as {__vitest_worker__: {evaluatedModules: EvaluatedModules}})
  .__vitest_worker__
for (const module of evaluatedModules.idToModuleMap.values()) {
  if (module.meta && 'mockedModule' in module.meta) evaluatedModules.removeModule(module)
}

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

// Ends the requests that the app repeats for its user: in the next file they would run on its fake timers, without end.
afterAll(async () => (await import('@/session/perUser')).dropUser())
