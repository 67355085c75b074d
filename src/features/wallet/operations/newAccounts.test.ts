import {expect, test, vi} from 'vitest'
import {walletGatewayRequest} from '@/network/wallet'
import {openPayments} from '@/session/payments/openPayments'
import {said} from '@test/walletAnswers'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {storeLateAccounts} from './newAccounts'

vi.mock('@/network/wallet', () => ({walletGatewayRequest: vi.fn()}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pinStatus: 'valid', pin: '271828'})}))

const account = {idBanco: '012', numeroCuenta: '123', rut: '1-9'} as TransferBankAccount
const transfer = {type: 'withdrawal', operation: 'gateway_egresoscca_crear', pesos: 5000, data: {}}

test('the new account of a transfer is stored once, after it has arrived without the app, and the payment stays open', async () => {
  const what = 'wallet:bank'
  const order = {...transfer, newAccount: {account, owner: '56911111111'}}
  const sent = {what, id: 'one two', order, total: 5000, words: '', sentAt: Date.now(), lost: 1, isTaken: false}
  await openPayments().keep({...sent, handle: ''})
  // Other payments have other adapters.
  await openPayments().keep({...sent, handle: '', what: 'cuenta:luz', id: 'three four'})
  let end = said('206')
  const stored: unknown[] = []
  vi.mocked(walletGatewayRequest).mockImplementation(async (data, operation) => {
    if (operation === 'gateway_egresoscca_consultar') return end
    if (operation === 'gateway_cuentabancaria_post') stored.push(data)
    return said('200', {contactosBancarios: []})
  })
  await storeLateAccounts()
  expect(stored).toEqual([])

  end = said('200', {cierreEstado: 'OK', transaccionEstado: 'CERRADA'})
  await storeLateAccounts()
  await storeLateAccounts()
  expect(stored).toEqual([expect.objectContaining({accion: 'agregarCuenta', contactoTelefono: '56911111111'})])
  expect((await openPayments().find(what))?.order).toEqual(transfer)
})
