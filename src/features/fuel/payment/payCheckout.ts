import {currentPageName, openRoute, replaceRoute, returnToRoute} from '../../../design/navigation'
import {firebaseGenericTag} from '../../../platform/analytics'
import {payerOf, paySale} from '../../../session/payments/paySale'
import {logPaymentStart} from '../../../session/payments/salePaymentEvents'
import {SalePaymentStatus} from '../../../session/payments/SalePaymentStatus'
import {isForAttendant, type PaymentMethod} from '../../../session/payments/paymentMethods'
import {pesos} from '../../../values/thousands'
import {authoriseMethod, tellTotalChanged} from '../../payments'
import {fuelCompany, type FuelCheckout} from '../checkout/FuelCheckout'
import {describeMethod, describePayment, logAttended, logStep} from '../fuelEvents'
import {fuelPayment} from '../fuelPayment'
import {payIslandSale} from '../island/payIslandSale'
import {isPumpPaid} from '../selfService/ownLoad'
import {afterPayment} from './afterPayment'

/** Pays what the person sees on the button, with what they have chosen; a second tap meets the waiting overlay. */
export async function payCheckout(checkout: FuelCheckout): Promise<void> {
  const {method, sale} = checkout
  if (!method) return
  tellStart(checkout, method)
  if (!isRetry()) checkout.agree()
  if (!(await checkout.confirmPrice())) return
  const {total, agreed} = checkout
  if (total === undefined) return
  if (agreed !== undefined && total > agreed) {
    // After a refusal the person is on a page without a total.
    if (isRetry()) returnToRoute('/combustible/compra')
    return tellTotalChanged()
  }
  // The hold is for the whole sale; what is charged is what is due.
  const authorised = await authoriseMethod(method, total && sale.total)
  if (!authorised) return
  if (sale.road !== 'island') logPaymentStart(isForAttendant(method))
  await followPayment(checkout, method, authorised.wallet)
}

const isRetry = () => currentPageName() === '/combustible/rechazado'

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
            company: fuelCompany,
            ...(road === 'selfService' && {
              choice: pesos(checkout.sale.total),
              // It stands in the history only once the tank is full.
              isPaid: async () => !!checkout.visit && (await isPumpPaid(checkout.visit.code, checkout.sale.id)),
            }),
            ...(road === 'attended' && {onTaken: (code, message) => tellAnswer(checkout, method, code, message)}),
            onMessage: payment.addMessage,
          })
    afterPayment(checkout, payment, outcome)
  }
  fuelPayment().beginPayment(payment)
  logStep(road, 'validation')
  ;(isRetry() ? replaceRoute : openRoute)('/payment_confirmation')
  await payment.follow(send)
}

function orderOf(
  {sale, visit, paysAttendant, coupon, tip}: FuelCheckout,
  method: PaymentMethod,
  wallet: object | undefined,
) {
  const addsExtras = sale.road === 'attended' && !paysAttendant
  return {
    ...payerOf(method, wallet),
    evento_id: visit?.eventId ?? '',
    ...(addsExtras && {huellaCarbono: sale.carbon.pesos, kgHuellaCarbono: sale.carbon.kilograms, propina: tip}),
    ...(!paysAttendant && {cupones: coupon.code}),
    ...sale.order,
  }
}

function tellStart({sale, visit, tip}: FuelCheckout, method: PaymentMethod) {
  if (sale.road === 'selfService') return
  const funnel = sale.road === 'island' ? 'venIslTx' : 'comAsiTx'
  firebaseGenericTag(`${funnel}_payment_custom_event`, describeMethod(method, tip, visit?.site ?? ''))
}

const tellAnswer = (checkout: FuelCheckout, method: PaymentMethod, status_code: string, user_message: string) =>
  logAttended('respuestaPago', {status_code, user_message, ...describePayment(checkout, method)})
