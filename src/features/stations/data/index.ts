import {preferences} from '@/platform/preferences'

export {catalogueChanged, chargersUpdated, favoriteChanged, showOwnStations} from './changes'
export * from './stationRecords'

/*
 * The stations as the phone knows them. Everything here is light: the database comes with the first question.
 * Reading never fails; what cannot be read is logged and missing.
 */

type Catalogue = typeof import('./catalogue')

/** Says that somebody has used the database on this phone. */
const trace = 'hasStations'

const lazy =
  <Name extends keyof Catalogue>(name: Name) =>
  async (...given: Parameters<Catalogue[Name]>): Promise<Awaited<ReturnType<Catalogue[Name]>>> => {
    const catalogue: Record<string, (...given: never[]) => unknown> = await import('./catalogue')
    // Each time: somebody may have signed out in another tab since the last.
    await preferences.write(trace, 'yes')
    return catalogue[name]!(...(given as never[])) as Awaited<ReturnType<Catalogue[Name]>>
  }

/** Brings the catalogue up to date with the back end's; whoever opens the map begins with it. */
export const initDBs = lazy('initDBs')
/** Fetches prices and states of all connectors; the charging world begins with it. */
export const refreshChargerStates = lazy('refreshChargerStates')

export const getWorlds = lazy('getWorlds')

/* Nearest first, as many as there are. */
export const getFuelStations = lazy('getFuelStations')
export const getFoodStations = lazy('getFoodStations')
export const getElectroStations = lazy('getElectroStations')
export const getStation = lazy('getStation')

/* For a station's own page. */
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
/** Tells the back end, then this phone; whoever shows stations hears of it through `favoriteChanged`. */
export const setStationFavorite = lazy('setStationFavorite')

/** Places that were looked for on the map. */
export const searchHistory = lazy('searchHistory')
export const insertHistory = lazy('insertHistory')
export type {RecentSearch} from './searchHistory'

/** To open the stations' file takes longer than to read it, and to make and fill it longer still. */
export async function prepareStations(): Promise<void> {
  if (!(await getWorlds()).length) await initDBs()
}

/** Deletes the user's favourites, choices and searches from the phone. */
export async function forgetStations(): Promise<void> {
  if (!(await preferences.read(trace))) return
  await lazy('forgetPersonalData')()
  await preferences.remove(trace)
}
