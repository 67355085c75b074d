import {currentPageName, openRoute, replaceRoute} from '../../../design/navigation'
import {OrvelToastController} from '../../../design/toast'
import {firebaseGenericTag} from '../../../platform/analytics'
import {payerOf, paySale, type SaleOutcome} from '../../../session/payments/paySale'
import {logPaymentStart} from '../../../session/payments/salePaymentEvents'
import {SalePaymentStatus} from '../../../session/payments/SalePaymentStatus'
import {isForAttendant, type PaymentMethod} from '../../../session/payments/paymentMethods'
import {pesos} from '../../../values/thousands'
import {authoriseMethod} from '../../payments'
import type {FuelCheckout} from '../checkout/FuelCheckout'
import {describeMethod, describePayment, logAttended, logStep} from '../fuelEvents'
import {fuelPayment} from '../fuelPayment'
import {payIslandSale} from '../island/payIslandSale'
import {afterPayment} from './afterPayment'

/** Pays what the person sees on the button, with what they have chosen; a second tap meets the waiting overlay. */
export async function payCheckout(checkout: FuelCheckout): Promise<void> {
  const {method, total: shown} = checkout
  if (!method) return
  if (!(await checkout.reprice())) return
  const {total} = checkout
  if (total === undefined) return
  if (shown !== undefined && total > shown) {
    return OrvelToastController.show('El total de tu compra cambió. Revísalo antes de pagar.', 'warning')
  }
  tellStart(checkout, method)
  const authorised = await authoriseMethod(method, total)
  if (authorised) await followPayment(checkout, method, authorised.wallet)
}

async function followPayment(checkout: FuelCheckout, method: PaymentMethod, wallet: object | undefined): Promise<void> {
  const {road} = checkout.sale
  const payment = new SalePaymentStatus(checkout.paysAttendant ? 'attenuator' : 'app')
  const send = async () => {
    const outcome =
      road === 'island'
        ? await payIslandSale(checkout, method, wallet)
        : await paySale({
            id: checkout.sale.id,
            body: orderOf(checkout, method, wallet),
            ...(road === 'selfService' && {choice: pesos(checkout.sale.total)}),
            onMessage: payment.addMessage,
          })
    if (road === 'attended') tellAnswer(checkout, method, outcome)
    afterPayment(checkout, payment, outcome)
  }
  fuelPayment().beginPayment(payment)
  logStep(road, 'validation')
  const isRetry = currentPageName() === '/combustible/rechazado'
  ;(isRetry ? replaceRoute : openRoute)('/payment_confirmation')
  await payment.follow(send)
}

function orderOf({sale, paysAttendant, coupon, tip}: FuelCheckout, method: PaymentMethod, wallet: object | undefined) {
  const addsExtras = sale.road === 'attended' && !paysAttendant
  return {
    ...payerOf(method, wallet),
    evento_id: fuelPayment().visit?.eventId ?? '',
    ...(addsExtras && {huellaCarbono: sale.carbon.pesos, kgHuellaCarbono: sale.carbon.kilograms, propina: tip}),
    ...(!paysAttendant && {cupones: coupon.code}),
    ...sale.order,
  }
}

function tellStart({sale, tip}: FuelCheckout, method: PaymentMethod) {
  const site = fuelPayment().visit?.site ?? ''
  if (sale.road === 'island') {
    return firebaseGenericTag('venIslTx_payment_custom_event', describeMethod(method, tip, site))
  }
  if (sale.road === 'attended') {
    firebaseGenericTag('comAsiTx_payment_custom_event', describeMethod(method, tip, site))
  }
  logPaymentStart(isForAttendant(method))
}

function tellAnswer(checkout: FuelCheckout, method: PaymentMethod, outcome: SaleOutcome) {
  logAttended('respuestaPago', {
    status_code: outcome.kind === 'running' ? '' : '200',
    user_message: outcome.kind === 'refused' ? outcome.refusal.message : '',
    ...describePayment(checkout, method),
  })
}
