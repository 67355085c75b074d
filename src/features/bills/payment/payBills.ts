/*
 * Pays the bills of a checkout together and shows how each one ended. The accounts become order
 * entries, each entry runs as a payment of its own, and the outcomes are noted on the user's
 * accounts before they are turned into results for the page, its headline and the analytics.
 * Accounts, entries, outcomes and results stay linked by their index, so none of these lists may
 * be filtered or sorted on the way.
 */
import {pageInFront} from '@/design/pageHandle'
import {generateTransactionId} from '@/network/transactionId'
import {AmplitudService} from '@/platform/analytics'
import {pay, type Outcome} from '@/session/payments/payment'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {paymentInWords, withMethod} from '@/session/payments/words'
import {PaymentType, type TrxHistoryStatus} from '@/values/enumerations'
import {pesos} from '@/values/thousands'
import {refreshBalanceIfUnlocked} from '@/features/wallet'
import {logBillsView} from '../billEvents'
import type {PaymentOutcomeRecord, PaymentVoucher} from '../billRecords'
import {bills} from '../BillsStore'
import {returnToBillPaymentHome} from '../openBillPayment'
import {showProgress} from '../progress'
import type {UserAccount} from '../UserAccount'
import {billAdapter, nameOfPayment, type BillRefusal} from './billAdapter'
import {buildBillPaymentLines, type BillPaymentLine} from './buildBillPaymentLines'
import type {CheckoutStore} from './CheckoutStore'

/** How the payment of one bill ended. */
export type PaymentResult = {
  /**
   * `nok` means that this order did not charge the user. That includes a bill for which an earlier
   * payment was found.
   */
  outcome: TrxHistoryStatus
  userMessage: string
  dueDate: string
  /** The company's name for the amount, such as "Deuda total". */
  debtType: string
  voucher: PaymentVoucher & {monto: number}
}

type BillOutcome = Outcome<PaymentOutcomeRecord, BillRefusal>

const messages = [
  'Estamos revisando el estado de tus cuentas',
  'Estamos validando tu medio de pago',
  'Estamos autorizando tu compra',
]

/** Pays the bills in the checkout, and shows for each how it ended. */
export async function payAccounts({accounts, selectedMethod: method, fee}: CheckoutStore): Promise<void> {
  if (!method || !fee) return
  // Taken before the first wait, as a link may open another page during the authorisation. The
  // result must replace the checkout, not the page that is in front by then.
  const page = pageInFront()
  const lines = await buildBillPaymentLines(accounts, method, fee)
  // Without authorisation, or with a method that can't pay bills, the user stays on the checkout.
  if (!lines.length) return

  const progress = showProgress({
    // Changes the message every four seconds and starts again after the last: second 9 gives index
    // 2, and second 12 gives 3 % 3 = 0.
    messageAt: seconds => messages[Math.floor(seconds / 4) % messages.length]!,
    text: 'Por favor, no salgas de la app para continuar la transacción.',
  })
  // The payments start together, so that one request can carry them all. `finally` closes the
  // progress page also when a payment throws, in which case nothing below runs.
  const outcomes = await Promise.all(lines.map((line, index) => payBill(accounts[index]!, line, method))).finally(
    progress.close,
  )

  for (const [index, outcome] of outcomes.entries()) {
    const account = accounts[index]!
    if (outcome.kind === 'paid' || (outcome.kind === 'earlier' && outcome.paid)) {
      // Takes the total of the outcome, not the account's amount, since an earlier payment may
      // have been for another debt: 1000 pesos, say, where 3000 are chosen now.
      bills().notePayment(account, outcome.total)
    } else if (outcome.kind === 'running' || outcome.kind === 'earlier') bills().noteOpenPayment(account)
  }
  if (method.kind === 'wallet') void refreshBalanceIfUnlocked()
  // A link may have opened the home meanwhile.
  if (!page.isInFront) void bills().refreshAfterPayment()
  // Only earlier payments were found, and the user has read how they ended. The home shows what is still owed.
  if (outcomes.every(({kind}) => kind === 'earlier')) return page.isInFront ? returnToBillPaymentHome() : undefined
  const results = outcomes.map((outcome, index) => toResult(outcome, lines[index]!, accounts[index]!))
  logPaymentResponse(results, lines)
  const isPaid = results.every(({outcome}) => outcome === 'ok')
  page.replaceAndNotify({text: titleOf(results), type: isPaid ? undefined : 'warning'}, '/cuentas/resultado', {results})
  logBillsView(159, '/pagCueTx_pagoFinalizado', 'Pago de Cuentas - Pago Finalizado')
}

/** The headline for the results of one or several bills. */
export function titleOf(results: PaymentResult[]): string {
  // Refusals come before open payments: one refused and one running bill read as "Algunas de tus
  // cuentas…", and the sum is named only when neither occurs.
  const refused = results.filter(({outcome}) => outcome === 'nok').length
  if (refused === results.length) {
    return refused < 2 ? 'Tu cuenta no pudo ser pagada' : 'Tus cuentas no pudieron ser pagadas'
  }
  if (refused) return 'Algunas de tus cuentas no pudieron ser pagadas'
  if (results.some(({outcome}) => outcome === 'processing')) return 'Tu pago sigue en proceso'
  const paid = results.reduce((sum, {voucher}) => sum + voucher.monto, 0)
  return `¡Tu pago de ${pesos(paid)} fue realizado exitosamente!`
}

function payBill(
  {userAccountId, accountName, debtType, monto, selectedDebtExpirationDate}: UserAccount,
  line: BillPaymentLine,
  method: PaymentMethod,
): Promise<BillOutcome> {
  // `what` is built from the account's id, not from the debt, so an earlier payment for another
  // debt of the account is found as well. `total` is the amount without the fee, which
  // `line.monto` includes.
  return pay(billAdapter, {
    what: nameOfPayment(userAccountId),
    id: generateTransactionId(),
    order: {line, forma_pago_id: method.code, tipo_forma_pago: PaymentType[method.kind]},
    total: monto,
    // The due date tells apart bills of the same amount in different months.
    words: paymentInWords(monto, accountName, debtType, selectedDebtExpirationDate, withMethod(method)),
    price: 'fixed',
    isToldByCaller: true,
  })
}

function toResult(outcome: BillOutcome, line: BillPaymentLine, account: UserAccount): PaymentResult {
  const {selectedDebtExpirationDate: dueDate, debtType} = account
  const told = outcome.kind === 'paid' ? outcome.receipt : outcome.kind === 'refused' ? outcome.refusal.told : undefined
  // An earlier payment gives `nok` even if it succeeded, because the present order was not sent.
  // The message then explains it.
  const state = ({paid: 'ok', refused: 'nok', notPaid: 'nok', running: 'processing', earlier: 'nok'} as const)[
    outcome.kind
  ]
  // The message falls back with `||`, so an empty one is replaced too, while the voucher uses `??`
  // and keeps empty texts and zeros of the response. The fee taken from the order is the one
  // really charged: 10,050 − 10,000 = 50, also where `monto_comision` is 120 before the discount.
  const voucher = told?.body_voucher
  return {
    outcome: state,
    userMessage: told?.user_message || reasonOf(outcome),
    dueDate,
    debtType,
    // Values that the response leaves out are taken from the order.
    voucher: {
      comercio: voucher?.comercio ?? line.convenio_nombre,
      alias: voucher?.alias ?? line.alias,
      id_cuenta: voucher?.id_cuenta ?? line.identifierValue,
      id_transaccion: voucher?.id_transaccion ?? told?.transaccion_id,
      metodo_pago: voucher?.metodo_pago,
      fecha_transaccion: voucher?.fecha_transaccion ?? Math.floor(Date.now() / 1000),
      monto: voucher?.monto ?? line.monto,
      monto_sin_comision: voucher?.monto_sin_comision ?? line.monto_sin_comision,
      monto_comision_total: voucher?.monto_comision_total ?? line.monto - line.monto_sin_comision,
    },
  }
}

function reasonOf(outcome: BillOutcome): string {
  // A refusal's own message goes first, and the general sentence covers refusals without one. A
  // paid bill needs no reason and gets an empty text.
  if (outcome.kind === 'refused' && outcome.refusal.message) return outcome.refusal.message
  if (outcome.kind === 'refused' || outcome.kind === 'notPaid') return 'No pudimos iniciar este pago. No te cobramos.'
  if (outcome.kind === 'running') return outcome.message ?? ''
  if (outcome.kind !== 'earlier') return ''
  const end = outcome.paid ? 'ya se realizó' : 'sigue en proceso'
  return `No te cobramos este pago, porque el anterior (${outcome.words}) ${end}.`
}

function logPaymentResponse(results: PaymentResult[], lines: BillPaymentLine[]) {
  // The company's id and category come from the order's entries, because the results do not carry
  // them.
  AmplitudService.logEvent('respuestaPago', {
    cuentas: results.map(({voucher, dueDate, userMessage}, index) => ({
      convenio_id: lines[index]!.convenio_id,
      nombre_convenio: voucher.comercio,
      monto: voucher.monto,
      categoria: lines[index]!.categoria,
      fecha_vencimiento: dueDate,
      estado_pago: userMessage,
    })),
    producto: 'Pago de Cuentas',
    medio_de_pago: results.map(({voucher}) => voucher.metodo_pago),
  })
}
