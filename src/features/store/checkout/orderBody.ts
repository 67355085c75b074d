/*
 * Builds the body of an order from a cart. Each line becomes an item with the chosen options of
 * its product: `choicesOf` arranges them as variants for a combo and as modifier lists for other
 * products. The checkout screen describes the same result to the user, so a change of its form
 * affects both.
 */
import type {Json} from '@/network/http'
import type {CartLine} from '../cart/CartLine'
import type {StoreCart} from '../cart/StoreCart'
import {isCombo, type StoreModifierList, type StoreProduct} from '../catalogue/products'
import {chosenOptions} from '../product/options'
import type {StoreVisit} from '../StoreVisit'

type Chosen = {id: string; nombre: string; precio: number; cantidad: 1}
type ChosenList = {id: string; nombre: string; modificadores: Chosen[]}
type Variant = Chosen & {listasModificadores?: ChosenList[]}

/**
 * The quantity is always 1 for an option; how often the product itself is bought stands in
 * `soldItem`.
 */
const chosen = ({codigoInterno: id, nombre, precio}: StoreProduct): Chosen => ({id, nombre, cantidad: 1, precio})

/**
 * Lists in which nothing was selected are left out.
 */
const chosenLists = (lists: StoreModifierList[]): ChosenList[] =>
  lists
    .filter(({modificadoresObjectSelccionados: options}) => options.length > 0)
    .map(({codigoInterno: id, nombre, modificadoresObjectSelccionados: options}) => ({
      id,
      nombre,
      modificadores: options.map(chosen),
    }))

function variant(option: StoreProduct): Variant {
  const listasModificadores = chosenLists(option.listaModificadoresObject)
  // Without lists the length is 0, and spreading 0 adds no key. The checkout screen relies on this
  // absence to show the variant's name.
  return {...chosen(option), ...(listasModificadores.length && {listasModificadores})}
}

/** Returns the chosen options of a product, in the form in which orders send them. */
export function choicesOf(product: StoreProduct): {listaVariantes?: Variant[]; listasModificadores?: ChosenList[]} {
  // Spread into an item, the empty object adds neither key.
  if (!chosenOptions(product).length) return {}
  return isCombo(product)
    ? {listaVariantes: chosenOptions(product).map(variant)}
    : {listasModificadores: chosenLists(product.listaModificadoresObject)}
}

/**
 * `precio` is the price of the product, whereas `total` is taken from the line and not calculated
 * here.
 */
const soldItem = ({product, quantity, total}: CartLine) => ({
  id: product.codigoInterno,
  precio: product.precio,
  cantidad: quantity,
  nombre: product.nombre,
  total,
  sku: product.sku,
  categoriaId: product.categoriaId,
  categoriaNombre: product.categoriaNombre,
  ...choicesOf(product),
})

/**
 * Keeps the order of the cart's lines and doesn't merge equal products.
 */
export const soldItems = ({lines}: StoreCart) => lines.map(soldItem)

/** Returns the order of a cart. The checkout adds the payment data. */
export function orderBody(visit: StoreVisit, cart: StoreCart, payment: {pagoData: Json; fidelidadData: Json}): Json {
  // Later keys win: `pedidoId` is set after the payment data, and the recommendations come last.
  // `tipoPreparacion` and `promocionesData` are absent, not empty, when the cart needs no
  // preparation or has no discounts. `monto` is the cart's total, with the discount reported
  // beside it.
  const {store, catalogueCode, recommendations} = visit
  return {
    tipoPedido: 'SCAN_GO',
    ubicacionId: store.ubicacionId,
    codigoCatalogo: catalogueCode,
    ventaData: {monto: cart.total, items: soldItems(cart)},
    ...payment,
    pedidoId: cart.transactionId,
    ...(cart.needsPreparation && {tipoPreparacion: cart.preparation}),
    ...(cart.discounts.length && {promocionesData: {items: cart.discounts, descuentoTotal: cart.discount}}),
    ...recommendations.report,
  }
}
