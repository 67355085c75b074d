import type {EvaluatedModules} from 'vite/module-runner'
import {vi} from 'vitest'
import './mocks'

// Files share a worker: what one of them has mocked must not stay inside the modules that the next one imports.
vi.resetModules()

// Vitest would also use the factory of an earlier file's `vi.mock` where this file has `{spy: true}`, or no factory.
const {evaluatedModules} = (globalThis as unknown as {__vitest_worker__: {evaluatedModules: EvaluatedModules}})
  .__vitest_worker__
for (const module of evaluatedModules.idToModuleMap.values()) {
  if (module.meta && 'mockedModule' in module.meta) evaluatedModules.removeModule(module)
}

// Nobody counts what tests do; a sink that cannot be reached would complain after the test has ended.
vi.mock('@/platform/services/sinks', () => ({sendToSink: async () => {}}))
vi.mock('@/platform/analytics', {spy: true})

// There are no threads here: the catalogue is made ready as on phones.
vi.mock('@/features/stations/data/catalogueThread', () =>
  vi.importActual('@/features/stations/data/catalogueThread.ts'),
)

// The little of a browser that the platform files need, for tests without a page.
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
