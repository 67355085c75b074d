/*
 * Checks through the seller's ledger balance that repeating a payment moves money once, and that
 * ids clash only within one service.
 */
import {expect, test} from 'vitest'
import {Connections} from '../server/connections'
import {idFromPhone} from '../server/ledger'
import rating from '../rating'
import {createWorld} from '../server/world'
import wallet from '../wallet'
import payments, {takeRegisteredPayment} from './index'

test('an id is unique within its service and user, and does not affect other payments', () => {
  const world = createWorld([...wallet, ...payments, rating], {connections: new Connections(), restart: () => {}})
  const {ana, bruno} = world.people
  const pay = (user: typeof ana, service: 'store' | 'fuel', id: string) =>
    takeRegisteredPayment({world, user}, user.paymentForms[0]!.CodigoFormaPago, {
      service,
      id,
      kind: 'compra',
      pesos: 1690,
      seller: 'shop',
      sellerName: 'Shop',
    })
  // Every payment here has the same price, so the division turns the balance into a number of
  // payments.
  const paid = () => world.ledger.balance('shop') / 1690
  const before = paid()
  // The repeat also reports success, so only the balance can show that it took nothing.
  expect([pay(ana, 'fuel', 'sale-1'), pay(ana, 'fuel', 'sale-1')]).toEqual([undefined, undefined])
  expect(paid() - before).toBe(1)
  // A payment in the store may have the same id as one at a pump.
  expect(pay(ana, 'store', idFromPhone(ana, 'sale-1'))).toBeUndefined()
  expect(pay(bruno, 'store', idFromPhone(bruno, 'sale-1'))).toBeUndefined()
  expect(paid() - before).toBe(3)
  // Bruno reuses an id that Ana has already paid with in the same service, so this is a conflict
  // and not a repeat.
  expect(pay(bruno, 'fuel', 'sale-1')).toMatch('ya existe')
})
