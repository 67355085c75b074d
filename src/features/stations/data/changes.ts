import {hook} from '@/values/hook'
import type {Charger} from './stationRecords'

/* Hooks for pages that show stations. */

export const favoriteChanged = hook<[change: {pinCode: number; isFavorite: boolean}]>()

/** Runs after a new catalogue, or new states or favourites in the stored one. */
export const catalogueChanged = hook()

/** Runs when a charging station's page has loaded new prices and states. */
export const chargersUpdated = hook<[change: {pinCode: number; chargers: Charger[]}]>()

/** Runs when the user wants to see Orvel's stations around another company's. */
export const showOwnStations = hook()
