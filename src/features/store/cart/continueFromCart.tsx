/*
 * Takes the user from the cart to the checkout through a series of gates, each of which can end
 * the attempt and leave the cart open. After the checks on the store and on unpaid orders, the
 * recommendations may be offered, then promotions are applied to the cart as it stands. That order
 * matters, because products taken from the offer have to count for the promotions.
 */
import {showMessage} from '@/design/dialogs'
import {ask} from '@/design/questions'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {log} from '@/platform/log'
import {checkUnpaid} from '../checkout/findPayment'
import {openCheckout} from '../checkout/openCheckout'
import {showFarFromStore} from '../controls/Foot'
import {isPromotionValidNow} from '../promotions/promotion'
import {describeLines} from '../storeEvents'
import {currentStore, storeModule} from '../StoreModule'
import type {StoreVisit} from '../StoreVisit'
import {RecommendationsSheet} from './RecommendationsSheet'

/** Opens the checkout. Once in a visit the recommended products are offered first. */
export async function continueFromCart(): Promise<void> {
  // The cart may come from an earlier visit, when the user was near the store.
  if (storeModule().isReadOnly) return void showFarFromStore()
  const visit = currentStore()
  // A refusal ends the attempt before it is logged and before the one offer of the visit is used
  // up.
  if (!(await checkUnpaid(visit))) return
  const {cart, recommendations, store} = visit
  AmplitudService.logEvent('continuarCarro', {
    funnel: 'Scan & Go',
    tienda_codigo: store.ubicacionId,
    productos: describeLines(cart.lines),
  })
  if (recommendations.isDue) {
    // Marks the offer as used before the sheet opens, so a user who leaves it and presses
    // Continuar again goes straight on.
    recommendations.offer()
    const question = ask<'goOn'>(answer => <RecommendationsSheet onClose={answer} />, 'sheet')
    if ((await question.answered) !== 'goOn') return
  }
  await goToCheckout(visit)
}

async function goToCheckout(visit: StoreVisit): Promise<void> {
  const {cart} = visit
  // Checked this late because the cart may have changed during the waits before.
  if (!cart.lines.length) {
    await showMessage({
      title: 'Acción requerida',
      message: 'Debes agregar productos a tu carrito para continuar con la compra.',
      primaryLabel: 'Entendido',
    })
    return
  }
  const problem = await applyPromotions(visit)
  if (problem && (await showMessage({...problem, primaryLabel: 'CONTINUAR', secondaryLabel: 'Volver'})) !== 'primary') {
    return
  }
  await openCheckout(visit)
  firebaseGenericTag('tindra_sg_carro_compra_resumen', {
    cantidad_total_productos: cart.lines.length,
    monto_total_compra: cart.total,
    monto_subtotal_compra: cart.net,
  })
}

/** Returns a message that the user has to confirm before the checkout, if there is one. */
async function applyPromotions({cart, catalogue}: StoreVisit): Promise<{title: string; message: string} | undefined> {
  // A failure becomes a message instead of an error, so the user can still go on without new
  // promotions.
  try {
    const promotions = await catalogue.promotions()
    const valid = promotions.filter(promotion => isPromotionValidNow(promotion))
    // Highest prioridad first, so 5 comes before 2. filter has made a new array, so sorting in
    // place leaves the catalogue's own list as it was.
    valid.sort((one, other) => other.prioridad - one.prioridad)
    if (!cart.applyPromotions(valid)) return undefined
    return {
      title: 'Información',
      message:
        '😕 Lo sentimos, solo pudimos aplicar 50 promociones a este pedido, intente editar su carrito de compras.',
    }
  } catch (error) {
    log.error('ERROR : ', error)
    return {
      title: 'Tuvimos un problema de conexión',
      message: '😕 Lo sentimos, no pudimos aplicar promociones para este pedido',
    }
  }
}
