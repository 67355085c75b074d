import {fetchPages} from '@/design/fetchPages'
import {openPayments} from '@/session/payments/openPayments'

const screens = () => fetchPages(() => import('./screens'))

/** The scanner's codes that lead to a payment at the station. */
export const fuelScans = {
  numerals: async (code: string) => (await screens())?.startFuelFromPumpCode(code),
  island: async (code: string) => (await screens())?.startIslandSale(code),
}

/** At each start: how a sale has ended that was being paid when the app or the session did. */
export async function hearOfSales(): Promise<void> {
  if ((await openPayments().all()).length) await (await import('./payment/hearOfSales')).hearOfSales()
}
