import {expect, test} from 'vitest'
import {hasBegun, stageOf} from './stageOf'

const told = {state: 'closed', closing: 'ok', payment: 'init', planType: 'basic'} as const

test.each([
  ['starting', {state: 'validating'}],
  ['charging', {state: 'ending'}],
  ['closing', {state: 'closing'}],
  ['closing', {state: 'unknown'}],
  // Before the charge is closed, its payment state does not matter: a company's charge is "notCharged" from the start.
  ['starting', {state: 'starting', payment: 'notCharged'}],
  ['charging', {state: 'charging', payment: 'notCharged', planType: 'business'}],
  ['charging', {state: 'ending', payment: 'pay'}],
  ['closing', {state: 'unknown', payment: 'notCharged'}],
  // An interrupted charge and a free one have the payment state "notCharged", too.
  ['notCompleted', {closing: 'nok', payment: 'notCharged'}],
  ['finished', {state: 'ended', closing: 'nok', payment: 'notCharged'}],
  ['paying', {}],
  ['paying', {payment: 'pay'}],
  ['paid', {payment: 'payed'}],
  ['paid', {payment: 'notCharged'}],
  ['paidByCompany', {payment: 'notCharged', planType: 'business'}],
  ['owed', {payment: 'pending', closing: 'nok'}],
] as const)('%s: %j', (stage, news) => {
  expect(stageOf({...told, ...news})).toBe(stage)
})

test.each([
  ['starting', '', false],
  ['validating', '0,00', false],
  ['charging', '0,00', true],
  ['ending', '0,00', true],
  // The charger may be giving up the start.
  ['closing', '0,00', false],
  ['closing', '0,35', true],
  ['closed', '0,00', true],
] as const)('a charge whose seconds count from the order: "%s" with %s kWh has begun: %s', (state, energy, begun) => {
  expect(hasBegun({...told, closing: 'nok', payment: 'pay', seconds: 3, state, energy})).toBe(begun)
})
