/*
 * Takes a checkout from the tap on the pay button to the page that tells how it ended. The wallet,
 * the PIN and a fresh price come first, and each can end the run before an order exists. `pay`
 * then sends the order through `transferAdapter`, and the kind of its outcome picks the next page.
 * The branches depend on their order: each relies on the earlier ones having returned, so that
 * only success is left at the end.
 */
import {openRoute, replaceRoute, type Routes} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {OrvelToastController} from '@/design/toast'
import {showWaiting} from '@/design/waiting'
import {generateTransactionId} from '@/network/transactionId'
import {remittancesLogScreenView} from '@/platform/analytics'
import {pay} from '@/session/payments/payment'
import {paymentInWords} from '@/session/payments/words'
import {PaymentType} from '@/values/enumerations'
import {authoriseMethod} from '@/features/payments'
import {parseAmountText} from '../amounts'
import {showProblem, showRemittancesMessage} from '../MessagePage'
import {showRemittancesHome, reloadMovements} from '../openRemittances'
import {destinationKey} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {tagRemittanceButton} from '../remittancesEvents'
import type {SendMoneyState} from '../simulator/SendMoneyState'
import {loadCheckoutPaymentMethods, transferMethod} from './continueToCheckout'
import {recipientData} from './recipientData'
import {transferAdapter} from './transferAdapter'

const tellWalletIsClosed = () =>
  showRemittancesMessage('Para hacerlo tienes que recuperar tu cuenta Orvel Pay', {
    title: '¡No hemos podido hacer tu pago!',
    button: 'Entendido',
  })

export type TransferCheckout = Routes['/remesas/pago']

/** Pays a transfer and shows how it ended. */
export async function startTransferPayment(
  {simulation: shown, recipient, option}: TransferCheckout,
  money: SendMoneyState,
): Promise<void> {
  if (!transferMethod() && !(await loadCheckoutPaymentMethods())) return
  // Looked up again because loading may have ended without a wallet; `loadCheckoutPaymentMethods`
  // returns `false` only when the user has left the page.
  const method = transferMethod()
  if (!method) return
  tagRemittanceButton('remTrx_boton_pagar')
  const monto = parseAmountText(shown.monto)
  // Noted before the PIN prompt and the waiting display can come in front, so it stands for the
  // checkout. Its `isBackInFront` later decides whether the result may still navigate.
  const page = pageInFront()
  const authorised = await authoriseMethod(method, monto, {tellClosed: tellWalletIsClosed})
  if (!authorised?.wallet) return

  // Has to be stopped on the ways out below: by hand before the toast, and through `finally` once
  // `pay` settles, even if it throws.
  const stopWaiting = showWaiting()
  // The price may have expired while the user typed the PIN, or its update may have failed.
  const simulation = (await money.freshenQuote()) ?? shown
  // With another exchange rate, the same pesos are worth less to the recipient.
  if (simulation.monto !== shown.monto || simulation.monto_recibe !== shown.monto_recibe) {
    // Only the two amounts are compared, not the simulation's id. A refreshed quote of "50.000"
    // for "190" is paid under its new id, while "189" for the recipient stops here, before any
    // order is sent.
    stopWaiting()
    return OrvelToastController.showClosable('Tu cotización cambió. Revísala antes de pagar.', 'warning', 6)
  }
  const order = {
    simulacion_id: simulation.simulacion_id,
    pais_destino_modalidad_destino_moneda_destino: destinationKey(recipient),
    forma_pago_id: method.code,
    tipo_forma_pago: PaymentType[method.kind],
    monto,
    datos_destinatario: recipientData(recipient, option),
    data_billetera: authorised.wallet,
  }
  const {monto_recibe, moneda_destino} = simulation
  // `what` names the recipient and not the price. Another attempt for the same recipient under a
  // new simulation is thus recognised as the same transfer, and an unfinished payment is asked
  // about before a new order can go out.
  const outcome = await pay(transferAdapter, {
    what: `remesa:${recipient.destinatario_id}`,
    id: generateTransactionId(),
    order,
    total: monto,
    words: paymentInWords(monto, money.isArrivalChosen && `${monto_recibe} ${moneda_destino}`),
    price: 'fixed',
    page,
  }).finally(stopWaiting)

  // No order was sent, so the checkout stays open.
  if (outcome.kind === 'notPaid' || !(await page.isBackInFront())) return
  // The checkout stays open beneath the message, since the payment never began.
  if (outcome.kind === 'refused' && outcome.refusal.reason === 'notStarted') return showProblem(outcome.refusal.title)
  if (outcome.kind === 'refused' && outcome.refusal.reason === 'noBalance') {
    logResult(325, 'saldoInsuficiente', 'saldo insuficiente')
    // Opened on top of the checkout, which the user returns to after a top-up.
    return openRoute('/remesas/saldo-insuficiente')
  }

  // For the remaining refusals the checkout is replaced. The old price is forgotten, and the
  // recipient's id goes along so that the problem page can open the form for a correction.
  if (outcome.kind === 'refused') {
    money.forgetPrice()
    // The recipient may have been deleted on another phone.
    void remittances().savedRecipients.load()
    const {title, text} = outcome.refusal
    return replaceRoute('/remesas/envio-con-problema', {title, text, recipientId: recipient.destinatario_id})
  }
  // From here on the money was sent or may have been, so the simulation is cleared and cannot be
  // paid again by mistake.
  money.resetSimulation()
  // An earlier attempt turned out to have gone through and no new order was sent, so the user sees
  // the movements rather than a success page for this attempt.
  if (outcome.kind === 'earlier') {
    void reloadMovements()
    return showRemittancesHome(1)
  }
  // Still undecided when the time for questions ran out. It is shown as in process and not as
  // failed, because the payment may yet succeed.
  if (outcome.kind === 'running') {
    logResult(326, 'problema')
    return replaceRoute('/remesas/envio-en-proceso', {message: outcome.message})
  }
  logResult(324, 'exitosa')
  replaceRoute('/remesas/envio-exitoso', {...outcome.receipt, deliveryTime: option.sla_label})
}

/**
 * For example, 'saldoInsuficiente' with 'saldo insuficiente' logs the path
 * "/remSim_saldoInsuficiente" and the title "Remesas simulación saldo insuficiente". Without
 * `words`, the name serves for both.
 */
const logResult = (id: number, name: string, words = name) =>
  remittancesLogScreenView(id, `/remSim_${name}`, `Remesas simulación ${words}`, 'remTrx')
