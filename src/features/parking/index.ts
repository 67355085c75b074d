import {fetchPages} from '@/design/fetchPages'
import type {ParkingStart} from './start/loadParkingHome'

/** Opens parking's home, or its onboarding for a new user. */
export const loadParkingHome = async (start?: ParkingStart) =>
  (await fetchPages(() => import('./start/loadParkingHome')))?.loadParkingHome(start)
