import {AppConfig, paths} from '../../network/endpoints'
import {parseObject, type Json, type Method} from '../../network/http'
import {sendSignedPost} from '../../network/signedPost'
import {signedExchange} from '../../network/signature'
import {log} from '../../platform/log'
import {
  byCode,
  RatingActionType,
  RatingCaseType,
  RatingSectionWidgetType,
  type RatingType,
} from '../../values/enumerations'
import {listOrEmpty, map, or, record, text, whole, type Read, type Reader} from '../../values/records'

/** A purchase that somebody can rate. */
export type RatedPurchase = {
  codigoTx: string
  codigoEmpresa: string
  /** The line of business, such as "COMBUSTIBLE_ASISTIDO". */
  tipoOrigen: string
  /** When it took place, as the purchase's own back end counts. */
  fechaTx: number | string
}

const code = (value: unknown, at?: string) => or(text, '')(value, at).trim()
const questionType: Reader<RatingSectionWidgetType> = (value, at) =>
  byCode(RatingSectionWidgetType, code(value, at), 'unknown')
const followUp: Reader<RatingActionType> = (value, at) => byCode(RatingActionType, code(value, at), 'none')

const ratingOption = record({texto: or(text, ''), imagen: or(text, '')})
const ratingQuestion = record({
  order: or(text, ''),
  tipo: questionType,
  titulo: or(text, ''),
  texto: or(text, ''),
  cantidad: or(whole, 0),
  nota: or(whole, 0),
  opciones: listOrEmpty(ratingOption),
  textoComentario: or(text, ''),
})
const ratingSurvey = record({
  codigoEmpresa: text,
  tipo: text,
  secciones: listOrEmpty(ratingQuestion),
  accion: or(record({id: followUp, tiempo_dias: or(whole, 0)}), {id: 'none' as const}),
})

export type RatingOption = Read<typeof ratingOption>
export type RatingQuestion = Read<typeof ratingQuestion>
export type RatingSurvey = {questions: RatingQuestion[]; action: RatingActionType}

/** What to ask somebody who has given this grade. */
export function getRatingSurvey({codigoEmpresa, tipoOrigen}: RatedPurchase, grade: number) {
  const url = `${AppConfig.endpoints.ratingBase}telefono/telefono/personas/evaluacion`
  const query = {codigoEmpresa, tipo: tipoOrigen, nota: String(grade)}
  return ask('Error obtaining rating flow data', 'GET', url, query, (data): RatingSurvey => {
    const {secciones, accion} = ratingSurvey(data)
    // "10" comes before "2": the back end numbers its sections as texts.
    const questions = secciones.sort((one, other) => (one.order < other.order ? -1 : Number(one.order > other.order)))
    return {questions, action: accion.id}
  })
}

type Answers = {grade: number; options?: string[]; topics?: string[]; comment?: string}

export function sendRating(purchase: RatedPurchase, ratingCase: RatingType, answers: Answers) {
  const {options = [], comment = ''} = answers
  const body = {
    ...gradeOf(purchase, answers),
    opcion: options,
    comentario: comment,
    tipo: RatingCaseType[ratingCase],
    tipoOrigen: purchase.tipoOrigen,
  }
  const url = AppConfig.endpoints.loyaltyBase + paths.createRating
  return ask('Error sending rating', 'POST', url, body, () => true)
}

/** The same from a receipt's own survey: it covers the screen, and tells the person when it fails. */
export async function sendReceiptRating(purchase: RatedPurchase, ratingCase: RatingType, answers: Answers) {
  const {options = '', topics = [], comment = ''} = answers
  const body = {
    ...gradeOf(purchase, answers),
    opcion: options,
    temas: topics,
    comentario: comment,
    tipo: RatingCaseType[ratingCase],
  }
  const {hasError} = await sendSignedPost(paths.createRating, body, {baseUrl: AppConfig.endpoints.loyaltyBase})
  return !hasError
}

const gradeOf = ({codigoTx, codigoEmpresa, fechaTx}: RatedPurchase, {grade}: Answers) => ({
  codigoTx,
  codigoEmpresa,
  fechaTx: /^\s*[+-]?\d+\s*$/.test(String(fechaTx)) ? Number(fechaTx) : 0,
  nota: grade,
})

const buildReviewDateBody = (seconds: string) => ({tipo: 'inAppReview', fechaReview: seconds})

const reviewComplaint = 'Error sending request to in-app review service'
export const readReviewAnswer = (data: unknown) => record({codigoRespuesta: whole})(data).codigoRespuesta

export const postReviewDate = (seconds: string) =>
  ask(reviewComplaint, 'POST', people(paths.parameters), buildReviewDateBody(seconds), readReviewAnswer)

/** 1 when the person may be asked for a review of the app. */
export const getReviewDate = () => ask(reviewComplaint, 'GET', people(paths.reviewDate), {}, readReviewAnswer)

const invitation = record({
  referidoId: text,
  urlReferido: text,
  mensajeParaCompartir: text,
  titulo_seccion: text,
  bajada_seccion: text,
  url_imagen: text,
})

export type ReferralShareData = Read<typeof invitation>

/** What the person may send to friends. */
export function fetchReferralShareData() {
  const body = {tipoTransaccion: 'REFERIDO_POST', body: {}}
  return ask('Error obtaining referral data', 'POST', people(paths.referrals), body, data => invitation(map(data).data))
}

const people = (path: string) => AppConfig.endpoints.peopleBase + path

/** A signed call without overlay or dialog. Gives nothing when anything goes wrong. */
async function ask<T>(
  complaint: string,
  method: Method,
  url: string,
  content: Json,
  read: (data: unknown) => T,
): Promise<T | undefined> {
  try {
    const fullUrl = method === 'GET' ? withQuery(url, content) : url
    const answer = await signedExchange({url: fullUrl, method, body: content, timeout: 30})
    if (!answer) return undefined
    const json = parseObject(answer.text)
    const statusCode = or(text, String(answer.status))(json.statusCode)
    if (statusCode === '200' && 'data' in json) return read(json.data)
    log.error(`${complaint}: `, statusCode)
  } catch (error) {
    log.error(`${complaint}: `, error)
  }
  return undefined
}

function withQuery(url: string, content: Json) {
  const query = Object.entries(content).map(([key, value]) => `${key}=${encodeURIComponent(String(value))}`)
  return query.length ? `${url}?${query.join('&')}` : url
}
