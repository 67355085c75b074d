import type {CataloguePromotion} from './promotion'

/** One application of a promotion: what it takes off, and which products it has used up. */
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

export const maxApplications = 50

/**
 * Applies promotions to what is in a cart, the most urgent first, each as often as the products allow. Says whether
 * the limit has stopped it.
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

/** The same product in several lines counts as one, at the price of the first. */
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
  // What one group has taken is not there for the other.
  const second = first && tipoPromocion !== 1 && grupoSKU2 ? gather(grupoSKU2, first.left) : undefined
  const last = tipoPromocion === 1 ? first : second
  if (!first || !last || ![1, 2, 3].includes(tipoPromocion)) return undefined
  const taken = [...first.taken, ...(second?.taken ?? [])]
  const value = taken.reduce((sum, {units, price}) => sum + units * price, 0)
  const [cheaper] = second?.taken ?? []
  const descuento = tipoPromocion === 3 ? (cheaper ? cheaper.units * cheaper.price - delta : 0) : value - precio
  // Nobody pays more for a promotion.
  if (descuento < 1) return undefined
  const detalle = taken.map(({sku, units}) => ({sku, cantidad: units}))
  return {result: {descuento, glosa, catalogoId, detalle}, left: last.left}
}

/** Takes the units that a group needs, in the order of its products; nothing when there are too few. */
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
