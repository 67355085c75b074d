import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {displayText} from '@/values/records'
import type {HistoryItem, ServiceCompany} from './billRecords'
import {fetchCurrentDebt, getAllCompanyAgreements, getUserAccounts, getUserTransactionHistory} from './billsApi'
import {BillsStore} from './BillsStore'
import {accountAt, accountRecord} from './testAccounts'
import {totalOf, UserAccount, type AccountUpdateStatus} from './UserAccount'

vi.mock('./payment/billAdapter', () => ({isBeingPaid: async (id: string) => id.startsWith('tag')}))
vi.mock('./billsApi', () => ({
  fetchCurrentDebt: vi.fn(),
  getAllCompanyAgreements: vi.fn(),
  getUserAccounts: vi.fn(),
  getUserTransactionHistory: vi.fn(),
}))

const catalogue = (convenios: ServiceCompany[]) => ({convenios, terminos_condiciones: '', version_tyc: 1})

beforeEach(() => {
  vi.mocked(getAllCompanyAgreements).mockResolvedValue({kind: 'answer', data: catalogue([])})
  vi.mocked(getUserTransactionHistory).mockResolvedValue({kind: 'lost'})
})

afterEach(() => void vi.clearAllMocks())

const companies = (...rows: [category: string, subcategory: string, icon: string][]) =>
  rows.map(([category, subcategory, categoryIcon], index) => ({
    name: `${index}`,
    category,
    subcategory,
    categoryIcon: displayText(categoryIcon),
  })) as ServiceCompany[]

test('names that differ only in case or spaces are one category; "Otros" comes last, and subcategories are separate', () => {
  const store = new BillsStore()
  const known = companies(
    ['AGUA ', '', ''],
    ['otros', 'Clubes', 'o'],
    [' agua', '', 'a'],
    ['Transporte', '', 't'],
    ['', '', ''],
  )
  store.catalogue.set(catalogue(known))
  expect(store.categories.map(({name, icon, companies: {length}}) => [name, icon, length])).toEqual([
    ['Agua', 'a', 2],
    ['Transporte', 't', 1],
    ['no-category', '', 1],
    ['Otros', 'o', 0],
  ])
  expect(store.subcategories.map(({name}) => name)).toEqual(['Clubes'])
})

test('only a few companies are queried at a time, and all of them in the end', async () => {
  const accounts = Array.from({length: 25}, (_, index) => accountAt(`c${index}`))
  let answer!: () => void
  const line = new Promise<void>(resolve => (answer = resolve))
  vi.mocked(fetchCurrentDebt).mockImplementation(() => line.then(() => ({kind: 'lost'})))
  const store = new BillsStore()
  const updating = store.reloadDebts(accounts)
  expect(accounts.every(({updatedStatus}) => updatedStatus === 'updating')).toBe(true)
  await vi.waitFor(() => expect(fetchCurrentDebt).toHaveBeenCalledTimes(10))
  answer()
  await updating
  expect(fetchCurrentDebt).toHaveBeenCalledTimes(25)
})

test('each account shows the response of its own company, and only accounts with a debt are paid', async () => {
  const fees = {ONECLICK: {comision_base: 0, comision_actual: 0}, BILLETERA: {comision_base: 0, comision_actual: 0}}
  const cuentas = ['luz', 'agua', 'gas', 'red', 'tag'].map(company => accountRecord(company))
  vi.mocked(getUserAccounts).mockResolvedValue({kind: 'answer', data: {cuentas, comisiones: fees}})
  const two: [number, string][] = [
    [5000, 'Deuda total'],
    [5000, 'Deuda vencida'],
  ]
  vi.mocked(fetchCurrentDebt).mockImplementation(({agreementId}) => {
    if (agreementId === 'gas') return Promise.resolve({kind: 'refused', code: '400', message: '', details: {}})
    if (agreementId === 'red') return new Promise(end => setTimeout(() => end({kind: 'lost'})))
    const isOwing = agreementId === 'luz'
    const account = accountRecord(agreementId, isOwing ? two : [])
    return Promise.resolve({
      kind: 'answer',
      data: {statusCode: isOwing ? '200' : '206', account, isPaidRecently: false},
    })
  })
  const store = new BillsStore()
  void store.savedAccounts.load()
  expect(store.hasUnknownDebts).toBe(true)
  await vi.waitFor(() => expect(store.hasUnknownDebts).toBe(false))
  const states = store.accounts!.map(({updatedStatus, isToPay}) => [updatedStatus, isToPay])
  expect(states).toEqual([
    ['updated', true],
    ['updatedWithoutChanges', false],
    ['error', false],
    // An account whose company has not responded keeps the debt from the list.
    ['updated', true],
    ['beingPaid', false],
  ])
  expect([store.accountsToPay.length, totalOf(store.accountsToPay)]).toEqual([2, 6000])
  // One company has not responded.
  expect(store.savedAccounts.hasFailed).toBe(true)
  // The last one of equal debts is selected.
  const luz = store.accounts![0]!
  expect(luz.selectedDebt?.debtId).toBe('luz-1')

  // Accounts that are loaded again keep the user's choices.
  luz.chooseDebt(luz.debts[0]!)
  luz.select(false)
  await store.savedAccounts.load()
  await vi.waitFor(() => expect(store.hasUnknownDebts).toBe(false))
  const [reloaded] = store.accounts!
  expect([reloaded!.isToPay, reloaded!.selectedDebt?.debtId]).toEqual([false, 'luz-0'])

  // When the user is offline after a payment, only the paid account changes.
  const [unpaid, ...others] = store.accounts!.filter(({updatedStatus}) => updatedStatus === 'updated')
  reloaded!.select(true)
  expect(others).toHaveLength(1)
  store.notePayment(others[0]!.copy(), others[0]!.monto)
  vi.mocked(getUserAccounts).mockResolvedValue({kind: 'lost'})
  vi.mocked(fetchCurrentDebt).mockResolvedValue({kind: 'lost'})
  await store.refreshAfterPayment()
  expect(store.accountsToPay).toEqual([unpaid])
  expect(others[0]!.updatedStatus).toBe('updatedWithoutChanges')
})

test('known debts can be paid while they are loaded again; after a payment only responses to later queries count', async () => {
  const answers: ((pesos: number) => void)[] = []
  vi.mocked(fetchCurrentDebt).mockImplementation(
    ({agreementId}) =>
      new Promise(resolve =>
        answers.push(pesos => {
          const account = accountRecord(agreementId, pesos)
          resolve({kind: 'answer', data: {statusCode: '200', account, isPaidRecently: false}})
        }),
      ),
  )
  const cuentas = ['gas', 'luz'].map(company => accountRecord(company))
  vi.mocked(getUserAccounts).mockResolvedValue({kind: 'answer', data: {cuentas, comisiones: undefined}})
  const store = new BillsStore()
  store.savedAccounts.set([accountAt('gas', 7000), accountAt('luz', 9000)])
  const shown = () => store.accounts!.map(({updatedStatus, monto}) => [updatedStatus, monto])

  await store.savedAccounts.load()
  expect([store.hasUnknownDebts, store.accountsToPay.length]).toEqual([false, 2])
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  answers[0]!(8000)
  await vi.waitFor(() =>
    expect(shown()).toEqual([
      ['updated', 8000],
      ['updated', 9000],
    ]),
  )

  const [, luz] = store.accounts!
  store.notePayment(luz!.copy(), 9000)
  expect(store.accountsToPay).toHaveLength(1)
  await store.refreshAfterPayment()
  await vi.waitFor(() => expect(answers).toHaveLength(4))
  answers[1]!(9000)
  answers[2]!(8000)
  await vi.waitFor(() =>
    expect(shown()).toEqual([
      ['updated', 8000],
      ['updating', 0],
    ]),
  )
  answers[3]!(0)
  await vi.waitFor(() => expect(store.hasUnknownDebts).toBe(false))
  expect(shown()).toEqual([
    ['updated', 8000],
    ['updatedWithoutChanges', 0],
  ])
})

const busyGateway = {kind: 'refused', code: '', status: 429, message: '', details: {}} as const

test.each<[string, number, boolean, AccountUpdateStatus[], AccountUpdateStatus[], typeof busyGateway?]>([
  ['for ten minutes', 10, true, ['updated', 'updatedWithoutChanges'], ['updated', 'updatedWithoutChanges']],
  [
    'behind a busy gateway, too',
    10,
    true,
    ['updated', 'updatedWithoutChanges'],
    ['updated', 'updatedWithoutChanges'],
    busyGateway,
  ],
  ['not for hours', 300, true, ['updating', 'updating'], ['notUpdated', 'notUpdated']],
  ['not for hours, also offline', 300, false, ['updating', 'updating'], ['notUpdated', 'notUpdated']],
])('without a response of the companies, known debts count %s', async (_, minutes, isOnline, first, last, response) => {
  vi.useFakeTimers()
  const cuentas = ['luz', 'gas'].map(company => accountRecord(company))
  const list = {kind: 'answer', data: {cuentas, comisiones: undefined}} as const
  vi.mocked(getUserAccounts).mockResolvedValue(isOnline ? list : {kind: 'lost'})
  vi.mocked(fetchCurrentDebt).mockResolvedValue(response ?? {kind: 'lost'})
  const store = new BillsStore()
  store.savedAccounts.set([accountAt('luz'), accountAt('gas', 0)])
  const shown = () => store.accounts!.map(({updatedStatus}) => updatedStatus)
  vi.setSystemTime(Date.now() + minutes * 60_000)
  // The user opens the page with their accounts, which calls this.
  void store.need()
  expect(shown()).toEqual(first)
  await vi.runAllTimersAsync()
  expect(shown()).toEqual(last)
  vi.useRealTimers()
})

test.each<[string, (store: BillsStore) => void]>([
  ['renamed', ({accounts}) => accounts![0]!.rename('Playa')],
  ['saved again', store => store.addAccounts([new UserAccount({...accountRecord('luz'), alias: 'Playa'})])],
])('a list that was requested before an account was %s does not bring the old alias back', async (_, change) => {
  vi.useFakeTimers()
  const cuentas = [{...accountRecord('luz'), alias: 'Casa'}]
  const list = {kind: 'answer', data: {cuentas, comisiones: undefined}} as const
  vi.mocked(getUserAccounts).mockResolvedValueOnce(list).mockResolvedValue({kind: 'lost'})
  const store = new BillsStore()
  store.savedAccounts.set([accountAt('luz')])
  const load = store.savedAccounts.load()
  vi.advanceTimersByTime(1000)
  change(store)
  await load
  expect(store.accounts![0]!.alias).toBe('Playa')
  vi.mocked(getUserAccounts).mockResolvedValue(list)
  await store.savedAccounts.load()
  expect(store.accounts![0]!.alias).toBe('Casa')
  vi.useRealTimers()
})

test('new accounts are added to the list without querying their debts again, also when the list can’t be read', async () => {
  const store = new BillsStore()
  const [luz, gas] = [accountAt('luz'), accountAt('gas')]
  store.addAccounts([luz])
  // The user may have other accounts, which have not been loaded yet.
  expect(store.accounts).toBeUndefined()
  luz.rename('Casa')
  store.savedAccounts.set([luz])
  store.addAccounts([gas, accountAt('luz', 9)])
  expect(store.accounts!.map(({accountName, alias, monto}) => [accountName, alias, monto])).toEqual([
    ['gas', '', 1000],
    ['luz', 'Casa', 9],
  ])
  const cuentas = ['luz', 'gas'].map(company => ({...accountRecord(company), alias: `Mi ${company}`}))
  vi.mocked(getUserAccounts).mockResolvedValue({kind: 'answer', data: {cuentas, comisiones: undefined}})
  await store.refreshAccounts()
  expect(store.accounts!.map(({alias, monto}) => [alias, monto])).toEqual([
    ['Mi luz', 9],
    ['Mi gas', 1000],
  ])
  expect(fetchCurrentDebt).not.toHaveBeenCalled()
})

test('older payments are added without gaps or duplicates until there are none', async () => {
  const day = 86_400
  const payment = (transactionId: string, date: number) => ({transactionId, date}) as HistoryItem
  const all = [payment('c', 3 * day), payment('b', 2 * day + 9), payment('b2', 2 * day), payment('a', day + 50)]
  const dayOf = (date: number) => Math.floor(date / day)
  vi.mocked(getUserTransactionHistory).mockImplementation(until => {
    const latest = all.find(({date}) => dayOf(date) <= dayOf(until))
    const item = latest ? all.filter(({date}) => dayOf(date) === dayOf(latest.date)) : []
    return Promise.resolve({kind: 'answer', data: {item, hasGaps: false}})
  })
  const store = new BillsStore()
  await store.payments.load()
  for (let page = 0; page < 3; page++) await store.olderPayments.load()
  expect(store.history!.map(({transactionId}) => transactionId)).toEqual(['c', 'b', 'b2', 'a'])
  expect(store.olderPayments.value).toBe('none')
  // A list that is loaded again starts with its newest page.
  await store.payments.load()
  expect([store.history!.length, store.olderPayments.value]).toEqual([1, undefined])
})
