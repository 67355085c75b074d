import {makeAutoObservable} from 'mobx'
import {record, whole} from '@/values/records'
import {readProduct, type StoreModifierList, type StoreProduct} from '../catalogue/products'
import {isConfigurationComplete, linkChosen, toggleOption, unitPrice} from '../product/options'

export const maxUnits = 99

/** Prices include 19 % of tax. Half pesos are rounded up. */
const netOf = (pesos: number) => Math.round(pesos / 1.19)

let count = 0

/** Units of one product with the same options. */
export class CartLine {
  /** Unique, because the same product may have several lines. */
  readonly key = ++count

  constructor(
    public product: StoreProduct,
    public quantity = 1,
  ) {
    makeAutoObservable(this, {key: false}, {autoBind: true})
    linkChosen(this.product)
  }

  get total(): number {
    return unitPrice(this.product) * this.quantity
  }

  get net(): number {
    return netOf(this.total)
  }

  get tax(): number {
    return this.total - this.net
  }

  get isComplete(): boolean {
    return isConfigurationComplete(this.product)
  }

  changeBy(units: number) {
    this.quantity = Math.min(maxUnits, Math.max(1, this.quantity + units))
  }

  toggle(option: StoreProduct, list: StoreModifierList) {
    toggleOption(option, list)
  }

  /** Takes over product and quantity from an edited copy of this line. */
  update({product, quantity}: CartLine) {
    this.product = product
    this.quantity = quantity
  }
}

/** Returns the line in the form in which carts are stored. */
export const storedLine = ({product, quantity, total, net, tax}: CartLine) => ({
  cantidad: quantity,
  totalOrden: total,
  totalNeto: net,
  totalExento: 0,
  iva: tax,
  itemSelected: product,
})

const stored = record({cantidad: whole, itemSelected: readProduct})

export function readStoredLine(value: unknown): CartLine {
  const {cantidad, itemSelected} = stored(value)
  return new CartLine(itemSelected, cantidad)
}

export const copyLine = (line: CartLine) => readStoredLine(JSON.parse(JSON.stringify(storedLine(line))))
