import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {userDataState} from '@/session/appState'
import {preferredFor} from '@/session/payments/paymentSelection'
import {isForAttendant, type PaymentMethod} from '@/session/payments/paymentMethods'
import {latestOnly} from '@/values/latest'
import {CheckoutCouponState, type OfferedCoupon} from '@/features/loyalty'
import {
  preauthoriseSale,
  type PreauthorisationOptions,
  type SalePreauthorization,
  type SaleToPrice,
} from '@/features/payments'

/** What a sale costs this person, with the coupon and the way to pay that they have chosen. */
export class PricedSale {
  readonly coupon = new CheckoutCouponState<OfferedCoupon>()
  private chosen: PaymentMethod | undefined = preferredFor('store')
  /** As last told. */
  price: SalePreauthorization | undefined = undefined
  /** What the price belongs to. */
  private priced: {method?: PaymentMethod; coupon?: OfferedCoupon} = {}
  private readonly latest = latestOnly()

  constructor(
    private readonly describe: () => Omit<SaleToPrice, 'Cupones'>,
    /** Gives up a coupon that the sale does not accept. */
    private readonly judgeCoupon: (price: SalePreauthorization) => void,
    private readonly options: Pick<PreauthorisationOptions, 'onUnreadable' | 'words'> = {},
  ) {
    makeAutoObservable<this, 'chosen' | 'priced' | 'latest' | 'describe' | 'judgeCoupon' | 'options'>(
      this,
      {
        coupon: false,
        chosen: observableRef,
        price: observableRef,
        priced: false,
        latest: false,
        describe: false,
        judgeCoupon: false,
        options: false,
      },
      {autoBind: true},
    )
  }

  /** Another phone may have taken away the card that was chosen. */
  get method(): PaymentMethod | undefined {
    const {chosen} = this
    if (chosen && isForAttendant(chosen)) return chosen
    return userDataState.current.formasDePago.find(({code}) => code === chosen?.code) ?? preferredFor('store')
  }

  /** The same price counts for whoever pays at the till. */
  setMethod(method: PaymentMethod) {
    this.chosen = method
    if (isForAttendant(method)) this.priced.method = method
  }

  /** Where the price cannot be had, coupon and way to pay go back to those that have one. */
  async ask({isSilent = false} = {}): Promise<boolean> {
    const {method, coupon} = this
    const payer = method && !isForAttendant(method) ? method : undefined
    const question = preauthoriseSale({...this.describe(), Cupones: coupon.code}, payer, {
      isSilent,
      ...this.options,
    })
    const answer = await this.latest(question.then(price => ({price})))
    if (!answer) return false
    const {price} = answer
    runInAction(() => {
      if (!price) return this.goBack()
      this.price = price
      this.judgeCoupon(price)
      this.priced = {method, coupon: coupon.selectedCoupon}
    })
    return !!price
  }

  private goBack() {
    this.chosen = this.priced.method ?? this.chosen
    this.coupon.clearSelectedCoupon()
    if (this.priced.coupon) this.coupon.toggle(this.priced.coupon)
  }
}
