import {expect, test, vi} from 'vitest'
import {dropUser, perUser} from './perUser'

test('after a sign-out the next user gets a new object, and the old one is disposed of once', () => {
  const dispose = vi.fn()
  const cart = perUser(() => ({items: [] as string[], dispose}))
  cart().items.push('coffee')
  expect(cart().items).toEqual(['coffee'])
  dropUser()
  dropUser()
  expect(cart().items).toEqual([])
  expect(dispose).toHaveBeenCalledTimes(1)
})
