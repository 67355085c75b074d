/*
 * Runs `changeWallet` against a mocked gateway and session, and checks when a "404" refusal makes
 * the user leave the wallet. The three cases share their mocks, so the order of the steps and the
 * running call counts matter.
 */
import {expect, test, vi} from 'vitest'
import {said, silence, gatewayRefusal} from '@test/walletAnswers'
import {walletGatewayRequest} from '@/network/wallet'
import {takeOverPendingSession} from '@/session/keys/walletSession'
import {leaveClosedWallet} from './accountStates/leaveClosedWallet'
import {changeWallet} from './changeWallet'

vi.mock('@/network/wallet', () => ({walletGatewayRequest: vi.fn()}))
// By default there is no session to take over, so the first "404" stands.
vi.mock('@/session/keys/walletSession', () => ({takeOverPendingSession: vi.fn(async () => false)}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pin: '271828'})}))
vi.mock('./accountStates/leaveClosedWallet', () => ({leaveClosedWallet: vi.fn(async () => {})}))

test('a user who has opened the wallet on another phone is led to open it here again, and gets no other message', async () => {
  vi.mocked(walletGatewayRequest).mockResolvedValue(gatewayRefusal('404'))
  expect(await changeWallet('gateway_x', {}, 'unverifiable')).toMatchObject({kind: 'refused', isSignedOut: true})
  expect(leaveClosedWallet).toHaveBeenCalledOnce()

  // If the newer session is this phone's own, the wallet stays open.
  vi.mocked(takeOverPendingSession).mockResolvedValueOnce(true)
  // The refusal is used up first, then the "200" answers the repeated request.
  vi.mocked(walletGatewayRequest).mockResolvedValueOnce(gatewayRefusal('404')).mockResolvedValueOnce(said('200'))
  expect(await changeWallet('gateway_x', {}, 'unverifiable')).toEqual({kind: 'answer', data: true})
  vi.mocked(walletGatewayRequest).mockResolvedValue(silence)
  expect(await changeWallet('gateway_x', {}, 'unverifiable')).toMatchObject({kind: 'lost'})
  // Still the one call from the first case: neither the session taken over nor the silent gateway
  // added another.
  expect(leaveClosedWallet).toHaveBeenCalledOnce()
})
