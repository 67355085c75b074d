/*
 * Checks where the choice of the PIN opens once a card is ready, depending on the pages that are
 * open. Navigation, the wallet, the events and the requests are mocked, while `CardAssignment` and
 * its polling run as they are. Each case sets the open pages, resumes a card and reads the last
 * navigation call.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {openRoute, openRoutes, replaceScreen} from '@/design/navigation'
import {dropUser} from '@/session/perUser'
import {fetchCard} from '../cardsApi'
import {cardAssignment} from './CardAssignment'

vi.mock('@/design/navigation', () => ({
  currentPageName: vi.fn(),
  openRoute: vi.fn(),
  openRoutes: vi.fn(),
  replaceRoute: vi.fn(),
  replaceScreen: vi.fn(),
}))
vi.mock('../../WalletStore', () => ({wallet: () => ({refreshQuietly: async () => 'ready'})}))
vi.mock('../cardEvents', () => ({logCardView: vi.fn(), logNamedControl: vi.fn()}))
vi.mock('../cardsApi', () => ({assignPhysicalCard: vi.fn(), fetchCard: vi.fn()}))
vi.mock('../ownCards', () => ({findNewCard: vi.fn()}))

afterEach(() => {
  vi.clearAllMocks()
  dropUser()
})

/** Returns the parameters of the page that was opened last. */
const parametersOf = (open: typeof openRoute | typeof replaceScreen) =>
  (vi.mocked(open).mock.lastCall as unknown[] | undefined)?.at(-1)

test.each([
  ['opens in place of the waiting page', ['/orvelpay', '/orvelpay/tarjetas/activar'], replaceScreen, 'first'],
  ['waits below another page', ['/orvelpay/tarjetas/activar', '/coupons'], replaceScreen, 'setUp'],
  ['opens over the wallet’s home', ['/hq', '/orvelpay'], openRoute, 'first'],
])('when the card is ready, the choice of its PIN %s', async (_, names, open, purpose) => {
  vi.mocked(openRoutes).mockReturnValue(names.map(name => ({name, key: name})) as never)
  // An empty card is enough, because the poll only tests that one is there.
  vi.mocked(fetchCard).mockResolvedValue({kind: 'answer', data: {card: {} as never, message: ''}})
  cardAssignment().resume({cuentaId: '7', tarjetaId: 'uno'})
  // The poll answers later, so this has to retry. In the `openRoute` case the last argument is at
  // first the path of the waiting page, which doesn't match.
  await vi.waitFor(() => expect(parametersOf(open)).toMatchObject({purpose}))
})
