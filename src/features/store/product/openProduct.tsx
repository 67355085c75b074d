/*
 * Decides how a product is opened and connects the option sheet to the cart. Adding, editing and
 * choosing a single unit share `ProductSheet` and differ in the line they pass and in what its
 * button does. The sheet works on a line outside the cart, and the cart changes only in the
 * callbacks. Each way in also logs a screen view.
 */
import {ask} from '@/design/questions'
import {firebaseGenericTag} from '@/platform/analytics'
import {CartLine, copyLine} from '../cart/CartLine'
import {hasOptions, isCombo, storeTag, type StoreProduct} from '../catalogue/products'
import {openRoute} from '@/design/navigation'
import {currentStore} from '../StoreModule'
import {chooseForced} from './options'
import {ProductSheet} from './ProductSheet'

/** Opens the options of a product. A product without options has a page with similar products. */
export function openProduct(product: StoreProduct, {origin = '', showsSimilar = true} = {}): void {
  if (hasOptions(product)) return openProductSheet(product, origin)
  const category = currentStore().catalogue.categoryOf(product)
  // A product without options that belongs to no category opens nothing and logs nothing.
  if (!category) return
  openRoute('/tindra/producto', {product, similarTo: showsSimilar ? category.code : undefined})
  logView('productoDetalle', 'Producto Simple', product)
}

/** Returns a line for a product with all its options. */
function configure(product: StoreProduct): CartLine {
  const configured = currentStore().catalogue.withOptions(product)
  // This runs before the user sees the sheet. In a list that needs exactly 1 and offers one free
  // option without lists, that option is chosen already; at a price of 500 it is left to the user.
  chooseForced(configured)
  return new CartLine(configured)
}

function openProductSheet(product: StoreProduct, origin: string): void {
  const {cart} = currentStore()
  const line = configure(product)
  const add = () => {
    cart.add(line, {origin})
    logAdded(product)
  }
  ask(answer => <ProductSheet line={line} label="Agregar" onDone={add} onClose={answer} />, 'page')
  // `ask` returns without waiting for the answer, so the view is logged on opening, not on
  // closing.
  logSheet(product)
}

/** Edits a copy of a line of the cart. Leaving without the button changes nothing. */
export function editLine(line: CartLine): void {
  const {cart} = currentStore()
  const copy = copyLine(line)
  // The cart gets both lines: the original to find the entry, and the copy with the new choices.
  // Deleting needs the original too, as the copy was never in the cart.
  const update = () => {
    cart.update(line, copy)
    logUpdated(copy.product)
  }
  ask(
    answer => (
      <ProductSheet
        line={copy}
        label="Actualizar"
        onDone={update}
        onDelete={() => cart.remove(line)}
        onClose={answer}
      />
    ),
    'page',
  )
  logSheet(line.product)
}

/** Lets the user choose the options of one unit. Returns `undefined` when they go back. */
export async function chooseProduct(product: StoreProduct): Promise<CartLine | undefined> {
  const line = configure(product)
  // The cart isn't touched here; the caller receives the line and decides where it goes.
  const question = ask<CartLine>(
    answer => (
      <ProductSheet line={line} label="Agregar" isChoice onDone={() => answer(line)} onClose={() => answer()} />
    ),
    'page',
  )
  logSheet(product)
  return question.answered
}

export const logAdded = ({codigoInterno}: StoreProduct) =>
  firebaseGenericTag('tindra_sg_combos_agregar', {id_producto: codigoInterno})

export const logUpdated = (product: StoreProduct) =>
  firebaseGenericTag('tindra_sg_combos_actualizar', {
    id_producto: product.codigoInterno,
    es_combo: String(isCombo(product)),
  })

const logSheet = (product: StoreProduct) => logView('productoModificadores', 'Modificadores', product)

/**
 * The store is read on each call, so an event carries the store that is current at that moment.
 */
const logView = (screen: string, name: string, {sku, nombre}: StoreProduct) =>
  firebaseGenericTag('screen_view', {
    screen_class: `/tieTx_${screen}`,
    screen_name: `Tienda Transaccion - ${name}`,
    funnel_nombre: 'tieTx',
    producto_sku: sku,
    producto_nombre: nombre,
    tienda: storeTag(currentStore().store),
  })
