/*
 * Takes payments for bills and reports on them. `startPayments` checks the whole request, then
 * charges and records each bill separately; a refused bill is recorded with its reason and takes
 * no money. The records in `user.bills.payments` are the shared state: they recognise repeated
 * orders, and the status and history requests read them. A payment's state isn't stored but
 * follows from its refusal and its confirmation time, so no later step has to update it.
 */
import {anything, list, or, record, text, whole} from '@/values/records'
import {withThousandsDots} from '@/values/thousands'
import {accepted, refused, result} from '../server/answers'
import {epochSeconds, seconds} from '../server/dates'
import type {UserCall} from '../server/feature'
import {fingerprintOf, idFromPhone} from '../server/ledger'
import type {User} from '../server/users'
import {paymentFormOf, takePayment, type PaymentForm} from '../payments'
import {takenId} from '../wallet'
import {fees} from './accounts'
import {findCompany, type Company} from './companies'
import {debtsOf, markPaid} from './debts'

export interface BillPayment {
  id: string
  /** Recognises a repeated order. `undefined` for payments of the seed. */
  fingerprint?: string
  /**
   * Names the account and the months paid, as `debtsOf` built it.
   */
  debtId: string
  company: Company
  identifier: string
  alias: string
  at: number
  /** What the user pays. `bill` is the part without the fee. */
  pesos: number
  bill: number
  method: string
  /**
   * The reason shown to the user. It is missing when the money was taken.
   */
  refusal?: string
  /** When the company confirms the payment. */
  confirmedAt: number
}

const line = record({
  transaccion_id: text,
  debtId: text,
  convenio_id: text,
  alias: text,
  identifierValue: text,
  monto: whole,
  monto_sin_comision: whole,
  data_billetera: anything,
})
type Line = ReturnType<typeof line>

/** Pays or refuses each bill on its own, and each transaction id only once. */
export function startPayments(call: UserCall) {
  const {pagos, forma_pago_id} = call.read({pagos: list(line), forma_pago_id: text})
  const form = paymentFormOf(call.user, forma_pago_id)
  if (!form) return refused('Este método de pago ya no está disponible.', '400')
  const {payments} = call.user.bills
  // Reads the list anew on each call, so it also finds payments recorded earlier in the same
  // request.
  const knownOf = ({transaccion_id}: Line) => payments.find(({id}) => id === transaccion_id)
  const fingerprint = (pago: Line) => fingerprintOf({...pago, forma_pago_id})
  // Tells whether the id was already used for a different order. The fingerprint covers the
  // payment method, too. Payments of the seed have none, so their ids can't be used again.
  const isOther = (pago: Line) => {
    const known = knownOf(pago)
    return !!known && known.fingerprint !== fingerprint(pago)
  }
  // Checked for the whole request before anything is charged, so one conflicting id stops all of
  // its bills.
  if (pagos.some(isOther)) return refused(takenId, '400')
  for (const pago of pagos) {
    // A repeated order is skipped but still counts as received, so the app can send it again after
    // a lost response.
    if (knownOf(pago)) continue
    const payment = payBill(call, pago, form)
    // An unknown company leaves no record, and asking for that id later finds nothing.
    if (!payment) continue
    // Refused payments are recorded as well, so repeating one doesn't charge it later; a new
    // attempt needs a new id. Adding at the front keeps the list newest first.
    payments.unshift({...payment, fingerprint: fingerprint(pago)})
    mailReceipt(call, payment)
  }
  return result({user_message: 'Recibimos tus pagos'})
}

function mailReceipt({world, user}: UserCall, {company, pesos, id, refusal}: BillPayment) {
  const sum = `$${withThousandsDots(pesos)}`
  const text = refusal
    ? `No pudimos pagar ${sum} a ${company.name}: ${refusal}`
    : `Comprobante ${id}: pagaste ${sum} a ${company.name}.`
  world.outbox.send({via: 'mail', to: user.mail, text})
}

/**
 * `Infinity` keeps a silent company's payment in progress for good.
 */
const secondsToConfirm = ({habit}: Company) => (habit === 'silent' ? Infinity : habit === 'slow' ? 60 : 0)

function payBill(call: UserCall, pago: Line, form: PaymentForm): BillPayment | undefined {
  const {transaccion_id: id, identifierValue: identifier, alias, monto: pesos, monto_sin_comision: bill} = pago
  const company = findCompany(pago.convenio_id)
  if (!company) return undefined
  const at = call.now()
  const refusal = takeMoney(call, {...pago, company}, form)
  return {
    id,
    debtId: pago.debtId,
    company,
    identifier,
    alias,
    at,
    pesos,
    bill,
    method: methodText(form),
    ...(refusal && {refusal}),
    confirmedAt: at + secondsToConfirm(company) * 1000,
  }
}

/** Returns the reason when nothing was paid. */
function takeMoney(call: UserCall, pago: Line & {company: Company}, form: PaymentForm): string | undefined {
  const {world, now} = call
  const {company, identifierValue: identifier, monto: pesos, monto_sin_comision: bill} = pago
  const account = {company, identifier}
  // Debts are computed again here, because the bill may have been paid since the app read it, even
  // by another user. The checks that follow take no money; only `takePayment` does.
  const debts = debtsOf(world, account, now())
  if (!debts.length) return 'Esta cuenta ya está pagada. No te cobramos.'
  const debt = debts.find(({debtId}) => debtId === pago.debtId)
  const isWallet = form.TipoFormaPago === 'BILLETERA'
  // Also catches a debt id that no longer exists: its amount is `undefined`, which differs from
  // any bill. The total must match to the peso, so the user pays just what the app showed.
  if (debt?.amount !== bill || pesos !== withFee(bill, fees[isWallet ? 'BILLETERA' : 'ONECLICK'])) {
    return 'El monto de esta cuenta cambió. No te cobramos.'
  }
  if (company.habit === 'refuses') return `${company.name} no está recibiendo pagos. No te cobramos.`
  const sale = {
    service: 'bills' as const,
    id: idFromPhone(call.user, pago.transaccion_id),
    kind: 'Pago de cuentas',
    pesos: isWallet ? bill : pesos,
    seller: `empresa:${company.id}`,
    sellerName: company.name,
  }
  const complaint = takePayment(call, form.CodigoFormaPago, sale, pago.data_billetera)
  // Months are closed only after the money was taken. Paying the overdue part closes its months
  // and leaves the latest one open.
  if (!complaint) markPaid(world, account, debt.months, now())
  return complaint
}

/**
 * Fee and discount are truncated separately, and the app must do the same. A bill of 18,480 by
 * card costs 18,480 + 277 - 92 = 18,665; truncating the net 1% instead would give 18,664. With the
 * wallet both parts are equal, so the bill stays as it is.
 */
function withFee(bill: number, {comision_base: base, comision_actual: actual}: typeof fees.ONECLICK) {
  const discount = base === actual ? 0 : Math.trunc(((base - actual) / 1000) * bill)
  return bill + Math.trunc((base / 1000) * bill) - discount
}

/** The name of the payment method, with the last digits as its last word. */
const methodText = ({descripcion_3, descripcion_1, descripcion_2, TipoFormaPago}: PaymentForm) =>
  TipoFormaPago === 'BILLETERA'
    ? `${descripcion_3} ${descripcion_2}`
    : `${descripcion_3} ${descripcion_1} ${descripcion_2}`

/** Returns the payments with these ids, without unknown ones. Refuses the request if all ids are unknown. */
export function getPayments({user, read, now}: UserCall) {
  const {pagos} = read({pagos: list(record({transaccion_id: text}))})
  // The empty list makes `flatMap` drop an id that isn't found. The answer keeps the order of the
  // request.
  const known = pagos.flatMap(({transaccion_id}) => user.bills.payments.find(({id}) => id === transaccion_id) ?? [])
  if (!known.length) return refused('No encontramos estas transacciones', '404')
  return accepted({
    status_code: '200',
    user_message: 'Estado de tus pagos',
    data: known.map(payment => ({
      code: {ok: 'OK', nok: 'NOK', processing: 'PROCESANDO'}[stateOf(payment, now())],
      user_message: messageOf(payment, now()),
      transaccion_id: payment.id,
      codigo_respuesta: null,
      body_voucher: voucherOf(payment),
    })),
  })
}

/**
 * A refusal comes first, whatever the confirmation time. Without one, the payment is in progress
 * until the clock reaches `confirmedAt`.
 */
const stateOf = ({refusal, confirmedAt}: BillPayment, now: number) =>
  refusal ? 'nok' : confirmedAt > now ? 'processing' : 'ok'

const messageOf = (payment: BillPayment, now: number) =>
  payment.refusal ??
  (stateOf(payment, now) === 'ok' ? 'Pago realizado' : `${payment.company.name} está confirmando tu pago`)

/**
 * The fee is what remains of the total after the bill, so the three amounts add up.
 */
const voucherOf = ({company, alias, identifier, id, method, at, pesos, bill}: BillPayment) => ({
  comercio: company.name,
  alias,
  id_cuenta: identifier,
  id_transaccion: id,
  metodo_pago: method,
  fecha_transaccion: epochSeconds(at),
  monto: pesos,
  monto_sin_comision: bill,
  monto_comision_total: pesos - bill,
})

/**
 * A minimum rather than a limit, since a page is extended to the end of its oldest day.
 */
const perPage = 12

/**
 * Counts days in UTC, so a day doesn't start at midnight in Chile.
 */
const dayOf = (at: number) => Math.floor(at / 86_400_000)

/** Returns payments up to the end of a day, newest first. A page always contains the whole of its oldest day. */
export function listPayments({user, read, now}: UserCall) {
  // Without a date, the limit is infinite and all payments pass.
  const {fecha_transaccion: until} = read({fecha_transaccion: or(whole, Infinity)})
  const asked = user.bills.payments.filter(({at}) => dayOf(at) <= dayOf(until * 1000))
  const last = asked[perPage - 1]
  // If the twelfth and thirteenth payments are from one day, the page has both. The app can then
  // ask for the day before without missing any. With fewer than twelve payments, all are returned.
  const page = last ? asked.filter(({at}) => dayOf(at) >= dayOf(last.at)) : asked
  return result({item: page.map(payment => describePayment(user, payment, now()))})
}

const closings = {ok: 'CERRADA_OK', nok: 'CERRADA_NOK', processing: 'PROCESANDO'}

/**
 * The wallet is recognised by how the stored method text begins, so a change to that text also
 * changes two fields here.
 */
function describePayment(user: User, payment: BillPayment, now: number) {
  const {id, company, identifier, alias, at, pesos, method} = payment
  // While a payment is in progress, `pago_tapi` already says OK, but `confirmacion_tapi` says NO
  // until the company confirms.
  const estado = stateOf(payment, now)
  return {
    transaccion_id: id,
    pago_tapi: estado === 'nok' ? 'NOK' : 'OK',
    estado_proceso: 'FINALIZADO',
    convenio_id: company.id,
    fecha_transaccion: epochSeconds(at),
    pago_orvelpay: method.startsWith('Orvel') ? 'SI' : 'NO',
    monto: pesos,
    usuario_id: user.id,
    alias,
    convenio_nombre: company.name,
    transaccion_codigo: id.slice(0, 8),
    estado_cierre: closings[estado],
    operation_id: `OP${seconds(at).slice(-7)}`,
    tipo_forma_pago: method.startsWith('Orvel') ? 'BILLETERA' : 'ONECLICK',
    hora_transaccion: new Date(at).getUTCHours(),
    identifier_value: identifier,
    fecha_trx: epochSeconds(at),
    confirmacion_tapi: estado === 'ok' ? 'SI' : 'NO',
    body_voucher: voucherOf(payment),
    user_message: messageOf(payment, now),
  }
}
