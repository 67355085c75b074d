/*
 * Checks the failure path of `openPaymentReceipt` on a rendered page: the user reads the message,
 * confirms it and is taken home.
 */
import {screen, waitFor} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {afterEach, expect, test, vi} from 'vitest'
import {leaveService} from '@/session/home'
import {showPage} from '@test/showPage'
import {openPaymentReceipt} from './openPaymentReceipt'

vi.mock('@/session/home', () => ({leaveService: vi.fn()}))
afterEach(() => {
  vi.unstubAllGlobals()
  vi.clearAllMocks()
})

// The second answer reports success but lacks the company and the date, which a receipt requires,
// so it must end like the refusal.
test.each([
  ['a refusal', {statusCode: '500', userMessage: 'Aún no existe'}],
  ['a receipt without a company and a date', {statusCode: '200', data: {transaccion: {codigoTx: 'tx-1'}}}],
])('after %s the user reads that there is no receipt yet, and returns home', async (_, answer) => {
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify(answer)))
  showPage()
  const onOpened = vi.fn()
  // Not awaited, so that the test can go on to find and close the message that this call shows.
  void openPaymentReceipt('TINDRA', 'tx-1', {onOpened})
  await screen.findByText('No pudimos generar tu comprobante de compra')
  await userEvent.click(screen.getByRole('button', {name: 'Entendido'}))
  await waitFor(() => expect(leaveService).toHaveBeenCalledOnce())
  expect(onOpened).not.toHaveBeenCalled()
})
