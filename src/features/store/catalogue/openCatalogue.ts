/*
 * Reports the user's step to the catalogue with the tag of the current store, opens the route and
 * logs the view.
 */
import {openRoute} from '@/design/navigation'
import {firebaseGenericTag} from '@/platform/analytics'
import {logStoreView} from '../storeEvents'
import {currentStore} from '../StoreModule'
import {storeTag} from './products'

/** Opens the whole menu, optionally at a category. */
export function openCatalogue(category?: number): void {
  firebaseGenericTag('tindra_sg_decision_catalogo', {
    screen_class: '/tieEcoTx_catalogo',
    screen_name: 'Tienda Transaccion - Catalogo',
    funnel_nombre: 'tieEcoTx',
    codigo_tienda: storeTag(currentStore().store),
  })
  // Compared with undefined, so that a category with the code 0 is passed on, too.
  openRoute('/tindra/catalogo', category === undefined ? undefined : {category})
  logStoreView('tieEcoTx_catalogo', 'Catalogo')
}
