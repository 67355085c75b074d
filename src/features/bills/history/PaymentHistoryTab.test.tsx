import {render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {displayText} from '@/values/records'
import type {HistoryItem} from '../billRecords'
import {getUserTransactionHistory} from '../billsApi'
import {bills} from '../BillsStore'
import {PaymentHistoryTab} from './PaymentHistoryTab'

vi.mock('../payment/billAdapter', () => ({}))
vi.mock('../billsApi', () => ({getUserTransactionHistory: vi.fn()}))

afterEach(() => void vi.useRealTimers())

test('the month is summed up once all of it is there, and not where a part does not come', async () => {
  vi.useFakeTimers({toFake: ['Date'], now: new Date('2026-03-20T12:00:00')})
  const paid = ['2026-03-19', '2026-03-12', '2026-03-02', '2026-02-27'].map(day => {
    const date = new Date(`${day}T12:00:00`).getTime() / 1000
    return {transactionId: day, date, amount: 1000, state: 'ok', name: displayText(day), agreementId: ''} as HistoryItem
  })
  let isOffline = false
  // One to a page.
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
