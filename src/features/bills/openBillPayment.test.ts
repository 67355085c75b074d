/*
 * Tests how opening bill payment deals with accounts that arrive late or not at all. The API is
 * mocked, and the page in front shows whether the user was sent elsewhere.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {pageInFront} from '@/design/pageHandle'
import {dropUser} from '@/session/perUser'
import {getAllCompanyAgreements, getUserAccounts} from './billsApi'
import {bills} from './BillsStore'
import {openBillPayment} from './openBillPayment'
import {accountRecord, noFees} from './testAccounts'

// Vitest hoists these mocks above the imports, so openBillPayment already gets them when it is
// loaded.
vi.mock('@/values/pause', () => ({untilDrawn: async () => {}, pause: async () => {}}))
vi.mock('./payment/billAdapter', () => ({isBeingPaid: async () => false}))
vi.mock('./home/walletActivation', () => ({}))
vi.mock('./billsApi', () => ({
  fetchCurrentDebt: async () => ({kind: 'lost'}),
  getAllCompanyAgreements: vi.fn(),
  getUserAccounts: vi.fn(),
  getUserTransactionHistory: async () => ({kind: 'lost'}),
}))

afterEach(dropUser)

test('a link to the accounts that are still being loaded waits for them, too', async () => {
  const data = {convenios: [], terminos_condiciones: '', version_tyc: 1}
  vi.mocked(getAllCompanyAgreements).mockResolvedValue({kind: 'answer', data})
  // Holds the resolvers, so that the test decides when each request is answered.
  const responses: (() => void)[] = []
  vi.mocked(getUserAccounts).mockImplementation(
    () =>
      new Promise(resolve =>
        responses.push(() => resolve({kind: 'answer', data: {cuentas: [accountRecord('luz')], comisiones: noFees}})),
      ),
  )
  const openings = [openBillPayment(), openBillPayment()]
  // Both openings must have sent their request before the first answer, or they would not overlap.
  await vi.waitFor(() => expect(responses).toHaveLength(2))
  responses[0]!()
  await openings[0]
  responses[1]!()
  await openings[1]
  // Neither opening may take the accounts that are still on their way for missing ones and leave
  // the home.
  expect(pageInFront().replace).not.toHaveBeenCalled()
})

test.each<[string, 'accounts' | 'history', number]>([
  ['waits for their accounts sees that they could not be loaded', 'accounts', 1],
  ['has gone on to their payments stays there', 'history', 0],
])('a user who %s', async (_, tab, replacements) => {
  vi.mocked(getUserAccounts).mockResolvedValue({kind: 'lost'})
  const opening = openBillPayment()
  // Has to follow the call: openBillPayment selects the accounts tab synchronously, before its
  // first await, and would otherwise undo the choice of 'history'.
  bills().showTab(tab)
  await opening
  expect(pageInFront().replace).toHaveBeenCalledTimes(replacements)
})
