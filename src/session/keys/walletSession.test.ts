/*
 * Checks how a wallet session that waits for an identity check is settled, taken over or
 * forgotten. A map replaces the secure store and a mock replaces the wallet gateway, so each test
 * chooses the wallet's response. Tests first store a session or a grant, then call the functions
 * under test and compare their results with the map and the shared `WalletSessionCredentials`.
 * Both outlive a single test, so they are reset before each one.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {walletGatewayRequest} from '@/network/wallet'
import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {getBiometricPreference, saveBiometricsPreference} from './biometricPreference'
import {clearWalletSession, loadWalletSession} from './sessionKeys'
import {
  forgetOnceRead,
  isWalletSessionStored,
  savePendingSession,
  saveWalletSession,
  settleIdentityCheck,
  takeOverPendingSession,
} from './walletSession'

/**
 * Hoisted together with the mocks below, so that the map exists before the imported modules can
 * use the replaced store.
 */
const stored = vi.hoisted(() => new Map<string, string>())
vi.mock('@/network/wallet', () => ({walletGatewayRequest: vi.fn()}))
vi.mock('./securityStore', () => ({
  SecurityStoreService: {
    keep: async (key: string, _: string, value: string) => void stored.set(key, value),
    read: async (key: string) => stored.get(key),
    delete: async (key: string) => void stored.delete(key),
  },
}))

beforeEach(clearWalletSession)
beforeEach(() => stored.clear())

const grant = {token: 't', secret: 's', verificationToken: 'v'}
const state = (sesionEstado: string) => ({jsonResponse: {data: {sesionEstado}}})
/**
 * A 408, a 5xx status, or a 200 whose body holds a code starting with "5" says nothing about the
 * check, so it keeps running. The 401 below is a definite failure and ends it.
 */
const silence = {hasError: true, statusCode: 408, jsonResponse: {}}
const trouble = {hasError: true, statusCode: 503, jsonResponse: {}}
const troubleInside = {hasError: true, statusCode: 200, jsonResponse: {data: {statusCode: '500'}}}
const unknown = {hasError: true, statusCode: 401, jsonResponse: {}}

// Columns: name, whether the session only creates an account, the wallet's response, the expected
// result of settling, and whether a usable session is stored afterwards.
test.each([
  ['for an account', true, state('VALIDANDO'), 'running', false],
  ['for an account, while the phone is offline', true, silence, 'running', false],
  ['for an account, while the back end fails', true, trouble, 'running', false],
  ['for an account, while the wallet fails', true, troubleInside, 'running', false],
  ['for an account, and that the wallet does not know', true, unknown, undefined, false],
  // This session was only valid for creating the account, so it is not stored.
  ['for an account, and has passed', true, state('ACTIVA'), undefined, false],
  ['for a PIN', false, state('VALIDANDO'), 'running', false],
  ['for a PIN, and has passed', false, state('ACTIVA'), undefined, true],
])('the state of an identity check %s', async (_, isForAccount, answer, news, isOpen) => {
  vi.mocked(walletGatewayRequest).mockResolvedValue(answer as never)
  await savePendingSession(grant, {isForAccount})
  // The order matters: settling comes first, because `isWalletSessionStored` would itself settle a
  // pending PIN session and use up the result.
  expect([await settleIdentityCheck(), await isWalletSessionStored()]).toEqual([news, isOpen])
})

test('when the wallet refuses two requests because of a newer session, both continue with that', async () => {
  vi.mocked(walletGatewayRequest).mockResolvedValue(state('ACTIVA') as never)
  await saveWalletSession('older', 's')
  // Must follow `saveWalletSession`, which deletes any pending session.
  await savePendingSession(grant)
  expect(await takeOverPendingSession('older')).toBe(true)
  // The first call has already put "t" in place of "older", so this one succeeds without asking
  // the wallet. Below, a request sent with "t" itself finds nothing newer.
  expect(await takeOverPendingSession('older')).toBe(true)
  expect(WalletSessionCredentials.walletSessionToken).toBe(grant.token)
  expect(await takeOverPendingSession(grant.token)).toBe(false)
})

test('when the wallet refuses a request because another tab has a newer session, this tab continues with that', async () => {
  await saveWalletSession('older', 's')
  // Changes only the store, as another tab would: memory still holds "older", so the takeover has
  // to load the session again to notice.
  for (const [key, value] of stored) stored.set(key, value === 'older' ? 'newer' : 'secret')
  expect(await takeOverPendingSession('older')).toBe(true)
  expect(WalletSessionCredentials).toMatchObject({walletSessionToken: 'newer', walletSessionSecret: 'secret'})
  expect(await takeOverPendingSession('newer')).toBe(false)
})

test.each([true, false])(
  'a refused identity check stays known until a page has told the user, whoever else asks (for an account: %s)',
  async isForAccount => {
    vi.mocked(walletGatewayRequest).mockResolvedValue(state('RECHAZADA') as never)
    await savePendingSession(grant, {isForAccount})
    // Neither call may delete the refusal. For an account the takeover doesn't even ask the
    // wallet; for a PIN it asks, but leaves a refused session stored.
    expect([await isWalletSessionStored(), await takeOverPendingSession()]).toEqual([false, false])
    expect(await settleIdentityCheck()).toMatchObject({state: 'RECHAZADA'})
    const page = (isOpen: boolean) => ({isBackInFront: async () => isOpen})
    // Two calls that must change nothing: the page isn't in front, then the token "older" differs
    // from the stored "t". Only the third call meets both conditions.
    await forgetOnceRead(grant, page(false))
    await forgetOnceRead({...grant, token: 'older'}, page(true))
    expect(await settleIdentityCheck()).toMatchObject({state: 'RECHAZADA'})
    await forgetOnceRead(grant, page(true))
    expect(await settleIdentityCheck()).toBeUndefined()
  },
)

test.each([true, false])(
  'a new PIN that is accepted while the user is away replaces the old one, also for fingerprint or face (%s)',
  async usesBiometrics => {
    vi.mocked(walletGatewayRequest).mockResolvedValue(state('ACTIVA') as never)
    // Starts with the opposite preference, so that the last expectation holds only if activation
    // has written the new one.
    await saveBiometricsPreference(!usesBiometrics)
    for (const key of ['wallet_pin', 'finger_wallet_pin']) stored.set(key, '1234')
    await savePendingSession(grant, {usesBiometrics})
    expect(await isWalletSessionStored()).toBe(true)
    expect([...stored.values()]).not.toContain('1234')
    expect(await getBiometricPreference()).toBe(usesBiometrics)
  },
)

test('after a restart and in other tabs, the stored session tells how long its PIN is', async () => {
  await saveWalletSession('token', 'secret')
  // Clears the value that saving left in memory, so the 6 can only come from the store.
  WalletSessionCredentials.pinLength = undefined
  await loadWalletSession()
  expect(WalletSessionCredentials.pinLength).toBe(6)
  // A session stored without a length must give `undefined`, not the 6 still in memory or a
  // default.
  stored.delete('kWalletPinLengthKey')
  await loadWalletSession()
  expect(WalletSessionCredentials.pinLength).toBeUndefined()
})
