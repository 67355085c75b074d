import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {pageInFront} from '@/design/pageHandle'
import {tellFailure, type Unmade} from '@/network/change'
import type {Answer} from '@/network/operation'
import {heldPaymentMethod, preferredFor} from '@/session/paymentMethods/paymentSelection'
import {isForAttendant, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {latestOnly} from '@/values/latest'
import {CheckoutCouponState, type OfferedCoupon} from '@/features/loyalty'
import {askSalePrice, type SalePreauthorization, type SaleToPrice} from '@/features/payments'

/** The price of a sale with the chosen coupon and payment method. */
export class PricedSale {
  readonly coupon = new CheckoutCouponState<OfferedCoupon>()
  private chosen: PaymentMethod | undefined = preferredFor('store')
  /** The latest response. */
  price: SalePreauthorization | undefined = undefined
  /** The price is being loaded. The user can't pay meanwhile. */
  isPricing = false
  /** The choice that `price` belongs to. */
  private priced: {method?: PaymentMethod; coupon?: OfferedCoupon} = {}
  private readonly latest = latestOnly()

  constructor(
    private readonly describe: () => Omit<SaleToPrice, 'Cupones'>,
    /** Clears a coupon that the sale does not accept. */
    private readonly judgeCoupon: (price: SalePreauthorization, isChosenAnew: boolean) => void,
    /** Tells the user about a failure. Checkouts may have their own text. */
    readonly tell: (failure: Unmade) => Promise<void> = failure => tellFailure(failure),
  ) {
    makeAutoObservable<this, 'chosen' | 'priced' | 'latest' | 'describe' | 'judgeCoupon'>(
      this,
      {
        coupon: false,
        chosen: observableRef,
        price: observableRef,
        priced: false,
        latest: false,
        describe: false,
        judgeCoupon: false,
        tell: false,
      },
      {autoBind: true},
    )
  }

  get method(): PaymentMethod | undefined {
    const {chosen} = this
    return chosen && isForAttendant(chosen)
      ? chosen
      : heldPaymentMethod(chosen, undefined, known => preferredFor('store', known))
  }

  /** Pesos that the user pays; `undefined` while the price is being loaded. */
  get due(): number | undefined {
    return this.isPricing ? undefined : this.price?.due
  }

  /** The accepted coupons. */
  get applied() {
    return this.isPricing ? [] : (this.price?.coupons ?? [])
  }

  /** Sets the payment method. Paying at the till does not change the price, so it is not loaded again. */
  setMethod(method: PaymentMethod) {
    this.chosen = method
    if (isForAttendant(method)) this.priced.method = method
  }

  /** Loads the price. Returns `false` after a failure, which the user has read unless they have left the page. */
  async ask({isChosenAnew = true} = {}): Promise<boolean> {
    const page = pageInFront()
    const answer = await this.fetch(isChosenAnew)
    if (answer?.kind === 'answer') return true
    if (answer && page.isInFront) await this.tell(answer)
    return false
  }

  /** Loads the price again, right before the payment. */
  async confirm(): Promise<number | undefined> {
    return (await this.ask({isChosenAnew: false})) ? this.price?.due : undefined
  }

  /**
   * Loads the price. After a failure, payment method and coupon return to those of the latest price. Returns
   * `undefined` when a later request has replaced this one.
   */
  async fetch(isChosenAnew = true): Promise<Answer<SalePreauthorization> | undefined> {
    const {method, coupon} = this
    const payer = method && !isForAttendant(method) ? method : undefined
    this.isPricing = true
    const answer = await this.latest(askSalePrice({...this.describe(), Cupones: coupon.code}, payer))
    if (!answer) return undefined
    runInAction(() => {
      this.isPricing = false
      if (answer.kind !== 'answer') return this.goBack()
      this.price = answer.data
      this.judgeCoupon(answer.data, isChosenAnew)
      this.priced = {method: this.method, coupon: coupon.selectedCoupon}
    })
    return answer
  }

  private goBack() {
    this.chosen = this.priced.method ?? this.chosen
    this.coupon.clearSelectedCoupon()
    if (this.priced.coupon) this.coupon.toggle(this.priced.coupon)
  }
}
