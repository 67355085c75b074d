import {expect, test, vi} from 'vitest'
import {showUnexpectedError} from '@/design/dialogs'
import {fetchWalletHome} from '../../walletApi'
import {wallet} from '../../WalletStore'
import {openTransferTopUpSheet} from './openTransferTopUpSheet'
import {topUpOnTheWay} from './topUpOnTheWay'

vi.mock('@/session/appState', () => ({userDataState: {current: {formasDePago: []}}}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pin: '271828'})}))
vi.mock('../../walletApi', () => ({fetchWalletHome: vi.fn()}))
vi.mock('./openTransferTopUpSheet', () => ({openTransferTopUpSheet: vi.fn()}))

test('the account data for a transfer is only shown once its number is known', async () => {
  vi.mocked(fetchWalletHome).mockResolvedValueOnce('unanswered')
  await topUpOnTheWay()
  expect(showUnexpectedError).toHaveBeenCalledOnce()
  expect(openTransferTopUpSheet).not.toHaveBeenCalled()

  vi.mocked(fetchWalletHome).mockResolvedValueOnce({cuentas: [{tipoCuenta: 'natural', cuentaId: '79'}]} as never)
  vi.mocked(openTransferTopUpSheet).mockImplementationOnce(async () => {
    expect(wallet().personalAccount?.cuentaId).toBe('79')
  })
  await topUpOnTheWay()
  expect(openTransferTopUpSheet).toHaveBeenCalledOnce()
})
