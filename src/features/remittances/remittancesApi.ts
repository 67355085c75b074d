import {signedJsonPost} from '../../network/apiClient'
import {moduleEndpoints} from '../../network/moduleEndpoints'
import type {Json} from '../../network/http'
import {log} from '../../platform/log'
import type {PaymentState} from '../../session/payments/payment'
import {byCode, type DestinationMode, type SimulationType} from '../../values/enumerations'
import {failed, type ApiOutcome} from '../../values/outcome'
import {list, map, or, record, text} from '../../values/records'
import {
  destinationKey,
  destinationOption,
  recipient,
  simulation,
  termsVersions,
  transfer,
  type DestinationOption,
  type Recipient,
  type Simulation,
  type TermsVersions,
} from './remittanceRecords'

/** What an operation's answer holds beside its outer code. */
type Answer = {status: string; content: unknown; data: Record<string, unknown>}

/** One operation of the services channel; every failure comes back as a value. */
async function ask<T>(operation: string, body: Json, read: (answer: Answer) => ApiOutcome<T>): Promise<ApiOutcome<T>> {
  const {peopleBase: baseUrl, channel} = moduleEndpoints().remittances
  const request = {baseUrl, acceptsAnyCode: true}
  const {statusCode, jsonResponse} = await signedJsonPost(request, channel, {tipoTransaccion: operation, body})
  if (statusCode !== 200) {
    log.debug(`[${operation}] HTTP ${statusCode}`)
    return failed({statusCode: String(statusCode)})
  }
  try {
    const data = map(jsonResponse.data)
    return read({status: text(data.status_code), content: data.data, data})
  } catch (exception) {
    log.debug(`Exception on => ${operation} `, exception)
    return failed({exception})
  }
}

const whenAccepted =
  <T>(read: (content: unknown) => T) =>
  ({status, content}: Answer): ApiOutcome<T> =>
    status === '200' ? {data: read(content)} : failed({statusCode: status})

/** The operation has been carried out; that is all there is to know. */
const done = whenAccepted(() => true as const)

/** Whether the person has accepted the terms, and which there are. */
export const getAwareness = () =>
  ask<{status: string; terms: TermsVersions}>('remesas_ingreso_get', {}, ({status, content}) =>
    ['400', '500'].includes(status) ? failed({statusCode: status}) : {data: {status, terms: termsVersions(content)}},
  )

/** Accepts the terms in the versions that the person has seen. */
export function awarenessPost(terms: TermsVersions) {
  const {version_tyc_remesas_orvel, version_tyc_remesas_remitee, version_pp_remesas_remitee} = terms
  const body = {version_tyc_remesas_orvel, version_tyc_remesas_remitee, version_pp_remesas_remitee}
  return ask('remesas_ingreso_post', body, done)
}

export const getRecipients = () =>
  ask('remesas_destinatarios_get', {estado: 'ACTIVO', version_api: 'V2'}, whenAccepted(list(recipient)))

const destinations = record({modalidades: list(destinationOption)})
export const getCurrencies = () =>
  ask(
    'remesas_modalidades_get',
    {estado: 'ACTIVA', version_api: 'V3'},
    whenAccepted(content => destinations(content).modalidades),
  )

const movements = record({item: list(transfer)})
/** The transfers up to a moment, newest first. */
export const getRemittanceMovements = (until = Date.now()) =>
  ask(
    'remesas_transacciones_get',
    {fecha_transaccion: Math.floor(until / 1000), version_api: 'V3'},
    whenAccepted(content => movements(content).item),
  )

const modalities: Record<DestinationMode, string> = {
  bankAccount: 'BANK_ACCOUNT',
  mobileWallet: 'MOBILE_WALLET',
  cashPickup: 'CASH_PICKUP',
}

const userMessage = record({user_message: text})

/** What a transfer costs and brings; `amount` are the pesos to send, or what is to be received. */
export const getSimulation = (option: DestinationOption, amount: number, type: SimulationType) =>
  ask<Simulation>(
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
    answer =>
      answer.status === '400'
        ? failed({statusCode: '400', userMessage: userMessage(answer.data.error).user_message})
        : whenAccepted(simulation)(answer),
  )

/** A text, or the code of what was picked with the words for it. */
export type FormAnswers = Record<string, string | {key: string; value: string}>
export type RecipientAnswers = Record<keyof Recipient['datos_formulario'], FormAnswers>

const rejection = record({titulo: text, bajada: text, icono: text})

/** Status 401: the data were understood, and the bank does not know them. */
function unlessRejected(answer: Answer): ApiOutcome<true> {
  if (answer.status !== '401') return done(answer)
  const {titulo, bajada, icono} = rejection(answer.content)
  return failed({statusCode: '401', userMessage: titulo, userMessageSub: bajada, icon: icono})
}

export const createRecipient = (created: Omit<Recipient, 'datos_formulario'>, datos_formulario: RecipientAnswers) =>
  ask(
    'remesas_destinatarios_crear',
    {
      pais_destino_modalidad_destino_moneda_destino: destinationKey(created),
      destinatario_id: created.destinatario_id,
      nombre_destinatario: created.nombre_destinatario,
      apellido_destinatario: created.apellido_destinatario,
      modalidad_destinatario: modalities[created.modalidad_destinatario],
      moneda_destino: created.moneda_destino,
      datos_formulario,
      version_api: 'V2',
    },
    unlessRejected,
  )

export const editRecipient = (destinatario_id: string, datos_formulario: RecipientAnswers) =>
  ask('remesas_destinatarios_editar', {destinatario_id, datos_formulario, version_api: 'V2'}, unlessRejected)

export const deleteRecipient = (destinatario_id: string) =>
  ask('remesas_destinatarios_eliminar', {destinatario_id, estado: 'ELIMINADO', version_api: 'V2'}, done)

type PaymentOrder = {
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
type TransferState = PaymentState<PaymentTexts, PaymentRefusal>

/** Hands a payment to the engine, which tells later what came of it. */
export async function paymentEngineInit(transaccion_id: string, order: PaymentOrder): Promise<TransferState> {
  const {error} = await ask('remesas_motorpago_inicio', {version_api: 'V3', transaccion_id, ...order}, done)
  // Any other failure may have come after the money moved.
  const wasTurnedAway = /^4\d\d$/.test(error?.statusCode ?? '')
  return wasTurnedAway ? {kind: 'refused', refusal: {reason: 'notStarted', title: '', text: ''}} : {kind: 'running'}
}

const engineCodes = {ok: '001', nok: '002', nokBalance: '003', processing: '004'} as const
const engineAnswer = record({code: or(text, ''), user_message: or(text, ''), user_message_sub: or(text, '')})

/** How a payment stands. `tell` hears every answer, as it is reported. */
export async function paymentEngineGet(transaccion_id: string, tell: (answer: Json) => void): Promise<TransferState> {
  const {data, error} = await ask<{state: TransferState; report: Json}>(
    'remesas_motorpago_get',
    {transaccion_id, version_api: 'V2'},
    ({status, content, data: {user_message, user_message_sub}}) => {
      if (status === '404') return {data: {state: {kind: 'unknown'}, report: {statusCode: status}}}
      if (status !== '200') {
        const texts = record({userMessage: or(text, ''), userMessageSub: or(text, '')})
        return failed({statusCode: status, ...texts({userMessage: user_message, userMessageSub: user_message_sub})})
      }
      const {code, user_message: title, user_message_sub: subtitle} = engineAnswer(content)
      const report = {userMessage: title, userMessageSub: subtitle, statusCode: status, code}
      return {data: {state: stateOf(code, {title, text: subtitle}), report}}
    },
  )
  if (data) {
    tell(data.report)
    return data.state
  }
  const {userMessage: message, userMessageSub, errorMessage, statusCode} = error!
  tell({userMessage: message, userMessageSub, errorMessage, statusCode})
  return {kind: 'running'}
}

/** Only what says so is the end: a code that nobody knows is no success. */
function stateOf(code: string, texts: PaymentTexts): TransferState {
  switch (byCode(engineCodes, code)) {
    case 'ok':
      return {kind: 'paid', receipt: texts}
    case 'nok':
      return {kind: 'refused', refusal: {...texts, reason: 'rejected'}}
    case 'nokBalance':
      return {kind: 'refused', refusal: {...texts, reason: 'noBalance'}}
    default:
      return {kind: 'running'}
  }
}
