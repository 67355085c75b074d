/*
 * Tests the rules that make a bank account form valid: a chosen bank, an account type of that bank
 * and a number of at least six digits.
 */
import {beforeEach, expect, test} from 'vitest'
import {BankAccountPicks} from './BankAccountPicks'

const sight = {id: 1, name: 'Cuenta Vista'}
const current = {id: 2, name: 'Cuenta Corriente'}
const north = {id: '001', name: 'Banco del Norte', accountTypes: [sight, current], imageUrl: ''}
const south = {id: '002', name: 'Banco del Sur', accountTypes: [current], imageUrl: ''}

let picks: BankAccountPicks
// The bank has to be picked before the type, whose index counts within that bank's types: 1 is
// "Cuenta Corriente" here.
beforeEach(() => {
  picks = new BankAccountPicks([north, south])
  picks.setAccountNumber('123456')
  picks.pickBank(0)
  picks.pickAccountType(1)
})

test('choosing another bank clears the account type, which has to be chosen again', () => {
  picks.pickBank(0)
  expect(picks.formValid).toBe(true)
  picks.pickBank(1)
  // The id 0 stands for no choice, and makes the form invalid.
  expect(picks.selectedAccountType).toEqual({id: 0, name: ''})
  expect(picks.formValid).toBe(false)
  // The same type now has index 0, as the second bank offers nothing else.
  picks.pickAccountType(0)
  expect(picks.selectedAccountType).toEqual(current)
  expect(picks.formValid).toBe(true)
})

test.each([
  ['123456', true],
  ['12345', false],
  ['', false],
  ['12345a', false],
  ['123 456', false],
  ['-123456', false],
])('the account number "%s" is valid: %s', (number, isValid) => {
  picks.setAccountNumber(number)
  expect(picks.formValid).toBe(isValid)
})
