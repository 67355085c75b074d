import {expect, test, vi} from 'vitest'
import {dropPerson, userDataState} from '../appState'
import {isWalletSessionStored} from '../keys/walletSession'
import {fetchPaymentMethods} from './fetchPaymentMethods'
import {walletAccount} from './paymentMethods'

vi.mock('@/network/operation', async original => ({
  ...(await original<typeof import('@/network/operation')>()),
  askPath: async () => ({kind: 'answer', data: [{code: 'w', kind: 'wallet', description: 'ACTIVA'}]}),
}))
vi.mock('../keys/walletSession', () => ({isWalletSessionStored: vi.fn()}))

test('cards of who signs out while the wallet is asked for its session are not left for the next', async () => {
  let answer: (isStored: boolean) => void
  vi.mocked(isWalletSessionStored).mockReturnValue(new Promise(resolve => (answer = resolve)))
  const fetched = fetchPaymentMethods()
  await vi.waitFor(() => expect(isWalletSessionStored).toHaveBeenCalled())
  dropPerson()
  answer!(false)
  expect(await fetched).toBe(false)
  expect([userDataState.current.formasDePago, walletAccount().state]).toEqual([[], 'ACTIVA'])
})
