import {paths} from '@/network/endpoints'
import {askPath, resultOf} from '@/network/operation'
import {list, optional, orUnreadable, record, text, textOrEmpty, whole, type Read} from '@/values/records'

const product = record({
  codigoProducto: text,
  versionProducto: whole,
  tituloProducto: text,
  descripcionProducto: textOrEmpty,
  descripcionProductoLarga: textOrEmpty,
  /** "cupon"; any other type is sent to the account of a partner programme. */
  tipoProducto: text,
  categoriaProducto: optional(text),
  subCategoriaProducto: optional(text),
  /** Points; `precioReferencialProducto` is the price before a discount. */
  precioProducto: whole,
  precioReferencialProducto: optional(whole),
  porcentajeDescuento: optional(whole),
  codigoImagen: textOrEmpty,
  codigoImagenGrande: textOrEmpty,
  codigoImagenDestacada: textOrEmpty,
  destacado: optional(text),
  /** "0" for a product that only stations with one of the services in `listaSitiosIncluidos` have. */
  todosSitios: optional(text),
  listaSitiosIncluidos: optional(list(text)),
})

const readCatalogue = record({
  saldo: optional(whole),
  catalogo: list(product),
  categorias: orUnreadable(list(record({nombre: text, subcategorias: orUnreadable(list(text), [])})), []),
})

export type CatalogProduct = Read<typeof product>
export type LoyaltyCatalog = Read<typeof readCatalogue>

/** Fetches the whole catalogue, sorted by the back end. */
export const fetchCatalogItems = async (tipoOrden: string) =>
  resultOf(await askPath(paths.catalogue, {tipoOrden}, readCatalogue))
