import type {Feature} from '../server/feature'
import {createOrder, tellOrder} from './orders'
import {tills} from './till'
import {recommendMore, sendCatalogue, tellCampaigns, tellSubHome} from './visit'

/** What the stores sell, and what becomes of an order. */
const ordering: Feature = {
  channels: {
    'telefono/personas/storeinput': {
      CATALOGO_GET: sendCatalogue,
      USUARIO_CONFIGURACION_SUBHOME: tellSubHome,
      USUARIO_RECOMENDACION_CHECKOUT: recommendMore,
      PEDIDO_CREAR: createOrder,
      PEDIDO_CONSULTAR: tellOrder,
    },
    'telefono/personas/validatienda': {TELEFONO_VALIDATIENDA_POST: tellCampaigns},
  },
  newUser: () => ({recommended: new Map()}),
  seed: world => void (world.storeOrders = new Map()),
}

export default [ordering, tills]
