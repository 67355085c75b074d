import {currentPageName, openRoute} from '@/design/navigation'
import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {isForAttendant, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {logPaymentEnd, logPaymentStart} from '@/session/payments/salePaymentEvents'
import {SalePaymentStatus} from '@/session/payments/SalePaymentStatus'
import {nameOfSale, payerOf, saleAdapter, type SaleOutcome} from '@/session/payments/saleAdapter'
import {paymentInWords, withMethod} from '@/session/payments/words'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import {authoriseMethod} from '@/features/payments'
import type {CashierCheckoutController} from './CashierCheckoutController'
import {logPaidAtTill, logPaying, logRejected} from './tillEvents'

/** Pays the price on the screen with the chosen payment method and coupon. */
export async function startTillPayment(checkout: CashierCheckoutController): Promise<void> {
  const {message, sale} = checkout
  const {method, price, coupon} = sale
  if (!method || !price) return
  // The authorisation is for the whole sale, and only the discounted price is charged.
  const authorised = await authoriseMethod(method, price.due && price.total)
  if (!authorised) return

  const isAtStation = isForAttendant(method)
  const payment = new SalePaymentStatus(isAtStation ? 'attenuator' : 'app', checkout.payment)
  logPaymentStart(isAtStation)
  checkout.beginPayment(payment)
  if (currentPageName() !== '/tindra/caja/pago') openRoute('/tindra/caja/pago', {checkout})
  const page = pageInFront()
  logPaying(price.due, isAtStation)
  const {idTransaccion: id, codigoEmpresa: company} = message
  await payment.pay(
    saleAdapter,
    {
      what: nameOfSale(id),
      id,
      order: {company, body: {...payerOf(method, authorised.wallet), cupones: coupon.code}},
      total: price.due,
      words: paymentInWords(price.due, coupon.words, withMethod(method)),
      // The price may have changed after a refusal, for example when the coupon was used on another phone.
      price: sale.confirm,
    },
    outcome => endPayment(payment, page, method, outcome),
  )
}

function endPayment(payment: SalePaymentStatus, page: PageHandle, method: PaymentMethod, outcome: SaleOutcome): void {
  // Returns to the checkout, which lies below this page.
  if (outcome.kind === 'notPaid') return page.close()
  if (outcome.kind === 'running') return payment.end('unknown', outcome.message)
  const isAtStation = payment.mode === 'attenuator'
  if (outcome.kind === 'refused') {
    payment.refuse(outcome.refusal)
    logPaymentEnd(false, isAtStation)
    return logRejected(method)
  }
  payment.close(outcome.receipt)
  logPaymentEnd(true, isAtStation, outcome.receipt.codigoEmpresa)
  if (isAtStation) logPaidAtTill()
  void refreshCampaigns()
}
