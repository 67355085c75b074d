import {makeAutoObservable} from 'mobx'
import type {CartLine} from '../cart/CartLine'

/** What has been scanned for a coupon or a promotion: one product for each of its groups. */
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
