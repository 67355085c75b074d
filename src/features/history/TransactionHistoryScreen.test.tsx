/*
 * Draws the whole history page against a stubbed back end and checks what depends on the chosen
 * tab and month. The controller lives outside the page, so each test chooses its tab before
 * drawing. Further changes come from a press or directly through the controller.
 */
import {act, cleanup, screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {afterEach, expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {endSeenPayments} from '@/session/payments/recall'
import {backEnd} from '@test/backEnd'
import {transactionHistory} from './TransactionHistoryController'
import {TransactionHistoryScreen} from './TransactionHistoryScreen'

vi.mock('@/session/payments/recall', () => ({endSeenPayments: vi.fn()}))

afterEach(() => {
  cleanup()
  vi.unstubAllGlobals()
})

test('a payment counts as seen once the user looks at the purchases, and not at their points', async () => {
  const sale = {codigoTx: 'T1', codigoEmpresa: 'TINDRA', FechaTrx: new Date().toISOString(), LugarTrx: 'Kennedy'}
  backEnd({transaccionesconsulta: () => ({transacciones: [sale], transaccionesCuentaCorriente: [], tarjetas: []})})
  // Each call has one argument, a list of codes, so two levels are flattened. A call with an empty
  // list leaves no trace here.
  const seen = () => vi.mocked(endSeenPayments).mock.calls.flat(2)
  transactionHistory().chooseTab('point')
  showPage(<TransactionHistoryScreen route={{}} />)
  await screen.findByText('Sin transacciones este mes')
  expect(seen()).toEqual([])
  await userEvent.click(screen.getByRole('tab', {name: 'Compras'}))
  // The place was sent as `Kennedy`; the row puts it in capitals.
  await screen.findByText('KENNEDY')
  expect(seen()).toEqual(['T1'])
})

test('entries that share a code disappear with their month', async () => {
  const [now, earlier] = [new Date(), new Date()]
  // Setting day 1 together with the month avoids an overflow: on 31 March, changing just the month
  // would give 31 February, which becomes a day in March.
  earlier.setMonth(now.getMonth() - 1, 1)
  const entry = (tituloMovimiento: string, codigoEmpresa_codigoTx: string, day: Date) => ({
    codigoEmpresa_codigoTx,
    tituloMovimiento,
    codigoEmpresa: 'TINDRA',
    fechaTxDatetime: day.toISOString(),
  })
  // Two entries of this month share `T1`, which the list uses as the key of a row, so rows left
  // behind after a change of month would show up.
  const transaccionesCuentaCorriente = [
    entry('Compra', 'T1', now),
    entry('Promoción', 'T1', now),
    entry('Canje', 'T0', earlier),
  ]
  backEnd({transaccionesconsulta: () => ({transacciones: [], transaccionesCuentaCorriente, tarjetas: []})})
  transactionHistory().chooseTab('point')
  showPage(<TransactionHistoryScreen route={{}} />)
  await screen.findByText('Promoción')
  act(() => transactionHistory().chooseMonth(transactionHistory().months.at(-2)!))
  await screen.findByText('Canje')
  // The `$` keeps the tab `Compras` from matching.
  expect(screen.queryByText(/Compra$|Promoción/)).toBeNull()
})
