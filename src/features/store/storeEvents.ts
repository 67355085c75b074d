import {firebaseGenericTag, type Properties} from '@/platform/analytics'
import type {CartLine} from './cart/CartLine'
import {storeTag} from './catalogue/products'
import {storeModule} from './StoreModule'

/* What analytics hears of somebody who is in a store. */

type Funnel = 'tieTx' | 'tieEcoTx' | 'tieTxCan'

const catalogueId = () => storeModule().visit?.catalogueId ?? ''

/** "boton_clic" on "tieTx_boton_menuDeTienda", say. */
export const logComponent = (event: string, funnel: Funnel, component: string, properties: Properties = {}) =>
  firebaseGenericTag(event, {funnel_nombre: funnel, componenteUi_nombre: `${funnel}_${component}`, ...properties})

/** A screen of the store; its address begins with the funnel that it belongs to. */
export function logStoreView(path: `${Funnel}_${string}`, name: string, properties: Properties = {}) {
  firebaseGenericTag('screen_view', {
    screen_class: `/${path}`,
    screen_name: `Tienda Transaccion - ${name}`,
    funnel_nombre: path.split('_')[0],
    tienda: catalogueId(),
    ...properties,
  })
}

/** The same for screens that name the store by its place. */
export const logTaggedView = (path: `${Funnel}_${string}`, name: string, properties: Properties = {}) => {
  const {visit} = storeModule()
  logStoreView(path, name, {...properties, tienda: visit ? storeTag(visit.store) : ''})
}

export const logError = (message: string) => {
  const id = storeModule().visit?.cart.transactionId
  firebaseGenericTag('tindra_sg_error', {origen_error: message, ...(id && {id_transaccion: id})})
}

export const describeLines = (lines: CartLine[]) =>
  lines.map(({product: {sku, nombre, precio}, quantity}) => ({sku, nombre, precio, cantidad: quantity}))
