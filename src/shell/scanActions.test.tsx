import '@test/mocks'
import {expect, test, vi} from 'vitest'
import {showMessage} from '@/design/dialogs'
import {openInWallet} from '@/features/wallet'
import {orvelPayRemoteSettings, untilSettingsArrive} from '@/session/remoteSettings'
import {scans} from './scanActions'

vi.mock('@/features/wallet', async original => ({...(await original<object>()), openInWallet: vi.fn()}))
vi.mock('@/session/remoteSettings', async original => ({...(await original<object>()), untilSettingsArrive: vi.fn()}))

test('an online purchase that is scanned before the first remote settings have arrived opens with them', async () => {
  vi.mocked(untilSettingsArrive).mockImplementation(async () => (orvelPayRemoteSettings.nationalPayments = true))
  await scans.cardTransaction!('600000001')
  expect(openInWallet).toHaveBeenCalledOnce()
})

test.each([
  ['loginQr', 'loginqr-xx'],
  ['qrPayAndCharge', 'billeteracobroqr?x=1'],
  ['fogonBurger', 'https://enlace.example/?pago_qr&qr_id'],
] as const)('the user is told that a code for %s lacks its id', async (kind, code) => {
  await scans[kind]!(code)
  expect(showMessage).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({title: 'Código inválido'}))
})
