import {currentPageName, openRoute, replaceRoute} from '../../../design/navigation'
import {OrvelToastController} from '../../../design/toast'
import {logPaymentEnd} from '../../../session/payments/salePaymentEvents'
import {startRoulettePreload} from '../../loyalty'
import {refreshBalanceIfUnlocked} from '../../wallet'
import type {FuelCheckout} from '../checkout/FuelCheckout'
import {logStep} from '../fuelEvents'
import type {SalePaymentStatus} from '../../../session/payments/SalePaymentStatus'
import type {SaleOutcome} from '../../../session/payments/paySale'

/** Tells the person how their payment has ended. */
export function afterPayment(
  {sale, method, total = 0}: FuelCheckout,
  payment: SalePaymentStatus,
  outcome: SaleOutcome,
): void {
  const {road, origin, station} = sale
  if (outcome.kind === 'running') return payment.end('unknown')
  const isAtStation = payment.mode === 'attenuator'
  if (outcome.kind === 'refused') {
    const {message, isAtOnce} = outcome.refusal
    logStep(road, 'rejected')
    if (road !== 'island') logPaymentEnd(false, isAtStation)
    payment.end('nok', message || undefined)
    if (road === 'selfService' || (isAtOnce && road !== 'island')) {
      showInstead('/combustible/rechazado')
      if (message) OrvelToastController.show(message, 'error')
    }
    return
  }
  payment.close(outcome.receipt)
  if (method?.kind === 'wallet') void refreshBalanceIfUnlocked()
  if (!isAtStation) logStep(road, 'approved')
  if (road !== 'island') {
    logPaymentEnd(true, isAtStation, outcome.receipt.codigoEmpresa)
    startRoulettePreload(origin, station, total)
  }
  // Who pays the attendant reads on the same page that the money has arrived.
  if (!isAtStation) showInstead(road === 'selfService' ? '/combustible/listo' : '/combustible/aprobado')
}

/** Somebody who has followed a message meanwhile does not lose the screen that they are on. */
function showInstead(route: '/combustible/rechazado' | '/combustible/listo' | '/combustible/aprobado') {
  if (currentPageName() === '/payment_confirmation') replaceRoute(route)
  else openRoute(route)
}
