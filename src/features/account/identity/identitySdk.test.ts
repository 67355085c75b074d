/*
 * Checks how the two entry points interpret the same results of the identity service.
 * `callIdentitySdk` asks only whether pictures were taken, while `checkFace` passes the verdict
 * on. The service is mocked, so each case supplies its result directly.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {startIdentityCheck} from '@/platform/services/identityCheck'
import {callIdentitySdk, checkFace} from './identitySdk'

vi.mock('@/design/dialogs', () => ({showAlert: vi.fn()}))
vi.mock('@/design/questions', () => ({ask: vi.fn()}))
vi.mock('@/platform/services/identityCheck', () => ({
  initializeIdentityCheck: vi.fn(),
  startIdentityCheck: vi.fn(),
}))

afterEach(() => void vi.clearAllMocks())

const answer = (passed: string) => ({accountId: 'a', credentials: [{credentialId: 'c', passed}]})

// A verdict of `false` still counts as taken, because the pictures exist. An empty result or one
// with an `errorCode` does not.
test.each([
  ['pictures', answer('true'), true],
  ['pictures that the server has to judge', answer('false'), true],
  ['nothing', {}, false],
  ['an error', {errorCode: 12}, false],
])('a check that ends with %s', async (_, result, isTaken) => {
  vi.mocked(startIdentityCheck).mockResolvedValue(result)
  expect(await callIdentitySdk('verification', 'token')).toBe(isTaken)
})

// A check that ran without a verdict gives an empty text, not `undefined`, and shows no alert.
test.each([
  [answer('true'), 'true'],
  [answer('false'), 'false'],
  [{credentials: []}, ''],
  [{}, ''],
  [{errorCode: 12}, ''],
])('a face check with the result %j returns %s', async (result, passed) => {
  vi.mocked(startIdentityCheck).mockResolvedValue(result)
  expect(await checkFace('token')).toBe(passed)
  expect(showAlert).not.toHaveBeenCalled()
})

// Both functions catch the failure, but only `checkFace` tells the user; the caller of
// `callIdentitySdk` gets just `false`.
test('a face check that can not run is reported to the user', async () => {
  vi.mocked(startIdentityCheck).mockRejectedValue(new Error('No camera'))
  expect(await callIdentitySdk('verification', 'token')).toBe(false)
  expect(showAlert).not.toHaveBeenCalled()
  expect(await checkFace('token')).toBeUndefined()
  expect(showAlert).toHaveBeenCalledOnce()
})
