/*
 * Walks through the bank and account type fields as a user would, from an empty form to both
 * choices. The fields are found by their accessible names, which also carry the chosen value
 * afterwards.
 */
import {screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {expect, test} from 'vitest'
import {showPage} from '@test/showPage'
import {BankAccountFields} from './BankAccountFields'
import {BankAccountPicks} from './BankAccountPicks'

const current = {id: 2, name: 'Cuenta Corriente'}
const north = {id: '001', name: 'Banco del Norte', accountTypes: [current], imageUrl: ''}

test('the account type can be chosen after the bank, and each choice closes its sheet', async () => {
  const user = userEvent.setup()
  // Waits for the element, since a sheet and its options appear only after the press before.
  const press = async (role: 'button' | 'radio', name: string) => user.click(await screen.findByRole(role, {name}))
  showPage(<BankAccountFields picks={new BankAccountPicks([north])} />)

  // Without a bank there are no account types to offer.
  expect(screen.getByRole<HTMLButtonElement>('button', {name: 'Tipo de cuenta'}).disabled).toBe(true)
  await press('button', 'Banco')
  await press('radio', 'Banco del Norte')
  await press('button', 'Tipo de cuenta')
  await press('radio', 'Cuenta Corriente')

  expect(await screen.findByRole('button', {name: 'Banco: Banco del Norte'})).toBeTruthy()
  expect(screen.getByRole('button', {name: 'Tipo de cuenta: Cuenta Corriente'})).toBeTruthy()
  // A sheet that stayed open after a choice would still be found as a dialog.
  expect(screen.queryByRole('dialog')).toBeNull()
})
