/*
 * Opens the cart page for the current store, starts the request for recommendations and logs the
 * view.
 */
import {openRoute, replaceRoute} from '@/design/navigation'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {storeTag} from '../catalogue/products'
import {describeLines, logTaggedView} from '../storeEvents'
import {currentStore} from '../StoreModule'

/** The page from which the cart was opened, for analytics. */
export type CartOrigin = 'CATALOGO' | 'ESCANER' | 'CANJERAPIDO'

export function openCart(origin: CartOrigin, {replaces = false} = {}): void {
  const {cart, recommendations, store} = currentStore()
  // Not awaited, so the page opens at once while the answer is on its way. Opening the cart again
  // in the same visit sends no new request.
  void recommendations.fetchOnce()
  // Replacing takes the current page out of the history, so going back from the cart skips it.
  const open = replaces ? replaceRoute : openRoute
  open('/tindra/carro')
  firebaseGenericTag('tindra_sg_catalogo_carrito', {cantidad_total_de_productos: cart.units})
  logTaggedView('tieTx_carro', 'Carro')
  AmplitudService.logEvent('verCarroTiendaSG', {
    tienda_codigo: storeTag(store),
    productos: describeLines(cart.lines),
    monto_total: cart.total,
    origen: origin,
  })
}
