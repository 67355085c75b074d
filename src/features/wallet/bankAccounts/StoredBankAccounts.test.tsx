/*
 * Takes the component through three states of one `Loadable`: not loaded, failed, and loaded
 * without accounts. In them it looks for the add button and the `empty` text.
 */
import {act, render, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {Loadable} from '@/design/loading/Loadable'
import type {TransferBankAccount} from './bankAccountsApi'
import {StoredBankAccounts} from './StoredBankAccounts'

test('an account can be added when the stored ones could not be loaded; without any, the page offers the first one', async () => {
  // A load takes the next answer: `undefined` counts as a failure, `[]` as a list without
  // accounts.
  const answers: (TransferBankAccount[] | undefined)[] = [undefined, []]
  const accounts = new Loadable(async () => answers.shift())
  const add = vi.fn()
  render(<StoredBankAccounts of={accounts} empty="Ninguna" onAdd={add} onChoose={vi.fn()} onOptions={vi.fn()} />)
  const button = () => screen.queryByRole('button', {name: 'Agregar'})
  expect(button()).toBeNull()

  await act(accounts.load)
  button()!.click()
  expect(add).toHaveBeenCalledOnce()
  expect(screen.queryByText('Ninguna')).toBeNull()

  await act(accounts.load)
  expect(button()).toBeNull()
  expect(screen.getByText('Ninguna')).toBeTruthy()
})
