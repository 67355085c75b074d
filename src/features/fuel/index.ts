import {fetchPages} from '@/design/fetchPages'
import {openPayments} from '@/session/payments/openPayments'

const screens = () => fetchPages(() => import('./screens'))

/** The scanner's codes that lead to a payment at the station. */
export const fuelScans = {
  numerals: async (code: string) => (await screens())?.startFuelFromPumpCode(code),
  island: async (code: string) => (await screens())?.startIslandSale(code),
}

/** Where the message leads that tells of the end of a self-service load. */
export const endOfLoad = '/cashback_qemix'

/** Of such a load. */
export const openLoadReceipt = async (id: string) => (await screens())?.openLoadReceipt(id)

/** At each start: how a sale has ended that was being paid when the app or the session did. */
export async function hearOfSales(): Promise<void> {
  if ((await openPayments().all()).length) await (await import('./payment/hearOfSales')).hearOfSales()
}
