/*
 * Checks that one PIN entry serves a whole list of amounts, and that a list with a missing
 * envelope is refused as a whole. The network and PIN calls are mocked, so the test covers the
 * counting of envelopes and the kind of result.
 */
import {expect, test, vi} from 'vitest'
import {showUnexpectedError} from '@/design/dialogs'
import {preauthorizeWalletPayment} from '@/network/wallet'
import {requestPinAuthorization} from '@/features/pin'
import {authoriseWalletPayments} from './authoriseWalletPayment'

vi.mock('@/network/wallet', () => ({preauthorizeWalletPayment: vi.fn()}))
vi.mock('@/features/pin', () => ({requestPinAuthorization: vi.fn(async () => ({pinStatus: 'valid', pin: '1'}))}))

test('one PIN authorises each amount separately; if one authorisation fails, the user is told and nothing may be sent', async () => {
  vi.mocked(preauthorizeWalletPayment).mockImplementation(({monto}) => ({monto}) as never)
  const envelopes = [{monto: 1000}, {monto: 2000}]
  expect(await authoriseWalletPayments([1000, 2000])).toEqual({kind: 'authorised', envelopes})
  expect(requestPinAuthorization).toHaveBeenCalledTimes(1)
  // These one-time results come before the standing mock: the first amount gets an envelope and
  // the second none, so 1 envelope for 2 amounts gives `cancelled`.
  vi.mocked(preauthorizeWalletPayment)
    .mockReturnValueOnce({} as never)
    .mockReturnValueOnce(undefined)
  expect(await authoriseWalletPayments([1000, 2000])).toEqual({kind: 'cancelled'})
  expect(showUnexpectedError).toHaveBeenCalledTimes(1)
})
