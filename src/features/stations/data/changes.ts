import {hook} from '@/values/hook'
import type {Charger} from './stationRecords'

/* What whoever shows stations hears of, wherever it has happened. */

export const favoriteChanged = hook<[change: {pinCode: number; isFavorite: boolean}]>()

/** Another catalogue, or new states and favourites in the one of last time. */
export const catalogueChanged = hook()

/** A charging station's own page has asked for fresh prices and states. */
export const chargersUpdated = hook<[change: {pinCode: number; chargers: Charger[]}]>()

/** Somebody who looked at another company's station wants to see the own ones around. */
export const showOwnStations = hook()
