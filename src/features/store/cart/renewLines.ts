import type {Catalogue} from '../catalogue/Catalogue'
import {chooseAgain} from '../product/options'
import {CartLine} from './CartLine'

/** Returns lines of an earlier visit with today's prices, without those that are no longer sold with these options. */
export async function renewLines(
  lines: CartLine[],
  catalogue: Pick<Catalogue, 'pricesOf' | 'withOptions'>,
): Promise<CartLine[]> {
  const prices = await catalogue.pricesOf(lines.map(({product}) => product.codigoInterno))
  return lines.flatMap(({product, quantity}) => {
    const precio = prices.get(product.codigoInterno)
    if (precio === undefined) return []
    const renewed = {...catalogue.withOptions(product), precio}
    const hasAll = chooseAgain(renewed, product)
    const line = new CartLine(renewed, quantity)
    return hasAll && line.isComplete ? [line] : []
  })
}
