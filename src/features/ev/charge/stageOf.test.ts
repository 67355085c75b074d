import {expect, test} from 'vitest'
import {stageOf} from './stageOf'

const told = {state: 'closed', closing: 'ok', payment: 'init', planType: 'basic'} as const

test.each([
  ['starting', {state: 'validating'}],
  ['charging', {state: 'ending'}],
  ['closing', {state: 'closing'}],
  ['closing', {state: 'unknown'}],
  // A company pays, or the payment follows later.
  ['starting', {state: 'starting', payment: 'notCharged'}],
  ['charging', {state: 'charging', payment: 'notCharged', planType: 'business'}],
  ['charging', {state: 'ending', payment: 'pay'}],
  ['closing', {state: 'unknown', payment: 'notCharged'}],
  // These two are not charged either, but are no payments.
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
