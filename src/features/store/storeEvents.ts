import {firebaseGenericTag, type TagParameters} from '@/platform/analytics'
import type {CartLine} from './cart/CartLine'
import {storeTag} from './catalogue/products'
import {storeModule} from './StoreModule'

/* The analytics events inside a store. */

type Funnel = 'tieTx' | 'tieEcoTx' | 'tieTxCan'

const catalogueId = () => storeModule().visit?.catalogueId ?? ''

/** Reports an event of a component, for example "boton_clic" on "tieTx_boton_menuDeTienda". */
export const logComponent = (event: string, funnel: Funnel, component: string, properties: TagParameters = {}) =>
  firebaseGenericTag(event, {funnel_nombre: funnel, componenteUi_nombre: `${funnel}_${component}`, ...properties})

/** Reports a screen of the store. Its `path` begins with its funnel. */
export function logStoreView(path: `${Funnel}_${string}`, name: string, properties: TagParameters = {}) {
  firebaseGenericTag('screen_view', {
    screen_class: `/${path}`,
    screen_name: `Tienda Transaccion - ${name}`,
    funnel_nombre: path.split('_')[0] ?? '',
    tienda: catalogueId(),
    ...properties,
  })
}

/** Reports a screen for which `tienda` is the store's id and name instead of its catalogue id. */
export const logTaggedView = (path: `${Funnel}_${string}`, name: string, properties: TagParameters = {}) => {
  const {visit} = storeModule()
  logStoreView(path, name, {...properties, tienda: visit ? storeTag(visit.store) : ''})
}

export const logError = (message: string, transactionId?: string) =>
  firebaseGenericTag('tindra_sg_error', {
    origen_error: message,
    ...(transactionId && {id_transaccion: transactionId}),
  })

/** Reports an error that belongs to the current cart. */
export const logCartError = (message: string) => logError(message, storeModule().visit?.cart.transactionId)

export const describeLines = (lines: CartLine[]) =>
  lines.map(({product: {sku, nombre, precio}, quantity}) => ({sku, nombre, precio, cantidad: quantity}))
