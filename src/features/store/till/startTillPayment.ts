import {currentPageName, openRoute, returnToRoute} from '../../../design/navigation'
import {payerOf, paySale, type SaleOutcome} from '../../../session/payments/paySale'
import {refreshCampaigns} from '../../../session/refreshCampaigns'
import {logPaymentEnd, logPaymentStart} from '../../../session/payments/salePaymentEvents'
import {SalePaymentStatus} from '../../../session/payments/SalePaymentStatus'
import {isForAttendant, type PaymentMethod} from '../../../session/payments/paymentMethods'
import {authoriseMethod, tellTotalChanged} from '../../payments'
import type {CashierCheckoutController} from './CashierCheckoutController'
import {logPaidAtTill, logPaying, logRejected} from './tillEvents'

/** Pays what the person sees, with what they have chosen. */
export async function startTillPayment(checkout: CashierCheckoutController): Promise<void> {
  const {message, sale} = checkout
  const {method, price, coupon} = sale
  if (!method || !price) return
  // The hold is for the whole sale; what is charged is what is due.
  const authorised = await authoriseMethod(method, price.due && price.total)
  if (!authorised) return

  const isAtStation = isForAttendant(method)
  const payment = new SalePaymentStatus(isAtStation ? 'attenuator' : 'app')
  const body = {...payerOf(method, authorised.wallet), cupones: coupon.code}
  const pay = async () => {
    const {idTransaccion: id, codigoEmpresa: company} = message
    const outcome = await paySale({id, company, body, onMessage: payment.addMessage})
    endPayment(payment, method, outcome)
  }
  logPaymentStart(isAtStation)
  checkout.beginPayment(payment)
  if (currentPageName() !== '/tindra/caja/pago') openRoute('/tindra/caja/pago')
  logPaying(price.due, isAtStation)
  await payment.follow(pay)
}

/** After a refusal the sale may have another price, as when its coupon has been used on another phone. */
export async function payTillAgain(checkout: CashierCheckoutController): Promise<void> {
  const {sale} = checkout
  const seen = sale.price
  if (!(await sale.ask()) || !seen || !sale.price) return
  if (sale.price.due <= seen.due) return startTillPayment(checkout)
  returnToRoute('/tindra/caja/compra')
  tellTotalChanged()
}

function endPayment(payment: SalePaymentStatus, method: PaymentMethod, outcome: SaleOutcome): void {
  if (outcome.kind === 'running') return payment.end('unknown')
  const isAtStation = payment.mode === 'attenuator'
  if (outcome.kind === 'refused') {
    payment.end('nok', outcome.refusal.message)
    logPaymentEnd(false, isAtStation)
    return logRejected(method)
  }
  payment.close(outcome.receipt)
  logPaymentEnd(true, isAtStation, outcome.receipt.codigoEmpresa)
  if (isAtStation) logPaidAtTill()
  void refreshCampaigns()
}
