import {act, render, screen} from '@testing-library/react'
import {runInAction} from 'mobx'
import {afterEach, expect, test, vi} from 'vitest'
import {bills} from '../BillsStore'
import {accountAt} from '../testAccounts'
import {MyAccountsTab} from './MyAccountsTab'

afterEach(() => void vi.useRealTimers())

test('accounts change their groups together: when all companies have responded, or after a moment', () => {
  vi.useFakeTimers()
  const accounts = ['luz', 'gas', 'agua'].map(name => accountAt(name))
  const answer = (index: number, how: 'updated' | 'updatedWithoutChanges') =>
    act(() => runInAction(() => void (accounts[index]!.updatedStatus = how)))
  const groups = () => screen.queryAllByRole('heading').map(heading => heading.textContent)
  for (const account of accounts) account.startUpdate()
  bills().savedAccounts.set(accounts)
  render(<MyAccountsTab />)

  answer(0, 'updated')
  answer(1, 'updatedWithoutChanges')
  expect(groups()).toEqual([])
  act(() => void vi.advanceTimersByTime(2000))
  expect(groups()).toEqual(['Cuentas con deuda', 'Cuentas sin deuda'])
  answer(2, 'updated')
  expect(groups()).toEqual(['Cuentas con deuda', 'Cuentas sin deuda'])

  // Accounts that are updated again stay in their group meanwhile.
  act(() => accounts.forEach(account => account.startUpdate()))
  answer(0, 'updatedWithoutChanges')
  expect(groups()).toEqual(['Cuentas con deuda', 'Cuentas sin deuda'])
  answer(1, 'updatedWithoutChanges')
  answer(2, 'updatedWithoutChanges')
  expect(groups()).toEqual(['Cuentas sin deuda'])
})
