/*
 * Runs whole bill payments against a simulated payment engine, from the checkout to the result
 * page. The tests set how the engine answers, `pay` runs a payment under fake timers and returns
 * the outcomes shown, and the engine's records tell which orders were really stored. What matters
 * most is that a bill is never ordered twice while its first order may still succeed. The engine
 * keeps its state within a test, so that a second payment meets the orders of the first.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {pageInFront} from '@/design/pageHandle'
import {signedJsonPost} from '@/network/apiClient'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {tellEarlierIsPaid} from '@/session/payments/paymentMessages'
import {userDataState} from '@/session/appState'
import {dropUser} from '@/session/perUser'
import {bills} from '../BillsStore'
import {returnToBillPaymentHome} from '../openBillPayment'
import {accountAt, noFees} from '../testAccounts'
import type {UserAccount} from '../UserAccount'
import {CheckoutStore} from './CheckoutStore'
import {payAccounts} from './payBills'

vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('@/features/wallet', () => ({}))
vi.mock('@/features/payments', () => ({authoriseEach: async () => []}))
vi.mock('../openBillPayment', () => ({returnToBillPaymentHome: vi.fn()}))
vi.mock('../progress', () => ({showProgress: () => ({close: () => {}})}))

type Pago = {transaccion_id: string; debtId: string; convenio_id: string; monto: number}

/**
 * A payment engine that stores its orders. `says` contains the result by company, `lost` the calls whose response is
 * lost.
 */
const engine = {
  says: {} as Record<string, string>,
  neverArrive: 0,
  lost: [] as string[],
  known: [] as Pago[],
  calls: [] as string[],
}

beforeEach(() => {
  vi.useFakeTimers()
  Object.assign(engine, {says: {}, neverArrive: 0, lost: [], known: [], calls: []})
  vi.mocked(signedJsonPost).mockImplementation((_request, _path, call) => {
    const {tipoTransaccion, body} = call as {tipoTransaccion: string; body: {pagos?: Pago[]}}
    // Shortens the name to its middle part, such as `inicio` or `transaccion`. Calls without this
    // prefix, such as the query of debts, keep their full name.
    const name = tipoTransaccion.replace(/motorpagocuentas_(\w+)_\w+/, '$1')
    const {pagos = []} = body
    engine.calls.push(`${name} ${pagos.length}`)
    // The counter goes down only for `inicio`, as `&&` stops before it for other calls. With 1,
    // the first order is dropped and the second one is stored.
    const isDropped = name === 'inicio' && engine.neverArrive-- > 0
    if (name === 'inicio' && !isDropped) engine.known.push(...pagos)
    // Finds stored orders by id, so a query for an order that was dropped finds nothing and is
    // answered with the code 404.
    const known = pagos.flatMap(({transaccion_id: id}) => engine.known.find(pago => pago.transaccion_id === id) ?? [])
    const data = known.map(({transaccion_id, convenio_id, monto}) => ({
      code: engine.says[convenio_id] ?? 'OK',
      user_message: '',
      transaccion_id,
      body_voucher: {
        comercio: convenio_id,
        alias: '',
        id_cuenta: '',
        id_transaccion: transaccion_id,
        metodo_pago: 'Visa 1',
        fecha_transaccion: 1,
        monto,
      },
    }))
    // A lost response does not undo the order, which was stored above. Names in `lost` are used up
    // from the front, and only when the call matches, so they must stand in the order of the
    // calls. Requests without `pagos`, such as the query of debts, fail too.
    const isLost = isDropped || !body.pagos || (engine.lost[0] === name && !!engine.lost.shift())
    return Promise.resolve({
      hasError: isLost,
      statusCode: isLost ? -1 : 200,
      jsonResponse: {statusCode: '200', data: data.length ? {status_code: '200', data} : {status_code: '404'}},
    } as never)
  })
})
afterEach(() => {
  vi.useRealTimers()
  dropUser()
  vi.clearAllMocks()
})

function checkoutOf(...accounts: UserAccount[]) {
  bills().fees = noFees
  const visa = {kind: 'oneclick', code: 'visa', name: 'Visa'} as PaymentMethod
  userDataState.setPaymentMethods([visa])
  return new CheckoutStore(accounts)
}

async function pay(...accounts: UserAccount[]) {
  // Forgets the result pages of earlier payments in the same test, because the first recorded call
  // is read below.
  vi.mocked(pageInFront().replaceAndNotify).mockClear()
  const end = payAccounts(checkoutOf(...accounts))
  // The timers must run before `end` is awaited: the payment waits for fake timers, which do not
  // advance by themselves.
  await vi.runAllTimersAsync()
  await end
  const [call] = vi.mocked(pageInFront().replaceAndNotify).mock.calls as unknown as [
    object,
    string,
    {results: {outcome: string}[]},
  ][]
  // Is `undefined` when no result page was shown.
  return call?.[2].results.map(({outcome}) => outcome)
}

test('one request pays all bills, another one queries them, and each bill has its own result', async () => {
  // `luz` is not listed and gets the default `OK`. `QUIZAS` is neither a success nor a refusal, so
  // that bill must be shown as still in process.
  engine.says = {gas: 'NOK', red: 'QUIZAS'}
  const accounts = [accountAt('luz'), accountAt('gas'), accountAt('red')]
  bills().savedAccounts.set(accounts)
  // Copies are paid, as in the real checkout, so the check of `isToPay` below proves that the
  // outcome reaches the saved accounts.
  expect(await pay(...accounts.map(account => account.copy()))).toEqual(['ok', 'nok', 'processing'])
  expect(engine.calls.slice(0, 2)).toEqual(['inicio 3', 'transaccion 3'])
  // The page below offers only the refused one again.
  expect(accounts.map(({isToPay}) => isToPay)).toEqual([false, true, false])
})

test('a bill that may have been paid is only queried under its first id, also when it is paid together with others', async () => {
  // The order is stored, but its response and those of the next 99 queries are lost, so the app
  // can't know how it ended.
  engine.lost = ['inicio', ...Array<string>(99).fill('transaccion')]
  expect(await pay(accountAt('luz'))).toEqual(['processing'])
  engine.lost = []
  expect(await pay(accountAt('gas'), accountAt('luz'))).toEqual(['ok', 'ok'])
  // Keyed by id, an order that is repeated under its first id counts once. A second order for
  // `luz` under a new id would show up as another entry.
  const ids = new Map(engine.known.map(({transaccion_id, convenio_id}) => [transaccion_id, convenio_id]))
  expect([...ids.values()]).toEqual(['luz', 'gas'])
})

test('an order that never arrived is sent again unchanged; one that may still arrive is not reported as unpaid', async () => {
  engine.neverArrive = 1
  expect(await pay(accountAt('luz'))).toEqual(['ok'])
  // Now no order ever arrives. The app can't rule out that one still will, so it says `processing`
  // although the engine has stored nothing for `gas`.
  engine.neverArrive = 99
  expect(await pay(accountAt('gas'))).toEqual(['processing'])
  expect(engine.known.map(({convenio_id}) => convenio_id)).toEqual(['luz'])
})

test('a user who follows a link while they authorise the payment stays there: the result replaces the checkout', async () => {
  const checkoutPage = pageInFront()
  const end = payAccounts(checkoutOf(accountAt('luz')))
  // `payAccounts` has already taken its page, since it does so before it first waits. From here on
  // another page is in front.
  vi.mocked(pageInFront).mockReturnValue({} as never)
  await vi.runAllTimersAsync()
  await end
  // Restored by hand, because `clearAllMocks` in `afterEach` is not relied on to bring back this
  // return value.
  vi.mocked(pageInFront).mockReturnValue(checkoutPage)
  expect(checkoutPage.replaceAndNotify).toHaveBeenCalledOnce()
})

test('a user whom a link has led to their accounts meanwhile sees there what is still owed', async () => {
  const luz = accountAt('luz')
  bills().savedAccounts.set([luz])
  // Holds for one call, the one in which `payAccounts` takes its page. As that page is not in
  // front, the debts are loaded again after the payment.
  vi.mocked(pageInFront).mockReturnValueOnce({isInFront: false, replaceAndNotify: () => {}} as never)
  const end = payAccounts(checkoutOf(luz.copy()))
  bills().noteOpenPayment(luz)
  await vi.runAllTimersAsync()
  await end
  expect(engine.calls).toContain('cuentas_consultadeuda_post 0')
  // The company does not respond.
  expect(luz.updatedStatus).toBe('updatedWithoutChanges')
})

test('a refused bill can be paid again, under another id', async () => {
  engine.says = {luz: 'NOK'}
  expect(await pay(accountAt('luz'))).toEqual(['nok'])
  engine.says = {}
  expect(await pay(accountAt('luz'))).toEqual(['ok'])
  // The refusal settled the first order, so the second attempt gets an id of its own.
  expect(new Set(engine.known.map(({transaccion_id}) => transaccion_id)).size).toBe(2)
})

test('if an earlier payment for another debt of the account has succeeded, the user reads so, and the account is not paid again', async () => {
  const account = () =>
    accountAt('luz', [
      [3000, 'Deuda total'],
      [1000, 'Deuda vencida'],
    ])
  const overdue = account()
  // Chooses the debt of 1000 pesos, `luz-1`, whereas a new account from `account()` starts with
  // the one of 3000.
  overdue.chooseDebt(overdue.debts[1]!)
  engine.says = {luz: 'PROCESANDO'}
  expect(await pay(overdue)).toEqual(['processing'])
  engine.says = {}
  expect(await pay(account(), accountAt('gas'))).toEqual(['nok', 'ok'])
  // `luz-0` is missing: the earlier payment of the same account was found to have succeeded, so
  // the new order was not sent.
  expect(engine.known.map(({debtId}) => debtId)).toEqual(['luz-1', 'gas-0'])
  expect(tellEarlierIsPaid).toHaveBeenCalledExactlyOnceWith('$1.000, luz, Deuda vencida, día 1, con Visa', false)
  // The home opens only when all outcomes are earlier payments. Here `gas` was paid, so the result
  // page is shown.
  expect(returnToBillPaymentHome).not.toHaveBeenCalled()
})
