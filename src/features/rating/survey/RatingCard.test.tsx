/*
 * Exercises the rating card together with the survey, the state and the requests behind it, by
 * pressing what a user would press and checking the page and what reached the back end. The setup
 * gives the session seven grades whose categories differ by grade and company, and turns on the
 * rating case that shows categories. Each test then sets its own answers, renders the small
 * receipt below and taps a star, which starts the flow. Stubs, mocks and session data are global,
 * so they are undone after each test.
 */
import {act, screen, waitFor} from '@testing-library/react'
import {useState} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {press, star, tick, write} from '@test/person'
import {showPage} from '@test/showPage'
import {navigation} from '@/design/navigation'
import {preferences} from '@/platform/preferences'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import {appRemoteSettings} from '@/session/remoteSettings'
import {emptyUserData} from '@/session/userData'
import {displayText} from '@/values/records'
import {RatingCard} from './RatingCard'

// Vitest hoists this call above the imports, so the survey code receives the spy too and the calls
// can be counted.
vi.mock('@/session/home', () => ({leaveService: vi.fn()}))

const purchase = {codigoTx: 'tx-1', codigoEmpresa: 'TINDRA', tipoOrigen: 'TINDRA', fechaTx: 1767225600}

const variant = (codigoEmpresa: string, nombre: string) => ({
  id: 1,
  nombre,
  opciones: [],
  codigoEmpresa,
  tipoOrigen: null,
})
/**
 * Has a variant for TINDRA as well as a general one: the test expects the company's own name,
 * "Atención en tienda".
 */
const attention = {id: 1, empresas: [variant('GENERAL', 'Atención'), variant('TINDRA', 'Atención en tienda')]}
/**
 * Has no variant for TINDRA, so the general name "Rapidez" is expected.
 */
const speed = {id: 2, empresas: [variant('AMBREL', 'Carga rápida'), variant('GENERAL', 'Rapidez')]}
/**
 * Has neither a TINDRA nor a general variant, so "Conector" must not appear at all.
 */
const elsewhere = {id: 3, empresas: [variant('AMBREL', 'Conector')]}

/**
 * Feeds the saved grade back into the card, as that is what switches it from asking to showing.
 * With `pushed` the survey page closes with the grade instead of leaving for home.
 */
function Receipt() {
  const [grade, setGrade] = useState(0)
  return <RatingCard purchase={purchase} grade={grade} mode="pushed" onSkip={() => {}} onRated={setGrade} />
}

beforeEach(async () => {
  await preferences.write('dateReview', '')
  // With another rating case `SurveyState.categories` is empty and there would be nothing to tick.
  appRemoteSettings.ratingCase = 'categoriesCase'
  // Grades 1 to 4 offer three categories and 5 to 7 just one, so that raising the grade takes a
  // ticked category away.
  userDataState.setCurrentUserData({
    ...emptyUserData(),
    evaluaciones: [1, 2, 3, 4, 5, 6, 7].map(nota => ({
      nota,
      descripcion: displayText(''),
      opciones: nota > 4 ? [attention] : [attention, speed, elsewhere],
    })),
  })
})

afterEach(() => {
  vi.unstubAllGlobals()
  // Resets the call count of `leaveService`, which `toHaveBeenCalledOnce` below relies on.
  vi.clearAllMocks()
  userDataState.forget()
  appRemoteSettings.ratingCase = 'defaultCase'
})

test('a purchase is rated from its receipt, which then shows the grade', async () => {
  const asked = backEnd({crea: () => ({codigoRespuesta: 1})})
  showPage(<Receipt />)
  await star(3)
  await tick('Atención en tienda')
  await tick('Rapidez')
  expect(screen.queryByText('Conector')).toBeNull()
  // Categories that the new grade does not offer are not sent.
  await star(5)
  await write('Todo # bien')
  await press('Finalizar')
  // Appears once the survey has closed with its grade and `onRated` has stored it in `Receipt`.
  await screen.findByText('Esta fue tu evaluación')
  expect(screen.getByRole('img', {name: '5 de 7'})).toBeTruthy()
  expect(asked.to('crea').map(({body}) => body)).toEqual([
    {
      codigoTx: 'tx-1',
      codigoEmpresa: 'TINDRA',
      fechaTx: 1767225600,
      nota: 5,
      opcion: ['Atención en tienda'],
      temas: [],
      comentario: 'Todo  bien',
      tipo: 'categories_case',
    },
  ])
})

test('leaving the survey by back leaves neither star nor comment behind', async () => {
  backEnd({})
  showPage(<Receipt />)
  await star(2)
  await write('Frío')
  await act(async () => navigation.goBack())
  // The card clears its tapped star only after the survey's promise has resolved, hence the wait.
  await waitFor(() => expect(screen.getAllByRole('radio', {checked: false})).toHaveLength(7))
  // The second tap builds a new `SurveyState`, whose comment starts empty.
  await star(2)
  expect((await screen.findByRole<HTMLTextAreaElement>('textbox')).value).toBe('')
})

test('a top grade is sent at once when the user may be asked for a review, and the app returns home', async () => {
  const asked = backEnd({fechareview: () => ({codigoRespuesta: 1}), crea: () => ({}), parametros: () => ({})})
  showPage(<Receipt />)
  await star(6)
  await waitFor(() => expect(asked.to('parametros')).toHaveLength(1))
  // No survey was opened on this path, so the rating goes out with the grade alone and without
  // options or comment.
  expect(asked.to('crea')[0]?.body).toMatchObject({nota: 6, opcion: '', comentario: ''})
  // Holds although the card is in `pushed` mode: the path for top grades leaves for home whatever
  // the mode is.
  expect(leaveService).toHaveBeenCalledOnce()
})

// When `send` gives `false`, the page is not closed and the same `SurveyState` lives on, so the
// comment is still there after the message is dismissed.
test('a refused rating leaves the survey open with what was typed', async () => {
  backEnd({crea: () => ({statusCode: '404'})})
  showPage(<Receipt />)
  await star(1)
  await write('Frío')
  await press('Finalizar')
  await press('Entendido')
  expect((await screen.findByRole<HTMLTextAreaElement>('textbox')).value).toBe('Frío')
})
