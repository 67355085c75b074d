/*
 * Checks the lines of an order against the store's own goods and prices them anew. `sell` finds
 * each product by its code, gathers the chosen option codes into one flat list, and walks the
 * product's option lists with it to find, validate and price the options. Only when all lines are
 * rebuilt does it compare the sums with what the app has sent.
 */
import {list, or, record, text, whole, type Read} from '@/values/records'
import {applyPromotions, totalOf} from '@/features/store/promotions/discounts'
import {discounts, items, optionLists, optionsOf, sectionOf, shelf, soldOut} from './goods'

const option = record({id: text, nombre: text, precio: whole, cantidad: whole})
const chosenList = record({id: text, nombre: text, modificadores: list(option)})
const variant = record({
  id: text,
  nombre: text,
  precio: whole,
  cantidad: whole,
  listasModificadores: or(list(chosenList), []),
})

/**
 * Names, prices and totals must be present and well formed, but `sell` does not use their values.
 */
export const readOrderedItem = record({
  id: text,
  precio: whole,
  cantidad: whole,
  nombre: text,
  total: whole,
  sku: text,
  categoriaId: text,
  categoriaNombre: text,
  listaVariantes: or(list(variant), []),
  listasModificadores: or(list(chosenList), []),
})

type OrderedItem = Read<typeof readOrderedItem>

const maxUnits = 99

/**
 * Shelf products get empty option lists, so they count as finished without a choice and any option
 * sent with them is refused.
 */
const goods = new Map(
  [
    ...items.map(item => ({...item, section: sectionOf(item)})),
    ...shelf.map(product => ({...product, lists: [], category: 'pasillo', section: 'Pasillo'})),
  ].map(product => [product.code, product]),
)

/** Returns the codes of all options that were chosen for a product. */
function choicesOf({listaVariantes, listasModificadores}: OrderedItem): string[] {
  // Options can arrive directly on the product or below a variant. Their place does not matter
  // here, since `pickAll` restores the structure from the store's lists.
  const lists = [...listasModificadores, ...listaVariantes.flatMap(chosen => chosen.listasModificadores)]
  return [...lists.flatMap(({modificadores}) => modificadores), ...listaVariantes].map(({id}) => id)
}

/**
 * Returns an option once even if its code was sent twice, which lets `sell` notice duplicates by
 * comparing lengths.
 */
const pick = (list: string, chosen: string[]) => optionsOf(list).filter(({code}) => chosen.includes(code))

/** Returns the chosen options of these lists, and of the lists that belong to a chosen option. */
const pickAll = (lists: string[], chosen: string[]): ReturnType<typeof optionsOf> =>
  lists.flatMap(list => pick(list, chosen)).flatMap(option => [option, ...pickAll(option.lists, chosen)])

/** Returns whether all mandatory options are chosen. */
const isFinished = (lists: string[], chosen: string[]): boolean =>
  lists.every(list => {
    // The limits of a nested list apply only if the option it belongs to is chosen. A list whose
    // `least` is 0 may stay empty.
    const {least, most} = optionLists[list]!
    const options = pick(list, chosen)
    return (
      least <= options.length && options.length <= most && options.every(option => isFinished(option.lists, chosen))
    )
  })

type Option = ReturnType<typeof optionsOf>[number]
const wireOption = ({code, name, price}: Option) => ({id: code, nombre: name, precio: price, cantidad: 1})

const wireLists = (lists: string[], chosen: string[]) =>
  lists
    .map(list => ({id: list, nombre: optionLists[list]!.name, modificadores: pick(list, chosen).map(wireOption)}))
    .filter(({modificadores}) => modificadores.length > 0)

/**
 * Returns the items of an order with the store's own names and prices, or the reason for a refusal. From the app's lines
 * it takes only the product, the options and the quantity.
 */
export function sell(ordered: OrderedItem[], monto: number, discount: number) {
  // Each line needs 1 to 99 units. An empty order must stop here, since its sum of 0 would match a
  // `monto` of 0.
  if (!ordered.length || ordered.some(({cantidad}) => cantidad < 1 || cantidad > maxUnits)) {
    return 'Tu pedido está vacío.'
  }
  const sold = []
  for (const item of ordered) {
    const product = goods.get(item.id)
    if (!product) return otherPrices
    const {code, name, price, lists} = product
    const chosen = choicesOf(item)
    // For TAMANO-1, TAMANO-1 and LECHE-1 this finds two options against three chosen codes, so the
    // order is refused below.
    const options = pickAll(lists, chosen)
    if (code === soldOut) return `Se agotó: ${name}. Quítalo de tu carro para continuar.`
    // Rejects options that were sent twice or belong to another product.
    if (options.length !== chosen.length || !isFinished(lists, chosen)) return `Falta elegir opciones de ${name}.`
    // For codes that begin with C, the options of the product's own lists are sent as variants,
    // with their nested lists below them. Other products carry their lists directly.
    const isCombo = code.startsWith('C')
    const variants = isCombo ? lists.flatMap(list => pick(list, chosen)) : []
    sold.push({
      id: code,
      precio: price,
      cantidad: item.cantidad,
      nombre: name,
      total: options.reduce((sum, option) => sum + option.price, price) * item.cantidad,
      sku: product.sku,
      categoriaId: product.category,
      categoriaNombre: product.section,
      listaVariantes: variants.map(option => ({
        ...wireOption(option),
        listasModificadores: wireLists(option.lists, chosen),
      })),
      listasModificadores: isCombo ? [] : wireLists(lists, chosen),
    })
  }
  // Promotions are calculated on the base price, without the surcharges of the options, and on the
  // store's SKU, not the one in the request.
  const lines = sold.map(({sku, cantidad, precio}) => ({sku, units: cantidad, price: precio}))
  // The sum has to match exactly. The discount may be smaller than the promotions allow, but
  // neither larger nor negative.
  const isRight =
    sold.reduce((sum, {total}) => sum + total, 0) === monto &&
    discount >= 0 &&
    discount <= totalOf(applyPromotions(lines, discounts).applied)
  return isRight ? sold : otherPrices
}

const otherPrices = 'Los precios de la tienda cambiaron. Vuelve a entrar para verlos.'

/**
 * A refusal has to remain a string: this type and the check in `createOrder` tell the two results
 * apart by that.
 */
export type SoldItem = Exclude<ReturnType<typeof sell>, string>[number]
