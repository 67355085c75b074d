import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {pageInFront} from '@/design/pageHandle'
import {tellFailure, type Unmade} from '@/network/change'
import type {Answer} from '@/network/operation'
import {heldPaymentMethod, preferredFor} from '@/session/payments/paymentSelection'
import {isForAttendant, type PaymentMethod} from '@/session/payments/paymentMethods'
import {latestOnly} from '@/values/latest'
import {CheckoutCouponState, type OfferedCoupon} from '@/features/loyalty'
import {askSalePrice, type SalePreauthorization, type SaleToPrice} from '@/features/payments'

/** What a sale costs this person, with the coupon and the way to pay that they have chosen. */
export class PricedSale {
  readonly coupon = new CheckoutCouponState<OfferedCoupon>()
  private chosen: PaymentMethod | undefined = preferredFor('store')
  /** As last told. */
  price: SalePreauthorization | undefined = undefined
  /** It is being asked for: nobody can pay meanwhile. */
  isPricing = false
  /** What the price belongs to. */
  private priced: {method?: PaymentMethod; coupon?: OfferedCoupon} = {}
  private readonly latest = latestOnly()

  constructor(
    private readonly describe: () => Omit<SaleToPrice, 'Cupones'>,
    /** Gives up a coupon that the sale does not accept. */
    private readonly judgeCoupon: (price: SalePreauthorization, isChosenAnew: boolean) => void,
    /** Where a checkout has words of its own. */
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

  /** What the person pays; nothing as long as that is not known. */
  get due(): number | undefined {
    return this.isPricing ? undefined : this.price?.due
  }

  /** The coupons that take something off. */
  get applied() {
    return this.isPricing ? [] : (this.price?.coupons ?? [])
  }

  /** The same price counts for whoever pays at the till. */
  setMethod(method: PaymentMethod) {
    this.chosen = method
    if (isForAttendant(method)) this.priced.method = method
  }

  /** False when nobody could tell it, of which whoever is still there has been told. */
  async ask({isChosenAnew = true} = {}): Promise<boolean> {
    const page = pageInFront()
    const answer = await this.fetch(isChosenAnew)
    if (answer?.kind === 'answer') return true
    if (answer && page.isInFront) await this.tell(answer)
    return false
  }

  /** The price once more, right before the payment. */
  async confirm(): Promise<number | undefined> {
    return (await this.ask({isChosenAnew: false})) ? this.price?.due : undefined
  }

  /** Where the price cannot be had, coupon and way to pay go back to those that have one. Nothing for an earlier choice. */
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
