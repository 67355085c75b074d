import {isOpen, openRoute, replaceRoute, returnToRoute} from '../../../design/navigation'
import {logStep} from '../fuelEvents'
import {fuelPayment} from '../fuelPayment'
import type {FuelCheckout} from './FuelCheckout'

/** The page where a sale is paid; its price arrives while it opens. */
export function openCheckout(checkout: FuelCheckout, {replaces = false} = {}): void {
  fuelPayment().beginCheckout(checkout)
  logStep(checkout.sale.road, 'checkout')
  if (isOpen('/combustible/compra')) returnToRoute('/combustible/compra')
  else (replaces ? replaceRoute : openRoute)('/combustible/compra')
  void checkout.reprice()
  void checkout.refreshMethods()
}
