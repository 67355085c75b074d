import {afterAll, afterEach, beforeAll, beforeEach} from 'vitest'
import {startBackend} from '../main'
import {Phone} from './client'

/** Starts a back end for the tests of one file. Its data is reset after each test. */
export function runBackend() {
  let backend: Awaited<ReturnType<typeof startBackend>>
  beforeAll(async () => {
    backend = await startBackend({port: 0})
  })
  // Only `hurry` moves the clock, so that a busy machine misses no state that lasts a moment.
  beforeEach(() => new Phone(backend.url).local('clock', {isPaused: true}))
  afterEach(() => new Phone(backend.url).local('reset'))
  afterAll(() => backend.close())
  return {
    get url() {
      return backend.url
    },
    phone: () => new Phone(backend.url),
  }
}
