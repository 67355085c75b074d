import {currentPageName, openRoute, replaceRoute} from '../../../design/navigation'
import {OrvelToastController} from '../../../design/toast'
import {firebaseGenericTag} from '../../../platform/analytics'
import {getDeviceId} from '../../../platform/device'
import {log} from '../../../platform/log'
import {userDataState} from '../../../session/appState'
import type {PaymentForm} from '../../../session/userData'
import {PaymentType} from '../../../values/enumerations'
import {authoriseWalletPayment, requireWallet} from '../../wallet'
import {attendantMethod, type FuelCheckout} from '../checkout/FuelCheckout'
import {describeMethod, describePayment, logAttended, logStep} from '../fuelEvents'
import {fuelPayment} from '../fuelPayment'
import {payIslandSale} from '../island/payIslandSale'
import {afterPayment} from './afterPayment'
import {FuelPaymentStatusController} from './FuelPaymentStatusController'
import {paySale, type SaleOutcome} from './paySale'

/** Pays what the person sees on the button, with what they have chosen; a second tap meets the waiting overlay. */
export async function payCheckout(checkout: FuelCheckout): Promise<void> {
  const {method, total: shown} = checkout
  if (!method || (method.TipoFormaPago === 'wallet' && !(await requireWallet()))) return
  if (!(await checkout.reprice())) return
  const {total} = checkout
  if (total === undefined) return
  if (shown !== undefined && total > shown) {
    return OrvelToastController.show('El total de tu compra cambió. Revísalo antes de pagar.', 'warning')
  }
  tellStart(checkout, method)
  const wallet = await openWalletFor(method, total)
  if (wallet) await followPayment(checkout, method, wallet.keys)
}

/** What lets the wallet be charged, where it pays: once, and exactly this amount. Nothing when it may not be. */
async function openWalletFor({TipoFormaPago}: PaymentForm, total: number) {
  if (TipoFormaPago !== 'wallet' || total === 0) return {keys: undefined}
  const authorisation = await authoriseWalletPayment(total)
  if (authorisation.kind === 'authorised') return {keys: authorisation.envelope}
  if (authorisation.kind === 'closed') openRoute('/orvelpay/inactiva')
  return undefined
}

async function followPayment(checkout: FuelCheckout, method: PaymentForm, wallet: object | undefined): Promise<void> {
  const {road} = checkout.sale
  const payment = new FuelPaymentStatusController(checkout.paysAttendant ? 'attenuator' : 'app')
  const send = async () => {
    const outcome =
      road === 'island'
        ? await payIslandSale(checkout, method, wallet)
        : await paySale({
            id: checkout.sale.id,
            body: orderOf(checkout, method, wallet),
            onMessage: payment.addMessage,
          })
    if (road === 'attended') tellAnswer(checkout, method, outcome)
    afterPayment(checkout, payment, outcome)
  }
  // Nobody may be left on a page that waits for ever.
  const follow = () =>
    send().catch(error => {
      log.error('[payCheckout] error ', error)
      payment.end('unknown')
    })
  fuelPayment().beginPayment(payment, follow)
  logStep(road, 'validation')
  const isRetry = currentPageName() === '/combustible/rechazado'
  ;(isRetry ? replaceRoute : openRoute)('/payment_confirmation')
  await follow()
}

function orderOf({sale, paysAttendant, coupon, tip}: FuelCheckout, method: PaymentForm, wallet: object | undefined) {
  const {CodigoTipoFidelidad, NivelFidelidad, ValorFidelidad, DescripcionTipoFidelidad} =
    userDataState.current.fidelidadAsociada
  const addsExtras = sale.road === 'attended' && !paysAttendant
  return {
    tipoFormaPago: paysAttendant ? 'ESTACION' : PaymentType[method.TipoFormaPago],
    tipoDocumento: 39,
    idFormaPago: method.CodigoFormaPago,
    codigoTipoFidelidad: CodigoTipoFidelidad,
    nivelFidelidad: NivelFidelidad,
    valorFidelidad: ValorFidelidad,
    descripcionTipoFidelidad: DescripcionTipoFidelidad,
    evento_id: fuelPayment().visit?.eventId ?? '',
    ...(addsExtras && {huellaCarbono: sale.carbon.pesos, kgHuellaCarbono: sale.carbon.kilograms, propina: tip}),
    ...(!paysAttendant && {cupones: coupon.code}),
    ...(wallet && {dataBilletera: wallet}),
    ...sale.order,
  }
}

const flowOf = (method: PaymentForm) => (method === attendantMethod ? 'atendedor' : 'tarjeta')

function tellStart({sale, tip}: FuelCheckout, method: PaymentForm) {
  const site = fuelPayment().visit?.site ?? ''
  if (sale.road === 'island') {
    return firebaseGenericTag('venIslTx_payment_custom_event', describeMethod(method, tip, site))
  }
  if (sale.road === 'attended') {
    firebaseGenericTag('comAsiTx_payment_custom_event', describeMethod(method, tip, site))
  }
  firebaseGenericTag(`inicio_dravi_${flowOf(method)}`, {id_equipo: getDeviceId()})
}

function tellAnswer(checkout: FuelCheckout, method: PaymentForm, outcome: SaleOutcome) {
  logAttended('respuestaPago', {
    status_code: outcome.kind === 'running' ? '' : '200',
    user_message: outcome.kind === 'refused' ? outcome.refusal.message : '',
    ...describePayment(checkout, method),
  })
}
