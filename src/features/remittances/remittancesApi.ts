import {paths} from '@/network/endpoints'
import {codeIn, type Json} from '@/network/http'
import {askOperation, done, type Answer, type Refused} from '@/network/operation'
import {
  readMissingState,
  readOrderResponse,
  type OrderEvidence,
  type PaymentEvidence,
} from '@/session/payments/paymentAdapter'
import {untilNow} from '@/values/dates'
import {byCode, type DestinationMode, type SimulationType} from '@/values/enumerations'
import {list, notEmpty, optional, or, record, text, textOrEmpty, type Reader} from '@/values/records'
import {withoutRepetitions} from '@/values/repetitions'
import {
  destinationKey,
  destinationOption,
  recipient,
  simulation,
  termsVersions,
  transfer,
  type DestinationOption,
  type Recipient,
  type TermsVersions,
} from './remittanceRecords'

const ask = <Result>(operation: string, body: Json, read: Reader<Result>) =>
  askOperation(paths.services, operation, body, content => read(content))

/** Requests the terms, and whether the user has accepted them. */
export const getAwareness = () =>
  askOperation(
    paths.services,
    'remesas_ingreso_get',
    {},
    (content, answer) => ({status: codeIn(answer), terms: termsVersions(content)}),
    // The code tells whether the terms were accepted, so that a response without one is unusable.
    {accepts: code => !!code && code !== '400' && code !== '500'},
  )

export function awarenessPost(terms: TermsVersions) {
  const {version_tyc_remesas_orvel, version_tyc_remesas_remitee, version_pp_remesas_remitee} = terms
  const body = {version_tyc_remesas_orvel, version_tyc_remesas_remitee, version_pp_remesas_remitee}
  return ask('remesas_ingreso_post', body, done)
}

export const getRecipients = () =>
  ask('remesas_destinatarios_get', {estado: 'ACTIVO', version_api: 'V2'}, list(recipient))

const destinations = record({modalidades: list(destinationOption)})
export const getCurrencies = () =>
  ask('remesas_modalidades_get', {estado: 'ACTIVA', version_api: 'V3'}, content => destinations(content).modalidades)

const movements = record({item: list(transfer)})
/** Requests the transfers, newest first. */
export const getRemittanceMovements = () =>
  ask('remesas_transacciones_get', {fecha_transaccion: untilNow(), version_api: 'V3'}, content =>
    withoutRepetitions(movements(content).item, ({transaccion_id}) => transaccion_id),
  )

const modalities: Record<DestinationMode, string> = {
  bankAccount: 'BANK_ACCOUNT',
  mobileWallet: 'MOBILE_WALLET',
  cashPickup: 'CASH_PICKUP',
}

/** Requests the price of a transfer. `amount` is in pesos, or in the destination's currency with `toOrigin`. */
export const getSimulation = (option: DestinationOption, amount: number, type: SimulationType) =>
  ask(
    'remesas_simular_post',
    {
      destino_pais: option.pais_destino,
      destino_moneda: option.moneda_destino,
      destino_modalidad: modalities[option.modalidad_destino],
      tipo_simulacion: type === 'fromOrigin' ? 'SELLER_AMOUNT' : 'SELLER_RECEIVING_AMOUNT',
      monto: amount,
      spread: 0,
      version_api: 'V2',
    },
    simulation,
  )

/** A field's text, or the code and label of the chosen option. */
export type FormAnswers = Record<string, string | {key: string; value: string}>
export type RecipientAnswers = Record<keyof Recipient['datos_formulario'], FormAnswers>

const rejection = optional(notEmpty(record({titulo: textOrEmpty, bajada: textOrEmpty, icono: textOrEmpty})))

/** Returns the bank's message when it rejects a recipient's data, and `undefined` for all other results. */
export const rejectionOf = (answer: Answer<unknown>) =>
  answer.kind === 'refused' && answer.code === '401' ? rejection(answer.details.data) : undefined

export const createRecipient = (created: Omit<Recipient, 'datos_formulario'>, datos_formulario: RecipientAnswers) =>
  ask(
    'remesas_destinatarios_crear',
    {
      pais_destino_modalidad_destino_moneda_destino: destinationKey(created),
      destinatario_id: created.destinatario_id,
      nombre_destinatario: created.nombre_destinatario,
      apellido_destinatario: created.apellido_destinatario,
      modalidad_destinatario: created.modalidad_destinatario && modalities[created.modalidad_destinatario],
      moneda_destino: created.moneda_destino,
      datos_formulario,
      version_api: 'V2',
    },
    done,
  )

export const editRecipient = (destinatario_id: string, datos_formulario: RecipientAnswers) =>
  ask('remesas_destinatarios_editar', {destinatario_id, datos_formulario, version_api: 'V2'}, done)

export const deleteRecipient = (destinatario_id: string) =>
  ask('remesas_destinatarios_eliminar', {destinatario_id, estado: 'ELIMINADO', version_api: 'V2'}, done)

export type PaymentOrder = {
  simulacion_id: string
  pais_destino_modalidad_destino_moneda_destino: string
  forma_pago_id: string
  tipo_forma_pago: string
  monto: number
  datos_destinatario: Json
  data_billetera: object
}

export type PaymentTexts = {title: string; text: string}
export type PaymentRefusal = PaymentTexts & {reason: 'rejected' | 'noBalance' | 'notStarted'}

/** Orders a payment. `paymentEngineGet` tells how it ended. */
export async function paymentEngineInit(
  transaccion_id: string,
  order: PaymentOrder,
): Promise<OrderEvidence<never, PaymentRefusal>> {
  const answer = await ask('remesas_motorpago_inicio', {version_api: 'V3', transaccion_id, ...order}, done)
  return readOrderResponse(answer, ({message: title}) => ({reason: 'notStarted', title, text: ''}))
}

const engineCodes = {ok: '001', nok: '002', nokBalance: '003', processing: '004'} as const
const engineAnswer = record({code: optional(text), user_message: or(text, ''), user_message_sub: or(text, '')})

type TransferEvidence = PaymentEvidence<PaymentTexts, PaymentRefusal>

/** Requests the state of a payment. `report` is called with every response, for analytics. */
export async function paymentEngineGet(
  transaccion_id: string,
  report: (response: Json) => void,
): Promise<TransferEvidence> {
  const answer = await ask('remesas_motorpago_get', {transaccion_id, version_api: 'V2'}, engineAnswer)
  if (answer.kind === 'answer') {
    const {code, user_message: title, user_message_sub: text} = answer.data
    report({userMessage: title, userMessageSub: text, statusCode: '200', code})
    return evidenceIn(code, {title, text})
  }
  report(answer.kind === 'refused' ? reportOf(answer) : {statusCode: '0'})
  return readMissingState(answer)
}

const reportOf = ({code: statusCode, message, details}: Refused) => ({
  statusCode,
  userMessage: message,
  userMessageSub: optional(text)(details.user_message_sub),
})

function evidenceIn(code: string | undefined, texts: PaymentTexts): TransferEvidence {
  switch (byCode(engineCodes, code)) {
    case 'ok':
      return {kind: 'paid', receipt: texts}
    case 'nok':
      return {kind: 'refused', refusal: {...texts, reason: 'rejected'}}
    case 'nokBalance':
      return {kind: 'refused', refusal: {...texts, reason: 'noBalance'}}
    default:
      return {kind: 'nothing', isInProcess: !!code, message: texts.title}
  }
}
