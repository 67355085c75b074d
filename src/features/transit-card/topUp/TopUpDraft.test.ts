/*
 * Checks which card, amount and payment method a TopUpDraft settles on, and when it lets the user
 * continue. The store and the user's data are mocked, so a test can swap the lists under an
 * existing draft and see that its choices hold.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import {transitCards} from '../TransitCardStore'
import type {ZezCard} from '../zezRecords'
import {TopUpDraft} from './TopUpDraft'

vi.mock('@/session/appState', () => ({userDataState: {current: {formasDePago: []}}}))
vi.mock('@/session/paymentMethods/fetchPaymentMethods', () => ({fetchPaymentMethods: vi.fn()}))
vi.mock('../TransitCardStore', () => ({transitCards: vi.fn()}))

/**
 * The later favouriteSince makes bank the method a draft suggests, although visa comes first in
 * the list.
 */
const method = (code: string, kind: string, favouriteSince = '1970-01-01 00:00:00') =>
  ({code, kind, favouriteSince}) as never
const [visa, bank] = [method('visa', 'oneclick'), method('bank', 'bes', '2026-01-01 00:00:00')]

/**
 * The mocks are set before the draft is made, because its constructor reads the selected card.
 */
function draft(isAutomatic: boolean, methods: never[], card = {}) {
  vi.mocked(transitCards).mockReturnValue({selectedCard: card} as never)
  userDataState.current.formasDePago = methods
  return new TopUpDraft(isAutomatic)
}

afterEach(() => vi.clearAllMocks())

test('an account of Banco Estado can’t pay, and the amount stays when the user chooses another method', () => {
  const topUp = draft(false, [visa, bank])
  topUp.choosePesos(5000)
  expect([topUp.method, topUp.canContinue]).toEqual([bank, false])
  topUp.chooseMethod(visa)
  expect(topUp.canContinue).toBe(true)
})

// Choosing 2000 pesos fixes visa, so a newer favourite does not replace it. Once visa itself is
// gone from the list, the draft can't continue.
test('newer lists do not change the card and the payment method of a top-up', () => {
  const topUp = draft(false, [visa], {tarjetaId: '40231187'})
  topUp.chooseCard({tarjetaId: '88112233'} as ZezCard)
  topUp.choosePesos(2000)
  vi.mocked(transitCards).mockReturnValue({selectedCard: {tarjetaId: '1'}} as never)
  userDataState.current.formasDePago = [method('new', 'oneclick', '2026-02-01 00:00:00'), visa]
  expect([topUp.card?.tarjetaId, topUp.method]).toEqual(['88112233', visa])
  userDataState.current.formasDePago = [method('new', 'oneclick')]
  expect(topUp.canContinue).toBe(false)
})

// 4000 replaces 3000 as the typed amount. 2000 is a preset, so it is selected without removing
// 4000 from the options.
test('only the last typed amount is added to the options', () => {
  const topUp = draft(false, [])
  topUp.choosePesos(3000)
  topUp.choosePesos(4000)
  topUp.choosePesos(2000)
  expect([topUp.amounts, topUp.pesos]).toEqual([[2000, 5000, 10_000, 4000], 2000])
  expect(topUp.canContinue).toBe(false)
})

// The card's own method, visa, wins over the favourite, bank. A single top-up of the same card
// ignores montoALT and starts at 0.
test('changing a nightly top-up begins with its present amount and payment method', () => {
  const card = {montoALT: 7500, idFormaPago: 'visa'}
  const change = draft(true, [visa, bank], card)
  expect([change.pesos, change.method, change.canContinue]).toEqual([7500, visa, true])
  expect(draft(false, [visa, bank], card).pesos).toBe(0)
})
