/*
 * Tests how a closed wallet session, reported by the gateway as code 404, reaches the wallet's
 * home and closes the wallet. The first test lets three lists fail and counts the listeners run
 * through backAtHome. The second registers the home's own reload as such a listener, and checks
 * that it neither repeats itself nor closes the wallet under another page. Both share one mocked
 * gateway, whose calls and answers carry over unless they are reset.
 */
import {expect, test, vi} from 'vitest'
import {currentPageName, isOpen} from '@/design/navigation'
import {getBanksByContactPhone} from '../bankAccounts/bankAccountsApi'
import {fetchMessages} from '../charges/messages/messagesApi'
import {reloadWalletHome} from '../home/enterWallet'
import {fetchMovements} from '../movements/movementsApi'
import {backAtHome} from '../WalletStore'
import {leaveClosedWallet} from './leaveClosedWallet'

/**
 * Vitest moves vi.mock calls above the imports, so the function that the mock uses has to be
 * hoisted too.
 */
const gateway = vi.hoisted(() => vi.fn())
vi.mock('@/network/wallet', () => ({walletGatewayRequest: gateway}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pin: '271828'})}))
vi.mock('../home/homePrompts', () => ({}))
vi.mock('../openWallet', () => ({}))
vi.mock('../payment/authoriseWalletPayment', () => ({}))
vi.mock('./leaveClosedWallet', () => ({leaveClosedWallet: vi.fn()}))

const closed = {hasError: true, jsonResponse: {data: {statusCode: '404'}}}

test.each([
  ['404', 3],
  ['500', 0],
])(
  'three lists whose response has the code "%s" make the home check the session %i times',
  async (statusCode, times) => {
    gateway.mockResolvedValue({hasError: true, jsonResponse: {data: {statusCode}}})
    const look = vi.fn()
    const forget = backAtHome.add(look)
    const month = {month: 3, year: 2026}
    const lists = [fetchMovements('1', month), fetchMessages(), getBanksByContactPhone('56911')]
    // A refused response gives undefined for each list, whether or not the code means a closed
    // session.
    expect(await Promise.all(lists)).toEqual([undefined, undefined, undefined])
    expect(look).toHaveBeenCalledTimes(times)
    forget()
  },
)

test.each([
  ['/orvelpay', 1],
  // Another page lies on top of the home, and has to stay open.
  ['/cuentas', 0],
])(
  'a home with a closed session sends one request; with %s in front, the wallet is closed %i times',
  async (page, times) => {
    vi.mocked(isOpen).mockReturnValue(true)
    vi.mocked(currentPageName).mockReturnValue(page)
    // The reset drops the calls counted in the first test, which would break the check for a
    // single request. The delay of 10 ms keeps the request pending for a while, as a network
    // would.
    gateway.mockReset().mockImplementation(() => new Promise(answer => setTimeout(answer, 10, closed)))
    // If the reload's own 404 ran the listeners, it would start itself again and again.
    const forget = backAtHome.add(reloadWalletHome)
    vi.useFakeTimers()
    void reloadWalletHome()
    // Leaves room for many answers of 10 ms, so a repeated request would show up in the count.
    await vi.advanceTimersByTimeAsync(1000)
    vi.useRealTimers()
    forget()
    expect(gateway).toHaveBeenCalledOnce()
    expect(leaveClosedWallet).toHaveBeenCalledTimes(times)
    // Without this, the one call of the first row would still be counted in the second, which
    // expects none.
    vi.mocked(leaveClosedWallet).mockClear()
  },
)
