import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {closeRoute} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {returnHome} from '@/session/home'
import {emptyUserData} from '@/session/userData'
import {backEnd} from '@test/backEnd'
import {displayText} from '@/values/records'
import {TermsController} from './TermsController'

vi.mock('@/session/home', () => ({returnHome: vi.fn()}))

/** Statuses of the back end: 0 accepted, 1 to be announced, 2 announced, 3 blocking. */
function withDocuments(...statuses: number[]) {
  userDataState.setCurrentUserData({
    ...emptyUserData(),
    TyCConComentarioLegal: statuses.map((status, index) => ({
      descripcion: displayText(`documento ${index}`),
      tipo: `tipo${index}`,
      version: index + 1,
      status,
      link: '',
      comentarioLegal: null,
    })),
  })
  return new TermsController()
}

beforeEach(() => void vi.clearAllMocks())
afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

test('terms can only be accepted when all boxes are checked, together or one by one', () => {
  const terms = withDocuments(0, 3, 7)
  expect(terms.acceptEnabled).toBe(false)
  terms.toggleAllTerms()
  expect(terms).toMatchObject({acceptEnabled: true, allChecked: true, checklistExpanded: true})
  terms.toggleTermsDocument(terms.pending[0]!)
  expect(terms).toMatchObject({acceptEnabled: false, allChecked: false})
  terms.toggleTermsDocument(terms.pending[0]!)
  expect(terms.acceptEnabled).toBe(true)
})

test('with everything accepted, or without documents, there is nothing to accept', () => {
  expect(withDocuments(0, 0).acceptEnabled).toBe(false)
  userDataState.forget()
  expect(new TermsController().acceptEnabled).toBe(false)
})

test('accepting sends all pending documents, and closing the notice sends the announced ones', async () => {
  const terms = withDocuments(0, 1, 2, 3)
  const asked = backEnd({parametros: () => ({codigoRespuesta: 1})})
  await terms.closeTermsNotice()
  // From now on the menu marks the announced terms as new, too.
  expect(userDataState.termsToShow.map(({type}) => type)).toEqual(['tipo1', 'tipo2'])
  await terms.confirmTermsAcceptance()
  expect(returnHome).toHaveBeenCalledOnce()
  // The terms no longer block the app, even before the record is loaded again.
  expect(userDataState.hasBlockingTerms).toBe(false)
  expect(asked.to('parametros').map(({body}) => body)).toEqual([
    {tipo: 'TyCNotifica', tycNotificados: [{tipo: 'tipo1', version: 2}]},
    {
      tipo: 'TyCAcepta',
      tycAceptados: [
        {tipo: 'tipo1', version: 2},
        {tipo: 'tipo2', version: 3},
        {tipo: 'tipo3', version: 4},
      ],
    },
  ])
})

test('offline the notice closes, and accepting shows that the result is unknown and keeps the check marks', async () => {
  vi.useFakeTimers()
  const terms = withDocuments(3, 3)
  terms.toggleAllTerms()
  backEnd({})
  const ended = terms.confirmTermsAcceptance()
  await vi.advanceTimersByTimeAsync(15_000)
  await ended
  expect(showAlert).toHaveBeenCalledWith(
    expect.objectContaining({message: expect.stringContaining('No pudimos saber si tu aceptación quedó guardada')}),
  )
  expect(returnHome).not.toHaveBeenCalled()
  expect(terms.acceptEnabled).toBe(true)
  await terms.closeTermsNotice()
  expect(closeRoute).toHaveBeenCalledOnce()
})
