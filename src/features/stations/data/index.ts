import {preferences} from '@/platform/preferences'

export {catalogueChanged, chargersUpdated, favoriteChanged, showOwnStations} from './changes'
export * from './stationRecords'

/*
 * The stations that are stored on the phone. The code of the database is loaded on the first call. Queries never throw:
 * errors are logged, and the result is empty.
 */

type Catalogue = typeof import('./catalogue')

/** Preference that is set as long as the database may contain a user's data. */
const trace = 'hasStations'

const lazy =
  <Name extends keyof Catalogue>(name: Name) =>
  async (...given: Parameters<Catalogue[Name]>): Promise<Awaited<ReturnType<Catalogue[Name]>>> => {
    const catalogue: Record<string, (...given: never[]) => unknown> = await import('./catalogue')
    // Written by each call, because a sign-out in another tab removes it.
    await preferences.write(trace, 'yes')
    return catalogue[name]!(...(given as never[])) as Awaited<ReturnType<Catalogue[Name]>>
  }

/** Updates the catalogue from the back end. Runs when the map opens. */
export const initDBs = lazy('initDBs')
/** Updates the prices and states of all connectors. Runs when the charging tab opens. */
export const refreshChargerStates = lazy('refreshChargerStates')

export const getWorlds = lazy('getWorlds')

/* All stations, nearest first. */
export const getFuelStations = lazy('getFuelStations')
export const getFoodStations = lazy('getFoodStations')
export const getElectroStations = lazy('getElectroStations')
export const getStation = lazy('getStation')

/* Data for a station's own page. */
export const getStationDetails = lazy('getStationDetails')
export const getStationFuels = lazy('getStationFuels')
export const getStationServices = lazy('getStationServices')
export const getStationAgreements = lazy('getStationAgreements')
export const fetchChargers = lazy('fetchChargers')

export const getQuickFilterOptions = lazy('getQuickFilterOptions')
export const getAdvancedFilterOptions = lazy('getAdvancedFilterOptions')
export const getSortOptions = lazy('getSortOptions')
export const getQuickFilterSortPreference = lazy('getQuickFilterSortPreference')
export const saveQuickFilterSortPreference = lazy('saveQuickFilterSortPreference')

export const countFavorites = lazy('countFavorites')
/** Saves a favourite in the back end, then on the phone, and runs `favoriteChanged`. */
export const setStationFavorite = lazy('setStationFavorite')

/** Places that the user has searched for on the map. */
export const searchHistory = lazy('searchHistory')
export const insertHistory = lazy('insertHistory')
export type {RecentSearch} from './searchHistory'

/**
 * Opens the database before the map needs it, fills it the first time, and reads the stations once. All of this takes
 * noticeable time, and the first query much more than later ones.
 */
export async function prepareStations(): Promise<void> {
  if (!(await getWorlds()).length) await initDBs()
  const [world] = await getWorlds()
  if (!world) return
  const {products} = await getQuickFilterSortPreference(world.code)
  await getFuelStations({world, from: {latitude: 0, longitude: 0}, fuelCode: products[0] ?? 0})
}

/** Preferences with the user's choices on the map of all companies. */
export const allCompaniesKeys = {fuel: 'kFuelFilter', sort: 'kProximityPriceFilter'}

/** Deletes the user's favourites, choices and searches from the phone. */
export async function forgetStations(): Promise<void> {
  await Promise.all(Object.values(allCompaniesKeys).map(preferences.remove))
  if (!(await preferences.read(trace))) return
  await lazy('forgetPersonalData')()
  await preferences.remove(trace)
}
