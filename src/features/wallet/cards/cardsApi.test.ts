import {expect, test, vi} from 'vitest'
import {askWallet} from '../walletApi'
import {sendCardState} from './cardsApi'

vi.mock('../walletApi', () => ({askWallet: vi.fn()}))

test.each([
  ['200', true, 'accepted'],
  ['201', true, 'accepted'],
  ['404', true, 'refused'],
  ['500', true, 'refused'],
  ['409', true, 'undecided'],
  // The gateway itself has said no.
  ['403', false, 'refused'],
  ['', false, 'unknown'],
])('a block answered with "%s" (certain: %s) is %s', async (code, isCertain, outcome) => {
  vi.mocked(askWallet).mockResolvedValue({code, isCertain, message: '', innerCode: '', data: undefined})
  expect(await sendCardState({tarjetaId: 'uno', cuentaId: '7'}, 'BLOQUEADA')).toBe(outcome)
})
