import {closeRoute, isOpen, openRoute, replaceRoute, returnToRoute} from '@/design/navigation'
import {logStep} from '../fuelEvents'
import {fuelPayment} from '../fuelPayment'
import type {FuelCheckout} from './FuelCheckout'

/** Opens the checkout of a sale, and requests its price meanwhile. */
export function openCheckout(checkout: FuelCheckout, {replaces = false} = {}): void {
  const isOver = isOpen('/combustible/compra')
  fuelPayment().beginCheckout(checkout, isOver)
  logStep(checkout.sale.kind, 'checkout')
  if (isOver) returnToRoute('/combustible/compra')
  else (replaces ? replaceRoute : openRoute)('/combustible/compra')
  void checkout.reprice()
  void checkout.refreshMethods()
}

/** Leaves the checkout. An island sale that was added to a load makes way for the load, which still has to be paid. */
export function leaveCheckout(): void {
  const load = fuelPayment().returnToLoad()
  if (load) void load.reprice()
  else closeRoute()
}
