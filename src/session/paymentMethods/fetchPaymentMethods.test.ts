/*
 * Checks that payment methods and the wallet's state survive sign-outs, failures and responses
 * that arrive out of order. Most tests let a fake back end answer `formadepago`, fetch or refresh,
 * and then read `userDataState` and `walletAccount()`, which the fetch updates. The person is
 * dropped after each test.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {dropPerson, userDataState} from '../appState'
import {isWalletSessionStored} from '../keys/walletSession'
import {fetchPaymentMethods, refreshWalletState} from './fetchPaymentMethods'
import {walletAccount} from './paymentMethods'
import {hasNoPaymentMethod} from './paymentSelection'

// Lets a test decide whether this phone has the wallet's session, without which an "ACTIVA" wallet
// is stored as "INACTIVO".
vi.mock('../keys/walletSession', () => ({isWalletSessionStored: vi.fn()}))

const visa = {CodigoFormaPago: 'v', TipoFormaPago: 'ONECLICK', descripcion_3: 'Visa'}
const wallet = {CodigoFormaPago: 'w', TipoFormaPago: 'BILLETERA', descripcion_3: 'Orvel Pay', descripcion_1: 'ACTIVA'}
const answer = (data: object) => backEnd({formadepago: () => data})

afterEach(() => {
  vi.unstubAllGlobals()
  dropPerson()
})

test('cards that arrive after the sign-out are not stored for the next user', async () => {
  answer({formasDePago: [wallet]})
  let tell: (isStored: boolean) => void
  // Holds the fetch between the back end's response and the storing of its result, so that the
  // sign-out falls exactly there. The later `false` would give "INACTIVO", so "ACTIVA" below shows
  // that nothing was written.
  vi.mocked(isWalletSessionStored).mockReturnValue(new Promise(resolve => (tell = resolve)))
  const fetched = fetchPaymentMethods()
  await vi.waitFor(() => expect(isWalletSessionStored).toHaveBeenCalled())
  dropPerson()
  tell!(false)
  expect(await fetched).toBe(false)
  expect([userDataState.current.formasDePago, walletAccount().state]).toEqual([[], 'ACTIVA'])
})

// A missing list, a null list and a method without its code each make the whole response
// unreadable. Only a readable empty list proves that there are no methods.
test.each([{}, {formasDePago: null}, {formasDePago: [{...visa, CodigoFormaPago: undefined}]}])(
  '%j is a failure: it neither takes cards away nor proves that there are none',
  async data => {
    answer(data)
    expect([await fetchPaymentMethods(), hasNoPaymentMethod()]).toEqual([false, false])
    answer({formasDePago: [visa]})
    await fetchPaymentMethods()
    answer(data)
    expect([await fetchPaymentMethods(), userDataState.current.formasDePago.length]).toEqual([false, 1])
    answer({formasDePago: []})
    expect([await fetchPaymentMethods(), hasNoPaymentMethod()]).toEqual([true, true])
  },
)

test.each([
  ['an older state', {formasDePago: [{...wallet, descripcion_1: 'BLOQUEADA'}]}],
  ['the failure of an older request', undefined],
])('%s does not replace the newer state of the wallet', async (_, late) => {
  vi.mocked(isWalletSessionStored).mockResolvedValue(true)
  // Holds the resolvers in sending order, so that the second request can be answered before the
  // first.
  const responses: ((response: Response) => void)[] = []
  vi.stubGlobal('fetch', () => new Promise(resolve => responses.push(resolve)))
  const states = [refreshWalletState(), refreshWalletState()]
  await vi.waitFor(() => expect(responses).toHaveLength(2))
  const say = (data?: object) => Response.json(data ? {statusCode: '200', data} : {})
  responses[1]!(say({formasDePago: [wallet]}))
  await states[1]
  // The late response carries the lower sequence number and is ignored. That check comes before
  // the one for failure, so a late failure doesn't set the state to "REFRESH" either.
  responses[0]!(say(late))
  await states[0]
  expect([walletAccount().state, userDataState.current.formasDePago.length]).toEqual(['ACTIVA', 1])
})

test('a checkout that opens shares the request of its flow, unless that fails, and the user can always ask again', async () => {
  const asked = answer({formasDePago: [wallet]})
  const flow = fetchPaymentMethods()
  // Sent well within the five seconds in which an opening page reuses the flow's request, hence
  // one request. The plain refresh below always sends its own, which makes two.
  await Promise.all([flow, refreshWalletState({isOpening: true})])
  expect(asked.to('formadepago')).toHaveLength(1)
  await refreshWalletState()
  expect(asked.to('formadepago')).toHaveLength(2)
  // The latest request now fails, so the opening checkout can't reuse it although it is recent,
  // and asks again.
  answer({})
  await fetchPaymentMethods()
  answer({formasDePago: [{...wallet, descripcion_1: 'BLOQUEADA'}]})
  await refreshWalletState({isOpening: true})
  expect(walletAccount().state).toBe('BLOQUEADA')
})
