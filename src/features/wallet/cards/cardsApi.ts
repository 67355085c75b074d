import {log} from '../../../platform/log'
import {map, or, text, whole, type Reader} from '../../../values/records'
import {askWallet, type WalletAnswer} from '../walletApi'
import {
  defaultDigitalIntroduction,
  defaultPhysicalIntroduction,
  readCard,
  readCardSecrets,
  readDigitalIntroduction,
  readPhysicalIntroduction,
  type Card,
  type CardSecrets,
  type DigitalCardIntroduction,
  type PhysicalCardIntroduction,
} from './cardRecords'

export type CardIds = {cuentaId: string; tarjetaId: string}

/** What was asked for, or why it did not come; `notYet` while the issuer is at it. */
export type CardAnswer<Value> =
  | {kind: 'ready'; value: Value; message?: string}
  | {kind: 'notYet'; message: string}
  | {kind: 'refused' | 'unanswered'; code: string; message: string}
  /** The PIN was not given. */
  | {kind: 'cancelled'}

const silent = {showLoading: false, showErrorDialog: false}

function settle<Value>({code, message, data, status}: WalletAnswer, read: (data: unknown) => Value): CardAnswer<Value> {
  if (code === 'no-pin') return {kind: 'cancelled'}
  const unanswered = {kind: 'unanswered', code: String(status), message: ''} as const
  if (!code) return unanswered
  if (code === '201') return {kind: 'notYet', message}
  if (code !== '200') return {kind: 'refused', code, message}
  try {
    return {kind: 'ready', value: read(data), message}
  } catch (error) {
    // The reason names keys, never what stands in them.
    log.error('[cards] unreadable answer: ', error)
    return unanswered
  }
}

/** The card as its issuer knows it now. */
export async function fetchCard({tarjetaId, cuentaId}: CardIds, {showLoading = false} = {}): Promise<CardAnswer<Card>> {
  const options = {showLoading, showErrorDialog: false}
  return settle(await askWallet('gateway_tarjetas_consultar', {tarjetaId, cuentaId}, options), readCard)
}

export const fetchCardSecrets = async ({cuentaId, tarjetaId}: CardIds): Promise<CardAnswer<CardSecrets>> =>
  settle(
    await askWallet('gateway_tarjetas_consultadatossensibles', {tarjetaId, cuentaId}, {showErrorDialog: false}),
    readCardSecrets,
  )

/**
 * Asks for a card to be blocked or released; whether the issuer goes about it, has yet to decide, or nobody knows.
 */
export async function sendCardState(
  {tarjetaId, cuentaId}: CardIds,
  tarjetaEstado: 'BLOQUEADA' | 'ACTIVA',
): Promise<'accepted' | 'refused' | 'undecided' | 'unknown'> {
  const change = {tarjetaId, cuentaId, tarjetaEstado, transaccionOrigen: 'DRAVI'}
  const {code, isCertain} = await askWallet('gateway_tarjetas_modificar', change, silent)
  if (!code) return 'unknown'
  if (code === '200' || code === '201') return 'accepted'
  return !isCertain || code === '404' || code === '500' ? 'refused' : 'undecided'
}

const introductionOf =
  <Introduction>(tarjetaTipo: 'D' | 'F', read: Reader<Introduction>, known: Introduction) =>
  async (cuentaId: string): Promise<Introduction | undefined> => {
    const query = {cuentaId, tarjetaTipo, apiVersion: 'v2'}
    const answer = settle(await askWallet('gateway_tarjetas_consultar', query, {showErrorDialog: false}), read)
    if (answer.kind === 'cancelled') return undefined
    return answer.kind === 'ready' ? answer.value : known
  }

/** These two always bring something to show to who gives their PIN. */
export const fetchDigitalIntroduction = introductionOf<DigitalCardIntroduction>(
  'D',
  readDigitalIntroduction,
  defaultDigitalIntroduction,
)
export const fetchPhysicalIntroduction = introductionOf<PhysicalCardIntroduction>(
  'F',
  readPhysicalIntroduction,
  defaultPhysicalIntroduction,
)

/** The id of a new digital card, which its issuer still has to prepare. */
export async function createDigitalCard(
  cuentaId: string,
  versionTerminosCondiciones: number,
): Promise<{code: string; isAnswered: boolean; tarjetaId?: string}> {
  const request = {tipoTarjeta: 'D', cuentaId, versionTerminosCondiciones}
  const {code, isCertain, data, status} = await askWallet('gateway_tarjetas_asignar', request, silent)
  return {
    code: isCertain ? code : String(status),
    isAnswered: isCertain,
    tarjetaId: code === '200' ? readCardId(data) : undefined,
  }
}

const readCardId = (data: unknown) => or(text, '')(map(data ?? {}).tarjetaId) || undefined

/** Why a card from a store can't be used; 0 where nobody has said. */
export type AssignmentRefusal = {errorCode: number; errorMsg: string; statusCode: string}

const isAssigned = 7

/** Links the card under whose QR code this one stands to the account; nothing when the PIN was not given. */
export async function assignPhysicalCard(
  cuentaId: string,
  QR: string,
  versionTerminosCondiciones: number,
): Promise<{tarjetaId: string} | AssignmentRefusal | undefined> {
  const request = {tipoTarjeta: 'F', cuentaId, QR, versionTerminosCondiciones}
  const answer = await askWallet('gateway_tarjetas_asignar', request, {showErrorDialog: false})
  const {code, innerCode, message, detail = '', data, isCertain} = answer
  if (code === 'no-pin') return undefined
  if (!isCertain) return {errorCode: 0, errorMsg: detail, statusCode: code}
  if (innerCode !== '200') return {errorCode: 0, errorMsg: message, statusCode: innerCode}
  try {
    const {codigoRespuesta, usermessage} = map(data)
    const errorCode = whole(codigoRespuesta)
    if (errorCode === isAssigned) return {tarjetaId: readCardId(data) ?? ''}
    return {errorCode, errorMsg: or(text, '')(usermessage).toLowerCase(), statusCode: innerCode}
  } catch (error) {
    log.error('[assignPhysicalCard] unreadable answer: ', error)
    return {errorCode: 0, errorMsg: '', statusCode: '500'}
  }
}

/** Whether the card takes the new PIN from now on. */
export async function sendCardPin(tarjetaId: string, pin: string): Promise<boolean> {
  const {innerCode} = await askWallet('gateway_tarjetas_modificarpin', {tarjetaId, pin}, silent)
  return innerCode === '200'
}
