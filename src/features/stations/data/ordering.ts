/*
 * Translates the back end's connector types and states, condenses the connectors of a station into
 * one availability, and sorts stations by availability, price or distance. The summary feeds the
 * ranking: `sortElectroStations` expects `availability` to be filled in already and combines it
 * with the opening hours at the present moment. The sort functions return new arrays and leave the
 * given ones unchanged.
 */
import type {Place} from '@/platform/position'
import {distanceKm} from '@/values/distance'
import {isClosedNow} from './openingHours'
import type {
  AvailabilitySummary,
  Charger,
  ElectroStationRecord,
  FuelStationRecord,
  StationRecord,
} from './stationRecords'
import type {MapConnectorType, MapConnectorStatus} from '@/values/enumerations'

export const nearness = 'Cercanía'

/** The back end numbers the types from 1, in this order. */
const connectorTypes: MapConnectorType[] = ['ccs2', 'chademo', 'gbtAc', 'gbtDc', 'type1', 'type2', 'socketType2']

/**
 * Id 1 gives index 0, `ccs2`. Null and 0 give index -1, and 8 lies past the end, so all three
 * become `unknown`.
 */
export const connectorTypeFromId = (id: number | null | undefined): MapConnectorType =>
  connectorTypes[(id ?? 0) - 1] ?? 'unknown'

const statusLabels = {available: 'Libre', inUse: 'En uso', unavailable: 'Inactivo'} as const

/**
 * An unknown state shares the label of `unavailable`, so turning a label back into a status does
 * not restore `unknown`.
 */
export const connectorStatusLabel = (status: MapConnectorStatus) =>
  status === 'unknown' ? statusLabels.unavailable : statusLabels[status]

export function connectorStatusFromLabel(label: string): MapConnectorStatus {
  const known = Object.entries(statusLabels).find(([, text]) => text === label)
  return (known?.[0] as MapConnectorStatus | undefined) ?? 'unknown'
}

/** Returns the best state among connectors of these types, and how many have it. Without types all connectors count. */
export function summarizeAvailability(chargers: Charger[], typeIds: number[]): AvailabilitySummary | undefined {
  // An id outside the list becomes `unknown` in this set. It still filters, and then matches
  // connectors of unknown type.
  const types = new Set(typeIds.map(connectorTypeFromId))
  const wanted = chargers.flatMap(({connectors}) => connectors).filter(({type}) => !types.size || types.has(type))
  // The order is the priority: two connectors in use and one free give `available` with count 1.
  // Unknown states are not counted, so a station with nothing else has no summary.
  for (const status of ['available', 'inUse', 'unavailable'] as const) {
    const count = wanted.filter(connector => connector.status === status).length
    if (count) return {status, count}
  }
  return undefined
}

/**
 * Rank 2 is left free for `closedRank`, which puts closed stations between those in use and those
 * out of order.
 */
const ranks: Record<MapConnectorStatus, number> = {available: 0, inUse: 1, unavailable: 3, unknown: 4}
const closedRank = 2

const rankOf = ({schedule, availability}: ElectroStationRecord) =>
  isClosedNow(schedule) ? closedRank : ranks[availability?.status ?? 'unknown']

/**
 * A missing distance counts as 0 and so sorts as nearest.
 */
const compareByDistance = (one: StationRecord, other: StationRecord) => (one.distance ?? 0) - (other.distance ?? 0)

/** Sorts by availability, and then by distance. */
export function sortElectroStations(stations: ElectroStationRecord[]): ElectroStationRecord[] {
  // Ranks are computed once per station, because `rankOf` reads the clock and parses times, and a
  // rank must not change during the sort.
  const ranked = stations.map(station => ({station, rank: rankOf(station)}))
  ranked.sort((one, other) => one.rank - other.rank || compareByDistance(one.station, other.station))
  return ranked.map(({station}) => station)
}

/**
 * Only the first price counts, and 0 means unknown. Two unknown prices subtract to NaN, which `||
 * 0` in the sort below turns into a tie.
 */
const priceOf = ({productPrices: [price]}: FuelStationRecord) => price || Infinity

/** Sorts by price, with unknown prices last. */
export const sortByProductPrice = (stations: FuelStationRecord[]): FuelStationRecord[] =>
  [...stations].sort((one, other) => priceOf(one) - priceOf(other) || 0)

/** Returns the stations with their distance from another place, nearest first. */
export const measureFrom = <Station extends StationRecord>(from: Place, stations: Station[]): Station[] =>
  stations.map(station => ({...station, distance: distanceKm(from, station)})).sort(compareByDistance)
