import {currentPageName, openRoute, replaceRoute} from '@/design/navigation'
import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {firebaseGenericTag} from '@/platform/analytics'
import {isForAttendant, type PaymentMethod} from '@/session/payments/paymentMethods'
import {logPaymentStart} from '@/session/payments/salePaymentEvents'
import {SalePaymentStatus} from '@/session/payments/SalePaymentStatus'
import {nameOfSale, payerOf, saleAdapter, type SaleOutcome} from '@/session/payments/saleAdapter'
import {paymentInWords, withMethod} from '@/session/payments/words'
import {PaymentType} from '@/values/enumerations'
import {pesos} from '@/values/thousands'
import {authoriseMethod} from '@/features/payments'
import {fuelCompany, type FuelCheckout} from '../checkout/FuelCheckout'
import {describeMethod, describePayment, logAttended, logStep} from '../fuelEvents'
import {islandAdapter, nameOfIslandSale} from '../island/islandAdapter'
import {selfServiceAdapter} from '../selfService/selfServiceAdapter'
import {afterPayment} from './afterPayment'

/** Pays the total on the button with the chosen method. */
export async function payCheckout(checkout: FuelCheckout): Promise<void> {
  const {method, sale} = checkout
  if (!method) return
  // The page after a refusal shows no total, and logs its button itself.
  if (!isRetry()) {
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
  ;(isRetry() ? replaceRoute : openRoute)('/payment_confirmation', {checkout})
  await send(checkout, payment, pageInFront(), method, agreed, authorised.wallet)
}

const isRetry = () => currentPageName() === '/combustible/rechazado'

function send(
  checkout: FuelCheckout,
  payment: SalePaymentStatus,
  page: PageHandle,
  method: PaymentMethod,
  total: number,
  wallet: object | undefined,
) {
  const {sale, visit, tip, coupon, paysAttendant} = checkout
  const {id} = sale
  const chosen = {
    id,
    total,
    words: paymentInWords(
      total,
      // Self-service pumps name fuels by number only.
      sale.lines[0]?.name.replace(/^\d+$/, 'Gasolina $&'),
      tip > 0 && `propina ${pesos(tip)}`,
      coupon.words,
      withMethod(method),
    ),
    price: async () => ((await checkout.confirmPrice()) ? checkout.total : undefined),
  }
  const tell = (outcome: SaleOutcome) => afterPayment(checkout, payment, page, outcome)
  if (sale.kind === 'island') {
    const {CodigoEmpresa: company, CodigoTrx: receipt} = sale.toPrice
    const order = {
      monto_total: sale.total,
      propina: tip,
      huella_carbono: sale.carbon.pesos,
      kg_huella_carbono: sale.carbon.kilograms,
      cupones: coupon.code ? [coupon.code] : [],
      tipo_forma_pago: paysAttendant ? 'ESTACION' : PaymentType[method.kind],
      forma_pago_id: method.code,
      ...(wallet && {data_billetera: wallet}),
    }
    return payment.pay(
      islandAdapter,
      {...chosen, what: nameOfIslandSale(id), order: {body: order, company, receipt}},
      tell,
    )
  }
  const what = nameOfSale(id)
  const addsExtras = sale.kind === 'attended' && !paysAttendant
  const body = {
    ...payerOf(method, wallet),
    evento_id: visit?.eventId ?? '',
    ...(addsExtras && {huellaCarbono: sale.carbon.pesos, kgHuellaCarbono: sale.carbon.kilograms, propina: tip}),
    ...(!paysAttendant && {cupones: coupon.code}),
    ...sale.order,
  }
  const order = {company: fuelCompany, body}
  if (sale.kind === 'selfService') {
    const {code: pump = '', eventId = ''} = visit ?? {}
    return payment.pay(selfServiceAdapter, {...chosen, what, order: {...order, pump, eventId, pesos: sale.total}}, tell)
  }
  let isTold = false
  const tellAnswer = (status_code: string, user_message = '') => {
    if (!isTold) logAttended('respuestaPago', {status_code, user_message, ...describePayment(checkout, method)})
    isTold = true
  }
  return payment.pay(
    saleAdapter,
    {
      ...chosen,
      what,
      order,
      onState(state) {
        if (state.kind === 'taken') tellAnswer('200', state.message)
        // The response was lost, and the history shows the payment.
        else if (state.kind === 'paid') tellAnswer('200', state.receipt.message)
        else if (state.kind === 'refused') tellAnswer(state.refusal.code ?? '', state.refusal.message)
      },
    },
    tell,
  )
}

function tellStart({sale, visit, tip}: FuelCheckout, method: PaymentMethod) {
  if (sale.kind === 'selfService') return
  const funnel = sale.kind === 'island' ? 'venIslTx' : 'comAsiTx'
  firebaseGenericTag(`${funnel}_payment_custom_event`, describeMethod(method, tip, visit?.site ?? ''))
}
