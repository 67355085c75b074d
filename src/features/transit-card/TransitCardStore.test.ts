/*
 * Tests the store of transit cards together with the code that changes it: registering a card and
 * changing the nightly top-up. The requests are mocked, so a test first sets what the next loads
 * answer, then loads or acts, and finally reads the store's selection and top-ups. The order of
 * these steps matters, because the store only learns of new data through a load. Several tests let
 * responses arrive late, in the wrong order or not at all.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {openRoute, returnToRoute} from '@/design/navigation'
import {dropUser} from '@/session/perUser'
import {applyAutoTopUpChange} from './automatic/applyAutoTopUpChange'
import {registerCard} from './cards/registerCard'
import {guestCard, transitCards} from './TransitCardStore'
import {createZezCard, getZezCardTopUps, getZezUserData, updateAutoTopUp} from './zezApi'
import {changeAutoTopUp} from './zezChanges'
import {showZezError} from './ZezErrorPage'
import {zezUserData} from './zezRecords'

vi.mock('./zezApi', () => ({
  createZezCard: vi.fn(),
  getZezUserData: vi.fn(),
  getZezCardTopUps: vi.fn(),
  updateAutoTopUp: vi.fn(),
  zezComplaint: () => 'No existe',
}))
vi.mock('./ZezErrorPage', () => ({showZezError: vi.fn()}))

const [mine, mothers] = [guestCard('1', 'Mía'), guestCard('2', 'Mamá')]

/**
 * Sets the answer of the following requests but loads nothing, so the store shows these cards only
 * after its next load.
 */
function keep(...tarjetas: (typeof mine)[]) {
  const data = {tarjetas, promociones: [], tyc: {tycZez: '', tycALT: ''}, status_zez: {}}
  vi.mocked(getZezUserData).mockResolvedValue({kind: 'answer', data})
}

afterEach(() => {
  // The store belongs to the user, so dropping the user keeps cards and selection out of the next
  // test.
  dropUser()
  vi.clearAllMocks()
})

const told = {tarjetaId: '1', montoALT: 5000, idFormaPago: 'visa'}

// Missing or unreadable parts must not cost the user the cards that can be read, so the third
// column counts cards only.
test.each([
  ['no cards', {tarjetas: undefined}, 0],
  ['a top-up without its date', {tarjetas: [{...told, cargas: [{transaccionId: 'a'}]}]}, 1],
  ['a promotion that can’t be read', {tarjetas: [told], promociones: [{}]}, 1],
])('a user’s data with %s are shown', (_, data, count) => {
  expect(zezUserData({tyc: {}, ...data}).tarjetas).toHaveLength(count)
})

// Without `tarjetas`, the data above still count as an empty list because they contain `tyc`. Data
// with neither, or a card with nothing but an alias, must throw, or a broken response would look
// like an account without cards.
test.each([{}, {tyc: {}, tarjetas: [{alias: 'Mía'}]}])('%j does not mean that there are no cards', data => {
  expect(() => zezUserData(data)).toThrow(/expected/)
})

test('a card whose record lacks the nightly top-up proves no change', async () => {
  const data = (isALT?: boolean) =>
    ({kind: 'answer', data: zezUserData({tarjetas: [{...told, isALT}], tyc: {}})}) as const
  vi.mocked(updateAutoTopUp).mockResolvedValue({kind: 'refused', message: 'No', code: '500', details: {}})
  for (const [isNow, kind] of [
    [undefined, 'lost'],
    [true, 'answer'],
  ] as const) {
    // The once-answer is served first although it is chained last: `refresh` sees the top-up off,
    // and later loads see `isNow`. As the update is refused, only the reloaded record can prove
    // the change: `true` does, while `undefined` leaves the result 'lost'.
    vi.mocked(getZezUserData).mockResolvedValue(data(isNow)).mockResolvedValueOnce(data(false))
    await transitCards().refresh()
    const payment = {idFormaPago: 'visa', tipoFormaPago: 'ONECLICK'}
    expect((await changeAutoTopUp('1', 5000, payment)).kind).toBe(kind)
  }
})

test('top-ups that can’t be read in the card’s record are loaded separately', async () => {
  const topUp = {transaccionId: 'a', montoRecarga: 1740, transaccionFechaUtc: 1, tipoRecarga: 'RA'}
  // The empty entry can't be read as a top-up, so the card's top-ups count as unknown, not as
  // none. With a known empty list, `older` would answer 'none' without a request.
  const data = zezUserData({tarjetas: [{...told, cargas: [{}]}], tyc: {}})
  vi.mocked(getZezUserData).mockResolvedValue({kind: 'answer', data})
  vi.mocked(getZezCardTopUps).mockResolvedValue({kind: 'answer', data: [topUp]})
  const store = transitCards()
  await store.account.load()
  await store.older.load()
  expect(store.topUps).toEqual([topUp])
})

test('the selected card stays selected when the user returns to the list, unless it was not saved', async () => {
  keep(mine, mothers)
  const store = transitCards()
  await store.account.load()
  store.select(mothers)
  await store.comeBack()
  expect(store.selectedCard).toEqual(mothers)

  // This card isn't in the list, so `selectAmong` falls back to the first card there.
  store.select(guestCard('3', 'De paso'))
  await store.comeBack()
  expect(store.selectedCard).toEqual(mine)
})

test('the selected card shows its latest top-ups, even if an older response arrives last', async () => {
  const answers: ((answer: unknown) => void)[] = []
  // Collects the resolvers in the order of the requests, so that the test can answer the second
  // request before the first.
  vi.mocked(getZezUserData).mockImplementation(() => new Promise(resolve => answers.push(resolve as () => void)))
  const {account} = transitCards()
  const loads = [account.load(), account.load()]
  const topUp = {transaccionId: 'a', montoRecarga: 1740, transaccionFechaUtc: 1, tipoRecarga: 'RA'}
  const data = (cargas: object[]) => ({tarjetas: [{...mine, cargas}], promociones: [], tyc: undefined})
  answers[1]!({kind: 'answer', data: data([topUp])})
  await loads[1]
  // The first request answers last and without top-ups. If `account` accepted it, the top-up shown
  // above would vanish.
  answers[0]!({kind: 'answer', data: data([])})
  await loads[0]
  expect(transitCards().topUps).toEqual([topUp])
})

test('a reload keeps the older top-ups that the user has loaded, and adds the new ones', async () => {
  // The index serves as the date, so 'a' has 0 and 'd' has 3: a higher number is a newer top-up.
  const [oldest, older, old, latest] = ['a', 'b', 'c', 'd'].map((transaccionId, transaccionFechaUtc) => ({
    transaccionId,
    transaccionFechaUtc,
    montoRecarga: 1740,
    tipoRecarga: 'RA',
  }))
  const store = transitCards()
  keep({...mine, cargas: [old!, older!]})
  await store.account.load()
  vi.mocked(getZezCardTopUps).mockImplementation(async () => {
    // The list is loaded again before the older ones arrive.
    keep({...mine, cargas: [old!, older!]})
    // This reload ends with 'b' as before, so `fetchOlder` still finds its last top-up in place
    // and appends 'a'. The store then holds c, b, a.
    await store.account.load()
    return {kind: 'answer', data: [oldest!]}
  })
  await store.older.load()
  // The new list is d, c. `selectAmong` finds its last entry, 'c', at place 0 of c, b, a and keeps
  // what follows, so the result is d, c, b, a without a duplicate.
  keep({...mine, cargas: [latest!, old!]})
  await store.account.load()
  expect(store.topUps).toEqual([latest, old, older, oldest])
})

test('the reminder to activate a top-up follows the latest one, also before the list contains it', async () => {
  const store = transitCards()
  const now = Date.now()
  // An hour more than the 24 during which a top-up counts as recent.
  const nextDay = now + 25 * 3600_000
  keep(mine)
  await store.account.load()
  expect(store.isActivationDue(now)).toBe(false)
  // Notes the payment at the current time, since the card's own list is still empty. It is
  // therefore due now, but no longer after 25 hours.
  store.reloadTopUps(mine)
  expect([store.isActivationDue(now), store.isActivationDue(nextDay)]).toEqual([true, false])
  keep({
    ...mine,
    cargas: [{transaccionId: 'a', transaccionFechaUtc: nextDay / 1000, montoRecarga: 1740, tipoRecarga: 'RA'}],
  })
  await store.account.load()
  expect(store.isActivationDue(nextDay)).toBe(true)
})

test('a new card can be topped up before the new list of cards has loaded', async () => {
  keep()
  await transitCards().account.load()
  vi.useFakeTimers()
  vi.mocked(createZezCard).mockResolvedValue({kind: 'answer', data: true})
  // This request never answers, so the amount page can only open with a card made from the number
  // and alias entered.
  vi.mocked(getZezUserData).mockReturnValue(new Promise(() => {}))
  // Not awaited, because the fake clock has to advance before the registration can go on.
  void registerCard({number: '1', alias: 'Mía', isKept: true, isAutomatic: false})
  await vi.advanceTimersByTimeAsync(2000)
  vi.useRealTimers()
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/zez/monto', {isAutomatic: false, card: mine})
  expect(transitCards().selectedCard).toEqual(mine)
})

test('a top-up for a card that was deleted on another phone is not offered for another card', async () => {
  keep(mine, mothers)
  await transitCards().account.load()
  const refused = {kind: 'refused', message: 'No existe', code: '400', details: {}} as const
  vi.mocked(updateAutoTopUp).mockResolvedValue(refused)
  const change = () => applyAutoTopUpChange(mine, 5000, {idFormaPago: 'visa', tipoFormaPago: 'ONECLICK'})
  // The card is still in the reloaded list, so the refusal shows an error and leaves the user on
  // the page.
  expect(await change()).toBe(false)
  expect(returnToRoute).not.toHaveBeenCalled()

  // Now the reloaded list lacks the card. Besides the second error, the user has to return to the
  // cards, or the page would go on with a card that no longer exists.
  keep(mothers)
  expect(await change()).toBe(false)
  expect(showZezError).toHaveBeenCalledTimes(2)
  expect(returnToRoute).toHaveBeenCalledExactlyOnceWith('/zez')
})
