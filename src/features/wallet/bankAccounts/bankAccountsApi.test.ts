import {expect, test, vi} from 'vitest'
import {askWallet} from '../walletApi'
import {postRequestForBank} from './bankAccountsApi'

vi.mock('../walletApi', () => ({askWallet: vi.fn(async () => ({code: '200'}))}))

const rest = {tipoCuentaId: '1', idBanco: '012', nombre: 'Ana Soto', mail: 'ana@example.cl'}
const named = {tipoCuenta: 'Cuenta Vista', banco: 'Banco Sur', alias: 'Ana', numeroCuenta: '123'}
const account = {...rest, ...named, idDatosBancarios: '7', rut: '12.345.678-5', logo: 'sur.png'}

test.each([
  ['agregarCuenta', {...rest, ...named, rut: '123456785'}],
  ['editarCuenta', {...rest, ...named, rut: '12.345.678-5', idDatosBancarios: '7'}],
  ['borrarCuenta', {...named, rut: '12.345.678-5', idDatosBancarios: '7'}],
] as const)('%s tells the wallet what it needs of an account', async (action, datosBancarios) => {
  await postRequestForBank({action, phone: '+56911111111', account})
  const change = {datosBancarios, contactoTelefono: '56911111111', accion: action}
  expect(vi.mocked(askWallet).mock.lastCall?.[1]).toEqual(change)
})
