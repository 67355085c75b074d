import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {tellPaidOtherwise, tellSaleEnd} from '@/session/payments/paymentMessages'
import {recall} from '@/session/payments/recall'
import {pause} from '@/values/pause'
import type {StoreLocation} from '../catalogue/products'
import type {StoreVisit} from '../StoreVisit'
import {askOrderState, nameOfOrder, orderAdapter} from './orderAdapter'

/** The store opens and the cart continues without a response after this many milliseconds. */
const maxRequestMs = 5000

/** `words` describe the purchase to a user who has not seen yet that it succeeded. */
type FoundPayment = {words?: string}

/**
 * Finds out whether a cart was paid although its page has not received the result. A user who has seen the payment, for
 * example in their history or in another tab, has thereby ended it: then only the cart's orders tell.
 */
export async function findPayment(store: StoreLocation, orderIds: string[]): Promise<FoundPayment | undefined> {
  const earlier = await recall(orderAdapter, nameOfOrder(store), {seconds: 0})
  if (earlier.kind === 'paid') return {words: earlier.words}
  if (earlier.kind !== 'none') return undefined
  const states = Promise.all(orderIds.map(askOrderState))
  const isPaid = states.then(all => all.some(({kind}) => kind === 'paid'))
  return (await Promise.race([isPaid, pause(maxRequestMs)])) ? {} : undefined
}

/** Returns whether the user can go on to pay the cart. If it turns out to be paid, empties it and tells them. */
export async function checkUnpaid(visit: StoreVisit): Promise<boolean> {
  const {store, cart} = visit
  if (!cart.orderIds.length) return true
  const fetched = await fetchOnPage(() => findPayment(store, cart.orderIds), 'Detalle de compra')
  if (!fetched) return false
  const {answer: payment} = fetched
  if (!payment) return true
  visit.beginAnew()
  await (payment.words === undefined ? tellPaidOtherwise(undefined) : tellSaleEnd(payment.words, true))
  return false
}
