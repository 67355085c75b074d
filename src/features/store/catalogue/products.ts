import {flag, list, map, or, record, strictList, text, whole, type Read, type Reader} from '@/values/records'

/* The products of a store, with the keys of its catalogue. Stored carts and orders use the same keys. */

const contextPrice = record({context_value: text, precio: whole})
const listEntry = record({id: text})

const fields = record({
  codigoInterno: text,
  nombre: text,
  precio: whole,
  precioContexto: or(strictList(contextPrice), []),
  imagen: or(text, ''),
  esAlcohol: or(flag, false),
  /** The store prepares it after the order. */
  tienePreparacion: or(flag, false),
  /** Codes of the product's lists of options. */
  listamodificadores: or(strictList(text), []),
  upc: or(list(text), []),
  sku: or(text, ''),
  descripcion: or(text, ''),
  categoriaNombre: or(text, ''),
  categoriaId: or(text, ''),
  firma: or(text, ''),
})

/** An option is a product too, and may have options of its own. */
export type StoreProduct = Read<typeof fields> & {listaModificadoresObject: StoreModifierList[]}

export type StoreModifierList = Read<typeof listFields> & {
  /**
   * All options of the list. The chosen ones are in the second list, in the order of choice. Both contain the same
   * objects.
   */
  modificadoresObject: StoreProduct[]
  modificadoresObjectSelccionados: StoreProduct[]
}

const listFields = record({
  codigoInterno: text,
  nombre: text,
  minPermitted: whole,
  maxPermitted: whole,
  modificadores: or(strictList(listEntry), []),
})

export const readModifierList: Reader<StoreModifierList> = (value, at) => {
  const {modificadoresObject, modificadoresObjectSelccionados} = map(value, at)
  const options = readProducts(modificadoresObject, `${at}.modificadoresObject`)
  const chosen = readProducts(modificadoresObjectSelccionados, `${at}.modificadoresObjectSelccionados`)
  return {
    ...listFields(value, at),
    modificadoresObject: options.map(option => chosen.find(same(option)) ?? option),
    modificadoresObjectSelccionados: chosen,
  }
}

export const readProduct: Reader<StoreProduct> = (value, at) => ({
  ...fields(value, at),
  listaModificadoresObject: readModifierLists(
    map(value, at).listaModificadoresObject,
    `${at}.listaModificadoresObject`,
  ),
})

const readProducts = or(strictList(readProduct), [])
const readModifierLists = or(strictList(readModifierList), [])

type Coded = Pick<StoreProduct, 'codigoInterno'>

export const same =
  ({codigoInterno}: Coded) =>
  (other: Coded) =>
    other.codigoInterno === codigoInterno

/** Returns a deep copy, whose options can be changed without changing the original. */
export const copyProduct = (product: StoreProduct) => readProduct(JSON.parse(JSON.stringify(product)))

export const hasOptions = ({listamodificadores}: StoreProduct) => listamodificadores.length > 0

/** The options of a combo are variants: the kitchen treats each as a product of its own. */
export const isCombo = ({codigoInterno}: Coded) => codigoInterno.startsWith('C')

/** Returns the price in this menu or list of options; without one, the general price. */
export const priceIn = ({precio, precioContexto}: StoreProduct, context: string) =>
  precioContexto.find(({context_value}) => context_value === context)?.precio ?? precio

const location = record({
  ubicacionId: or(text, ''),
  ubicacionDireccion: or(text, ''),
  ubicacionLongitud: or(text, ''),
  ubicacionLatitud: or(text, ''),
  ubicacionNombreApp: or(text, ''),
  ubicacionIdExterno: or(text, ''),
  codigoEmpresa: or(text, ''),
  tipoOperacionComercial: or(text, ''),
  ubicacionComuna: or(text, ''),
  tipoOrigen: or(text, ''),
  ubicacionOrigen: or(text, ''),
})

export type StoreLocation = Read<typeof location>
export const readStoreLocation = location

/** The name of a store in analytics events. */
export const storeTag = ({ubicacionId, ubicacionNombreApp}: StoreLocation) => `${ubicacionId}_${ubicacionNombreApp}`

export type StoreCategory = {
  code: number
  name: string
  /** The menu of the category. Prices may depend on it. */
  menu: string
  products: StoreProduct[]
}

/** Coupons and promotions list their products in groups: one of each is needed. */
export const productGroups = strictList(list(text))
