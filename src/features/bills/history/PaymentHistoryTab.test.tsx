import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {displayText} from '@/values/records'
import type {HistoryItem} from '../billRecords'
import {getUserTransactionHistory} from '../billsApi'
import {bills} from '../BillsStore'
import {PaymentHistoryTab} from './PaymentHistoryTab'

vi.mock('../payment/billAdapter', () => ({}))
vi.mock('../billsApi', () => ({getUserTransactionHistory: vi.fn()}))

afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

test('the sum of the month appears once all its payments are loaded, and not when some fail to load', async () => {
  vi.useFakeTimers({toFake: ['Date'], now: new Date('2026-03-20T12:00:00')})
  const paid = ['2026-03-19', '2026-03-12', '2026-03-02', '2026-02-27'].map(day => {
    const date = new Date(`${day}T12:00:00`).getTime() / 1000
    return {transactionId: day, date, amount: 1000, state: 'ok', name: displayText(day), agreementId: ''} as HistoryItem
  })
  let isOffline = false
  // Each page contains one payment.
  vi.mocked(getUserTransactionHistory).mockImplementation(async until => {
    if (isOffline) return {kind: 'lost'}
    return {kind: 'answer', data: {item: paid.filter(({date}) => date <= until).slice(0, 1), hasGaps: false}}
  })
  await bills().payments.load()
  render(<PaymentHistoryTab />)
  expect(screen.queryByText('Gastado')).toBeNull()
  expect(await screen.findByText('$3.000')).toBeTruthy()
  expect(screen.getByText('3')).toBeTruthy()

  await bills().payments.load()
  isOffline = true
  expect(await screen.findByText('No pudimos cargar más')).toBeTruthy()
  expect(screen.queryByText('Gastado')).toBeNull()
})

test('a user who comes back on the first day of a month sees the sum of the new month', async () => {
  vi.useFakeTimers({toFake: ['Date'], now: new Date('2026-03-31T23:00:00')})
  const item = [{transactionId: '1', date: Date.now() / 1000, amount: 1000, state: 'ok'} as HistoryItem]
  vi.mocked(getUserTransactionHistory).mockResolvedValue({kind: 'answer', data: {item, hasGaps: false}})
  await bills().payments.load()
  render(<PaymentHistoryTab />)
  await screen.findByText('Cuentas de Marzo')
  vi.setSystemTime(new Date('2026-04-01T07:00:00'))
  await bills().payments.load()
  await screen.findByText('Cuentas de Abril')
  expect(screen.getByText('$0')).toBeTruthy()
})
