import {afterAll, afterEach, beforeAll} from 'vitest'
import {startBackend} from '../main'
import {Phone} from './client'

/** A back end of its own for the tests of one file; each test finds it fresh. */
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
