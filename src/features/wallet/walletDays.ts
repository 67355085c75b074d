import {yearMonthDay} from '@/values/dates'

/** "20240601", as the wallet writes a day. */
export const walletDay = (day: Date) => yearMonthDay(day).replaceAll('-', '')

/** So many days back, and up to now. The wallet's days are Chile's, where it may be tomorrow already. */
export function lastDays(count: number, now = new Date()) {
  const dayAt = (offset: number) => walletDay(new Date(now.getFullYear(), now.getMonth(), now.getDate() + offset))
  return {fechaInicio: dayAt(-count), fechaFin: dayAt(1)}
}
