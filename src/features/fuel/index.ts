import {fetchPages} from '@/design/fetchPages'
import {openPayments} from '@/session/payments/openPayments'

export {afterLoad} from './selfService/afterLoad'

const screens = () => fetchPages(() => import('./screens'))

/** Handlers for scanned codes of the station. */
export const fuelScans = {
  numerals: async (code: string) => (await screens())?.startFuelFromPumpCode(code),
  island: async (code: string) => (await screens())?.startIslandSale(code),
}

/** The route that the message about the end of a self-service load opens. */
export const endOfLoad = '/cashback_qemix'

/** Opens the receipt of a self-service load. */
export const openLoadReceipt = async (id: string) => (await screens())?.openLoadReceipt(id)

/** Called at each start. Tells the user how a sale ended if its payment was interrupted. */
export async function reportSaleResults(): Promise<void> {
  if ((await openPayments().all()).length) await (await import('./payment/reportSaleResults')).reportSaleResults()
}
