import {expect, test, vi} from 'vitest'
import {messageQueryDateRange} from './messagesApi'

vi.mock('@/network/wallet', () => ({}))
vi.mock('@/features/pin', () => ({}))

test.each([
  ['2024-06-01T12:00', '20230602', '20240602'],
  ['2023-06-01T12:00', '20220531', '20230602'],
  ['2025-01-05T12:00', '20240105', '20250106'],
  ['2026-12-31T22:40', '20251230', '20270101'],
])(
  'on %s the messages of the last year begin on %s, and end with %s: in Chile it may be tomorrow',
  (now, fechaInicio, fechaFin) => {
    expect(messageQueryDateRange(new Date(now))).toEqual({fechaInicio, fechaFin})
  },
)
