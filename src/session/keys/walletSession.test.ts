import {beforeEach, expect, test, vi} from 'vitest'
import {walletGatewayRequest} from '@/network/wallet'
import {isIdentityBeingChecked, isWalletSessionStored, savePendingSession} from './walletSession'

const stored = vi.hoisted(() => new Map<string, string>())
vi.mock('@/network/wallet', () => ({walletGatewayRequest: vi.fn(), WalletSessionCredentials: {}}))
vi.mock('./securityStore', () => ({
  SecurityStoreService: {
    save: async (key: string, _: string, value: string) => void stored.set(key, value),
    read: async (key: string) => stored.get(key),
    delete: async (key: string) => void stored.delete(key),
  },
}))

beforeEach(() => stored.clear())

const grant = {token: 't', secret: 's', verificationToken: 'v'}
const state = (sesionEstado: string) => ({jsonResponse: {data: {sesionEstado}}})
const silence = {hasError: true, statusCode: 408, jsonResponse: {}}

test.each([
  ['for an account', true, state('VALIDANDO'), true, false],
  ['for an account, without a line', true, silence, true, false],
  // It has opened the account, and moves no money.
  ['for an account, and has passed', true, state('ACTIVA'), false, false],
  ['for a PIN', false, state('VALIDANDO'), true, false],
  ['for a PIN, and was refused', false, state('RECHAZADA'), false, false],
  ['for a PIN, and has passed', false, state('ACTIVA'), false, true],
])('a check that was made %s', async (_, isForAccount, answer, isRunning, isOpen) => {
  vi.mocked(walletGatewayRequest).mockResolvedValue(answer as never)
  await savePendingSession(grant, {isForAccount})
  expect([await isIdentityBeingChecked(), await isWalletSessionStored()]).toEqual([isRunning, isOpen])
})
