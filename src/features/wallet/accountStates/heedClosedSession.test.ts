import {expect, test, vi} from 'vitest'
import {getBanksByContactPhone} from '../bankAccounts/bankAccountsApi'
import {fetchMessages} from '../charges/messages/messagesApi'
import {fetchMovements} from '../movements/movementsApi'
import {backAtHome} from '../WalletStore'

const gateway = vi.hoisted(() => vi.fn())
vi.mock('@/network/wallet', () => ({walletGatewayRequest: gateway}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pin: '271828'})}))

test.each([
  ['404', 3],
  ['500', 0],
])('lists that are answered with "%s" send the home to look after the session %s times', async (statusCode, times) => {
  gateway.mockResolvedValue({hasError: true, jsonResponse: {data: {statusCode}}})
  const look = vi.fn()
  const forget = backAtHome.add(look)
  const month = {month: 3, year: 2026}
  const lists = [fetchMovements('1', month), fetchMessages(), getBanksByContactPhone('56911')]
  expect(await Promise.all(lists)).toEqual([undefined, undefined, undefined])
  expect(look).toHaveBeenCalledTimes(times)
  forget()
})
