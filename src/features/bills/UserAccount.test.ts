import {expect, test} from 'vitest'
import {accountRecord} from './testAccounts'
import {UserAccount} from './UserAccount'

test('the total can be chosen again, also if the company lists only single bills', () => {
  const bills: [number, string][] = [
    [19690, 'Enero'],
    [20790, 'Febrero'],
  ]
  const account = new UserAccount({...accountRecord('luz', bills), monto_deuda_total: 40480})
  expect(account.amounts.map(({text}) => text)).toEqual(['Deuda total', 'Enero', 'Febrero'])
  const paid = account.amounts.map(amount => {
    account.chooseDebt(amount)
    return account.monto
  })
  expect(paid).toEqual([40480, 19690, 20790])
})
