import {afterEach, expect, test} from 'vitest'
import {openPayments} from '@/session/payments/openPayments'
import {dropUser} from '@/session/perUser'
import {isOwnRefuelling, rememberOwnRefuelling} from './ownRefuelling'

afterEach(() => dropUser())

test('a paid refuelling replaces the previous one, but no payment that is still open', async () => {
  const carCharge = 'carga:7'
  await openPayments().note(carCharge)
  await rememberOwnRefuelling('1')
  await rememberOwnRefuelling('2')
  expect([await isOwnRefuelling('1'), await isOwnRefuelling('2')]).toEqual([false, true])
  expect(await openPayments().find(carCharge)).toBeDefined()
})
