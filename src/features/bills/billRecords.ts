import {byCode, type TrxHistoryStatus} from '@/values/enumerations'
import {
  flag,
  looseList as list,
  or,
  orUnreadable,
  looseRecord as record,
  text,
  whole,
  words,
  type Read,
} from '@/values/records'

/* What the back end tells of companies, accounts and payments. */

const queryField = record({
  query_identifier_name: words,
  query_min_length: or(whole, 0),
  query_max_length: or(whole, 0),
  query_help_text: words,
  query_data_type: words,
})

const agreement = record({
  convenio_id: text,
  convenio_nombre: text,
  categoria: words,
  subcategoria: words,
  logo: words,
  modality_id: text,
  modality_description: words,
  icono_categoria: words,
  query_data: list(queryField),
})

/** How a company names its customers. */
type ServiceQueryData = Read<typeof queryField>

/** A company whose bills can be paid. */
export type ServiceCompany = {
  serviceId: string
  name: string
  logoUrl: string
  category: string
  subcategory: string
  categoryIcon: string
  modalityId: string
  /** What its customers' number is called. */
  modalityDescription: string
  identifier: ServiceQueryData
}

/** A company that doesn't say how it names its customers can't be asked for a bill: it is left out. */
export const toServiceCompanies = (rows: unknown): ServiceCompany[] =>
  list(agreement)(rows).flatMap(row => {
    const [identifier] = row.query_data
    if (!identifier) return []
    return {
      serviceId: row.convenio_id,
      name: row.convenio_nombre,
      logoUrl: row.logo,
      category: row.categoria,
      subcategory: row.subcategoria,
      categoryIcon: row.icono_categoria,
      modalityId: row.modality_id,
      modalityDescription: row.modality_description,
      identifier,
    }
  })

const accountDebt = record({
  debtId: text,
  amount: whole,
  minAmount: or(whole, 0),
  maxAmount: or(whole, 0),
  expirationDate: words,
  amountType: words,
  expired: or(flag, false),
  details: list(record({value: words, label: words})),
})

/** One of the sums that can be paid to an account: all of it, or what is overdue. */
export type AccountDebt = Read<typeof accountDebt>

/** An account as it is told, and sent back to be kept. */
export const savedAccount = record({
  convenio_id_usuario_id_identifier_value: text,
  operation_id: words,
  convenio_id: text,
  convenio_nombre: words,
  modality_id: words,
  cliente_id: words,
  identifier_value: text,
  usuario_id: words,
  monto_deuda_total: whole,
  deudas: list(accountDebt),
  transaccion_id: words,
  transaccion_principal_id: words,
  estado: words,
  alias: words,
  externalRequestId: words,
  externalClientId: words,
  version_tyc: or(whole, 0),
  fecha_consulta: or(whole, 0),
  cantidad_consulta: or(whole, 0),
  fecha_inscripcion: or(whole, 0),
})

export type SavedAccount = Read<typeof savedAccount>

const debtFindings = record({
  respuesta_usuario: or(record({user_message: words, user_message_sub: words}), undefined),
  pagada_recientemente: or(flag, false),
})

/** What a company answers when it is asked for the debt of an account. */
export type DebtQueryResult = {
  /** "206": there is none. */
  statusCode: string
  account: SavedAccount
  isPaidRecently: boolean
  message?: {user_message: string; user_message_sub: string}
}

export function readDebtQueryAnswer(statusCode: string, content: unknown): DebtQueryResult {
  const {respuesta_usuario: message, pagada_recientemente: isPaidRecently} = debtFindings(content)
  return {statusCode, account: savedAccount(content), isPaidRecently, message}
}

/** In thousandths of the amount; the second one after a promotion. */
const serviceFee = record({comision_base: whole, comision_actual: whole})
export const readServiceFeeTable = record({ONECLICK: serviceFee, BILLETERA: serviceFee})

export type ServiceFee = Read<typeof serviceFee>
export type ServiceFeeTable = Read<typeof readServiceFeeTable>

const paymentVoucher = record({
  comercio: words,
  alias: words,
  id_cuenta: words,
  id_transaccion: words,
  metodo_pago: words,
  fecha_transaccion: whole,
  monto: whole,
  monto_sin_comision: or(whole, 0),
  monto_comision_total: or(whole, 0),
})

export type PaymentVoucher = Read<typeof paymentVoucher>

const closingStates = {ok: 'CERRADA_OK', nok: 'CERRADA_NOK', processing: 'PROCESANDO'} as const
const readClosingState = (code: string): TrxHistoryStatus => byCode(closingStates, code.toUpperCase(), 'nok')

const paymentTransaction = record({
  transaccion_id: text,
  convenio_id: text,
  fecha_transaccion: whole,
  monto: whole,
  convenio_nombre: words,
  estado_cierre: text,
  operation_id: words,
  body_voucher: paymentVoucher,
  user_message: words,
})

/** A bill that was paid, or was to be. */
export type HistoryItem = {
  transactionId: string
  agreementId: string
  /** Seconds. */
  date: number
  amount: number
  name: string
  state: TrxHistoryStatus
  operationId: string
  voucher: PaymentVoucher
  userMessage: string
}

export const toHistoryItems = (rows: unknown): HistoryItem[] =>
  list(paymentTransaction)(rows).map(row => ({
    transactionId: row.transaccion_id,
    agreementId: row.convenio_id,
    date: row.fecha_transaccion,
    amount: row.monto,
    name: row.convenio_nombre,
    state: readClosingState(row.estado_cierre),
    operationId: row.operation_id,
    voucher: row.body_voucher,
    userMessage: row.user_message,
  }))

const paymentOutcome = record({
  code: words,
  user_message: words,
  transaccion_id: text,
  body_voucher: orUnreadable(paymentVoucher, undefined),
})

/** One that is missing here counts as never sent. */
export const readPaymentOutcomes = list(paymentOutcome)
export type PaymentOutcomeRecord = Read<typeof paymentOutcome>
