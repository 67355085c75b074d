import {showCourierNotice} from '../courierNotice'
import {searchTrackingByNumber} from '../tracking/openTracking'

/** Opens a shipment by its typed number. Returns the result of the search, if there was one. */
export async function openTrackingByNumber(number: string): Promise<string | undefined> {
  if (!number) return undefined
  if (/^\d{9,10}$/.test(number)) return searchTrackingByNumber(number)
  showCourierNotice('El número de seguimiento de Nimbo Express contiene entre 9-10 dígitos. Ej.: 1234567890')
  return undefined
}
