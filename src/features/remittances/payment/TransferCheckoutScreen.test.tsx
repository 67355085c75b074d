/*
 * Checks that the checkout pays with the recipient as the store knows it now, not with the copy in
 * the route's parameters. The page opens with one account number, the store then receives another
 * under the same id, and the tap on the pay button has to hand over the newer record.
 */
import {fireEvent, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {fieldKeys} from '../recipients/RecipientForm'
import type {Recipient} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {startTransferPayment, type TransferCheckout} from './startTransferPayment'
import {TransferCheckoutScreen} from './TransferCheckoutScreen'

vi.mock('./startTransferPayment', () => ({startTransferPayment: vi.fn()}))

const withAccount = (value: string) =>
  ({
    destinatario_id: 'rosa',
    nombre_destinatario: 'Rosa',
    datos_formulario: {personales: [], direccion: [], bancario: [{key: fieldKeys.account, value}]},
  }) as unknown as Recipient

test('an account number that was corrected while the checkout was open receives the money', async () => {
  const recipient = withAccount('1111')
  remittances().keepRecipient(recipient)
  const simulation = {monto: '60.000', monto_recibe: '230', moneda_destino: 'PEN'}
  const params = {simulation, recipient, option: {}} as TransferCheckout
  showPage(<TransferCheckoutScreen route={{params}} />)
  // The tile starts closed, and the account row is only rendered once it has been opened.
  fireEvent.click(await screen.findByRole('button', {name: /Envío a Rosa/}))
  await screen.findByText('1111')

  remittances().keepRecipient(withAccount('2222'))
  // Waiting for the new number makes sure that the page has rendered again before the tap.
  await screen.findByText('2222')
  fireEvent.click(screen.getByRole('button', {name: 'Pagar $60.000'}))
  expect(startTransferPayment).toHaveBeenCalledWith(
    expect.objectContaining({recipient: withAccount('2222')}),
    expect.anything(),
  )
})
