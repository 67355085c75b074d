import type {PageHandle} from '@/design/pageHandle'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {logPaymentEnd} from '@/session/payments/salePaymentEvents'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import {startRoulettePreload} from '@/features/loyalty'
import {refreshBalanceIfUnlocked} from '@/features/wallet'
import type {FuelCheckout} from '../checkout/FuelCheckout'
import {logStep} from '../fuelEvents'
import {rememberOwnRefuelling} from '../selfService/ownRefuelling'
import type {SalePaymentStatus} from '@/session/payments/SalePaymentStatus'
import type {SaleOutcome} from '@/session/payments/saleAdapter'

/** Milliseconds from the tap on "Pagar" until a tank can be full. */
const minRefuelMs = 60_000

/** Shows the result of a payment. */
export function afterPayment(
  checkout: FuelCheckout,
  payment: SalePaymentStatus,
  page: PageHandle,
  outcome: SaleOutcome,
): void {
  const {sale, price, method} = checkout
  const {kind, origin, station} = sale
  // Closing the page leads back to the checkout.
  if (outcome.kind === 'notPaid') return page.close()
  if (outcome.kind === 'running') return payment.end('unknown', outcome.message)
  const isAtStation = payment.mode === 'attenuator'
  // The purchase may have used up a coupon.
  void refreshCampaigns()
  if (method?.kind === 'wallet') void refreshBalanceIfUnlocked()
  if (outcome.kind === 'refused') {
    void fetchPaymentMethods()
    // The back end has refused the order itself, before any payment.
    const isAtOnce = outcome.refusal.code !== undefined
    // Payments to the attendant show the refusal on the current page.
    if (isAtOnce || !isAtStation) logStep(kind, 'rejected')
    if (kind !== 'island' && !isAtOnce) logPaymentEnd(false, isAtStation)
    const canRetry = kind === 'selfService' || (isAtOnce && kind !== 'island')
    payment.refuse(outcome.refusal)
    if (canRetry) page.replace('/combustible/rechazado', {checkout})
    return
  }
  payment.close(outcome.receipt)
  if (kind === 'selfService') void rememberOwnRefuelling(sale.id)
  if (!isAtStation) logStep(kind, 'approved')
  if (kind !== 'island') {
    logPaymentEnd(true, isAtStation, outcome.receipt.codigoEmpresa)
    startRoulettePreload(origin, station, price?.due ?? sale.total)
  }
  // Payments to the attendant show the result on the current page.
  if (isAtStation) return
  if (kind === 'selfService')
    page.replace('/combustible/listo', {id: sale.id, refuelsUntil: checkout.begunAt + minRefuelMs})
  else page.replace('/combustible/aprobado', {checkout})
}
