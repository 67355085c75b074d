/* All functions that need the database. Their code is loaded with the first call (see index.ts). */

export {countFavorites, setStationFavorite} from './favourites'
export {
  getAdvancedFilterOptions,
  getQuickFilterOptions,
  getQuickFilterSortPreference,
  getSortOptions,
  getWorlds,
  saveQuickFilterSortPreference,
} from './options'
export {insertHistory, searchHistory} from './searchHistory'
export {getStationAgreements, getStationDetails, getStationFuels, getStationServices} from './stationDetails'
export {fetchChargers} from './chargerDetails'
export {getElectroStations, getFoodStations, getFuelStations, getStation} from './stationQueries'
export {forgetPersonalData} from './storeCatalogue'
export {initDBs, refreshChargerStates} from './syncStations'
