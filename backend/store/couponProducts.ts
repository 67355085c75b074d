import {items, itemsIn, shelf} from './goods'

const skusOf = (goods: {sku: string}[]) => goods.map(({sku}) => sku)
/** Off the shelves: the app scans them. */
const packed = skusOf(shelf.filter(({isAlcohol}) => !isAlcohol))
const coffees = skusOf(itemsIn(3))

/** What a coupon is for, by its title: what it names, or what stands on the shelves. One product is needed. */
export function productsOf(title: string): string[] {
  const words = title.toLowerCase()
  const named = items.filter(({name}) => words.includes(name.toLowerCase()))
  if (named.length) return skusOf(named)
  return words.startsWith('café') ? coffees : packed
}
