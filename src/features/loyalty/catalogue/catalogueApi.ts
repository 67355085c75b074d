import {paths} from '@/network/endpoints'
import {askPath, resultOf} from '@/network/operation'
import {list, optional, or, orUnreadable, record, text, textOrEmpty, whole, type Read} from '@/values/records'

const product = record({
  codigoProducto: text,
  versionProducto: whole,
  tituloProducto: text,
  descripcionProducto: textOrEmpty,
  descripcionProductoLarga: textOrEmpty,
  /** "cupon", or something that is sent to another account. */
  tipoProducto: text,
  categoriaProducto: optional(text),
  subCategoriaProducto: optional(text),
  /** In points; the other price is what it was before a discount. */
  precioProducto: whole,
  precioReferencialProducto: optional(whole),
  porcentajeDescuento: optional(whole),
  codigoImagen: textOrEmpty,
  codigoImagenGrande: textOrEmpty,
  codigoImagenDestacada: textOrEmpty,
  destacado: optional(text),
  /** "0" when it can only be had at some places: those with one of the services listed. */
  todosSitios: optional(text),
  listaSitiosIncluidos: optional(list(text)),
})

const readCatalogue = record({
  saldo: or(whole, 0),
  catalogo: list(product),
  categorias: orUnreadable(list(record({nombre: text, subcategorias: orUnreadable(list(text), [])})), []),
})

export type CatalogProduct = Read<typeof product>
export type LoyaltyCatalog = Read<typeof readCatalogue>

/** Everything that points can be spent on, in this order. */
export const fetchCatalogItems = async (tipoOrden: string) =>
  resultOf(await askPath(paths.catalogue, {tipoOrden}, readCatalogue))
