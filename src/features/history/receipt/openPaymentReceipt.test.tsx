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

test.each([
  ['a refusal', {statusCode: '500', userMessage: 'Aún no existe'}],
  ['a receipt that lacks its amounts', {statusCode: '200', data: {transaccion: {codigoTx: 'tx-1'}}}],
])('%s is told, and leads home instead of to a receipt of nothing', async (_, answer) => {
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify(answer)))
  showPage()
  const onOpened = vi.fn()
  void openPaymentReceipt('TINDRA', 'tx-1', {onOpened})
  await screen.findByText('No pudimos generar tu comprobante de compra')
  await userEvent.click(screen.getByRole('button', {name: 'Entendido'}))
  await waitFor(() => expect(leaveService).toHaveBeenCalledOnce())
  expect(onOpened).not.toHaveBeenCalled()
})
