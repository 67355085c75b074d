import {yearMonthDay} from '@/values/dates'

/** "20240601", as the wallet writes a day. */
export const walletDay = (day: Date) => yearMonthDay(day).replaceAll('-', '')

/** Returns the range of the last days. It ends tomorrow, because the wallet counts days in Chile's time. */
export function lastDays(count: number, now = new Date()) {
  const dayAt = (offset: number) => walletDay(new Date(now.getFullYear(), now.getMonth(), now.getDate() + offset))
  return {fechaInicio: dayAt(-count), fechaFin: dayAt(1)}
}
