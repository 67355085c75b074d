import {makeAutoObservable} from 'mobx'
import type {CartLine} from '../cart/CartLine'

/** The products that were scanned for a coupon or a promotion: one for each group. */
export class QuickRedeemScan {
  lines: CartLine[] = []

  constructor(readonly needed: number) {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get isComplete(): boolean {
    return this.lines.length >= this.needed
  }

  add(line: CartLine) {
    this.lines.push(line)
  }

  beginAnew() {
    this.lines = []
  }
}
