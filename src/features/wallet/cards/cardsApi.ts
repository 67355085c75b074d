import {log} from '../../../platform/log'
import {map, or, text, whole, type Reader} from '../../../values/records'
import {getSavedPinOrRequest} from '../../pin'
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
  | {kind: 'notYet' | 'unanswered'; message: string}
  | {kind: 'refused'; code: string; message: string}
  /** The PIN was not given. */
  | {kind: 'cancelled'}

const silent = {showLoading: false, showErrorDialog: false}

function settle<Value>({code, message, data}: WalletAnswer, read: (data: unknown) => Value): CardAnswer<Value> {
  if (!code) return {kind: 'unanswered', message: ''}
  if (code === '201') return {kind: 'notYet', message}
  if (code !== '200') return {kind: 'refused', code, message}
  try {
    return {kind: 'ready', value: read(data), message}
  } catch (error) {
    // The reason names keys, never what stands in them.
    log.error('[cards] unreadable answer: ', error)
    return {kind: 'unanswered', message: ''}
  }
}

/** The card as its issuer knows it now. */
export async function fetchCard({tarjetaId, cuentaId}: CardIds, {showLoading = false} = {}): Promise<CardAnswer<Card>> {
  const {pinStatus, pin} = await getSavedPinOrRequest()
  if (pinStatus !== 'valid') return {kind: 'cancelled'}
  const options = {showLoading, showErrorDialog: false}
  return settle(await askWallet('gateway_tarjetas_consultar', {tarjetaId, cuentaId}, pin, options), readCard)
}

export const fetchCardSecrets = async ({cuentaId, tarjetaId}: CardIds, pin: string): Promise<CardAnswer<CardSecrets>> =>
  settle(
    await askWallet('gateway_tarjetas_consultadatossensibles', {tarjetaId, cuentaId}, pin, {showErrorDialog: false}),
    readCardSecrets,
  )

/**
 * Asks for a card to be blocked or released; whether the issuer goes about it, has yet to decide, or nobody knows.
 */
export async function sendCardState(
  {tarjetaId, cuentaId}: CardIds,
  tarjetaEstado: 'BLOQUEADA' | 'ACTIVA',
  pin: string,
): Promise<'accepted' | 'refused' | 'undecided' | 'unknown'> {
  const change = {tarjetaId, cuentaId, tarjetaEstado, transaccionOrigen: 'DRAVI'}
  const {code, isCertain} = await askWallet('gateway_tarjetas_modificar', change, pin, silent)
  if (!code) return 'unknown'
  if (code === '200' || code === '201') return 'accepted'
  return !isCertain || code === '404' || code === '500' ? 'refused' : 'undecided'
}

const introductionOf =
  <Introduction>(tarjetaTipo: 'D' | 'F', read: Reader<Introduction>, known: Introduction) =>
  async (cuentaId: string, pin: string): Promise<Introduction> => {
    const query = {cuentaId, tarjetaTipo, apiVersion: 'v2'}
    const answer = settle(await askWallet('gateway_tarjetas_consultar', query, pin, {showErrorDialog: false}), read)
    return answer.kind === 'ready' ? answer.value : known
  }

/** These two always bring something to show. */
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
  pin: string,
): Promise<{code: string; tarjetaId?: string}> {
  const request = {tipoTarjeta: 'D', cuentaId, versionTerminosCondiciones}
  const {code, data} = await askWallet('gateway_tarjetas_asignar', request, pin, silent)
  return {code, tarjetaId: code === '200' ? readCardId(data) : undefined}
}

const readCardId = (data: unknown) => or(text, '')(map(data ?? {}).tarjetaId) || undefined

/** Why a card from a store can't be used; 0 where nobody has said. */
export type AssignmentRefusal = {errorCode: number; errorMsg: string; statusCode: string}

const isAssigned = 7

/** Links the card under whose QR code this one stands to the account. */
export async function assignPhysicalCard(
  cuentaId: string,
  QR: string,
  versionTerminosCondiciones: number,
  pin: string,
): Promise<{tarjetaId: string} | AssignmentRefusal> {
  const request = {tipoTarjeta: 'F', cuentaId, QR, versionTerminosCondiciones}
  const {innerCode, message, data} = await askWallet('gateway_tarjetas_asignar', request, pin, {showErrorDialog: false})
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
export async function sendCardPin(tarjetaId: string, cardPin: string, pin: string): Promise<boolean> {
  const {innerCode} = await askWallet('gateway_tarjetas_modificarpin', {tarjetaId, pin: cardPin}, pin, silent)
  return innerCode === '200'
}
