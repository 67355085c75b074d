/*
 * Checks that confirming the switch-off is logged in each case, but refreshes the session and
 * changes the route only when the answer confirms it. The network call is replaced below
 * `carbonApi`, so the real reading of the answer is tested too.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {replaceRoute} from '../../design/navigation'
import {sendSignedPost} from '../../network/signedPost'
import {AmplitudService} from '../../platform/analytics'
import {fetchAsyncHomeInfoFromAPI} from '../../session/refreshUser'
import {confirmCarbonSwitchOff} from './switchOff'

vi.mock('../../design/navigation', () => ({replaceRoute: vi.fn()}))
vi.mock('../../network/signedPost', () => ({sendSignedPost: vi.fn()}))
vi.mock('../../session/refreshUser', () => ({fetchAsyncHomeInfoFromAPI: vi.fn()}))
vi.mock('../../platform/analytics', () => ({AmplitudService: {logEvent: vi.fn()}}))

// Without this, the call from the first case would still be counted in the two cases that expect
// 0.
afterEach(() => void vi.clearAllMocks())

test.each([
  ['leads on when it is accepted', {hasError: false, jsonResponse: {data: {compensaHuellaCarbono: 0}}}, 1],
  ['stays where it is when it is refused', {hasError: true, jsonResponse: {}}, 0],
  ['stays where it is when the answer says nothing', {hasError: false, jsonResponse: {}}, 0],
])('leaving the carbon programme %s', async (_, answer, times) => {
  // The status code is 200 in each case, so only `hasError` and the body can make the difference.
  vi.mocked(sendSignedPost).mockResolvedValue({statusCode: 200, strResponse: '', ...answer})
  await confirmCarbonSwitchOff()
  expect(replaceRoute).toHaveBeenCalledTimes(times)
  expect(fetchAsyncHomeInfoFromAPI).toHaveBeenCalledTimes(times)
  expect(AmplitudService.logEvent).toHaveBeenCalledWith('confirmarDesactivacionHuella', undefined, {
    es_huella_carbono: false,
  })
})
