import {AppConfig, paths} from '../../../network/endpoints'
import type {Json} from '../../../network/http'
import {sendSignedPost, type SignedPostOptions} from '../../../network/signedPost'
import {log} from '../../../platform/log'
import {date, map, or, readableListOrEmpty, record, text, whole, type Read} from '../../../values/records'

const shareData = record({referidoId: or(text, ''), mensajeParaCompartir: or(text, '')})

const friend = record({
  nombreUsuarioDestino: text,
  apellidoUsuarioDestino: text,
  estado: text,
  mensajeEstado: or(text, ''),
  fechaCreacionCanje: date,
})

const activity = record({
  contadorCanjeados: or(whole, 0),
  contadorPendienteTotales: or(whole, 0),
  canjes: readableListOrEmpty(friend),
})

/** The person's own code, and what they send to their friends. */
export type ReferralShareData = Read<typeof shareData>
/** How far the invited friends have come. */
export type ReferralActivity = Read<typeof activity>

/** Of this channel, whose results lie one level deeper. */
const inner = (answer: Json) => or(map, {} as Record<string, unknown>)(answer.data)

/** Why a code was not taken. */
export type CodeRefusal = {title: string; message: string; reason: string}

function send(tipoTransaccion: string, body: object, options: SignedPostOptions = {}) {
  return sendSignedPost(paths.referrals, {tipoTransaccion, body}, {baseUrl: AppConfig.endpoints.peopleBase, ...options})
}

export async function fetchReferralCode(): Promise<ReferralShareData | undefined> {
  const {hasError, jsonResponse} = await send('REFERIDO_POST', {}, {showLoader: false})
  if (hasError) return undefined
  try {
    return shareData(inner(jsonResponse).data)
  } catch (error) {
    log.error('[getReferralCode] error: ', error)
    return undefined
  }
}

/** Nothing when it could not be had. */
export async function fetchReferralActivity({tellsFailure = true} = {}): Promise<ReferralActivity | undefined> {
  const options = {showLoader: false, checkStatus: tellsFailure}
  const {hasError, jsonResponse} = await send('INFORMACIONORIGEN_GET', {}, options)
  try {
    const {statusCode, data} = inner(jsonResponse)
    return hasError || statusCode !== '200' ? undefined : activity(data)
  } catch (error) {
    log.error('[getReferralCode] error: ', error)
    return undefined
  }
}

const refusalTexts = record({
  tituloError: or(text, '¡Houston! algo pasó'),
  bajadaError: or(text, 'Tuvimos un error en el sistema, porfavor \ninténtalo más tarde'),
})

/** "failed" when the person has been told already, by the call's own dialog. */
export async function postReferralCode(referidoId: string): Promise<'taken' | 'failed' | CodeRefusal> {
  const {hasError, jsonResponse} = await send('CANJE_POST', {referidoId})
  if (hasError) return 'failed'
  const answer = inner(jsonResponse)
  if (answer.statusCode === '200') return 'taken'
  const {tituloError: title, bajadaError: message} = answer.dataError
    ? refusalTexts(answer.dataError)
    : {tituloError: 'Tuvimos un problema', bajadaError: 'Por favor vuelve a intentarlo más tarde'}
  return {title, message, reason: answer.statusCode === '500' ? '500' : message}
}
