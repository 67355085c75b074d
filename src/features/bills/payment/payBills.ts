import {replaceRoute} from '../../../design/navigation'
import {generateTransactionId} from '../../../network/transactionId'
import {AmplitudService} from '../../../platform/analytics'
import {pay, type EarlierOutcome, type Outcome, type PaymentState} from '../../../session/payments/payment'
import {PaymentType} from '../../../values/enumerations'
import {pesos} from '../../../values/thousands'
import {refreshBalanceIfUnlocked} from '../../wallet'
import {logBillsView} from '../billEvents'
import type {ClosingState, PaymentOutcomeRecord, PaymentVoucher} from '../billRecords'
import {getTrxMotorPagoCuentas, motorPagoCuentasInicio} from '../billsApi'
import {showProgress} from '../progress'
import type {UserAccount} from '../UserAccount'
import {buildBillPaymentLines, type BillPaymentLine} from './buildBillPaymentLines'
import {checkout} from './CheckoutStore'
import {together} from './together'

/** What has happened to one of the bills. */
export type PaymentResult = {
  outcome: ClosingState
  userMessage: string
  dueDate: string
  /** All that was owed, or a part. */
  debtType: string
  voucher: PaymentVoucher
}

/** Nothing was handed to the company: the engine has turned all of it away. */
const notStarted = 'notStarted'
type Refusal = PaymentOutcomeRecord | typeof notStarted
type BillState = PaymentState<PaymentOutcomeRecord, Refusal>
type BillOutcome = Outcome<PaymentOutcomeRecord, Refusal> | EarlierOutcome<PaymentOutcomeRecord>

const messages = [
  'Estamos revisando el estado de tus cuentas',
  'Estamos validando tu medio de pago',
  'Estamos autorizando tu compra',
]

/** Pays what is in the checkout, and tells for each bill how it ended. */
export async function payAccounts(): Promise<void> {
  const {accounts, selectedMethod: method, fee} = checkout()
  if (!method) return
  const lines = await buildBillPaymentLines(accounts, method, fee)
  if (!lines.length) return

  const progress = showProgress({
    messageAt: seconds => messages[Math.floor(seconds / 4) % messages.length]!,
    text: 'Por favor, no salgas de la app para continuar la transacción.',
  })
  const engine = new BillEngine(method.code, PaymentType[method.kind])
  const outcomes = await Promise.all(lines.map((line, index) => payBill(accounts[index]!, line, engine))).finally(
    progress.close,
  )

  const results = outcomes.map((outcome, index) => toResult(outcome, lines[index]!, accounts[index]!))
  logPaymentResponse(results, lines)
  replaceRoute('/cuentas/resultado', {results})
  logBillsView(159, '/pagCueTx_pagoFinalizado', 'Pago de Cuentas - Pago Finalizado')
  if (checkout().isWallet) void refreshBalanceIfUnlocked()
}

const payBill = (
  {userAccountId, debtType, monto}: UserAccount,
  line: BillPaymentLine,
  engine: BillEngine,
): Promise<BillOutcome> =>
  pay({
    // Not the debt: "all of it" and "what is overdue" are the same money.
    what: `cuenta:${userAccountId}`,
    choice: `${debtType} ${pesos(monto)}`,
    isOnce: true,
    newId: generateTransactionId,
    send: id => engine.start({transaccion_id: id, ...line}),
    ask: id => engine.ask(id),
    every: 0,
    times: 1,
  })

/** Pays several bills with one request, and asks for all of them with another. */
class BillEngine {
  constructor(
    private forma_pago_id: string,
    private tipo_forma_pago: string,
  ) {}

  start = together(async (pagos: (BillPaymentLine & {transaccion_id: string})[]): Promise<BillState> => {
    const {forma_pago_id, tipo_forma_pago} = this
    const {kind} = await motorPagoCuentasInicio({pagos, forma_pago_id, tipo_forma_pago})
    return kind === 'refused' ? {kind, refusal: notStarted} : {kind: 'running'}
  })

  async ask(id: string): Promise<BillState> {
    const answer = await this.fetchOutcomes(id)
    if (answer.kind === 'refused' && answer.code === '404') return {kind: 'unknown'}
    if (answer.kind !== 'answer') return {kind: 'running'}
    const told = answer.data.find(({transaccion_id}) => transaccion_id === id)
    if (!told) return {kind: 'unknown'}
    if (told.code === 'OK') return {kind: 'paid', receipt: told}
    // A word that nobody knows is no refusal: the bill must not be paid again.
    return told.code === 'NOK' ? {kind: 'refused', refusal: told} : {kind: 'running'}
  }

  private fetchOutcomes = together(getTrxMotorPagoCuentas)
}

/** What the engine has said of a payment that has ended. */
function toldOf(outcome: BillOutcome): PaymentOutcomeRecord | undefined {
  if (outcome.kind === 'paid') return outcome.receipt
  if (outcome.kind === 'earlier') return outcome.paid?.receipt
  return outcome.kind === 'refused' && outcome.refusal !== notStarted ? outcome.refusal : undefined
}

function toResult(outcome: BillOutcome, line: BillPaymentLine, account: UserAccount): PaymentResult {
  const {selectedDebtExpirationDate: dueDate, debtType} = account
  const told = toldOf(outcome)
  const states = {paid: 'ok', refused: 'nok', running: 'processing', earlier: told ? 'ok' : 'processing'} as const
  const state = states[outcome.kind]
  if (told) return {outcome: state, userMessage: told.user_message, dueDate, debtType, voucher: told.body_voucher}
  const voucher = {
    comercio: line.convenio_nombre,
    alias: line.alias,
    id_cuenta: line.identifierValue,
    id_transaccion: '',
    metodo_pago: '',
    fecha_transaccion: Math.floor(Date.now() / 1000),
    monto: line.monto,
    monto_sin_comision: line.monto_sin_comision,
    monto_comision_total: 0,
  }
  const userMessage = state === 'nok' ? 'No pudimos iniciar este pago.' : ''
  return {outcome: state, userMessage, dueDate, debtType, voucher}
}

function logPaymentResponse(results: PaymentResult[], lines: BillPaymentLine[]) {
  void AmplitudService.logEvent('respuestaPago', {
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
