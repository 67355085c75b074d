import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {dropUser} from '../../../../session/perUser'
import type {WalletAnswer} from '../../walletApi'
import {sendPurchaseDecision, type OnlinePurchase} from './onlinePurchaseApi'

const wallet = vi.hoisted(() => vi.fn<(operation: string) => Promise<WalletAnswer>>())
vi.mock('../../walletApi', () => ({askWallet: wallet}))
vi.mock('../../../pin', () => ({requestPinFromUser: async () => ({pinStatus: 'valid', pin: '271828'})}))

const purchase = {
  id: 'compra-1',
  estado_transaccion: 'INICIADA',
  nombre_fantasia_comercio: 'Librería',
  monto: '$5.000',
  fechahora_transaccion: '2026-03-09T12:00:00Z',
  data_acs: {},
  codigo_qr: '600000001',
}
const told = (estado_transaccion: string): WalletAnswer => ({
  code: '200',
  message: '',
  innerCode: '200',
  data: {...purchase, estado_transaccion},
  isCertain: true,
})
const lost: WalletAnswer = {code: '', message: '', innerCode: '', data: undefined, isCertain: false}
const refused: WalletAnswer = {...lost, code: '500', isCertain: true}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  wallet.mockReset()
  dropUser()
})

test.each([
  [
    'approved, though nobody heard so',
    [lost, told('APROBADA')],
    {estado_transaccion: 'APROBADA', fechahora_transaccion: new Date(2026, 2, 9, 12)},
  ],
  ['refused', [refused, told('INICIADA')], undefined],
  ['annulled in another place meanwhile', [refused, told('ANULADA')], {estado_transaccion: 'ANULADA'}],
  ['nobody knows', [lost, lost, lost, lost, lost], 'unclear'],
  ['still waiting for the decision', [lost, ...Array<WalletAnswer>(4).fill(told('INICIADA'))], 'unclear'],
])('a purchase that is %s is told as such, and decided once', async (_, answers, expected) => {
  for (const answer of answers) wallet.mockResolvedValueOnce(answer)
  const decision = sendPurchaseDecision(purchase as unknown as OnlinePurchase, 'APROBADA')
  await vi.advanceTimersByTimeAsync(10_000)
  if (typeof expected === 'object') expect(await decision).toMatchObject(expected)
  else expect(await decision).toBe(expected)
  expect(wallet.mock.calls.filter(([name]) => name === 'tarjetasauth_autenticacion_post')).toHaveLength(1)
})
