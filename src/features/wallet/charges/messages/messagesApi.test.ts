import {expect, test, vi} from 'vitest'
import {messageQueryDateRange} from './messagesApi'

vi.mock('@/network/wallet', () => ({}))
vi.mock('@/features/pin', () => ({}))

test.each([
  ['2024-06-01T12:00', '20230602', '20240601'],
  ['2023-06-01T12:00', '20220531', '20230601'],
  ['2025-01-05T12:00', '20240105', '20250105'],
])('on %s the messages of the last year begin on %s', (now, fechaInicio, fechaFin) => {
  expect(messageQueryDateRange(new Date(now))).toEqual({fechaInicio, fechaFin})
})
