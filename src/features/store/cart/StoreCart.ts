import {makeAutoObservable} from 'mobx'
import {generateTransactionId} from '@/network/transactionId'
import {AmplitudService} from '@/platform/analytics'
import type {RedeemType} from '@/values/enumerations'
import {hasOptions, same, type StoreLocation, type StoreProduct} from '../catalogue/products'
import {needsPreparation} from '../product/options'
import {applyPromotions, totalOf, type AppliedPromotion} from '../promotions/discounts'
import type {CataloguePromotion} from '../promotions/promotion'
import type {CartLine} from './CartLine'

export type Preparation = 'Servir' | 'Llevar'

/** Products that were added from the recommendations are listed in the order. */
export const recommendationOrigin = 'RecomendacionCarro'

const productEvent = (name: string, {sku, nombre, precio}: StoreProduct, origen: string) =>
  AmplitudService.logEvent(name, {producto_codigo: sku, producto_nombre: nombre, producto_precio: precio, origen})

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0)

/** The cart of one store. */
export class StoreCart {
  lines: CartLine[] = []
  transactionId = generateTransactionId()
  createdAt = new Date()
  preparation: Preparation = 'Servir'
  discounts: AppliedPromotion[] = []
  /** Ids of the coupon and of the promotion that the user wants to use. */
  campaigns: Partial<Record<RedeemType, string>> = {}
  /** SKUs that were added from the recommendations, once for each time. */
  recommended: string[] = []
  /** Ids of the orders whose end the app does not know: one of them may be paid. */
  orderIds: string[] = []

  constructor(
    readonly store: StoreLocation,
    /** Called after each change that has to be saved. */
    private readonly onChange: (cart: StoreCart) => unknown = () => {},
  ) {
    makeAutoObservable(this, {store: false, orderIds: false}, {autoBind: true})
  }

  get total(): number {
    return sum(this.lines.map(line => line.total))
  }

  get net(): number {
    return sum(this.lines.map(line => line.net))
  }

  get discount(): number {
    return totalOf(this.discounts)
  }

  /** The total without the promotions, and before coupons. */
  get toPay(): number {
    return this.total - this.discount
  }

  get units(): number {
    return sum(this.lines.map(({quantity}) => quantity))
  }

  get needsPreparation(): boolean {
    return this.lines.some(({product}) => needsPreparation(product))
  }

  unitsOf(product: StoreProduct): number {
    return sum(this.lines.filter(line => same(product)(line.product)).map(({quantity}) => quantity))
  }

  /** Returns the line of a product without options, which has only one. */
  lineOf(product: StoreProduct): CartLine | undefined {
    return hasOptions(product) ? undefined : this.lines.find(line => same(product)(line.product))
  }

  /** Adds units to the line of a product without options. Products with options get a new line. */
  add(line: CartLine, {origin = '', saves = true} = {}) {
    const {product} = line
    if (!this.lines.some(other => other.product.sku === product.sku)) {
      productEvent('agregarAlCarroTiendaSG', product, origin)
    }
    const known = this.lines.find(
      other => same(product)(other.product) && !other.product.listaModificadoresObject.length,
    )
    if (known) known.changeBy(line.quantity)
    else this.lines.push(line)
    if (origin === recommendationOrigin) this.recommended.push(product.sku)
    if (saves) this.onChange(this)
  }

  remove(line: CartLine, origin = '') {
    const first = this.lines.find(({product}) => product.sku === line.product.sku)
    if (first && first.quantity < 2) productEvent('removerDelCarroTiendaSG', line.product, origin)
    this.lines = this.lines.filter(other => other !== line)
    this.recommended = this.recommended.filter(sku => sku !== line.product.sku)
    this.onChange(this)
  }

  /** Removes the line when less than one unit is left. */
  changeBy(line: CartLine, units: number) {
    if (line.quantity + units < 1) return this.remove(line)
    line.changeBy(units)
    this.onChange(this)
  }

  update(line: CartLine, changed: CartLine) {
    line.update(changed)
    this.onChange(this)
  }

  setPreparation(preparation: Preparation) {
    this.preparation = preparation
    this.onChange(this)
  }

  /** Without an id, the coupon or promotion is dropped. */
  redeem(kind: RedeemType, id?: string) {
    this.campaigns = {...this.campaigns, [kind]: id}
    this.onChange(this)
  }

  /** Takes over what was saved beside the products. */
  restore({orderIds, preparation, campaigns}: Pick<StoreCart, 'orderIds' | 'preparation' | 'campaigns'>) {
    this.orderIds = [...orderIds, ...this.orderIds]
    this.preparation = preparation
    this.campaigns = {...campaigns, ...this.campaigns}
  }

  /** Returns `true` when there were more promotions than an order can have. */
  applyPromotions(promotions: CataloguePromotion[]): boolean {
    const lines = this.lines.map(({product: {sku, precio}, quantity}) => ({sku, units: quantity, price: precio}))
    const {applied, isLimited} = applyPromotions(lines, promotions)
    this.discounts = applied
    return isLimited
  }

  /** Each attempt has a new id, because the order of the previous one may still arrive. */
  beginOrder() {
    this.transactionId = generateTransactionId()
    this.createdAt = new Date()
  }

  /** Called right before the order is sent. */
  rememberOrder() {
    this.orderIds = [...this.orderIds, this.transactionId]
    this.onChange(this)
  }

  /** Called when the order was not sent after all. */
  forgetOrder() {
    this.orderIds = this.orderIds.filter(id => id !== this.transactionId)
    this.onChange(this)
  }

  /** Called after a refusal, when the user can buy the same products again. */
  renew() {
    this.discounts = []
    this.forgetOrder()
  }
}
