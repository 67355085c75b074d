import {makeAutoObservable, observableRef} from 'mobx'
import {perUser} from '../../session/perUser'
import type {LoyaltyCoupon} from '../loyalty'
import type {FuelCheckout} from './checkout/FuelCheckout'
import type {SalePaymentStatus} from '../../session/payments/SalePaymentStatus'
import type {PumpVisit} from './pump/PumpVisit'

type Carried = {tip: number; coupon?: LoyaltyCoupon}

/** What the person does at a station just now; each scan begins anew. */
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

  beginVisit(visit: PumpVisit | undefined) {
    this.visit?.leave()
    this.visit = visit
    this.checkout = undefined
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
