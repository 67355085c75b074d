import type {Place} from '../../../platform/position'
import {distanceKm} from '../../../values/distance'
import type {ApiOutcome} from '../../../values/outcome'
import {favoriteChanged} from './index'
import {smallSeed} from './smallSeed'
import {
  worldKindForCode,
  type AnyStation,
  type ElectroAdvancedFilter,
  type ElectroStationRecord,
  type FoodStationRecord,
  type FuelAdvancedFilter,
  type FuelStationRecord,
  type MapWorld,
  type QuickFilterSortPreference,
  type StationOption,
  type WorldKind,
} from './stationRecords'

const preferences = new Map<number, Partial<QuickFilterSortPreference>>()

function near<Station extends AnyStation>(world: WorldKind, from: Place) {
  return smallSeed.stations
    .filter(station => station.world === world)
    .map(station => ({...station, distance: Math.round(distanceKm(from, station) * 10) / 10}) as Station)
    .sort((one, other) => one.distance - other.distance)
}

/** True when there was anything new to store. */
export async function initDBs(): Promise<ApiOutcome<boolean>> {
  return {data: true}
}

export async function refreshChargerStates(): Promise<void> {}

export async function getWorlds(): Promise<MapWorld[]> {
  return smallSeed.worlds
}

/** Those that sell this fuel. */
export async function getFuelStations({
  from,
  filter,
}: {
  world: MapWorld
  from: Place
  fuelCode: number
  filter?: FuelAdvancedFilter
}): Promise<FuelStationRecord[]> {
  return near<FuelStationRecord>('gasStation', from).filter(({isFavorite}) => isFavorite || !filter?.favourites)
}

export async function getFoodStations({from}: {world: MapWorld; from: Place}): Promise<FoodStationRecord[]> {
  return near('food', from)
}

/** The wanted types also decide which connectors the summary counts; none means all. */
export async function getElectroStations({
  from,
  filter,
}: {
  world: MapWorld
  from: Place
  connectorTypes: number[]
  filter?: ElectroAdvancedFilter
}): Promise<ElectroStationRecord[]> {
  return near<ElectroStationRecord>('electromobility', from).filter(({isFavorite}) => isFavorite || !filter?.favourites)
}

export async function getStation(pinCode: number, businessCode: number): Promise<AnyStation | undefined> {
  return smallSeed.stations.find(station => station.pinCode === pinCode && station.businessCode === businessCode)
}

/** Fuels or connector types. */
export async function getQuickFilterOptions(worldCode: number): Promise<StationOption[]> {
  return smallSeed.quickFilters[worldCode] ?? []
}

/** By the back end's key, such as "negociosAsociados-servicios". */
export async function getAdvancedFilterOptions(worldCode: number, key: string): Promise<StationOption[]> {
  return smallSeed.advancedFilters[`${worldCode} ${key}`] ?? []
}

export async function getSortOptions(worldCode: number): Promise<string[]> {
  return worldKindForCode(worldCode) === 'food' ? [] : ['Cercanía', 'Precio']
}

export async function getQuickFilterSortPreference(worldCode: number): Promise<QuickFilterSortPreference> {
  return {products: worldCode === 1 ? [1] : [], sort: 'Cercanía', ...preferences.get(worldCode)}
}

/** What is left out stays as it was. */
export async function saveQuickFilterSortPreference(
  worldCode: number,
  choice: Partial<QuickFilterSortPreference>,
): Promise<void> {
  preferences.set(worldCode, {...preferences.get(worldCode), ...choice})
}

export async function countFavorites(businessCode: number): Promise<number> {
  return smallSeed.stations.filter(station => station.isFavorite && station.businessCode === businessCode).length
}

export async function setStationFavorite(pinCode: number, isFavorite: boolean): Promise<ApiOutcome<true>> {
  for (const station of smallSeed.stations) if (station.pinCode === pinCode) station.isFavorite = isFavorite
  void favoriteChanged.run({pinCode, isFavorite})
  return {data: true}
}
