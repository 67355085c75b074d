/*
 * Tests saving and reading carts against a real SQLite database in memory, with the clock set by
 * hand. Each test saves a cart and reads it back as if some minutes had passed, to check the time
 * limit, the separation of stores and the older date format.
 */
import Database from 'better-sqlite3'
import {afterEach, expect, test, vi} from 'vitest'
import {memoryDatabase} from '@test/database'
import {readProduct, type StoreLocation} from '../catalogue/products'
import {CartLine} from './CartLine'
import {StoreCart} from './StoreCart'

/**
 * Shared by all tests and kept open by the empty leaveDatabase below, which is why the rows are
 * deleted after each test.
 */
const file = new Database(':memory:')
vi.mock('@/platform/storage/database', () => ({
  openDatabase: async () => memoryDatabase(file),
  leaveDatabase: async () => {},
}))
vi.mock('./cartTrace', () => ({noteCart: vi.fn()}))

/**
 * Loaded after the database and the mocks are in place, so that the module works with them.
 */
const {forgetCarts, readSavedCart, saveCart} = await import('./savedCarts')

afterEach(async () => {
  vi.useRealTimers()
  await forgetCarts()
})

/**
 * Counts from the faked clock, so it has to be called after the time is set.
 */
const inMinutes = (minutes: number) => new Date(Date.now() + minutes * 60_000)
const names = async (store: string, minutes = 0) =>
  (await readSavedCart(store, inMinutes(minutes))).lines.map(({product, quantity}) => `${quantity} ${product.nombre}`)

// When clocks go back, an hour of local time occurs twice; without the offset, the age of a cart
// could be wrong by an hour.
test.each([
  ['on any day', '2027-03-01T15:00:00Z'],
  ['shortly before clocks go back', '2027-04-04T02:55:00Z'],
  ['in the hour that is repeated', '2027-04-04T03:10:00Z'],
])('%s a cart waits for an hour, in its own store, as it was last changed', async (_, now) => {
  // Real timers stay in use, so asynchronous work is not held up.
  vi.useFakeTimers({toFake: ['Date'], now: new Date(now)})
  const cart = new StoreCart({ubicacionId: '1'} as StoreLocation)
  const water = new CartLine(readProduct({codigoInterno: 'A', nombre: 'Agua', precio: 1000, sku: '1'}))
  cart.add(water)
  await saveCart('5011', cart)
  cart.changeBy(water, 1)
  await saveCart('5011', cart)
  // Age is cut to whole minutes: 60.9 counts as 60 and is kept, 61.1 counts as 61 and is not.
  expect(await names('5011', 60.9)).toEqual(['2 Agua'])
  expect(await names('5011', 61.1)).toEqual([])
  expect(await names('5022')).toEqual([])
  cart.rememberOrder()
  cart.setPreparation('Llevar')
  cart.redeem('coupon', 'C1')
  await saveCart('5011', cart)
  const choices = {preparation: 'Llevar', campaigns: {coupon: 'C1'}}
  expect(await readSavedCart('5011')).toMatchObject({orderIds: [cart.transactionId], ...choices})
  cart.remove(water)
  await saveCart('5011', cart)
  expect(await names('5011')).toEqual([])
})

test('a cart that an earlier version of the app has saved is still read', async () => {
  vi.useFakeTimers({toFake: ['Date'], now: new Date('2027-03-01T15:00:00Z')})
  const cart = new StoreCart({ubicacionId: '1'} as StoreLocation)
  cart.add(new CartLine(readProduct({codigoInterno: 'A', nombre: 'Agua', precio: 1000, sku: '1'})))
  await saveCart('5011', cart)
  // The old format has no offset: 12:00 here is the local time of 15:00 UTC.
  file.exec(`UPDATE productos_carro SET fecha_creacion = '2027-03-01 12:00:00'`)
  expect(await names('5011', 60.9)).toEqual(['1 Agua'])
  expect(await names('5011', 61.1)).toEqual([])
})
