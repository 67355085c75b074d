import {expect, test, vi} from 'vitest'
import {showReceipt} from '../movements/showReceipt'
import {buildTransferAmountView} from './buildTransferAmountView'
import {executeWalletOutflow} from './executeWalletOutflow'
import {openBankTransfer} from './openBankTransfer'

vi.mock('../accountStates/failurePages', () => ({showTransactionFailed: vi.fn()}))
vi.mock('../contacts/openContacts', () => ({synchroniseContacts: vi.fn()}))
vi.mock('../movements/showReceipt', () => ({showReceipt: vi.fn(async () => 'back')}))
vi.mock('../WalletStore', () => ({returnToWalletHome: vi.fn()}))
vi.mock('./buildTransferAmountView', () => ({buildTransferAmountView: vi.fn()}))
vi.mock('./executeWalletOutflow', () => ({executeWalletOutflow: vi.fn()}))
vi.mock('./payingAccount', () => ({needPayingAccount: async () => ({cuentaId: '1'})}))

test('the page with the amount closes after the transfer, wherever it lies, and stays open after a refusal', async () => {
  const close = vi.fn()
  vi.mocked(buildTransferAmountView).mockReturnValue({close} as never)
  openBankTransfer({type: 'tef', account: {rut: '1-9'} as never, phone: '', startAgain() {}})
  const {onConfirm} = vi.mocked(buildTransferAmountView).mock.calls[0]![0]
  const amount = {pesos: 20_000, comment: ''}

  vi.mocked(executeWalletOutflow).mockResolvedValue({kind: 'refused', refusal: {message: 'Sin saldo'}} as never)
  await onConfirm(amount)
  expect(close).not.toHaveBeenCalled()

  vi.mocked(executeWalletOutflow).mockResolvedValue({kind: 'done', movement: {glosa: {}}} as never)
  await onConfirm(amount)
  expect(showReceipt).toHaveBeenCalledOnce()
  expect(close).toHaveBeenCalledOnce()
})
