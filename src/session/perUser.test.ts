import {expect, test, vi} from 'vitest'
import {dropUser, perUser} from './perUser'

test('the next person gets a holder of their own, and the old one is disposed of once', () => {
  const dispose = vi.fn()
  const cart = perUser(() => ({items: [] as string[], dispose}))
  cart().items.push('coffee')
  expect(cart().items).toEqual(['coffee'])
  dropUser()
  dropUser()
  expect(cart().items).toEqual([])
  expect(dispose).toHaveBeenCalledTimes(1)
})
