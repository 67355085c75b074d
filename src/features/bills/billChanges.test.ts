import {afterEach, expect, test, vi} from 'vitest'
import {dropUser} from '@/session/perUser'
import {keepAccounts} from './billChanges'
import {getUserAccounts, saveAccounts} from './billsApi'
import {accountAt, accountRecord} from './testAccounts'

vi.mock('./billsApi', () => ({getUserAccounts: vi.fn(), saveAccounts: vi.fn()}))
vi.mock('./payment/billAdapter', () => ({}))

afterEach(dropUser)

test('an account that was saved before gets its new alias, also if the list is loaded first', async () => {
  const cuentas = [{...accountRecord('gas'), alias: 'Casa'}]
  vi.mocked(getUserAccounts).mockResolvedValue({kind: 'answer', data: {cuentas, comisiones: undefined}})
  vi.mocked(saveAccounts).mockResolvedValue({kind: 'answer', data: true})
  const gas = accountAt('gas')
  gas.rename('Playa')
  await keepAccounts([gas])
  expect(saveAccounts).toHaveBeenCalledWith([expect.objectContaining({alias: 'Playa'})])
})
