import {showAlert} from '../../../design/dialogs'
import {AppConfig, paths} from '../../../network/endpoints'
import {sendSignedPost} from '../../../network/signedPost'
import {log} from '../../../platform/log'
import {list, or, readableList, record, text, whole, type Read} from '../../../values/records'

const product = record({
  codigoProducto: text,
  versionProducto: whole,
  tituloProducto: text,
  descripcionProducto: text,
  descripcionProductoLarga: text,
  /** "cupon", or something that is sent to another account. */
  tipoProducto: text,
  categoriaProducto: text,
  subCategoriaProducto: text,
  /** In points; the other price is what it was before a discount. */
  precioProducto: whole,
  precioReferencialProducto: whole,
  porcentajeDescuento: whole,
  codigoImagen: text,
  codigoImagenGrande: text,
  codigoImagenDestacada: text,
  destacado: text,
  /** "0" when it can only be had at some places: those with one of the services listed. */
  todosSitios: text,
  listaSitiosIncluidos: list(text),
})

const readCatalogue = record({
  saldo: or(whole, 0),
  catalogo: readableList(product),
  categorias: readableList(record({nombre: text, subcategorias: list(text)})),
})

export type CatalogProduct = Read<typeof product>
export type LoyaltyCatalog = Read<typeof readCatalogue>

const unreadable = {
  kind: 'error',
  title: 'Ouch! algo no funcionó',
  message: 'Tuvimos un problema al intentar obtener el catálogo de productos',
  primaryLabel: 'Entendido',
} as const

/** Everything that points can be spent on, in this order. Nothing when it can't be had. */
export async function fetchCatalogItems(tipoOrden: string, tellsFailure: boolean): Promise<LoyaltyCatalog | undefined> {
  const options = {baseUrl: AppConfig.endpoints.peopleBase, showLoader: false, checkStatus: tellsFailure}
  const {hasError, jsonResponse} = await sendSignedPost(paths.catalogue, {tipoOrden}, options)
  if (hasError || jsonResponse.statusCode !== '200') return undefined
  try {
    return readCatalogue(jsonResponse.data)
  } catch (error) {
    log.error('Exception parsing catalog data => ', error)
    if (tellsFailure) await showAlert(unreadable)
    return undefined
  }
}
