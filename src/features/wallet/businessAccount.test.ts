import {afterEach, expect, test, vi} from 'vitest'
import {createBusinessAccount, waitForBusinessAccount, type BusinessAccountRequest} from './businessAccount'
import type {WalletAnswer} from './walletApi'

const askWallet = vi.hoisted(() => vi.fn<() => Promise<WalletAnswer>>())
const refresh = vi.hoisted(() => vi.fn(async () => 'ready'))
const home = vi.hoisted((): {businessAccount?: {cuentaId: string}} => ({}))
vi.mock('./walletApi', () => ({askWallet}))
vi.mock('./WalletStore', () => ({wallet: () => ({refresh, ...home})}))
vi.mock('../pin', () => ({getSavedPinOrAsk: async () => ({pinStatus: 'valid', pin: '271828'})}))

const answer = (code: string, data?: unknown): WalletAnswer => ({
  code,
  data,
  message: 'No',
  innerCode: '',
  isCertain: true,
})

afterEach(() => vi.resetAllMocks())

test.each([
  ['200', 'ready'],
  ['500', 'down'],
  ['403', 'down'],
  // No answer.
  ['', 'down'],
])('after "not yet", a new account that is answered with "%s" is %s', async (code, state) => {
  vi.useFakeTimers()
  refresh.mockResolvedValue('ready')
  askWallet.mockResolvedValueOnce(answer('404')).mockResolvedValueOnce(answer('204')).mockResolvedValue(answer(code))
  const end = waitForBusinessAccount('8')
  await vi.advanceTimersByTimeAsync(5000)
  vi.useRealTimers()
  expect(await end).toBe(state)
  expect(askWallet).toHaveBeenCalledTimes(3)
})

test('only an account with a number has been created', async () => {
  const request = {} as BusinessAccountRequest
  askWallet.mockResolvedValueOnce(answer('200', {cuentaId: '8'})).mockResolvedValueOnce(answer('200', {}))
  expect(await createBusinessAccount(request)).toEqual({cuentaId: '8'})
  expect(await createBusinessAccount(request)).toHaveProperty('failure')
})

test.each([
  ['is there a moment later', async () => (home.businessAccount = {cuentaId: '8'}), {cuentaId: '8'}],
  ['never comes', async () => {}, {failure: 'Lo sentimos, ha ocurrido un error, intente nuevamente.'}],
])('an account whose creation was not answered %s', async (_, later, end) => {
  vi.useFakeTimers()
  askWallet.mockResolvedValue(answer(''))
  refresh.mockResolvedValue('ready')
  const created = createBusinessAccount({} as BusinessAccountRequest)
  await vi.advanceTimersByTimeAsync(2500)
  await later()
  await vi.advanceTimersByTimeAsync(10_000)
  vi.useRealTimers()
  expect(await created).toEqual(end)
  expect(askWallet).toHaveBeenCalledTimes(1)
  delete home.businessAccount
})
