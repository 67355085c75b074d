import type {CataloguePromotion} from './promotion'

/** A promotion that was applied once, with its discount and the products that it has used up. */
export type AppliedPromotion = {
  descuento: number
  glosa: string
  catalogoId: string
  detalle: {sku: string; cantidad: number}[]
}

type Units = {sku: string; units: number; price: number}
type Rules = Pick<CataloguePromotion, 'tipoPromocion' | 'precio' | 'delta' | 'glosa' | 'catalogoId'> & {
  grupoSKU1: SkuGroup
  grupoSKU2: SkuGroup | null
}
type SkuGroup = {sku: string[]; cantidad: number}

const maxApplications = 50

/**
 * Applies the promotions to the lines of a cart in the given order, each as often as the products allow. `isLimited` is
 * `true` when `maxApplications` was reached.
 */
export function applyPromotions(
  lines: Units[],
  promotions: Rules[],
): {applied: AppliedPromotion[]; isLimited: boolean} {
  let free = bySku(lines)
  const applied: AppliedPromotion[] = []
  for (const promotion of promotions) {
    for (;;) {
      if (applied.length === maxApplications) return {applied, isLimited: true}
      const application = applyOnce(promotion, free)
      if (!application) break
      applied.push(application.result)
      free = application.left
    }
  }
  return {applied, isLimited: false}
}

/** Merges lines of the same product, with the price of the first one. */
function bySku(lines: Units[]): Units[] {
  const found = new Map<string, Units>()
  for (const line of lines) {
    const known = found.get(line.sku)
    if (known) known.units += line.units
    else found.set(line.sku, {...line})
  }
  return [...found.values()]
}

function applyOnce({tipoPromocion, grupoSKU1, grupoSKU2, precio, delta, glosa, catalogoId}: Rules, free: Units[]) {
  const first = gather(grupoSKU1, free)
  // The second group can't use the units of the first one.
  const second = first && tipoPromocion !== 1 && grupoSKU2 ? gather(grupoSKU2, first.left) : undefined
  const last = tipoPromocion === 1 ? first : second
  if (!first || !last || ![1, 2, 3].includes(tipoPromocion)) return undefined
  const taken = [...first.taken, ...(second?.taken ?? [])]
  const value = taken.reduce((sum, {units, price}) => sum + units * price, 0)
  const [cheaper] = second?.taken ?? []
  const descuento = tipoPromocion === 3 ? (cheaper ? cheaper.units * cheaper.price - delta : 0) : value - precio
  // A promotion never raises the price.
  if (descuento < 1) return undefined
  const detalle = taken.map(({sku, units}) => ({sku, cantidad: units}))
  return {result: {descuento, glosa, catalogoId, detalle}, left: last.left}
}

/** Takes the units that a group needs, in the order of its products. Returns `undefined` when there are too few. */
function gather({sku: skus, cantidad}: SkuGroup, free: Units[]) {
  const left = free.map(line => ({...line}))
  const taken: Units[] = []
  let needed = cantidad
  for (const sku of skus) {
    const line = left.find(candidate => candidate.sku === sku)
    const units = Math.min(needed, line?.units ?? 0)
    if (!line || units <= 0) continue
    taken.push({...line, units})
    line.units -= units
    needed -= units
  }
  return needed === 0 ? {taken, left} : undefined
}

export const totalOf = (applied: AppliedPromotion[]) => applied.reduce((sum, {descuento}) => sum + descuento, 0)
