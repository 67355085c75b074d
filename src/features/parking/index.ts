import {fetchPages} from '@/design/fetchPages'
import type {ParkingStart} from './start/loadParkingHome'

/** Opens parking, with all that the person has there. */
export const loadParkingHome = async (start?: ParkingStart) =>
  (await fetchPages(() => import('./start/loadParkingHome')))?.loadParkingHome(start)
