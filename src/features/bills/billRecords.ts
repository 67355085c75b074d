import {byCode, type TrxHistoryStatus} from '@/values/enumerations'
import {
  anything,
  flag,
  list,
  nonEmptyText,
  optional,
  or,
  orUnreadable,
  record,
  strictList,
  text,
  textOrEmpty,
  whole,
  type DisplayText,
  type Read,
} from '@/values/records'
import {withoutRepetitions} from '@/values/repetitions'

/* Records of companies, accounts and payments, as the back end sends them. */

const queryField = record({
  query_identifier_name: or(text, ''),
  query_min_length: or(whole, 0),
  query_max_length: or(whole, 0),
  query_help_text: textOrEmpty,
  query_data_type: or(text, ''),
})

const agreement = record({
  convenio_id: text,
  convenio_nombre: text,
  // Companies without a category have a group of their own.
  categoria: or(text, ''),
  subcategoria: or(text, ''),
  logo: textOrEmpty,
  modality_id: text,
  modality_description: textOrEmpty,
  icono_categoria: textOrEmpty,
  query_data: list(queryField),
})

/** The identifier that a company uses for its customers. */
type ServiceQueryData = Read<typeof queryField>

export type ServiceCompany = {
  serviceId: string
  name: string
  logoUrl: DisplayText
  category: string
  subcategory: string
  categoryIcon: DisplayText
  modalityId: string
  /** The label of the customer number, such as "Número de cliente". */
  modalityDescription: DisplayText
  identifier: ServiceQueryData
}

/** Leaves out companies without an identifier, because their debts can't be requested. */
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

const debtDetail = record({value: or(text, ''), label: or(text, '')})

const accountDebt = record({
  debtId: text,
  amount: whole,
  minAmount: optional(whole),
  maxAmount: optional(whole),
  expirationDate: optional(text),
  amountType: optional(text),
  expired: optional(flag),
  details: orUnreadable(list(debtDetail), []),
})

/** One of the amounts that can be paid: the total debt, or only the overdue part. */
export type AccountDebt = Read<typeof accountDebt>

/** A text that the app sends back unchanged. The back end may leave out an empty one, but requires all keys. */
const returned = or(text, '')

/** An account as the back end sends it. The app sends the same record back to save it. */
export const savedAccount = record({
  convenio_id_usuario_id_identifier_value: nonEmptyText,
  operation_id: returned,
  convenio_id: text,
  // A missing name is taken from the catalogue of companies.
  convenio_nombre: or(text, ''),
  modality_id: or(text, ''),
  cliente_id: returned,
  identifier_value: text,
  usuario_id: returned,
  monto_deuda_total: optional(whole),
  // All or none: if one debt were missing, its amount could be paid under the id of another one.
  deudas: optional(strictList(accountDebt)),
  transaccion_id: returned,
  transaccion_principal_id: returned,
  estado: returned,
  alias: or(text, ''),
  externalRequestId: returned,
  externalClientId: returned,
  version_tyc: or(whole, 0),
  fecha_consulta: or(whole, 0),
  cantidad_consulta: or(whole, 0),
  fecha_inscripcion: or(whole, 0),
})

export type SavedAccount = Read<typeof savedAccount>

const debtFindings = record({
  respuesta_usuario: optional(record({user_message: textOrEmpty, user_message_sub: textOrEmpty})),
  pagada_recientemente: or(flag, false),
})

export type DebtQueryResult = {
  /** "206" means that there is no debt. */
  statusCode: string
  account: SavedAccount
  isPaidRecently: boolean
  message?: {user_message: DisplayText; user_message_sub: DisplayText}
}

/** Reads the response to a debt query. A missing status code is derived from the debt. */
export function readDebtQueryAnswer(code: string, content: unknown): DebtQueryResult {
  const {respuesta_usuario: message, pagada_recientemente: isPaidRecently} = debtFindings(content)
  const account = savedAccount(content)
  const statusCode = code || (whole(account.monto_deuda_total, 'monto_deuda_total') > 0 ? '200' : '206')
  return {statusCode, account, isPaidRecently, message}
}

/** Fees in thousandths of the amount: the regular one, and the one that is charged now. */
const serviceFee = record({comision_base: whole, comision_actual: whole})
export const readServiceFeeTable = record({ONECLICK: serviceFee, BILLETERA: serviceFee})

export type ServiceFee = Read<typeof serviceFee>
export type ServiceFeeTable = Read<typeof readServiceFeeTable>

const paymentVoucher = record({
  comercio: optional(text),
  alias: optional(text),
  id_cuenta: optional(text),
  id_transaccion: optional(text),
  metodo_pago: optional(text),
  fecha_transaccion: optional(whole),
  monto: optional(whole),
  monto_sin_comision: optional(whole),
  monto_comision_total: optional(whole),
})

export type PaymentVoucher = Read<typeof paymentVoucher>

const closingStates = {ok: 'CERRADA_OK', nok: 'CERRADA_NOK', processing: 'PROCESANDO'} as const

const paymentTransaction = record({
  transaccion_id: text,
  convenio_id: optional(text),
  fecha_transaccion: whole,
  monto: optional(whole),
  convenio_nombre: textOrEmpty,
  estado_cierre: nonEmptyText,
  operation_id: optional(text),
  body_voucher: orUnreadable(paymentVoucher, paymentVoucher({})),
  user_message: textOrEmpty,
})

/** A payment in the history, whether it succeeded or not. */
export type HistoryItem = {
  transactionId: string
  agreementId: string | undefined
  /** Seconds since 1970. */
  date: number
  amount: number | undefined
  name: DisplayText
  state: TrxHistoryStatus
  /** Whether the payment is over for certain. An unknown state is shown as not paid, but proves nothing. */
  hasEnded: boolean
  operationId: string | undefined
  voucher: PaymentVoucher
  userMessage: DisplayText
}

export type HistoryPage = {
  item: HistoryItem[]
  /** Some payments could not be read, so the sum of the others would be wrong. */
  hasGaps: boolean
}

const paymentTransactions = list(paymentTransaction)

export function readHistoryPage(content: unknown): HistoryPage {
  const {item: rows} = record({item: strictList(anything)})(content)
  const item = paymentTransactions(rows).map(row => {
    const state = byCode(closingStates, row.estado_cierre.toUpperCase())
    return {
      transactionId: row.transaccion_id,
      agreementId: row.convenio_id,
      date: row.fecha_transaccion,
      amount: row.monto,
      name: row.convenio_nombre,
      state: state ?? 'nok',
      hasEnded: state === 'ok' || state === 'nok',
      operationId: row.operation_id,
      voucher: row.body_voucher,
      userMessage: row.user_message,
    }
  })
  return {item: withoutRepetitions(item, payment => payment.transactionId), hasGaps: item.length < rows.length}
}

const paymentOutcome = record({
  code: optional(text),
  user_message: or(text, ''),
  transaccion_id: optional(text),
  body_voucher: optional(paymentVoucher),
})

/** All or none: a missing payment would mean that its order has not arrived. */
export const readPaymentOutcomes = strictList(paymentOutcome)
export type PaymentOutcomeRecord = Read<typeof paymentOutcome>
