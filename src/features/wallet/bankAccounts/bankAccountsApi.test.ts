/*
 * Feeds gateway responses to `getBanksByContactPhone` and checks which accounts come out. The
 * request and the PIN are mocked, so that the reading of the response runs for real.
 */
import {expect, test, vi} from 'vitest'
import {walletGatewayRequest} from '@/network/wallet'
import {getBanksByContactPhone} from './bankAccountsApi'

vi.mock('@/network/wallet', () => ({walletGatewayRequest: vi.fn()}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pin: '271828'})}))

const account = {
  idDatosBancarios: '7',
  rut: '123456785',
  tipoCuenta: 'Cuenta Vista',
  tipoCuentaId: '1',
  idBanco: '012',
  banco: 'Banco Sur',
  numeroCuenta: '123456',
}
/**
 * An account without `numeroCuenta` can't be read. Beside a readable one it is dropped, but alone
 * it makes the result `undefined`, unlike an empty list.
 */
const {numeroCuenta: _, ...withoutNumber} = account

test.each([
  ['no list', {}, undefined],
  ['only accounts without a number', {contactosBancarios: [withoutNumber]}, undefined],
  ['an empty list', {contactosBancarios: []}, []],
  [
    'one whose owner has no name, beside one without a number',
    {contactosBancarios: [account, withoutNumber]},
    [account],
  ],
])('%s', async (_, data, accounts) => {
  const jsonResponse = {data: {statusCode: '200', data}}
  vi.mocked(walletGatewayRequest).mockResolvedValue({jsonResponse} as never)
  const known = await getBanksByContactPhone('+56911111111')
  expect(known).toEqual(accounts?.map(known => ({...known, nombre: '', alias: '', mail: '', logo: ''})))
})
