/*
 * Checks when opening a card may lead to the offer of a new one and when it must end in a dialog.
 * Navigation, page loading and dialogs are mocked, while the functions under test read a plain
 * object as the wallet's store, whose account each test sets.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {showCardErrorDialog, showNoWallet} from './cardDialogs'
import {openDigitalCard, openPhysicalCard, openPhysicalCardPinChange} from './entries'

type Account = {cuentaId: string; tarjetas?: unknown}
/**
 * Vitest moves `vi.mock` calls to the top of the file, so an object used by their factories has to
 * be hoisted as well.
 */
const store = vi.hoisted(() => ({homeData: {}, personalAccount: undefined as Account | undefined}))
vi.mock('../WalletStore', () => ({wallet: () => store}))
vi.mock('@/features/pin', () => ({}))
vi.mock('@/features/webview', () => ({}))
vi.mock('@/design/loading/fetchOnPage', () => ({fetchOnPage: vi.fn(async () => ({answer: {}}))}))
vi.mock('./cardDialogs', () => ({showCardErrorDialog: vi.fn(), showNoWallet: vi.fn()}))
vi.mock('./digital/CardActivation', () => ({}))
vi.mock('./physical/CardAssignment', () => ({}))

beforeEach(() => void vi.clearAllMocks())

test.each([openDigitalCard, openPhysicalCard, openPhysicalCardPinChange])(
  '%o offers a new card to a user without one, but not when cards are missing or unreadable in the response',
  async open => {
    // A missing list and a list with an unreadable entry each cause one error dialog, hence two
    // calls. Only the empty list proves that there is no card.
    for (const tarjetas of [undefined, [undefined]]) {
      store.personalAccount = {cuentaId: '7', tarjetas}
      await open()
    }
    expect(showCardErrorDialog).toHaveBeenCalledTimes(2)
    expect(openRoute).not.toHaveBeenCalled()
    store.personalAccount = {cuentaId: '7', tarjetas: []}
    await open()
    expect(openRoute).toHaveBeenCalledOnce()
  },
)

test('only loaded wallet data can show that the user has no account', async () => {
  store.personalAccount = undefined
  // Applies to the first opening only. The second gets the default answer again, which counts as
  // loaded data.
  vi.mocked(fetchOnPage).mockResolvedValueOnce({answer: false})
  await openDigitalCard()
  expect(showCardErrorDialog).toHaveBeenCalledOnce()
  expect(showNoWallet).not.toHaveBeenCalled()
  await openDigitalCard()
  expect(showNoWallet).toHaveBeenCalledOnce()
})
