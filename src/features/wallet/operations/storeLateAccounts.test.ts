import {expect, test, vi} from 'vitest'
import {walletGatewayRequest} from '@/network/wallet'
import {DeviceBloc} from '@/platform/device'
import {openPayments} from '@/session/payments/openPayments'
import {pay} from '@/session/payments/payment'
import {dropUser} from '@/session/perUser'
import {said} from '@test/walletAnswers'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {MovementsStore} from '../movements/MovementsStore'
import {storeLateAccounts} from './storeLateAccounts'
import {outflowAdapter, type OutflowOrder} from './outflowAdapter'

vi.mock('@/network/wallet', () => ({walletGatewayRequest: vi.fn()}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pinStatus: 'valid', pin: '271828'})}))

const account = {idBanco: '012', numeroCuenta: '123', rut: '1-9'} as TransferBankAccount
const what = 'wallet:bank'
const chosen = {what, total: 5000, words: ''}
const transfer = (): OutflowOrder => ({
  type: 'withdrawal',
  operation: 'gateway_egresoscca_crear',
  pesos: 5000,
  data: {cuentaId: '1'},
  newAccount: {account, owner: '56911111111'},
})
const repeat = () => pay(outflowAdapter, {...chosen, id: 'three four', order: transfer(), price: 'fixed'})

test.each<[string, () => Promise<unknown>, boolean]>([
  ['opens the wallet', storeLateAccounts, true],
  ['looks at the movements', () => new MovementsStore(async () => []).open('1'), false],
  ['repeats the transfer', repeat, false],
])('the new account of a transfer that arrives late is stored once when the user %s', async (_, look, staysOpen) => {
  vi.useFakeTimers()
  DeviceBloc.deviceData = {idEquipo: 'D1'} as typeof DeviceBloc.deviceData
  const sent = {...chosen, sentAt: Date.now(), lost: 1, isTaken: false, handle: ''}
  await openPayments().keep({...sent, id: 'one two', order: transfer()})
  // Other payments have other adapters.
  await openPayments().keep({...sent, id: 'five six', order: transfer(), what: 'cuenta:luz'})
  let end = said('206')
  const stored: unknown[] = []
  vi.mocked(walletGatewayRequest).mockImplementation(async (data, operation) => {
    if (operation === 'gateway_egresoscca_consultar') return end
    if (operation === 'gateway_cuentabancaria_post') stored.push(data)
    return said('200', {contactosBancarios: []})
  })
  await storeLateAccounts()
  end = said('200', {cierreEstado: 'OK', transaccionEstado: 'CERRADA'})
  expect(stored).toEqual([])

  await Promise.all([look(), storeLateAccounts()])
  await vi.runAllTimersAsync()
  // After a restart the app only knows what is stored on the phone.
  dropUser()
  await storeLateAccounts()
  await vi.runAllTimersAsync()
  expect(stored).toEqual([expect.objectContaining({accion: 'agregarCuenta', contactoTelefono: '56911111111'})])
  expect(!!(await openPayments().find(what))).toBe(staysOpen)
})
