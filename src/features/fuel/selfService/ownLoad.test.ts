import {afterEach, expect, test} from 'vitest'
import {openPayments} from '@/session/payments/openPayments'
import {dropUser} from '@/session/perUser'
import {isOwnLoad, rememberOwnLoad} from './ownLoad'

afterEach(() => dropUser())

test('a paid load replaces the previous one, but no payment that is still open', async () => {
  const carCharge = 'carga:7'
  await openPayments().note(carCharge)
  await rememberOwnLoad('1')
  await rememberOwnLoad('2')
  expect([await isOwnLoad('1'), await isOwnLoad('2')]).toEqual([false, true])
  expect(await openPayments().find(carCharge)).toBeDefined()
})
