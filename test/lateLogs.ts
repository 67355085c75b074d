import {afterAll, vi} from 'vitest'

const silent = new Proxy({}, {get: () => () => {}})

/**
 * Drops what the app still logs after the last test of a file. Vitest fails the whole run when it closes a file while a
 * message is on its way. The next test gets the console back (`unstubGlobals`).
 */
export const dropLateLogs = () => afterAll(() => void vi.stubGlobal('console', silent))
