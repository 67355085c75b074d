import {closeRoute, isOpen, openRoute, replaceRoute, returnToRoute} from '@/design/navigation'
import {logStep} from '../fuelEvents'
import {fuelPayment} from '../fuelPayment'
import type {FuelCheckout} from './FuelCheckout'

/** The page where a sale is paid; its price arrives while it opens. */
export function openCheckout(checkout: FuelCheckout, {replaces = false} = {}): void {
  const isOver = isOpen('/combustible/compra')
  fuelPayment().beginCheckout(checkout, isOver)
  logStep(checkout.sale.kind, 'checkout')
  if (isOver) returnToRoute('/combustible/compra')
  else (replaces ? replaceRoute : openRoute)('/combustible/compra')
  void checkout.reprice()
  void checkout.refreshMethods()
}

/** Whoever has added something to their load, and changes their mind, still has the load to pay. */
export function leaveCheckout(): void {
  const load = fuelPayment().returnToLoad()
  if (load) void load.reprice()
  else closeRoute()
}
