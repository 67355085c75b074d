import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {hasNoPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {storeTag} from '../catalogue/products'
import {requireCard} from '../NoCardsSheet'
import {describeLines, logComponent, logStoreView} from '../storeEvents'
import type {StoreVisit} from '../StoreVisit'
import {StoreCheckout} from './StoreCheckout'

/** Opens the checkout once the price of the cart has been loaded. */
export async function openCheckout(visit: StoreVisit): Promise<void> {
  const fetched = await fetchOnPage(async () => {
    // When these requests fail, the checkout opens with the known data.
    await Promise.all([fetchPaymentMethods(), visit.campaigns.need()])
    const checkout = new StoreCheckout(visit)
    return {checkout, price: checkout.sale.method && (await checkout.sale.fetch())}
  }, 'Detalle de compra')
  if (!fetched) return
  const {checkout, price} = fetched.answer
  if (hasNoPaymentMethod()) return (await requireCard()) ? openCheckout(visit) : undefined
  // Without a method the price is not requested. Here the list could not be loaded, so the user may have one.
  if (!checkout.sale.method) return checkout.sale.tell({kind: 'lost'})
  if (!price) return
  if (price.kind !== 'answer') return checkout.sale.tell(price)
  visit.openCheckout(checkout)
  openRoute('/tindra/pago')
  logStoreView('tieEcoTx_checkoutUnificado', 'Checkout Unificado', {id_equipo: getDeviceId()})
  logComponent('carga_componente_ok', 'tieEcoTx', 'cupon_seleccionarCupon', {
    tipo: checkout.coupons.length ? 'conCupones' : 'sinCupones',
    n_cupones: checkout.coupons.length,
  })
  AmplitudService.logEvent('pantallaCheckoutTiendaSG', {
    tienda_codigo: storeTag(visit.store),
    productos: describeLines(visit.cart.lines),
  })
}
