import {expect, test, vi} from 'vitest'
import {signedJsonPost} from '@/network/apiClient'
import {getAwareness} from './remittancesApi'

vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))

test.each([
  [{status_code: '201'}, {kind: 'answer', data: {status: '201'}}],
  [{statusCode: 206}, {kind: 'answer', data: {status: '206'}}],
  // A response without a code must not count as accepted terms.
  [{}, {kind: 'lost'}],
])('a code tells whether the terms were accepted: %j', async (code, answer) => {
  vi.mocked(signedJsonPost).mockResolvedValue({
    statusCode: 200,
    jsonResponse: {statusCode: '200', data: {...code, data: {}}},
  } as never)
  expect(await getAwareness()).toMatchObject(answer)
})
