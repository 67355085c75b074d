/*
 * Plays blocking, unblocking, reloading and page changes through the real `CardHome`, while the
 * API, the PIN, the dialogs and the wallet are mocked. `sendCardState` sets the response to a
 * change, and `fetchCard` supplies what the issuer tells afterwards, to a reload as well as to the
 * polling. Queued replies are used up in the order of these requests, so a test depends on which
 * of them comes first. Expectations compare the page, read by `shown`, with the wallet tile, read
 * by `onTile`.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {currentPageName} from '@/design/navigation'
import {notMade} from '@/network/change'
import type {Answer} from '@/network/operation'
import {dropUser} from '@/session/perUser'
import {wallet} from '../WalletStore'
import {showCardBlockingDelay, showCardStateProblem} from './cardDialogs'
import {cardHome} from './CardHome'
import {readCard} from './cardRecords'
import {cardSecrets} from './cardSecrets'
import {fetchCard, fetchCardSecrets, sendCardState, type IssuedCard} from './cardsApi'

const valid = {pinStatus: 'valid', pin: '271828'} as const
const {askedAnew} = vi.hoisted(() => ({askedAnew: vi.fn()}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => valid, requestPinFromUser: askedAnew}))
// Returns the same store each time, because `stateOf` trusts the last known state only while
// `wallet().home` is the identical object. A new `home` for each call would make the tiles fall
// back to the wallet's own state.
vi.mock('../WalletStore', () => {
  const store = {home: {}, refreshQuietly: vi.fn()}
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
const other = readCard({tarjetaId: 'dos', cuentaId: '7', codigoTipoTarjeta: 'F', tarjetaEstado: 'ACTIVA'})
const told = (state: string): Answer<IssuedCard> => ({kind: 'answer', data: {card: card(state), message: ''}})
/**
 * An answer without a card means that the issuer is still working, unlike `unanswered`, which says
 * nothing about the card.
 */
const notYet: Answer<IssuedCard> = {kind: 'answer', data: {message: ''}}
const unanswered: Answer<IssuedCard> = {kind: 'lost', status: 408}
const accepted = {kind: 'answer', data: 'accepted'} as const
const undecided = {kind: 'answer', data: 'undecided'} as const
/**
 * The state on the card's page, and whether it is shown over the face.
 */
const shown = () => [cardHome().card?.tarjetaEstado, cardHome().showsState]
/**
 * The wallet's data says "ACTIVA" here, so another result can only come from what `CardHome`
 * remembers.
 */
const onTile = () => cardHome().stateOf({tarjetaId: 'uno', tarjetaEstadoOrvel: 'ACTIVA'} as never)

beforeEach(() => {
  vi.useFakeTimers()
  askedAnew.mockResolvedValue(valid)
  vi.mocked(currentPageName).mockReturnValue('/orvelpay/tarjetas/digital')
  vi.mocked(sendCardState).mockResolvedValue(accepted)
  // Each test starts on the page of the active card "uno", which also makes it the last opened one
  // of its kind.
  cardHome().setCard(card('ACTIVA'))
})
afterEach(() => {
  vi.useRealTimers()
  vi.resetAllMocks()
  // Known states and running polls belong to the user's `CardHome` and must not reach the next
  // test.
  dropUser()
})

test('a card is shown as blocked once its issuer has blocked it, and unblocked only with the PIN', async () => {
  vi.mocked(fetchCard).mockResolvedValueOnce(notYet).mockResolvedValueOnce(told('BLOQUEADA'))
  await cardHome().toggleBlock()
  expect([...shown(), onTile()]).toEqual(['BLOQUEANDO', true, 'BLOQUEANDO'])
  await vi.advanceTimersByTimeAsync(1000)
  expect(shown()).toEqual(['BLOQUEADA', true])
  expect(askedAnew).not.toHaveBeenCalled()

  // A cancelled PIN ends the change before the page is set to "ACTIVANDO", so nothing has to be
  // restored.
  askedAnew.mockResolvedValueOnce({pinStatus: 'cancel', pin: ''})
  await cardHome().toggleBlock()
  expect(shown()).toEqual(['BLOQUEADA', true])

  vi.mocked(fetchCard).mockResolvedValueOnce(told('ACTIVA'))
  await cardHome().toggleBlock()
  // The first request after unblocking goes out at once and brings "ACTIVA", which starts the 3000
  // ms until the state is hidden. At 2900 ms it is still shown, at 3100 ms it is gone.
  await vi.advanceTimersByTimeAsync(2900)
  expect(shown()).toEqual(['ACTIVA', true])
  await vi.advanceTimersByTimeAsync(200)
  expect(shown()).toEqual(['ACTIVA', false])
})

// Each row has the response to blocking, the answer to loading the card afterwards, the expected
// page, and how many times the user is told of a problem.
test.each([
  ['refused', notMade, unanswered, ['ACTIVA', false], 1],
  // Meanwhile the back office has blocked the card.
  ['refused', notMade, told('BLOQUEADA_DURO'), ['BLOQUEADA_DURO', true], 1],
  ['not decided yet', undecided, unanswered, ['BLOQUEANDO', true], 0],
  // A user who has lost the card must not believe that it is blocked.
  ['without a response', {kind: 'lost'}, unanswered, ['ACTIVA', false], 1],
  ['not sent, because the PIN is missing', {...notMade, isCancelled: true}, unanswered, ['ACTIVA', false], 0],
] as const)(
  'after blocking that is %s, the page shows the real state',
  async (_, answer, now, expected, complaints) => {
    vi.mocked(sendCardState).mockResolvedValue(answer)
    vi.mocked(fetchCard).mockResolvedValue(now)
    await cardHome().toggleBlock()
    // `toggleBlock` does not await the reload that it starts, so its result needs this extra turn.
    await vi.advanceTimersByTimeAsync(0)
    expect(shown()).toEqual(expected)
    expect(showCardStateProblem).toHaveBeenCalledTimes(complaints)
  },
)

test('after a lost response to blocking, the page is marked as out of date until the card is loaded', async () => {
  vi.mocked(sendCardState).mockResolvedValue({kind: 'lost'})
  vi.mocked(fetchCard).mockResolvedValueOnce(unanswered)
  const {answeredAt} = cardHome().shown
  // Lets the clock move on, so that a newly taken time would differ from the `answeredAt` that has
  // to be restored.
  await vi.advanceTimersByTimeAsync(60_000)
  await cardHome().toggleBlock()
  await vi.advanceTimersByTimeAsync(0)
  expect([...shown(), cardHome().shown.hasFailed]).toEqual(['ACTIVA', false, true])
  expect(cardHome().shown.answeredAt).toEqual(answeredAt)

  // The first reply goes to `load`, which then derives "BLOQUEANDO" from "ACTIVA" and starts
  // polling. The second goes to the first poll, 1000 ms later.
  vi.mocked(fetchCard).mockResolvedValueOnce(notYet).mockResolvedValueOnce(told('BLOQUEADA'))
  await cardHome().shown.load()
  expect([...shown(), cardHome().shown.hasFailed]).toEqual(['BLOQUEANDO', true, false])
  await vi.advanceTimersByTimeAsync(1000)
  expect([...shown(), onTile()]).toEqual(['BLOQUEADA', true, 'BLOQUEADA'])
})

test('a card that is shown as blocked can be unblocked before the response to blocking arrives', async () => {
  let answerBlock: (answer: typeof accepted) => void = () => {}
  // Keeps the response to blocking open, while the later request to unblock gets the accepted
  // answer from `beforeEach`.
  vi.mocked(sendCardState).mockReturnValueOnce(new Promise(resolve => (answerBlock = resolve)))
  vi.mocked(fetchCard).mockResolvedValueOnce(told('BLOQUEADA')).mockResolvedValue(notYet)
  void cardHome().toggleBlock()
  await vi.advanceTimersByTimeAsync(0)
  await cardHome().shown.load()
  expect(shown()).toEqual(['BLOQUEADA', true])

  // A double tap asks for the PIN once.
  void cardHome().toggleBlock()
  void cardHome().toggleBlock()
  await vi.advanceTimersByTimeAsync(0)
  expect(askedAnew).toHaveBeenCalledOnce()
  expect(vi.mocked(sendCardState).mock.lastCall?.[1]).toBe('ACTIVA')
  // The late response finds the card at "ACTIVANDO", so it counts as overtaken. If it were
  // followed all the same, a new poll would ask at once and raise this number.
  const looks = vi.mocked(fetchCard).mock.calls.length
  answerBlock(accepted)
  await vi.advanceTimersByTimeAsync(0)
  expect([...shown(), vi.mocked(fetchCard).mock.calls.length]).toEqual(['ACTIVANDO', true, looks])
})

test('a card can be unblocked while the PIN for the other one is still asked for', async () => {
  cardHome().setCard(card('BLOQUEADA'))
  // This PIN request never ends. The lock against double taps is kept by card id, so it must hold
  // back "uno" only.
  askedAnew.mockReturnValueOnce(new Promise(() => {}))
  void cardHome().toggleBlock()
  cardHome().setCard({...other, tarjetaEstado: 'BLOQUEADA'})
  void cardHome().toggleBlock()
  await vi.advanceTimersByTimeAsync(0)
  expect(sendCardState).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({tarjetaId: 'dos'}), 'ACTIVA')
})

test('lost responses do not end the wait for an unblocked card', async () => {
  cardHome().setCard(card('BLOQUEADA'))
  // The queued lost replies are used before the lasting one, although that is set first: requests
  // at 0 and 1 seconds are lost, and the one at 2 seconds brings "ACTIVA".
  vi.mocked(fetchCard)
    .mockResolvedValue(told('ACTIVA'))
    .mockResolvedValueOnce(unanswered)
    .mockResolvedValueOnce(unanswered)
  await cardHome().toggleBlock()
  await vi.advanceTimersByTimeAsync(1000)
  expect([cardHome().card?.tarjetaEstado, onTile()]).toEqual(['ACTIVANDO', 'ACTIVANDO'])
  await vi.advanceTimersByTimeAsync(1000)
  expect([cardHome().card?.tarjetaEstado, onTile()]).toEqual(['ACTIVA', 'ACTIVA'])
  expect(showCardStateProblem).not.toHaveBeenCalled()
})

test.each([notYet, unanswered])(
  'an issuer that does not finish ($kind) is asked fifteen times, and as often again if the user waits longer',
  async answer => {
    vi.mocked(fetchCard).mockResolvedValue(answer)
    // Only the first question is answered with yes. It starts a second round of fifteen requests,
    // and the second question then ends the wait: 2 × 15 = 30.
    vi.mocked(showCardBlockingDelay).mockResolvedValueOnce(true)
    await cardHome().toggleBlock()
    await vi.advanceTimersByTimeAsync(60_000)
    expect(fetchCard).toHaveBeenCalledTimes(30)
    expect(showCardBlockingDelay).toHaveBeenCalledTimes(2)
  },
)

test('a user on another page gets no message about a card that takes long', async () => {
  vi.mocked(fetchCard).mockResolvedValue(notYet)
  await cardHome().toggleBlock()
  // The page is checked when the polling gives up, not when it starts, so leaving in between is
  // enough to prevent the message.
  vi.mocked(currentPageName).mockReturnValue('/transaction_history')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(fetchCard).toHaveBeenCalledTimes(15)
  expect(showCardBlockingDelay).not.toHaveBeenCalled()
})

test('after the page of the other card, this card is shown again', async () => {
  cardHome().setCard(other)
  vi.mocked(fetchCard).mockResolvedValueOnce(told('BLOQUEADA'))
  cardHome().comeBackTo('D')
  expect(cardHome().card?.tarjetaId).toBe('uno')
  await vi.advanceTimersByTimeAsync(0)
  expect(shown()).toEqual(['BLOQUEADA', true])
  // A card of this kind is already on the page, so the second call returns early and loads
  // nothing.
  cardHome().comeBackTo('D')
  expect(fetchCard).toHaveBeenCalledOnce()
})

test('a blocked card is not shown as active when the user comes back to it offline', async () => {
  // The poll gets the one real answer; the reload on coming back gets none.
  vi.mocked(fetchCard).mockResolvedValueOnce(told('BLOQUEADA')).mockResolvedValue(unanswered)
  await cardHome().toggleBlock()
  await vi.advanceTimersByTimeAsync(0)
  expect(shown()).toEqual(['BLOQUEADA', true])
  const {answeredAt} = cardHome().shown
  await vi.advanceTimersByTimeAsync(60_000)
  cardHome().setCard(other)
  cardHome().comeBackTo('D')
  await vi.advanceTimersByTimeAsync(0)
  expect([...shown(), onTile()]).toEqual(['BLOQUEADA', true, 'BLOQUEADA'])
  // The card comes back with the time of its last answer, so a failed reload does not make old
  // data look new.
  expect([cardHome().shown.hasFailed, cardHome().shown.answeredAt]).toEqual([true, answeredAt])
})

test('a card whose data are refused because the back office has blocked it is shown as blocked', async () => {
  // A refusal makes `showData` load the card again, which is how the block becomes visible.
  vi.mocked(fetchCardSecrets).mockResolvedValue(notMade)
  vi.mocked(fetchCard).mockResolvedValue(told('BLOQUEADA_DURO'))
  await cardHome().showData()
  await vi.advanceTimersByTimeAsync(0)
  expect(shown()).toEqual(['BLOQUEADA_DURO', true])
})

test('the result of a change does not replace another card on the page, and neither does a card’s data', async () => {
  vi.mocked(fetchCard).mockResolvedValueOnce(notYet).mockResolvedValueOnce(told('BLOQUEADA'))
  await cardHome().toggleBlock()
  // The poll for "uno" goes on. Its result updates what is known of that card, but `settle` leaves
  // the page alone because the ids differ.
  cardHome().setCard(card('ACTIVA', 'dos'))
  await vi.advanceTimersByTimeAsync(1000)
  expect(cardHome().card).toMatchObject({tarjetaId: 'dos', tarjetaEstado: 'ACTIVA'})

  let tell: (answer: Awaited<ReturnType<typeof fetchCardSecrets>>) => void = () => {}
  vi.mocked(fetchCardSecrets).mockReturnValue(new Promise(resolve => (tell = resolve)))
  const asked = cardHome().showData()
  // Lets the PIN step pass, so the page changes to another card while the secret data is on its
  // way.
  await vi.advanceTimersByTimeAsync(0)
  cardHome().setCard(card('ACTIVA'))
  tell({kind: 'answer', data: {pan: '5196080012344821', tarjetaFechaExpiracion: '2903', tarjetaCvv: '123'}})
  await asked
  expect(cardSecrets().areHidden).toBe(true)
  expect(wallet().refreshQuietly).toHaveBeenCalled()
})
