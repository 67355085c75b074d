import {makeAutoObservable, observableRef} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {OrvelToastController} from '@/design/toast'
import {tellEarlierIsPaid} from '@/session/payments/earlierPayment'
import {recall} from '@/session/payments/recall'
import {CartRecommendations} from './cart/CartRecommendations'
import {renewLines} from './cart/renewLines'
import {StoreCart} from './cart/StoreCart'
import type {Catalogue} from './catalogue/Catalogue'
import type {StoreLocation} from './catalogue/products'
import {nameOfOrder, orderAdapter} from './checkout/orderAdapter'
import type {StoreCheckout} from './checkout/StoreCheckout'
import {
  fetchStoreCampaigns,
  fetchSubHomeContent,
  type StoreCampaigns,
  type StoreCoupon,
  type StorePromotion,
  type SubHomeContent,
} from './storeApi'

type Opened = {
  /** Names the store towards the back end. */
  catalogueId: string
  catalogueCode: string
  store: StoreLocation
  catalogue: Catalogue
}

const savedCarts = () => import('./cart/savedCarts')

/** The store that somebody is in, with what it offers them and what they have taken. */
export class StoreVisit {
  readonly openedAt = Date.now()
  readonly catalogueId: string
  readonly catalogueCode: string
  readonly store: StoreLocation
  readonly catalogue: Catalogue
  cart: StoreCart
  recommendations: CartRecommendations
  /** What the store has for this person. */
  readonly campaigns: Loadable<StoreCampaigns>
  readonly content: Loadable<SubHomeContent>
  /** What the person has come for, or has chosen to use: the cart speaks of it, and the checkout begins with it. */
  redeeming: StoreCoupon | StorePromotion | undefined = undefined
  checkout: StoreCheckout | undefined = undefined

  constructor({catalogueId, catalogueCode, store, catalogue}: Opened) {
    this.catalogueId = catalogueId
    this.catalogueCode = catalogueCode
    this.store = store
    this.catalogue = catalogue
    this.campaigns = new Loadable(() => fetchStoreCampaigns(catalogueId))
    this.content = new Loadable(() => fetchSubHomeContent(store, catalogueCode))
    this.cart = this.newCart()
    this.recommendations = new CartRecommendations(this)
    const parts = {campaigns: false, content: false, store: false, catalogue: false} as const
    makeAutoObservable(this, {...parts, checkout: observableRef}, {autoBind: true})
  }

  private newCart() {
    return new StoreCart(this.store, cart => this.keepCart(cart))
  }

  async keepCart(cart = this.cart) {
    await (await savedCarts()).saveCart(this.catalogueId, cart)
  }

  /** Takes back what the person has left in the cart, at today's prices, unless it turns out to be paid. */
  async restoreCart() {
    const {cart, store} = this
    const lines = await (await savedCarts()).readSavedCart(this.catalogueId)
    // On a bad line this takes a while, in which the person may begin to fill the cart.
    const earlier = await recall(orderAdapter, nameOfOrder(store), {seconds: 0})
    if (earlier.kind === 'paid') {
      await this.keepCart(cart)
      return tellEarlierIsPaid(earlier.words, true)
    }
    const renewed = await Promise.all(lines.map(line => renewLines([line], this.catalogue)))
    const hasBegun = cart.lines.length > 0
    for (const line of renewed.flat()) cart.add(line, {saves: false})
    const gone = lines.filter((_, index) => !renewed[index]?.length).map(({product}) => product.nombre)
    if (hasBegun || gone.length) await this.keepCart(cart)
    if (gone.length)
      OrvelToastController.tell(`Sacamos de tu carro lo que ya no está disponible: ${gone.join(', ')}`, 'info')
  }

  /** What has been ordered must not be there again after a restart. */
  async forgetSavedCart() {
    await (await savedCarts()).deleteCart(this.catalogueId)
  }

  redeem(campaign: StoreCoupon | StorePromotion | undefined) {
    this.redeeming = campaign
  }

  openCheckout(checkout: StoreCheckout) {
    this.checkout = checkout
  }

  takeCart({cart}: StoreVisit) {
    this.cart = cart
  }

  /** After an order: an empty cart, and everything else as on the first day. */
  beginAnew() {
    this.redeeming = undefined
    this.cart = this.newCart()
    this.recommendations = new CartRecommendations(this)
    void this.refresh()
  }

  /** Asks only for what nobody has told yet. */
  async need(): Promise<void> {
    await Promise.all([this.campaigns.need(), this.content.need()])
  }

  /** Nothing waits for the other. */
  async refresh(): Promise<void> {
    await Promise.all([this.campaigns.load(), this.content.load()])
  }
}
