import {beforeEach, expect, test, vi} from 'vitest'
import {walletGatewayRequest} from '../../network/wallet'
import {getSavedPinOrRequest} from '../pin'
import {askWallet} from './walletApi'

vi.mock('../../network/wallet', () => ({walletGatewayRequest: vi.fn(async () => ({jsonResponse: {}}))}))
vi.mock('../pin', () => ({getSavedPinOrRequest: vi.fn(async () => ({pinStatus: 'valid', pin: '271828'}))}))

beforeEach(vi.clearAllMocks)

test('nothing is asked of the wallet without a PIN', async () => {
  vi.mocked(getSavedPinOrRequest).mockResolvedValueOnce({pinStatus: 'cancel', pin: ''})
  expect(await askWallet('gateway_mensajes_crear', {})).toMatchObject({code: 'no-pin', isCertain: true})
  expect(walletGatewayRequest).not.toHaveBeenCalled()
})

test('the PIN of what is under way is not asked for again', async () => {
  await askWallet('gateway_mensajes_crear', {})
  await askWallet('gateway_mensajes_consultar', {}, {pin: '314159', timeout: 4})
  expect(vi.mocked(walletGatewayRequest).mock.calls.map(([, , options]) => options)).toEqual([
    {sessionPin: '271828'},
    {sessionPin: '314159', timeout: 4},
  ])
  expect(getSavedPinOrRequest).toHaveBeenCalledOnce()
})
