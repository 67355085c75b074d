import {fetchPages} from '@/design/fetchPages'
import {openPayments} from '@/session/payments/openPayments'

export {afterRefuelling} from './selfService/afterRefuelling'

const screens = () => fetchPages(() => import('./screens'))

/** Handlers for scanned codes of the station. */
export const fuelScans = {
  async numerals(code: string) {
    const scannedAt = Date.now()
    return (await screens())?.startFuelFromPumpCode(code, scannedAt)
  },
  island: async (code: string) => (await screens())?.startIslandSale(code),
}

/** The route that the message about the end of a self-service refuelling opens. */
export const endOfRefuelling = '/cashback_qemix'

/** Opens the receipt of a self-service refuelling. */
export const openRefuelReceipt = async (id: string) => (await screens())?.openRefuelReceipt(id)

/** Called at each start. Tells the user how a sale ended if its payment was interrupted. */
export async function reportSaleResults(): Promise<void> {
  if ((await openPayments().all()).length) await (await import('./payment/reportSaleResults')).reportSaleResults()
}
