/*
 * Runs whole ratings as a user would, from the first star to the result, against a simulated back
 * end. A test picks the answers of the back end, opens the sheet, acts on the page and then checks
 * the result, the requests that were sent and what is left on the screen. The grade decides the
 * path: the made-up survey changes its question, options and follow-up with it.
 */
import {act, screen, waitFor} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {press, star, tick, write} from '@test/person'
import {showPage} from '@test/showPage'
import {closeRoute, navigation, openRoute} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {OrvelToastController} from '@/design/toast'
import {preferences} from '@/platform/preferences'
import {openRatingSheet, showServiceRating} from './openRatingSheet'

const purchase = {codigoTx: 'tx-1', codigoEmpresa: 'TINDRA', tipoOrigen: 'TINDRA', fechaTx: '1767225600000'}
/**
 * Several options are allowed, because one test ticks two; otherwise the second would replace the
 * first.
 */
const config = {purchase, allowSeveralOptions: true}

/** The survey asks what was bad up to grade 5, and what was good above. */
function surveyOf(grade: number) {
  // Grade 3 offers Rapidez and Atención with support, grade 2 swaps Atención for Limpieza, grades
  // 4 and 5 have no follow-up, and grades from 6 ask the other question and lead to the
  // invitation.
  return {
    codigoEmpresa: 'TINDRA',
    tipo: 'TINDRA',
    secciones: [
      {order: '1', tipo: 'ESTRELLA'},
      {
        order: '2',
        tipo: 'OPCIONES',
        titulo: grade > 5 ? '¿Qué fue lo mejor?' : '¿Qué podemos mejorar?',
        opciones: [{texto: 'Rapidez'}, {texto: grade === 2 ? 'Limpieza' : 'Atención'}],
      },
      {order: '3', tipo: 'COMENTARIO', titulo: 'Cuéntanos más'},
    ],
    accion: {id: grade < 4 ? 'SOPORTE' : grade > 5 ? 'REFERIDOS' : 'NONE'},
  }
}

const invitation = {
  referidoId: 'ANA1111',
  urlReferido: 'https://orvel.cl/r',
  mensajeParaCompartir: 'Ven',
  titulo_seccion: '¡Invita y gana!',
  bajada_seccion: 'Comparte',
  url_imagen: 'https://orvel.cl/gift.svg',
}

const refusal = {statusCode: '404'}
/**
 * By default the review is not due (code 0), so even a top grade loads the survey. Tests of the
 * review answer 1 instead.
 */
const answers = {
  evaluacion: ({query}: {query: Record<string, string>}) => surveyOf(Number(query.nota)),
  crea: () => ({codigoRespuesta: 1}),
  fechareview: () => ({codigoRespuesta: 0}),
  parametros: () => ({codigoRespuesta: 1}),
  referidosinput: () => ({status_code: '200', data: invitation}),
}

async function open(given: object = config) {
  // Returned inside an object: an async function that returned the promise itself would make
  // `await open()` wait for the end of the rating.
  let result!: ReturnType<typeof openRatingSheet>
  await act(async () => void (result = openRatingSheet(given as typeof config)))
  return {result}
}

const isTicked = (name: string) => screen.getByRole('checkbox', {name}).getAttribute('aria-checked') === 'true'

// A date left from an earlier test would prevent the review question.
beforeEach(() => preferences.write('dateReview', ''))
afterEach(() => vi.unstubAllGlobals())

test('two payments that end together ask once', async () => {
  showPage()
  // The fake clock also moves on with real time, so waiting code does not stall.
  vi.useFakeTimers({shouldAdvanceTime: true})
  const ratings = [showServiceRating(purchase, pageInFront()), showServiceRating(purchase, pageInFront())]
  await act(() => vi.advanceTimersByTimeAsync(800))
  vi.useRealTimers()
  expect(screen.getAllByText('¿Cómo evaluarías tu experiencia?')).toHaveLength(1)
  await press('Cerrar')
  // The second call gives `undefined` instead of a result, as the question was already being asked
  // for the first.
  expect(await Promise.all(ratings)).toEqual([{status: 'canceled'}, undefined])
})

test('the question waits while another page covers the receipt', async () => {
  showPage()
  vi.useFakeTimers({shouldAdvanceTime: true})
  const rating = showServiceRating(purchase, pageInFront())
  // Opened after the rating has taken its page handle, so the new page covers the one that the
  // question belongs to.
  act(() => openRoute('/'))
  await act(() => vi.advanceTimersByTimeAsync(800))
  vi.useRealTimers()
  // The same 800 ms were enough for the question to appear in the test above; here it comes only
  // after the covering page is closed.
  expect(screen.queryByText('¿Cómo evaluarías tu experiencia?')).toBeNull()
  await act(async () => closeRoute())
  await press('Cerrar')
  expect(await rating).toEqual({status: 'canceled'})
})

test('a top grade may end the rating at once: the grade is sent alone, and the date of the review with it', async () => {
  const asked = backEnd({...answers, fechareview: () => ({codigoRespuesta: 1})})
  showPage()
  const {result} = await open()
  await star(7)
  const given = await result
  expect(given).toMatchObject({status: 'reviewed', score: 7})
  // The result arrives before the outcome of the request is known; `isSaved` tells that
  // separately.
  expect(given?.status === 'reviewed' && (await given.isSaved)).toBe(true)
  await waitFor(() => expect(asked.to('crea')[0]?.body).toMatchObject({nota: 7, opcion: [], comentario: ''}))
  expect(asked.to('parametros')).toHaveLength(1)
  // The review is checked first, so the questions for this grade are not requested.
  expect(asked.to('evaluacion')).toHaveLength(0)
})

test('raising the grade to the top on the page closes the page too, and sends what was written there', async () => {
  const asked = backEnd({...answers, fechareview: () => ({codigoRespuesta: 1})})
  showPage()
  const {result} = await open()
  // Grade 5 is just below the top grades and therefore opens the survey.
  await star(5)
  await screen.findByText('¿Qué podemos mejorar?')
  await write('Rápido')
  await star(6)
  expect(await result).toMatchObject({status: 'reviewed', score: 6})
  // One route is left, so the survey page has gone along with the rating.
  expect(navigation.getRootState()?.routes).toHaveLength(1)
  await waitFor(() => expect(asked.to('crea')[0]?.body).toMatchObject({nota: 6, opcion: [], comentario: 'Rápido'}))
})

test('support is offered once in a rating, and a new grade keeps only the options that it offers, too', async () => {
  backEnd(answers)
  showPage()
  const {result} = await open()
  await star(3)
  await screen.findByText('Llamar a Contact Center')
  await press('Cerrar')
  await tick('Rapidez')
  await tick('Atención')
  // Both grades ask the same question, so Rapidez stays ticked, while Atención is not offered for
  // grade 2 and drops out.
  await star(2)
  await screen.findByRole('checkbox', {name: 'Limpieza'})
  expect(isTicked('Rapidez')).toBe(true)
  // Grade 2 asks for support as well, but this rating has already offered it.
  expect(screen.queryByText('Llamar a Contact Center')).toBeNull()
  await star(6)
  await screen.findByText('¿Qué fue lo mejor?')
  // Rapidez is offered here too, but under a different question, so the tick is removed.
  expect(isTicked('Rapidez')).toBe(false)
  await act(async () => closeRoute())
  expect(await result).toEqual({status: 'canceled'})
})

test('after a failure the survey keeps its answers, and sends them all with the next attempt', async () => {
  let isOnline = false
  const asked = backEnd({...answers, crea: () => (isOnline ? {} : refusal)})
  showPage()
  const {result} = await open()
  await star(6)
  await tick('Rapidez')
  await write('Muy bien!')
  await press('Finalizar')
  await screen.findByText('Tuvimos un problema')
  isOnline = true
  // Returns to the survey without sending anything; the press on Finalizar after it makes the
  // second request.
  await press('Reintentar')
  await press('Finalizar')
  expect(await result).toEqual({status: 'successful', score: 6, action: 'referral'})
  // Index 1 is the second attempt. The comment arrives without the exclamation mark that was
  // typed.
  expect(asked.to('crea')[1]?.body).toMatchObject({nota: 6, opcion: ['Rapidez'], comentario: 'Muy bien'})
  await screen.findByText('¡Invita y gana!')
  await press('Cerrar')
})

test('a user who gives up a rating that cannot be sent reads that it is not saved', async () => {
  backEnd({...answers, crea: () => refusal})
  showPage()
  const rating = showServiceRating(purchase, pageInFront())
  // Grade 4 has no follow-up, so no support sheet gets in the way of the buttons.
  await star(4)
  await press('Finalizar')
  await press('Salir')
  expect((await rating)?.status).toBe('failed')
  // The back end refused the rating, so the message can say plainly that it was not saved.
  expect(OrvelToastController.state).toMatchObject({message: 'No pudimos guardar tu evaluación', type: 'error'})
})

test('questions that could not be loaded can be loaded again; the back gesture does not close the survey', async () => {
  let isOnline = false
  // No survey comes back until `isOnline` is set, which leads to the error page first.
  backEnd({...answers, evaluacion: question => (isOnline ? answers.evaluacion(question) : undefined)})
  showPage()
  const {result} = await open()
  await star(4)
  await screen.findByText('Tuvimos un problema')
  isOnline = true
  await press('Reintentar')
  await screen.findByText('¿Qué podemos mejorar?')
  // The guard takes the gesture because a survey is loaded by now; the page's own back button
  // below still cancels the rating.
  await act(async () => navigation.goBack())
  expect(screen.getByText('¿Qué podemos mejorar?')).toBeTruthy()
  await press('Volver')
  expect(await result).toEqual({status: 'canceled'})
})
