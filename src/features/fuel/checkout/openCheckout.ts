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

/**
 * Leaves the checkout. If an island sale was added to a load, the load's checkout opens again, because the load still
 * has to be paid.
 */
export function leaveCheckout(): void {
  const load = fuelPayment().returnToLoad()
  if (load) void load.reprice()
  else closeRoute()
}
