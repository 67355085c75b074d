import {makeAutoObservable} from 'mobx'
import type {AvailableProduct} from '../pump/pumpRecords'

const presets = [10_000, 20_000, 30_000]
const most = 149_990

/** The chosen amount and fuel. */
export class SelfServiceSelectionController {
  amount: number | undefined = undefined
  product: AvailableProduct | undefined = undefined
  /** The last typed amount that is not a preset. */
  private typed: number | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get options(): number[] {
    return this.typed === undefined ? presets : [...presets, this.typed]
  }

  get isAmountValid() {
    return !!this.amount && this.amount <= most
  }

  get canContinue() {
    return this.isAmountValid && !!this.product
  }

  toggleAmountOption(amount: number) {
    this.amount = this.amount === amount ? undefined : amount
  }

  applyCustomAmount(amount: number) {
    if (!presets.includes(amount)) this.typed = amount
    this.amount = amount
  }

  selectProduct(product: AvailableProduct) {
    this.product = product
  }
}
