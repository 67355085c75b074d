import {afterEach, expect, test} from 'vitest'
import {userDataState} from '../appState'
import {nextSequenceNumber} from '../sequenceNumber'
import {dropUser} from '../perUser'
import {heldPaymentMethod, isFavouritePaymentMethod, preferredFor, preferredPaymentMethod} from './paymentSelection'
import {canPay, walletAccount, type PaymentMethod} from './paymentMethods'

const method = (code: string, favouriteSince = '1970-01-01 00:00:00') => ({code, favouriteSince}) as PaymentMethod

afterEach(() => {
  userDataState.forget()
  dropUser()
})

test('pays with the last favourite, else with the first', () => {
  expect(preferredPaymentMethod([])).toBeUndefined()
  expect(preferredPaymentMethod([method('a'), method('b')])).toMatchObject({code: 'a'})
  const favourites = [method('a'), method('b', '2026-01-02 10:00:00'), method('c', '2026-01-03 09:00:00')]
  expect(preferredPaymentMethod(favourites)).toMatchObject({code: 'c'})
})

test.each([
  ['', '', false],
  ['1970-01-01 00:00:00', '1970-01-01 00:00:00', false],
  ['2026-01-02 10:00:00', '', true],
])('a card that is the favourite since "%s", beside one since "%s", is it: %s', (since, other, isFavourite) => {
  const card = method('a', since)
  expect(isFavouritePaymentMethod(card, [card, method('b', other)])).toBe(isFavourite)
})

test('a purchase proposes a method that can pay, even if the favourite can’t', () => {
  const wallet: PaymentMethod = {...method('w', '2026-01-02 10:00:00'), kind: 'wallet'}
  const card: PaymentMethod = {...method('a'), kind: 'oneclick'}
  expect(preferredFor('store', [card, wallet])).toBe(wallet)
  walletAccount().state = 'INACTIVO'
  expect(preferredFor('store', [card, wallet])).toBe(card)
  expect(preferredFor('store', [wallet])).toBe(wallet)
})

test('the chosen method stays chosen in a newer list; once it is removed, no other pays in its place', () => {
  const chosen = method('a')
  userDataState.setPaymentMethods([method('a'), method('b', '2026-01-02 10:00:00')])
  expect(heldPaymentMethod(chosen)).toMatchObject({code: 'a'})
  userDataState.setPaymentMethods([method('b', '2026-01-02 10:00:00')])
  const gone = heldPaymentMethod(chosen)
  expect([gone?.code, canPay('store', gone)]).toEqual(['a', false])
  expect(heldPaymentMethod(undefined)).toMatchObject({code: 'b'})
})

test('a list that was requested earlier does not bring back a method that was removed since', () => {
  const early = nextSequenceNumber()
  userDataState.setPaymentMethods([method('a')], nextSequenceNumber())
  userDataState.setPaymentMethods([method('a'), method('deleted')], early)
  expect(userDataState.current.formasDePago).toEqual([method('a')])
})
