import {afterEach, expect, test, vi} from 'vitest'
import {startIdentityCheck} from '../../../platform/services/identityCheck'
import {callIdentitySdk} from './identitySdk'

vi.mock('../../../design/questions', () => ({ask: vi.fn()}))
vi.mock('../../../platform/services/identityCheck', () => ({
  initializeIdentityCheck: vi.fn(),
  startIdentityCheck: vi.fn(),
}))

afterEach(() => void vi.clearAllMocks())

const done = {accountId: 'a', credentials: [{credentialId: 'c', passed: 'true'}]}

test.each([
  ['verification', done, true],
  ['authentication', done, true],
  ['verification', {}, false],
  ['authentication', {errorCode: 12}, false],
  ['authentication', {...done, credentials: 'none'}, false],
] as const)('%s that answers %j', async (kind, result, isTaken) => {
  vi.mocked(startIdentityCheck).mockResolvedValue(result)
  expect(await callIdentitySdk(kind, 'token')).toBe(isTaken)
})

test('a check that fails to start counts as a failed one', async () => {
  vi.mocked(startIdentityCheck).mockRejectedValue(new Error('No camera'))
  expect(await callIdentitySdk('verification', 'token')).toBe(false)
})
