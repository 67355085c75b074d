/*
 * Checks searchTagAccounts from the highway catalogue to the alert or the list of found accounts,
 * with the back end's answers replaced by mocks. Each test fills the catalogue first, because the
 * search picks the highways to query from it.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import type {Answer} from '@/network/operation'
import {dropUser} from '@/session/perUser'
import type {DebtQueryResult, ServiceCompany} from '../billRecords'
import {fetchCurrentDebt} from '../billsApi'
import {bills} from '../BillsStore'
import {accountRecord} from '../testAccounts'
import {foundAccounts} from './AccountSearch'
import {searchTagAccounts} from './searchAccounts'

vi.mock('@/features/wallet', () => ({}))
vi.mock('../billsApi', () => ({fetchCurrentDebt: vi.fn()}))
vi.mock('../payment/billAdapter', () => ({}))
vi.mock('../progress', () => ({}))

// Drops the state kept per user, so that what one test stored doesn't reach the next.
afterEach(dropUser)

const unknown = {kind: 'refused', code: '400', message: 'No encontramos tu cuenta', details: {}} as const

// With two refusals of code 400, the refusals equal the answers in number (2 of 2) and the back
// end's message is shown. With one refusal and one lost answer (1 of 2), the search counts as lost
// and the general message asks the user to try again.
test.each<[string, Answer<DebtQueryResult>, RegExp]>([
  ['no highway knows', unknown, /^No encontramos tu cuenta$/],
  ['is unknown to one highway while another does not respond', {kind: 'lost'}, /vuelve a intentarlo/],
])('the message tells a user whose RUT %s what to do', async (_, last, told) => {
  // The category matters: the search keeps only companies whose category contains 'AUTOPISTA' in
  // upper case.
  const highways = ['norte', 'sur'].map(name => ({name, category: 'Autopistas', identifier: {}}) as ServiceCompany)
  bills().catalogue.set({convenios: highways, terminos_condiciones: '', version_tyc: 1})
  vi.mocked(fetchCurrentDebt).mockResolvedValueOnce(unknown).mockResolvedValueOnce(last)
  await searchTagAccounts()
  expect(showAlert).toHaveBeenLastCalledWith(expect.objectContaining({message: expect.stringMatching(told)}))
})

test('an account that a search finds twice is listed once', async () => {
  const highway = {name: 'norte', category: 'Autopistas', identifier: {}} as ServiceCompany
  // Listing the same highway twice causes two queries with the same answer, hence two accounts
  // with one userAccountId, of which one must remain.
  bills().catalogue.set({convenios: [highway, highway], terminos_condiciones: '', version_tyc: 1})
  const data = {statusCode: '200', account: accountRecord('norte'), isPaidRecently: false}
  vi.mocked(fetchCurrentDebt).mockResolvedValue({kind: 'answer', data})
  await searchTagAccounts()
  expect(foundAccounts().ticked).toHaveLength(1)
})
