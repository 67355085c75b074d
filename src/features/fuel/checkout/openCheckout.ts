import {closeRoute, openRoute, parametersInService, replaceRoute, returnToRoute} from '@/design/navigation'
import {logStep} from '../fuelEvents'
import type {FuelCheckout} from './FuelCheckout'

/** Returns the checkout of an unpaid attended refuelling in the current service, if there is one. */
export function findRefuelling(): FuelCheckout | undefined {
  const page = parametersInService('/combustible/compra')
  const refuelling = page?.refuelling ?? page?.checkout
  return refuelling?.sale.kind === 'attended' ? refuelling : undefined
}

/**
 * Opens the checkout of a sale, and requests its price meanwhile. It replaces another one of the same service. Leaving
 * an island or self-service sale then returns to the refuelling that still has to be paid.
 */
export function openCheckout(checkout: FuelCheckout, {replaces = false} = {}): void {
  logStep(checkout.sale.kind, 'checkout')
  if (parametersInService('/combustible/compra')) {
    const refuelling = checkout.sale.kind === 'attended' ? undefined : findRefuelling()
    returnToRoute('/combustible/compra', {checkout, refuelling})
  } else (replaces ? replaceRoute : openRoute)('/combustible/compra', {checkout})
  void checkout.reprice()
  void checkout.refreshMethods()
}

/** Leaves the checkout for that of the refuelling below, if there is one. */
export function leaveCheckout(refuelling: FuelCheckout | undefined): void {
  if (!refuelling) return closeRoute()
  returnToRoute('/combustible/compra', {checkout: refuelling})
  void refuelling.reprice()
}
