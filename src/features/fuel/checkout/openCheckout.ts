import {closeRoute, openRoute, parametersInService, replaceRoute, returnToRoute} from '@/design/navigation'
import {logStep} from '../fuelEvents'
import type {FuelCheckout} from './FuelCheckout'

/** Returns the checkout of an unpaid attended refuelling in the current service, if there is one. */
export function findUnpaidRefuelling(): FuelCheckout | undefined {
  const page = parametersInService('/combustible/compra')
  const checkout = page?.unpaid ?? page?.checkout
  return checkout?.sale.kind === 'attended' ? checkout : undefined
}

/**
 * Opens the checkout of a sale, and requests its price meanwhile. It replaces another one of the same service. Leaving
 * an island or self-service sale then returns to the refuelling that still has to be paid.
 */
export function openCheckout(checkout: FuelCheckout, {replaces = false} = {}): void {
  logStep(checkout.sale.kind, 'checkout')
  if (parametersInService('/combustible/compra')) {
    const unpaid = checkout.sale.kind === 'attended' ? undefined : findUnpaidRefuelling()
    returnToRoute('/combustible/compra', {checkout, unpaid})
  } else (replaces ? replaceRoute : openRoute)('/combustible/compra', {checkout})
  void checkout.reprice()
  void checkout.refreshMethods()
}

/** Leaves the checkout for that of the unpaid refuelling below, if there is one. */
export function leaveCheckout(unpaid: FuelCheckout | undefined): void {
  if (!unpaid) return closeRoute()
  returnToRoute('/combustible/compra', {checkout: unpaid})
  void unpaid.reprice()
}
