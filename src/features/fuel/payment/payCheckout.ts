import {openRoute, replaceRoute} from '@/design/navigation'
import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {firebaseGenericTag} from '@/platform/analytics'
import {isForAttendant, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {logPaymentStart} from '@/session/payments/salePaymentEvents'
import {SalePaymentStatus} from '@/session/payments/SalePaymentStatus'
import type {OrderEvidence} from '@/session/payments/paymentAdapter'
import {
  nameOfSale,
  payerOf,
  saleAdapter,
  type SaleClosing,
  type SaleOutcome,
  type SaleRefusal,
} from '@/session/payments/saleAdapter'
import {paymentInWords, withMethod} from '@/session/payments/words'
import {PaymentType} from '@/values/enumerations'
import {pesos} from '@/values/thousands'
import {authoriseMethod} from '@/features/payments'
import type {FuelCheckout} from '../checkout/FuelCheckout'
import {fuelCompany} from '../checkout/fuelSales'
import {describeMethod, describePayment, logAttended, logStep} from '../fuelEvents'
import {islandAdapter, nameOfIslandSale} from '../island/islandAdapter'
import {selfServiceAdapter} from '../selfService/selfServiceAdapter'
import {afterPayment} from './afterPayment'

/**
 * Pays the total on the button with the chosen method. `isRetry`: from the page after a refusal, which shows no total
 * and logs its button itself.
 */
export async function payCheckout(checkout: FuelCheckout, {isRetry = false} = {}): Promise<void> {
  const {method, sale} = checkout
  if (!method) return
  const page = pageInFront()
  if (!isRetry) {
    tellStart(checkout, method)
    checkout.agree()
  }
  const {agreed} = checkout
  if (agreed === undefined) return
  // The wallet authorises the price before coupons, but is only charged the price after them.
  const authorised = await authoriseMethod(method, agreed && sale.total)
  if (!authorised) return
  if (sale.kind !== 'island') logPaymentStart(isForAttendant(method))
  const payment = new SalePaymentStatus(checkout.paysAttendant ? 'attenuator' : 'app', checkout.payment)
  checkout.beginPayment(payment)
  logStep(sale.kind, 'validation')
  // A link may have opened another page during the PIN.
  const open = isRetry && page.isInFront ? replaceRoute : openRoute
  open('/payment_confirmation', {checkout})
  await send(checkout, payment, pageInFront(), method, agreed, authorised.wallet)
}

function send(
  checkout: FuelCheckout,
  payment: SalePaymentStatus,
  page: PageHandle,
  method: PaymentMethod,
  total: number,
  wallet: object | undefined,
) {
  const {sale, visit} = checkout
  const {id} = sale
  const chosen = {
    id,
    total,
    words: describeChoice(checkout, method, total),
    price: async () => ((await checkout.confirmPrice()) ? checkout.total : undefined),
  }
  const tell = (outcome: SaleOutcome) => afterPayment(checkout, payment, page, outcome)
  if (sale.kind === 'island') {
    const {CodigoEmpresa: company, CodigoTrx: receipt} = sale.toPrice
    const order = {body: islandOrder(checkout, method, wallet), company, receipt}
    return payment.pay(islandAdapter, {...chosen, what: nameOfIslandSale(id), order}, tell)
  }
  const what = nameOfSale(id)
  const order = {company: fuelCompany, body: pumpOrder(checkout, method, wallet)}
  if (sale.kind === 'selfService') {
    const {code: pump = '', eventId = ''} = visit ?? {}
    return payment.pay(selfServiceAdapter, {...chosen, what, order: {...order, pump, eventId, pesos: sale.total}}, tell)
  }
  return payment.pay(saleAdapter, {...chosen, what, order, onState: logFirstResponse(checkout, method)}, tell)
}

const describeChoice = ({sale, tip, coupon, paysAttendant}: FuelCheckout, method: PaymentMethod, total: number) =>
  paymentInWords(
    total,
    // Self-service pumps name fuels by number only.
    sale.lines[0]?.name.replace(/^\d+$/, 'Gasolina $&'),
    // Payments to the attendant contain neither.
    ...(paysAttendant ? [] : [tip > 0 && `propina ${pesos(tip)}`, coupon.words]),
    withMethod(method),
  )

const islandOrder = ({sale, tip, coupon, paysAttendant}: FuelCheckout, method: PaymentMethod, wallet?: object) => ({
  monto_total: sale.total,
  propina: tip,
  huella_carbono: sale.carbon.pesos,
  kg_huella_carbono: sale.carbon.kilograms,
  cupones: coupon.code ? [coupon.code] : [],
  tipo_forma_pago: paysAttendant ? 'ESTACION' : PaymentType[method.kind],
  forma_pago_id: method.code,
  ...(wallet && {data_billetera: wallet}),
})

function pumpOrder({sale, visit, tip, coupon, paysAttendant}: FuelCheckout, method: PaymentMethod, wallet?: object) {
  const addsExtras = sale.kind === 'attended' && !paysAttendant
  return {
    ...payerOf(method, wallet),
    evento_id: visit?.eventId ?? '',
    ...(addsExtras && {huellaCarbono: sale.carbon.pesos, kgHuellaCarbono: sale.carbon.kilograms, propina: tip}),
    ...(!paysAttendant && {cupones: coupon.code}),
    ...sale.order,
  }
}

/** Returns a function that logs the first response to the order for an attended refuelling. */
function logFirstResponse(checkout: FuelCheckout, method: PaymentMethod) {
  let isLogged = false
  const log = (status_code: string, user_message = '') => {
    if (!isLogged) logAttended('respuestaPago', {status_code, user_message, ...describePayment(checkout, method)})
    isLogged = true
  }
  return (state: OrderEvidence<SaleClosing, SaleRefusal>) => {
    if (state.kind === 'taken') log('200', state.message)
    // The response was lost, and the history shows the payment.
    else if (state.kind === 'paid') log('200', state.receipt.message)
    else if (state.kind === 'refused') log(state.refusal.code ?? '', state.refusal.message)
  }
}

function tellStart({sale, visit, tip}: FuelCheckout, method: PaymentMethod) {
  if (sale.kind === 'selfService') return
  const funnel = sale.kind === 'island' ? 'venIslTx' : 'comAsiTx'
  firebaseGenericTag(`${funnel}_payment_custom_event`, describeMethod(method, tip, visit?.site ?? ''))
}
