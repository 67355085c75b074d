import {makeAutoObservable, observableRef} from 'mobx'
import {perUser} from '@/session/perUser'
import type {LoyaltyCoupon} from '@/features/loyalty'
import type {FuelCheckout} from './checkout/FuelCheckout'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import type {SalePaymentStatus} from '@/session/payments/SalePaymentStatus'
import type {TransactionStatusCode} from '@/values/enumerations'
import type {PumpVisit} from './pump/PumpVisit'

/** The user's choices in the checkout of a load, for the island sale that replaces it. */
export type Carried = {
  tip?: number
  coupon?: LoyaltyCoupon
  couponStatus?: TransactionStatusCode
  chosen?: PaymentMethod
}

/**
 * The user's current visit, checkout and payment at a station. A checkout stays until another replaces it, so that the
 * user can come back to it after scanning something else.
 */
class FuelPaymentController {
  visit: PumpVisit | undefined = undefined
  checkout: FuelCheckout | undefined = undefined
  payment: SalePaymentStatus | undefined = undefined
  carried: Carried | undefined = undefined
  /** The checkout of an unpaid load below the current checkout. */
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

  /**
   * `isOver` means that the checkout opens on top of another one. Leaving an island or self-service sale then returns to
   * the attended load below.
   */
  beginCheckout(checkout: FuelCheckout, isOver = false) {
    const below = this.load ?? this.checkout
    this.load = isOver && checkout.sale.kind !== 'attended' && below?.sale.kind === 'attended' ? below : undefined
    this.checkout = checkout
  }

  /** Returns to the checkout of the unpaid load below the current sale, if there is one. */
  returnToLoad(): FuelCheckout | undefined {
    const {load} = this
    if (load) this.beginCheckout(load)
    return load
  }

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
