/*
 * Feeds the store several forms of the configuration response and checks which partners remain.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {dropUser} from '@/session/perUser'
import {alliances} from './AlliancesStore'

/**
 * `vi.mock` is moved above the imports, so the function it hands out must be hoisted as well.
 */
const answer = vi.hoisted(() => vi.fn())
vi.mock('@/network/apiClient', () => ({signedJsonPost: answer}))

beforeEach(() => answer.mockReset())
// The third case expects the default partners after the second left none, so each case needs its
// own store.
afterEach(dropUser)

test.each([
  [{data: {brio_alianzas: ['sky', 'otra', 'latam']}}, ['sky', 'latam']],
  [{data: {brio_alianzas: []}}, []],
  [{data: {}}, ['cencosud', 'sky']],
  [{}, ['cencosud', 'sky']],
])('the response %j offers the partners %j', async (jsonResponse, offered) => {
  answer.mockResolvedValue({statusCode: 200, jsonResponse: {statusCode: '200', ...jsonResponse}})
  await alliances().load()
  expect(alliances().kinds).toEqual(offered)
})
