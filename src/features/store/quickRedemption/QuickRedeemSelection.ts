/*
 * Collects one cart line for each product group and then moves them into the visit's cart. Both
 * ways out do the same in the same order: fill the cart, navigate, show the toast, report.
 * putIntoCart and tellAdded stand apart from the class and need no selection.
 */
import {makeAutoObservable} from 'mobx'
import type {CartLine} from '../cart/CartLine'
import {openCart} from '../cart/openCart'
import {returnToRoute} from '@/design/navigation'
import {OrvelToastController} from '@/design/toast'
import type {StoreVisit} from '../StoreVisit'
import {describeCampaign, type StoreCampaign} from './campaign'
import {logSelectionEnd} from './campaignEvents'

/** The product that is chosen for each group of a coupon or a promotion. */
export class QuickRedeemSelection {
  /**
   * The index is that of the group in campaign.productos. A later choice for the same group
   * replaces the earlier one.
   */
  chosenLines: (CartLine | undefined)[]

  constructor(
    private readonly visit: StoreVisit,
    private readonly campaign: StoreCampaign,
  ) {
    // Three groups give three undefined entries, so isComplete starts as false. An array with mere
    // holes would not do, because every() skips them and would return true.
    this.chosenLines = campaign.productos.map(() => undefined)
    // The screen passes the methods on as plain callbacks, which works only because autoBind fixes
    // their this.
    makeAutoObservable<this, 'visit' | 'campaign'>(this, {visit: false, campaign: false}, {autoBind: true})
  }

  get isComplete(): boolean {
    return this.chosenLines.every(line => line)
  }

  choose(group: number, line: CartLine) {
    this.chosenLines[group] = line
  }

  continueToCart() {
    this.takeAlong()
    openCart('CANJERAPIDO', {replaces: true})
    tellAdded(this.campaign)
    logSelectionEnd(this.campaign, 'continuarAlCarro')
  }

  addOtherProducts() {
    this.takeAlong()
    returnToRoute('/tindra', {visit: this.visit})
    tellAdded(this.campaign)
    logSelectionEnd(this.campaign, 'agregarOtrosProductos')
  }

  private takeAlong() {
    putIntoCart(
      this.visit,
      this.campaign,
      this.chosenLines.filter(line => line !== undefined),
    )
  }
}

/** Adds the products to the cart. The discount is applied in the checkout. */
export function putIntoCart({cart}: StoreVisit, campaign: StoreCampaign, lines: CartLine[]): void {
  const {kind, id} = describeCampaign(campaign)
  cart.redeem(kind, id)
  for (const line of lines) cart.add(line)
}

/**
 * Warns nobody of a failure: it is to be called after the products are in the cart.
 */
export function tellAdded(campaign: StoreCampaign): void {
  const {kind} = describeCampaign(campaign)
  const what = kind === 'coupon' ? 'Cupón agregado' : 'Promoción agregada'
  OrvelToastController.show(`¡${what} a tu carrito!`, 'success', 4)
}
