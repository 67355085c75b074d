import {fetchPages} from '../../design/fetchPages'

const screens = () => fetchPages(() => import('./screens'))

/** The scanner's codes that lead to a payment at the station. */
export const fuelScans = {
  numerals: async (code: string) => (await screens())?.startFuelFromPumpCode(code),
  island: async (code: string) => (await screens())?.startIslandSale(code),
}
