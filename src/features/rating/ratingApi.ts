import {makeChange, tellUnmade} from '@/network/change'
import {AppConfig, paths} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askOperation, askPath, done, resultOf, isAcceptedOrNoCode} from '@/network/operation'
import {byCode, RatingActionType, RatingCaseType, RatingSectionWidgetType, type RatingType} from '@/values/enumerations'
import {list, or, orUnreadable, record, text, textOrEmpty, whole, type Read, type Reader} from '@/values/records'

/** A purchase that the user can rate. */
export type RatedPurchase = {
  codigoTx: string
  codigoEmpresa: string
  /** The line of business, such as "COMBUSTIBLE_ASISTIDO". */
  tipoOrigen: string
  /** The time of the purchase as its back end writes it. */
  fechaTx: number | string
}

const code: Reader<string> = (value, at) => orUnreadable(text, '')(value, at).trim()
const questionType: Reader<RatingSectionWidgetType> = (value, at) =>
  byCode(RatingSectionWidgetType, code(value, at), 'unknown')
const followUp: Reader<RatingActionType> = (value, at) => byCode(RatingActionType, code(value, at), 'none')

const ratingOption = record({texto: text, imagen: textOrEmpty})
const ratingQuestion = record({
  order: or(text, ''),
  tipo: questionType,
  titulo: textOrEmpty,
  texto: textOrEmpty,
  opciones: or(list(ratingOption), []),
  textoComentario: textOrEmpty,
})
const ratingSurvey = record({
  secciones: or(list(ratingQuestion), []),
  accion: orUnreadable(record({id: followUp}), {id: 'none' as const}),
})

export type RatingOption = Read<typeof ratingOption>
export type RatingQuestion = Read<typeof ratingQuestion>
export type RatingSurvey = {questions: RatingQuestion[]; action: RatingActionType}

/** The responses of the rating service may lack `statusCode`: then the HTTP status counts. */
const mayLackCode = true

/** Fetches the questions that belong to a grade; `undefined` after a failure. */
export async function getRatingSurvey({codigoEmpresa, tipoOrigen}: RatedPurchase, grade: number) {
  const query = {codigoEmpresa, tipo: tipoOrigen, nota: String(grade)}
  const path = `telefono/telefono/personas/evaluacion?${new URLSearchParams(query)}`
  // The signature covers the query as a JSON object, although it is sent in the URL.
  const answer = await askPath(path, query, readSurvey, {
    method: 'GET',
    baseUrl: AppConfig.endpoints.ratingBase,
    mayLackCode,
  })
  return resultOf(answer)
}

function readSurvey(data: unknown): RatingSurvey {
  const {secciones, accion} = ratingSurvey(data)
  // Sorted as texts, with "10" before "2", because that is how the back end numbers its sections.
  const questions = secciones.sort((one, other) => (one.order < other.order ? -1 : Number(one.order > other.order)))
  return {questions, action: accion.id}
}

type Answers = {grade: number; options?: string[]; topics?: string[]; comment?: string}

/** Idempotent: the last rating of a purchase counts. */
const send = (body: Json, showLoader: boolean) =>
  makeChange(
    () => askPath(paths.createRating, body, done, {baseUrl: AppConfig.endpoints.loyaltyBase, mayLackCode}),
    'again',
    {showLoader},
  )

export function sendRating(purchase: RatedPurchase, ratingCase: RatingType, answers: Answers) {
  const {options = [], comment = ''} = answers
  const body = {
    ...gradeOf(purchase, answers),
    opcion: options,
    comentario: comment,
    tipo: RatingCaseType[ratingCase],
    tipoOrigen: purchase.tipoOrigen,
  }
  return send(body, false)
}

export const ratingUnknown = {
  whether: 'tu evaluación se guardó',
  next: 'Envíala otra vez: solo cuenta la última.',
}

/**
 * Sends a rating from a receipt's survey, with a loader. Returns `false` when it was not saved, after telling the user
 * why.
 */
export async function sendReceiptRating(purchase: RatedPurchase, ratingCase: RatingType, answers: Answers) {
  const {options = '', topics = [], comment = ''} = answers
  const body = {
    ...gradeOf(purchase, answers),
    opcion: options,
    temas: topics,
    comentario: comment,
    tipo: RatingCaseType[ratingCase],
  }
  const answer = await send(body, true)
  if (answer.kind === 'answer') return true
  await tellUnmade(answer, {
    message: 'No pudimos guardar tu evaluación. Inténtalo de nuevo.',
    ...ratingUnknown,
  })
  return false
}

const gradeOf = ({codigoTx, codigoEmpresa, fechaTx}: RatedPurchase, {grade}: Answers) => ({
  codigoTx,
  codigoEmpresa,
  fechaTx: /^\s*[+-]?\d+\s*$/.test(String(fechaTx)) ? Number(fechaTx) : 0,
  nota: grade,
})

const readReviewAnswer = (data: unknown) => record({codigoRespuesta: whole})(data).codigoRespuesta

/** Returns `undefined` without a usable response. */
export const postReviewDate = async (fechaReview: string) =>
  resultOf(await askPath(paths.parameters, {tipo: 'inAppReview', fechaReview}, readReviewAnswer, {mayLackCode}))

/** Returns 1 when the user may be asked for a review of the app. */
export const getReviewDate = async () =>
  resultOf(await askPath(paths.reviewDate, {}, readReviewAnswer, {method: 'GET', mayLackCode}))

const invitation = record({
  mensajeParaCompartir: text,
  titulo_seccion: text,
  bajada_seccion: textOrEmpty,
  url_imagen: textOrEmpty,
})

export type ReferralShareData = Read<typeof invitation>

/** Fetches the message with which the user can invite friends. */
export const fetchReferralShareData = async () =>
  resultOf(
    await askOperation(paths.referrals, 'REFERIDO_POST', {}, result => invitation(result), {
      mayLackCode,
      accepts: isAcceptedOrNoCode,
    }),
  )
