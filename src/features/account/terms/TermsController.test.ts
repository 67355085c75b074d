import {beforeEach, expect, test, vi} from 'vitest'
import {sendSignedPost} from '../../../network/signedPost'
import {userDataState} from '../../../session/appState'
import {validateDevice} from '../../../session/home'
import {emptyUserData} from '../../../session/userData'
import {TermsController} from './TermsController'

vi.mock('../../../design/navigation', () => ({currentPageName: () => '/terminos', openRoutes: () => []}))
vi.mock('../../../network/signedPost', () => ({sendSignedPost: vi.fn()}))
vi.mock('../../../session/home', () => ({validateDevice: vi.fn()}))

const post = vi.mocked(sendSignedPost)
const answer = (hasError: boolean) =>
  post.mockResolvedValueOnce({hasError, statusCode: 200, strResponse: '', jsonResponse: {statusCode: '200'}})

/** The numbers are the back end's: 0 accepted, 1 to announce, 2 told, 3 blocking. */
function withDocuments(...statuses: number[]) {
  userDataState.setCurrentUserData({
    ...emptyUserData(),
    TyCConComentarioLegal: statuses.map((status, index) => ({
      descripcion: `documento ${index}`,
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

test('all boxes at once, or one after the other: only all of them allow accepting', () => {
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

test('accepting names every pending document; being told names the announced ones', async () => {
  const terms = withDocuments(0, 1, 2, 3)
  answer(false)
  await terms.confirmTermsAcceptance()
  expect(post.mock.lastCall?.[1]).toEqual({
    tipo: 'TyCAcepta',
    tycAceptados: [
      {tipo: 'tipo1', version: 2},
      {tipo: 'tipo2', version: 3},
      {tipo: 'tipo3', version: 4},
    ],
  })
  answer(false)
  await terms.closeTermsNotice()
  expect(post.mock.lastCall?.[1]).toEqual({tipo: 'TyCNotifica', tycNotificados: [{tipo: 'tipo1', version: 2}]})
  expect(validateDevice).toHaveBeenCalledTimes(2)
})

test('when the back end has not taken note, the page stays and the boxes can be ticked anew', async () => {
  const terms = withDocuments(3, 3)
  terms.toggleAllTerms()
  answer(true)
  await terms.confirmTermsAcceptance()
  expect(validateDevice).not.toHaveBeenCalled()
  expect(terms.pending.map(({accepted}) => accepted)).toEqual([false, false])
})
