import {makeAutoObservable, observableRef} from 'mobx'
import {perUser} from '@/session/perUser'
import type {LoyaltyCoupon} from '@/features/loyalty'
import type {FuelCheckout} from './checkout/FuelCheckout'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import type {SalePaymentStatus} from '@/session/payments/SalePaymentStatus'
import type {TransactionStatusCode} from '@/values/enumerations'
import type {PumpVisit} from './pump/PumpVisit'

/** What was chosen for a load, and whether it may use coupons. */
export type Carried = {
  tip?: number
  coupon?: LoyaltyCoupon
  couponStatus?: TransactionStatusCode
  chosen?: PaymentMethod
}

/**
 * What the person does at a station just now. A checkout stays until another takes its place: whoever has scanned
 * something else meanwhile comes back to it.
 */
class FuelPaymentController {
  visit: PumpVisit | undefined = undefined
  checkout: FuelCheckout | undefined = undefined
  payment: SalePaymentStatus | undefined = undefined
  carried: Carried | undefined = undefined
  /** The load to which the sale on the page was added. */
  private load: FuelCheckout | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'load'>(
      this,
      {visit: observableRef, checkout: observableRef, payment: observableRef, carried: false, load: false},
      {autoBind: true},
    )
  }

  beginVisit(visit: PumpVisit) {
    this.visit?.leave()
    this.visit = visit
  }

  /** `isOver` an open one: whoever leaves what they have added to a load comes back to that. */
  beginCheckout(checkout: FuelCheckout, isOver = false) {
    const below = this.load ?? this.checkout
    this.load = isOver && checkout.sale.kind === 'island' && below?.sale.kind === 'attended' ? below : undefined
    this.checkout = checkout
  }

  /** The load that is paid again, if there is one. */
  returnToLoad(): FuelCheckout | undefined {
    const {load} = this
    if (load) this.beginCheckout(load)
    return load
  }

  /** Keeps what was chosen for the sale that takes this one's place. */
  carryOver(carried: Carried | undefined) {
    this.carried = carried
  }

  beginPayment(payment: SalePaymentStatus) {
    this.payment = payment
  }

  dispose() {
    this.visit?.leave()
  }
}

export const fuelPayment = perUser(() => new FuelPaymentController())
