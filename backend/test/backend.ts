import {afterAll, afterEach, beforeAll} from 'vitest'
import {startBackend} from '../main'
import {Phone} from './client'

/** Starts a back end for the tests of one file. Its data is reset after each test. */
export function runBackend() {
  let backend: Awaited<ReturnType<typeof startBackend>>
  beforeAll(async () => {
    backend = await startBackend({port: 0})
  })
  afterEach(() => new Phone(backend.url).local('reset'))
  afterAll(() => backend.close())
  return {
    get url() {
      return backend.url
    },
    phone: () => new Phone(backend.url),
  }
}
