/*
 * Checks what a change of a stored account sends to the wallet, and how its result is found when
 * the response is lost. `askGateway` plays the wallet and `getBanksByContactPhone` the stored
 * accounts, which `store` sets. Timers are fake, so that the waiting after a lost response takes
 * no real time.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {notMade} from '@/network/change'
import {dropUser} from '@/session/perUser'
import {askGateway} from '../walletApi'
import {getBanksByContactPhone, type TransferBankAccount} from './bankAccountsApi'
import {changeBankAccount, keepBankAccount} from './changeBankAccount'

vi.mock('../walletApi', () => ({askGateway: vi.fn(), sessionClosed: 'closed'}))
vi.mock('./bankAccountsApi', () => ({getBanksByContactPhone: vi.fn()}))

// `dropUser` empties the lists that `bankAccountsOf` keeps per user, so that no test starts with
// the accounts of the one before.
beforeEach(() => {
  vi.useFakeTimers()
  dropUser()
  store()
})
afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
})

/**
 * Split by what a deletion sends: the fields of `named` are part of it, those of `rest` are not.
 */
const rest = {tipoCuentaId: '1', idBanco: '012', nombre: 'Ana Soto', mail: 'ana@example.cl'}
const named = {tipoCuenta: 'Cuenta Vista', banco: 'Banco Sur', alias: 'Ana', numeroCuenta: '123'}
const account = {...rest, ...named, idDatosBancarios: '7', rut: '12.345.678-5', logo: 'sur.png'}
const store = (...accounts: TransferBankAccount[]) => vi.mocked(getBanksByContactPhone).mockResolvedValue(accounts)
const owner = '+56911111111'

test.each([
  ['agregarCuenta', {...rest, ...named, rut: '123456785'}],
  ['editarCuenta', {...rest, ...named, rut: '12.345.678-5', idDatosBancarios: '7'}],
  ['borrarCuenta', {...named, rut: '12.345.678-5', idDatosBancarios: '7'}],
] as const)('%s sends the keys that the wallet expects', async (action, datosBancarios) => {
  vi.mocked(askGateway).mockResolvedValue({kind: 'answer', data: true})
  await changeBankAccount(action, {owner, account})
  const change = {datosBancarios, contactoTelefono: '56911111111', accion: action}
  expect(vi.mocked(askGateway).mock.lastCall?.[1]).toEqual(change)
})

test.each([
  ['agregarCuenta', [account], 'answer'],
  ['agregarCuenta', [], 'refused'],
  ['editarCuenta', [account], 'answer'],
  ['editarCuenta', [{...account, alias: 'Anita'}], 'refused'],
  ['borrarCuenta', [], 'answer'],
  ['borrarCuenta', [account], 'refused'],
] as const)('after a lost response the stored accounts show the result of %s: %j', async (action, now, kind) => {
  // With the response lost, the result comes from comparing `now` with the change: an edit to the
  // alias "Ana" counts as refused while "Anita" is stored.
  vi.mocked(askGateway).mockResolvedValue({kind: 'lost'})
  store(...now)
  // Not awaited yet, because the promise can't settle before the timers have advanced.
  const change = changeBankAccount(action, {owner, account})
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await change).toMatchObject({kind})
})

test('the account of a transfer is sent again until it is stored, unless the wallet refuses it or the user signs out', async () => {
  // The first response is lost and the stored list is empty, so the account counts as refused
  // without a code and is sent a second time. The answer to that ends the loop.
  vi.mocked(askGateway).mockResolvedValueOnce({kind: 'lost'}).mockResolvedValue({kind: 'answer', data: true})
  void keepBankAccount({owner, account, pin: '271828'})
  await vi.advanceTimersByTimeAsync(10_000)
  expect(askGateway).toHaveBeenCalledTimes(2)
  // The PIN of the transfer is enough for all requests, also once the stored one has expired.
  expect(vi.mocked(askGateway).mock.calls.every(call => call[3]?.pin === '271828')).toBe(true)
  expect(vi.mocked(getBanksByContactPhone).mock.calls.every(([, pin]) => pin === '271828')).toBe(true)
  // A refusal with a code ends the loop after one request, and so does a sign-out: 2 + 1 + 1 = 4
  // calls.
  vi.mocked(askGateway).mockResolvedValueOnce({...notMade, code: '400'})
  await keepBankAccount({owner, account})
  vi.mocked(askGateway).mockResolvedValueOnce({...notMade, isSignedOut: true})
  await keepBankAccount({owner, account})
  expect(askGateway).toHaveBeenCalledTimes(4)
})
