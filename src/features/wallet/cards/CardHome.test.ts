import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {currentPageName} from '../../../design/navigation'
import {dropUser} from '../../../session/perUser'
import {wallet} from '../WalletStore'
import {showCardBlockingDelay, showCardStateProblem} from './cardDialogs'
import {cardHome} from './CardHome'
import {readCard} from './cardRecords'
import {cardSecrets} from './cardSecrets'
import {fetchCard, fetchCardSecrets, sendCardState, type CardAnswer} from './cardsApi'
import type {Card} from './cardRecords'

const valid = {pinStatus: 'valid', pin: '271828'} as const
const {askedAnew} = vi.hoisted(() => ({askedAnew: vi.fn()}))
vi.mock('../../pin', () => ({getSavedPinOrRequest: async () => valid, requestPinFromUser: askedAnew}))
vi.mock('../WalletStore', () => {
  const store = {home: {}, refresh: vi.fn(async () => 'ready')}
  return {wallet: () => store}
})
vi.mock('./cardDialogs', () => ({
  showCardBlockingDelay: vi.fn(async () => false),
  showCardStateProblem: vi.fn(async () => {}),
  showCardDataUnavailableDialog: vi.fn(async () => {}),
}))
vi.mock('./cardsApi', () => ({fetchCard: vi.fn(), fetchCardSecrets: vi.fn(), sendCardState: vi.fn()}))

const card = (tarjetaEstado: string, tarjetaId = 'uno') =>
  readCard({tarjetaId, cuentaId: '7', codigoTipoTarjeta: 'D', tarjetaEstado})
const told = (state: string): CardAnswer<Card> => ({kind: 'ready', value: card(state)})
const notYet: CardAnswer<Card> = {kind: 'notYet', message: ''}
const unanswered: CardAnswer<Card> = {kind: 'unanswered', code: '408', message: ''}
const shown = () => [cardHome().card?.tarjetaEstado, cardHome().showsState]
const onTile = () => cardHome().stateOf({tarjetaId: 'uno', tarjetaEstadoOrvel: 'ACTIVA'} as never)

beforeEach(() => {
  vi.useFakeTimers()
  askedAnew.mockResolvedValue(valid)
  vi.mocked(currentPageName).mockReturnValue('/orvelpay/tarjetas/digital')
  vi.mocked(sendCardState).mockResolvedValue('accepted')
  cardHome().setCard(card('ACTIVA'))
})
afterEach(() => {
  vi.useRealTimers()
  vi.resetAllMocks()
  dropUser()
})

test('a card is shown as blocked once its issuer says so, and released only with the PIN', async () => {
  vi.mocked(fetchCard).mockResolvedValueOnce(notYet).mockResolvedValueOnce(told('BLOQUEADA'))
  await cardHome().toggleBlock()
  expect([...shown(), onTile()]).toEqual(['BLOQUEANDO', true, 'BLOQUEANDO'])
  await vi.advanceTimersByTimeAsync(1000)
  expect(shown()).toEqual(['BLOQUEADA', true])
  expect(askedAnew).not.toHaveBeenCalled()

  askedAnew.mockResolvedValueOnce({pinStatus: 'cancel', pin: ''})
  await cardHome().toggleBlock()
  expect(shown()).toEqual(['BLOQUEADA', true])

  vi.mocked(fetchCard).mockResolvedValueOnce(told('ACTIVA'))
  await cardHome().toggleBlock()
  await vi.advanceTimersByTimeAsync(2900)
  expect(shown()).toEqual(['ACTIVA', true])
  await vi.advanceTimersByTimeAsync(200)
  expect(shown()).toEqual(['ACTIVA', false])
})

test.each([
  ['refused', unanswered, ['ACTIVA', false], 1],
  // By the back office, while the page stood open.
  ['refused', told('BLOQUEADA_DURO'), ['BLOQUEADA_DURO', true], 1],
  ['undecided', undefined, ['BLOQUEANDO', true], 0],
  ['unknown', told('ACTIVA'), ['ACTIVA', false], 1],
  // Only the answer was lost.
  ['unknown', told('BLOQUEADA'), ['BLOQUEADA', true], 0],
] as const)('a block whose answer is "%s" shows what is so', async (answer, now, expected, complaints) => {
  vi.mocked(sendCardState).mockResolvedValue(answer)
  if (now) vi.mocked(fetchCard).mockResolvedValue(now)
  await cardHome().toggleBlock()
  await vi.advanceTimersByTimeAsync(0)
  expect(shown()).toEqual(expected)
  expect(showCardStateProblem).toHaveBeenCalledTimes(complaints)
})

test.each([
  ['a block', 'ACTIVA', 'accepted', 'BLOQUEADA', 0],
  ['a release whose answer was lost too', 'BLOQUEADA', 'unknown', 'ACTIVA', 0],
  ['a release that never arrived', 'BLOQUEADA', 'unknown', 'BLOQUEADA', 1],
] as const)('lost looks at the card do not end the wait for %s', async (_, before, answer, after, complaints) => {
  cardHome().setCard(card(before))
  vi.mocked(sendCardState).mockResolvedValue(answer)
  vi.mocked(fetchCard)
    .mockResolvedValue(told(after))
    .mockResolvedValueOnce(unanswered)
    .mockResolvedValueOnce(unanswered)
  await cardHome().toggleBlock()
  await vi.advanceTimersByTimeAsync(1000)
  const onTheWay = before === 'ACTIVA' ? 'BLOQUEANDO' : 'ACTIVANDO'
  expect([cardHome().card?.tarjetaEstado, onTile()]).toEqual([onTheWay, onTheWay])
  expect(showCardStateProblem).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1000)
  expect([cardHome().card?.tarjetaEstado, onTile()]).toEqual([after, after])
  expect(showCardStateProblem).toHaveBeenCalledTimes(complaints)
})

test.each([notYet, unanswered])(
  'an issuer that does not come to an end ($kind) is asked fifteen times, and as often again by who waits on',
  async answer => {
    vi.mocked(fetchCard).mockResolvedValue(answer)
    vi.mocked(showCardBlockingDelay).mockResolvedValueOnce(true)
    await cardHome().toggleBlock()
    await vi.advanceTimersByTimeAsync(60_000)
    expect(fetchCard).toHaveBeenCalledTimes(30)
    expect(showCardBlockingDelay).toHaveBeenCalledTimes(2)
  },
)

test('who has gone on to something else is not called back to a card that takes long', async () => {
  vi.mocked(fetchCard).mockResolvedValue(notYet)
  await cardHome().toggleBlock()
  vi.mocked(currentPageName).mockReturnValue('/transaction_history')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(fetchCard).toHaveBeenCalledTimes(15)
  expect(showCardBlockingDelay).not.toHaveBeenCalled()
})

test('the end of a change does not replace another card, nor does its data appear there', async () => {
  vi.mocked(fetchCard).mockResolvedValueOnce(notYet).mockResolvedValueOnce(told('BLOQUEADA'))
  await cardHome().toggleBlock()
  cardHome().setCard(card('ACTIVA', 'dos'))
  await vi.advanceTimersByTimeAsync(1000)
  expect(cardHome().card).toMatchObject({tarjetaId: 'dos', tarjetaEstado: 'ACTIVA'})

  let tell: (answer: Awaited<ReturnType<typeof fetchCardSecrets>>) => void = () => {}
  vi.mocked(fetchCardSecrets).mockReturnValue(new Promise(resolve => (tell = resolve)))
  const asked = cardHome().showData()
  await vi.advanceTimersByTimeAsync(0)
  cardHome().setCard(card('ACTIVA'))
  tell({kind: 'ready', value: {pan: '5196080012344821', tarjetaFechaExpiracion: '2903', tarjetaCvv: '123'}})
  await asked
  expect(cardSecrets().areHidden).toBe(true)
  expect(wallet().refresh).toHaveBeenCalled()
})
