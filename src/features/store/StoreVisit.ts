import {makeAutoObservable, observableRef} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {OrvelToastController} from '@/design/toast'
import {tellSaleEnd} from '@/session/payments/paymentMessages'
import {CartRecommendations} from './cart/CartRecommendations'
import {renewLines} from './cart/renewLines'
import {StoreCart} from './cart/StoreCart'
import type {Catalogue} from './catalogue/Catalogue'
import type {StoreLocation} from './catalogue/products'
import {findPayment} from './checkout/findPayment'
import type {StoreCheckout} from './checkout/StoreCheckout'
import {describeCampaign, type StoreCampaign} from './quickRedemption/campaign'
import {fetchStoreCampaigns, fetchSubHomeContent, type StoreCampaigns, type SubHomeContent} from './storeApi'

type Opened = {
  /** The id of the store in requests. */
  catalogueId: string
  catalogueCode: string
  store: StoreLocation
  catalogue: Catalogue
}

const savedCarts = () => import('./cart/savedCarts')

/** The state of one open store: its catalogue, the user's campaigns and the cart. */
export class StoreVisit {
  readonly openedAt = Date.now()
  readonly catalogueId: string
  readonly catalogueCode: string
  readonly store: StoreLocation
  readonly catalogue: Catalogue
  cart: StoreCart
  recommendations: CartRecommendations
  /** The coupons and promotions that the user can use here. */
  readonly campaigns: Loadable<StoreCampaigns>
  readonly content: Loadable<SubHomeContent>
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

  /** Restores the saved cart with today's prices, unless it turns out to be paid. */
  async restoreCart() {
    const {cart, store} = this
    const saved = await (await savedCarts()).readSavedCart(this.catalogueId)
    const {lines, orderIds} = saved
    // On a slow connection the user may add products while this request is still running.
    const payment = await findPayment(store, orderIds)
    if (payment) {
      await this.keepCart(cart)
      if (payment.words !== undefined) await tellSaleEnd(payment.words, true)
      return
    }
    cart.restore(saved)
    const renewed = await Promise.all(lines.map(line => renewLines([line], this.catalogue)))
    const hasBegun = cart.lines.length > 0
    for (const line of renewed.flat()) cart.add(line, {saves: false})
    const gone = lines.filter((_, index) => !renewed[index]?.length).map(({product}) => product.nombre)
    if (hasBegun || gone.length) await this.keepCart(cart)
    if (gone.length)
      OrvelToastController.tell(`Sacamos de tu carro lo que ya no está disponible: ${gone.join(', ')}`, 'info')
  }

  /**
   * The user's coupon, which the checkout selects, or else their promotion. Without its products in the cart there is no
   * discount.
   */
  get redeeming(): StoreCampaign | undefined {
    const {lines, campaigns: wanted} = this.cart
    const {cuponesValidosTienda = [], promocionesValidasTienda = []} = this.campaigns.value ?? {}
    const skus = lines.map(({product}) => product.sku)
    return [...cuponesValidosTienda, ...promocionesValidasTienda].find(campaign => {
      const {kind, id} = describeCampaign(campaign)
      return wanted[kind] === id && campaign.productos.every(group => group.some(sku => skus.includes(sku)))
    })
  }

  openCheckout(checkout: StoreCheckout) {
    this.checkout = checkout
  }

  takeCart({cart}: StoreVisit) {
    this.cart = cart
  }

  /** Begins a new purchase after an order. */
  beginAnew() {
    // Otherwise the next visit would restore products that are already paid.
    void savedCarts().then(({deleteCart}) => deleteCart(this.catalogueId))
    this.cart = this.newCart()
    this.recommendations = new CartRecommendations(this)
    void this.refresh()
  }

  /** Loads only what has not been loaded yet. */
  async need(): Promise<void> {
    await Promise.all([this.campaigns.need(), this.content.need()])
  }

  /** Loads the campaigns and the home's content again, in parallel. */
  async refresh(): Promise<void> {
    await Promise.all([this.campaigns.load(), this.content.load()])
  }
}
