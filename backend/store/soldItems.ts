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

const goods = new Map(
  [
    ...items.map(item => ({...item, section: sectionOf(item)})),
    ...shelf.map(product => ({...product, lists: [], category: 'pasillo', section: 'Pasillo'})),
  ].map(product => [product.code, product]),
)

/** Codes of all that was chosen for a product. */
function choicesOf({listaVariantes, listasModificadores}: OrderedItem): string[] {
  const lists = [...listasModificadores, ...listaVariantes.flatMap(chosen => chosen.listasModificadores)]
  return [...lists.flatMap(({modificadores}) => modificadores), ...listaVariantes].map(({id}) => id)
}

const pick = (list: string, chosen: string[]) => optionsOf(list).filter(({code}) => chosen.includes(code))

/** What was chosen from some lists, and from those that come with it. */
const pickAll = (lists: string[], chosen: string[]): ReturnType<typeof optionsOf> =>
  lists.flatMap(list => pick(list, chosen)).flatMap(option => [option, ...pickAll(option.lists, chosen)])

/** Some things can't be made before everything about them is chosen. */
const isFinished = (lists: string[], chosen: string[]): boolean =>
  lists.every(list => {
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
 * What is sold for an order, as the store's own books have it, or why nothing is. Of what the app says of a line only
 * the product, what was chosen for it and the number of them count.
 */
export function sell(ordered: OrderedItem[], monto: number, discount: number) {
  if (!ordered.length || ordered.some(({cantidad}) => cantidad < 1 || cantidad > maxUnits)) {
    return 'Tu pedido está vacío.'
  }
  const sold = []
  for (const item of ordered) {
    const product = goods.get(item.id)
    if (!product) return otherPrices
    const {code, name, price, lists} = product
    const chosen = choicesOf(item)
    const options = pickAll(lists, chosen)
    if (code === soldOut) return `Se agotó: ${name}. Quítalo de tu carro para continuar.`
    // Each option counts once, and none of another product's.
    if (options.length !== chosen.length || !isFinished(lists, chosen)) return `Falta elegir opciones de ${name}.`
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
  const lines = sold.map(({sku, cantidad, precio}) => ({sku, units: cantidad, price: precio}))
  const isRight =
    sold.reduce((sum, {total}) => sum + total, 0) === monto &&
    discount >= 0 &&
    discount <= totalOf(applyPromotions(lines, discounts).applied)
  return isRight ? sold : otherPrices
}

const otherPrices = 'Los precios de la tienda cambiaron. Vuelve a entrar para verlos.'

export type SoldItem = Exclude<ReturnType<typeof sell>, string>[number]
