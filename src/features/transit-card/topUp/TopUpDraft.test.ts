import {afterEach, expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import {transitCards} from '../TransitCardStore'
import type {ZezCard} from '../zezRecords'
import {TopUpDraft} from './TopUpDraft'

vi.mock('@/session/appState', () => ({userDataState: {current: {formasDePago: []}}}))
vi.mock('@/session/payments/fetchPaymentMethods', () => ({fetchPaymentMethods: vi.fn()}))
vi.mock('../TransitCardStore', () => ({transitCards: vi.fn()}))

const method = (code: string, kind: string, favouriteSince = '1970-01-01 00:00:00') =>
  ({code, kind, favouriteSince}) as never
const [visa, bank] = [method('visa', 'oneclick'), method('bank', 'bes', '2026-01-01 00:00:00')]

function draft(isAutomatic: boolean, methods: never[], card = {}) {
  vi.mocked(transitCards).mockReturnValue({selectedCard: card} as never)
  userDataState.current.formasDePago = methods
  return new TopUpDraft(isAutomatic)
}

afterEach(() => vi.clearAllMocks())

test('an account of the state’s bank cannot pay; with another method the chosen amount still counts', () => {
  const topUp = draft(false, [visa, bank])
  topUp.choosePesos(5000)
  expect([topUp.method, topUp.canContinue]).toEqual([bank, false])
  topUp.chooseMethod(visa)
  expect(topUp.canContinue).toBe(true)
})

test('whatever comes later, a top-up stays with its card and its way to pay', () => {
  const topUp = draft(false, [visa], {tarjetaId: '40231187'})
  topUp.chooseCard({tarjetaId: '88112233'} as ZezCard)
  topUp.choosePesos(2000)
  vi.mocked(transitCards).mockReturnValue({selectedCard: {tarjetaId: '1'}} as never)
  userDataState.current.formasDePago = [method('new', 'oneclick', '2026-02-01 00:00:00'), visa]
  expect([topUp.card?.tarjetaId, topUp.method]).toEqual(['88112233', visa])
  userDataState.current.formasDePago = [method('new', 'oneclick')]
  expect(topUp.canContinue).toBe(false)
})

test('one amount of the person’s own stands beside the others, the latest', () => {
  const topUp = draft(false, [])
  topUp.choosePesos(3000)
  topUp.choosePesos(4000)
  topUp.choosePesos(2000)
  expect([topUp.amounts, topUp.pesos]).toEqual([[2000, 5000, 10_000, 4000], 2000])
  expect(topUp.canContinue).toBe(false)
})

test('what a card does every night is where its change begins', () => {
  const card = {montoALT: 7500, idFormaPago: 'visa'}
  const change = draft(true, [visa, bank], card)
  expect([change.pesos, change.method, change.canContinue]).toEqual([7500, visa, true])
  expect(draft(false, [visa, bank], card).pesos).toBe(0)
})
