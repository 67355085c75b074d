/*
 * Maps each channel path and action name to the function that answers it. The handlers for orders
 * share the `storeOrders` map, which `seed` creates empty for a new world, and the tills are
 * exported as a second feature.
 */
import type {Feature} from '../server/feature'
import {createOrder, getOrder} from './orders'
import {tills} from './till'
import {recommendMore, sendCatalogue, getCampaigns, getSubHome} from './visit'

/** The channel of the stores: catalogue, campaigns and orders. */
const ordering: Feature = {
  channels: {
    'telefono/personas/storeinput': {
      CATALOGO_GET: sendCatalogue,
      USUARIO_CONFIGURACION_SUBHOME: getSubHome,
      USUARIO_RECOMENDACION_CHECKOUT: recommendMore,
      PEDIDO_CREAR: createOrder,
      PEDIDO_CONSULTAR: getOrder,
    },
    'telefono/personas/validatienda': {TELEFONO_VALIDATIENDA_POST: getCampaigns},
  },
  newUser: () => ({recommended: new Map()}),
  seed: world => void (world.storeOrders = new Map()),
}

export default [ordering, tills]
