import {paths} from '@/network/endpoints'
import {askPath, resultOf} from '@/network/operation'
import {looseList as list, or, looseRecord as record, text, whole, words, type Read} from '@/values/records'

const product = record({
  codigoProducto: text,
  versionProducto: whole,
  tituloProducto: text,
  descripcionProducto: words,
  descripcionProductoLarga: words,
  /** "cupon", or something that is sent to another account. */
  tipoProducto: text,
  categoriaProducto: words,
  subCategoriaProducto: words,
  /** In points; the other price is what it was before a discount. */
  precioProducto: whole,
  precioReferencialProducto: or(whole, 0),
  porcentajeDescuento: or(whole, 0),
  codigoImagen: words,
  codigoImagenGrande: words,
  codigoImagenDestacada: words,
  destacado: words,
  /** "0" when it can only be had at some places: those with one of the services listed. */
  todosSitios: words,
  listaSitiosIncluidos: list(text),
})

const readCatalogue = record({
  saldo: or(whole, 0),
  catalogo: list(product),
  categorias: list(record({nombre: text, subcategorias: list(text)})),
})

export type CatalogProduct = Read<typeof product>
export type LoyaltyCatalog = Read<typeof readCatalogue>

/** Everything that points can be spent on, in this order. */
export const fetchCatalogItems = async (tipoOrden: string) =>
  resultOf(await askPath(paths.catalogue, {tipoOrden}, readCatalogue))
