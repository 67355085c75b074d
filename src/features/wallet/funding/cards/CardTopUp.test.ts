import {beforeEach, expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import {wallet as ownWallet} from '../../WalletStore'
import {CardTopUp} from './CardTopUp'

vi.mock('@/session/appState', () => ({userDataState: {current: {formasDePago: []}}}))
vi.mock('@/session/paymentMethods/fetchPaymentMethods', () => ({fetchPaymentMethods: vi.fn()}))
vi.mock('../../operations/executeWalletOutflow', () => ({executeWalletOutflow: vi.fn()}))
vi.mock('../../WalletStore', () => {
  const store = {
    limits: {recargas: {minimo: 3000, maximo: 150_000}, recargasCredito: {minimo: 3000, maximo: 30_000}},
    topUpCard: '',
    chooseTopUpCard: (code: string) => (store.topUpCard = code),
  }
  return {wallet: () => store}
})

const method = (name: string, kind = 'oneclick') =>
  ({code: name, kind, name, favouriteSince: '1970-01-01 00:00:00'}) as never
const [wallet, visa, debit, prepaid, bank] = [
  method('Orvel Pay', 'wallet'),
  method('Visa'),
  method('RedCompra'),
  method('Prepago'),
  method('BancoEstado', 'bes'),
]

beforeEach(() => {
  userDataState.current.formasDePago = [wallet, visa, debit, prepaid, bank]
  ownWallet().chooseTopUpCard('')
})

test('the wallet is no card for its own top-up; prepaid and debit cards come first', () => {
  expect(new CardTopUp().methods).toEqual([prepaid, debit, visa, bank])
})

test.each([
  [debit, 150_000, true],
  [debit, 150_001, false],
  [visa, 30_000, true],
  [visa, 30_001, false],
  [visa, 2999, false],
  [bank, 5000, false],
])('a top-up with %j of %i pesos is possible: %j', (from, pesos, can) => {
  const topUp = new CardTopUp()
  topUp.choose(from)
  topUp.setOwnAmount(pesos)
  expect(topUp.canConfirm).toBe(can)
})

test('the card of the last top-up is offered for the next one', () => {
  new CardTopUp().choose(debit)
  expect(new CardTopUp().method).toBe(debit)
})

test('the card for a chosen amount does not change when another card becomes the favourite', () => {
  userDataState.current.formasDePago = [debit, visa]
  const topUp = new CardTopUp()
  topUp.pick(5000)
  const {method: seen} = topUp
  userDataState.current.formasDePago = [debit, {...(visa as object), favouriteSince: '2026-01-01 00:00:00'} as never]
  expect(topUp.method).toEqual(seen)
  userDataState.current.formasDePago = [visa]
  expect(topUp.canConfirm).toBe(false)
})

test.each([
  [12_500, 12_500],
  [30_001, 0],
])('after the user has added a credit card, an amount of %i pesos is %i', (pesos, kept) => {
  const topUp = new CardTopUp()
  topUp.setOwnAmount(pesos)
  topUp.choose(visa, {isNew: true})
  expect([topUp.pesos, topUp.ownAmount ?? 0]).toEqual([kept, kept])
})

test('a typed amount is offered beside the fixed ones, until the user chooses another card', () => {
  const topUp = new CardTopUp()
  topUp.setOwnAmount(12_500)
  expect(topUp.amounts).toEqual([5000, 15_000, 30_000, 12_500])
  topUp.choose(visa)
  expect([topUp.amounts, topUp.pesos]).toEqual([[5000, 15_000, 30_000], 0])
  topUp.setOwnAmount(15_000)
  expect([topUp.amounts, topUp.pesos]).toEqual([[5000, 15_000, 30_000], 15_000])
})
