import {closeRoute, openRoute, parametersInService, replaceRoute, returnToRoute} from '@/design/navigation'
import {logStep} from '../fuelEvents'
import type {FuelCheckout} from './FuelCheckout'

/** Returns the checkout of an unpaid attended load in the current service, if there is one. */
export function findLoad(): FuelCheckout | undefined {
  const page = parametersInService('/combustible/compra')
  const load = page?.load ?? page?.checkout
  return load?.sale.kind === 'attended' ? load : undefined
}

/**
 * Opens the checkout of a sale, and requests its price meanwhile. It replaces another one of the same service. Leaving
 * an island or self-service sale then returns to the load that still has to be paid.
 */
export function openCheckout(checkout: FuelCheckout, {replaces = false} = {}): void {
  logStep(checkout.sale.kind, 'checkout')
  if (parametersInService('/combustible/compra')) {
    const load = checkout.sale.kind === 'attended' ? undefined : findLoad()
    returnToRoute('/combustible/compra', {checkout, load})
  } else (replaces ? replaceRoute : openRoute)('/combustible/compra', {checkout})
  void checkout.reprice()
  void checkout.refreshMethods()
}

/** Leaves the checkout for that of the load below, if there is one. */
export function leaveCheckout(load: FuelCheckout | undefined): void {
  if (!load) return closeRoute()
  returnToRoute('/combustible/compra', {checkout: load})
  void load.reprice()
}
