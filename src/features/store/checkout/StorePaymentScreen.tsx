/*
 * Maps the step of the current checkout to a page and decides where the user goes when the payment
 * has ended. After a refusal the way on depends on `checkout.isTaken`: either the user moves on at
 * once, or `reloadStore` loads the store first and then navigates. After an approval `Approved`
 * leads to the order, or to the general receipt if the order could not be read.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {closeScreen, replaceRoute, returnToRoute} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {firebaseGenericTag} from '@/platform/analytics'
import {openPaymentReceipt} from '@/features/history'
import {ApprovedPage, EndPage, PaymentWaiting, UnclearPage} from '@/features/payments'
import {isPrepared, type StoreOrder} from '../orders/storeOrder'
import {openStore, type StoreStart} from '../start/openStore'
import {showStoreHome} from '../start/showStoreHome'
import {logError, logTaggedView} from '../storeEvents'
import {currentStore, storeModule} from '../StoreModule'
import {useStore} from '../useStore'
import type {PaidOrder} from './orderAdapter'
import {StoreCheckoutScreen} from './StoreCheckoutScreen'

/** Shows the current step of a payment, from the checkout to the result. */
export const StorePaymentScreen = observer(function StorePaymentScreen({route: {key}}: {route: {key: string}}) {
  const {checkout, refresh} = useStore()
  // Without a checkout this is false, so the effect below does nothing.
  const isOvertaken = !!checkout?.isOvertaken
  // The cart has changed: closes the checkout, which shows the new cart below.
  useEffect(() => {
    if (isOvertaken) closeScreen(key)
  }, [isOvertaken, key])
  // Stands after the effect because hooks must run in the same order in each render, with or
  // without a checkout.
  if (!checkout) return null
  const {step, progress} = checkout
  switch (step.kind) {
    case 'checkout':
      return <StoreCheckoutScreen checkout={checkout} />
    case 'processing':
      return <PaymentWaiting title={progress} />
    case 'unclear':
      return <UnclearPage onAsk={step.askAgain} message={step.message} />
    case 'refused':
      return (
        <EndPage
          picture="lib/assets/state_rejected.png"
          title={'Hubo un error al\nprocesar tu compra'}
          text={step.reason || 'Por favor vuelve a intentarlo.'}
          link="Ir al inicio"
          onLink={() => {
            // `reloadStore` navigates by itself once loading has ended. With `isTaken` the home
            // page is shown at once and `refresh` goes on in the background, without being
            // awaited.
            if (!checkout.isTaken) return reloadStore()
            showStoreHome()
            void refresh()
          }}
          label="Reintentar"
          onPress={() => (checkout.isTaken ? returnToRoute('/tindra/carro') : reloadStore({showsCart: true}))}
        />
      )
    case 'approved':
      return <Approved {...step} />
  }
})

/**
 * Loads the store again: after it has refused an order, goods may have other prices or be sold out. If that fails, for
 * example because the store has closed, the user goes on in the one that they know.
 */
async function reloadStore(how: StoreStart = {}) {
  // The visit and the page are noted before the first `await`, to be compared with the present
  // ones afterwards.
  const visit = currentStore()
  const page = pageInFront()
  await visit.keepCart()
  // `how` is spread last, so `showsCart` overrides the value with which the store was entered.
  await openStore(visit.catalogueId, {...storeModule().entry, ...how})
  // A different visit means that the store was opened anew. In that case, or when the user has
  // moved to another page meanwhile, navigating here would interfere.
  if (storeModule().visit !== visit || !page.isInFront) return
  if (how.showsCart) returnToRoute('/tindra/carro')
  else showStoreHome()
}

/**
 * `order` is missing when the receipt of a paid order could not be read. The payment still counts,
 * so its receipt is opened by company code and payment id.
 */
function Approved({order, id}: PaidOrder) {
  const {store} = useStore()
  const goOn = () => {
    if (order) return showOrder(order)
    logError('Error, el resumen de la orden es nula')
    return openPaymentReceipt(store.codigoEmpresa, id)
  }
  return <ApprovedPage text="Ya está listo tu pago, presiona continuar" onContinue={goOn} />
}

function showOrder(order: StoreOrder) {
  // Replaces the payment page instead of opening the order on top of it.
  replaceRoute('/tindra/pedido', {order, isNew: true})
  logTaggedView('tieTx_comprobanteHistorial', 'Comprobante Historial', {
    tipo_compra: isPrepared(order) ? 'PREPARACION' : 'SIN_PREPARACION',
  })
  // Goes on only for a list that exists and is empty: without `fidelidadData`, the left side is
  // undefined, which also differs from 0.
  if (order.fidelidadData?.puntosOrvel.length !== 0) return
  firebaseGenericTag('carga_componente_ok', {
    funnel_nombre: 'tieEcoTx',
    componenteUi_nombre: 'tieEcoTx_puntosbrio_bloqueo',
    tipo_origen: 'SCANGO',
    codigo_empresa: order.ubicacionData.codigoEmpresa ?? '',
  })
}
