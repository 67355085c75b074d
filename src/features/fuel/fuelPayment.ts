import {makeAutoObservable, observableRef} from 'mobx'
import {perUser} from '../../session/perUser'
import type {LoyaltyCoupon} from '../loyalty'
import type {FuelCheckout} from './checkout/FuelCheckout'
import type {PaymentMethod} from '../../session/payments/paymentMethods'
import type {SalePaymentStatus} from '../../session/payments/SalePaymentStatus'
import type {TransactionStatusCode} from '../../values/enumerations'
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

  constructor() {
    makeAutoObservable(
      this,
      {visit: observableRef, checkout: observableRef, payment: observableRef, carried: false},
      {autoBind: true},
    )
  }

  beginVisit(visit: PumpVisit) {
    this.visit?.leave()
    this.visit = visit
  }

  beginCheckout(checkout: FuelCheckout) {
    this.checkout = checkout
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
