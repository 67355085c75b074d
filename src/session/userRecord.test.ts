import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showMessage} from '@/design/dialogs'
import {currentPageName, returnToRoute} from '@/design/navigation'
import {signedJsonPost, type ApiResponse} from '@/network/apiClient'
import {DeviceBloc} from '@/platform/device'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {userDataState} from './appState'
import {openFreshHome} from './home'
import {inboxState} from './inbox/inbox'
import {refreshCampaigns} from './refreshCampaigns'
import {emptyUserData, readUserData, type LegalTerm} from './userData'
import {awaitUserRecord, fetchUserRecord, recallUser} from './userRecord'

vi.mock('@/design/navigation', () => ({returnToRoute: vi.fn(), currentPageName: vi.fn(() => '/ingreso')}))
vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('@/platform/services/sinks', () => ({sendToSink: vi.fn(async () => {})}))

const post = vi.mocked(signedJsonPost)
const record = (nombre = 'Ana', more: object = {}) => ({
  ...emptyUserData(),
  usuario: {nombre, rut: '156428175', estadoBilletera: 0},
  ...more,
})
const coupon = {
  cuponId: 'C1',
  FechaExpiracion: '2099-12-31 23:59:59',
  Estado: 'VIGENTE',
  CodigoQrCupon: 'QR1',
  TituloCupon: 'Café',
}
const answer = (data?: object) =>
  ({hasError: false, statusCode: 200, jsonResponse: {statusCode: '200', data} as object}) as ApiResponse
const noLine = {hasError: true, statusCode: 0} as ApiResponse
/** Holds responses back until the test sends them. */
function heldBack() {
  const answers: ((data: object) => void)[] = []
  post.mockImplementation(() => new Promise(resolve => answers.push(data => resolve(answer(data)))))
  return answers
}

beforeEach(() => void vi.mocked(showMessage).mockResolvedValue(undefined))
afterEach(() => {
  vi.resetAllMocks()
  userDataState.forget()
  inboxState.forget()
})

test('an older response undoes neither a newer one nor changes that were made after its request', async () => {
  const answers = heldBack()
  const atStart = fetchUserRecord()
  const afterSaving = fetchUserRecord()
  userDataState.setPoints(700)
  answers[1]!(record('Anita'))
  await afterSaving
  expect(userDataState.current).toMatchObject({usuario: {nombre: 'Anita'}, saldoPuntosOrvel: 700})
  answers[0]!(record('Ana'))
  expect(await atStart).toBe('taken')
  expect(userDataState.current.usuario.nombre).toBe('Anita')

  const later = fetchUserRecord()
  answers[2]!(record('Anita', {saldoPuntosOrvel: 50}))
  await later
  expect(userDataState.current.saldoPuntosOrvel).toBe(50)
})

test('a coupon that was just won stays when an older response comes last', async () => {
  const answers = heldBack()
  const before = refreshCampaigns()
  const after = refreshCampaigns()
  answers[1]!({cupones: [coupon]})
  await after
  answers[0]!({cupones: []})
  await before
  expect(userDataState.current).toMatchObject({cupones: [{cuponId: 'C1'}], cuponesVigentes: 1})
})

test('one unreadable banner, promotion or message does not affect the others', async () => {
  const promotion = {IdPromocion: 1}
  const mensajes = {buzon: [{idMensaje: 'm1', buzon: {prioridad: 'alta'}}], estado: 'none'}
  post.mockResolvedValue(answer(record('Ana', {promociones: [promotion], mensajes})))
  expect(await fetchUserRecord()).toBe('taken')
  expect(userDataState.current).toMatchObject({usuario: {nombre: 'Ana'}, promociones: []})
})

test('checked boxes stay checked when the record arrives, unless the document has another version', async () => {
  const term = (tipo: string, version = 1, status = 3) => ({tipo, version, status, link: ''}) as LegalTerm
  const terms = (...TyCConComentarioLegal: LegalTerm[]) => record('Ana', {TyCConComentarioLegal})
  userDataState.setCurrentUserData(readUserData(terms(term('app'), term('privacy'), term('partner', 1, 0))))
  for (const document of userDataState.legalTerms) document.accepted = true
  post.mockResolvedValue(answer(terms(term('app'), term('privacy', 2), term('partner'))))
  await fetchUserRecord()
  expect(userDataState.legalTerms.map(({accepted}) => accepted)).toEqual([true, false, false])
})

test('stored figures keep the name of their month in the next one, until new ones arrive', async () => {
  vi.useFakeTimers({now: new Date(2026, 11, 20)})
  DeviceBloc.deviceData = {idEquipo: 'D1'} as typeof DeviceBloc.deviceData
  post.mockResolvedValue(answer({...record(), mesTarjetas: undefined}))
  await fetchUserRecord()
  await vi.runAllTimersAsync()
  vi.setSystemTime(new Date(2027, 2, 1))
  userDataState.forget()
  await recallUser()
  expect(userDataState.current.mesTarjetas).toBe(11)
  await fetchUserRecord()
  expect(userDataState.current.mesTarjetas).toBe(2)
  DeviceBloc.deviceData = undefined
  vi.useRealTimers()
})

test('without a known user, a response without a record does not open home', async () => {
  post.mockResolvedValue(answer())
  expect(await openFreshHome()).toBe(false)
  expect(vi.mocked(showMessage).mock.calls[0]![0].message).not.toContain('conexión')
  expect(returnToRoute).not.toHaveBeenCalled()
})

test('offline the button of the message tries again, and closing it leaves the page open', async () => {
  post.mockResolvedValue(noLine)
  vi.mocked(showMessage).mockResolvedValueOnce('primary')
  expect(await openFreshHome()).toBe(false)
  expect(post).toHaveBeenCalledTimes(2)

  // At the start there is no page below the message.
  vi.mocked(currentPageName).mockReturnValueOnce('/')
  expect(await openFreshHome()).toBe(false)
  expect(post).toHaveBeenCalledTimes(4)
})

test('phones with a failing back end ask less and less often, once for all callers, and at once when the user returns', async () => {
  vi.useFakeTimers()
  post.mockResolvedValue({hasError: true, statusCode: 503, jsonResponse: {}} as ApiResponse)
  const callers = [awaitUserRecord(), awaitUserRecord(), awaitUserRecord()]
  await vi.advanceTimersByTimeAsync(600_000)
  expect(post.mock.calls.length).toBeLessThan(50)
  const failed = post.mock.calls.length
  await afterLifecycleChange.run('paused')
  await vi.advanceTimersByTimeAsync(600_000)
  expect(post).toHaveBeenCalledTimes(failed)
  post.mockResolvedValue(answer(record()))
  await afterLifecycleChange.run('resumed')
  expect(await Promise.all(callers)).toEqual(['taken', 'taken', 'taken'])
  expect(post).toHaveBeenCalledTimes(failed + 1)
  vi.useRealTimers()
})
