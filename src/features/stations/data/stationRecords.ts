import {byCode, WorldType, type MapConnectorType, type MapConnectorStatus} from '@/values/enumerations'
import type {AnyText} from '@/values/records'
import type {toStation} from './stationQueries'

/** Business code and world code are the same numbers: 1 fuel, 2 stores, 3 charging. */
export const worldKindForCode = (code: number): WorldType | undefined => byCode(WorldType, code)

/** A tab of the map, with the stations of some businesses. */
export type MapWorld = {
  code: number
  name: string
  businessCodes: number[]
  /** Seconds after which its stations may have changed. */
  refreshSeconds?: number
}

/** Company code of the retailer's own stations. */
export const ownCompany = 1
/** The company whose chargers have the generic marker on the map. */
export const petrobras = 2

/** Code for a station that the back end does not know. A retry is of no use. */
export const unknownStation = 'U422'

export type StationService = {code: number; name: string; displayCard: boolean}

/** One business at one site. A site with fuel and a store has two stations, one in each world. */
export type StationRecord = ReturnType<typeof toStation>

export type FuelStationRecord = StationRecord & {
  world: 'gasStation'
  /** Pesos per litre of the requested fuel; 0 when unknown. */
  productPrices: number[]
  agreements: StationOption[]
}

export type FoodStationRecord = StationRecord & {world: 'food'}

export type ElectroStationRecord = StationRecord & {
  world: 'electromobility'
  chargers: Charger[]
  /** Best state among connectors of the wanted types, and how many have it; `undefined` without one. */
  availability?: AvailabilitySummary
}

export type AnyStation = FuelStationRecord | FoodStationRecord | ElectroStationRecord

export type AvailabilitySummary = {status: MapConnectorStatus; count: number}

export type Charger = {chargerId: string; connectors: Connector[]}
export type Connector = {type: MapConnectorType; price?: number; status: MapConnectorStatus}

/** Times are "HH:mm" or empty, days as the back end writes them. */
export type OpeningHours = {day: string; opening: string; closing: string}
export type StationSchedule = {fullTime: boolean; openingHours: OpeningHours[]}

export type FuelPrice = {code: number; name: string; price: number}

/** The tabs of a station's page, and the opening hours of this business. */
export type StationDetails = {tabs: {businessCode: number; name: string}[]; hours?: StationSchedule}

/** A charger as it is at this moment. */
export type ChargerView = {chargerId: string; connectors: ConnectorView[]}
export type ConnectorView = Connector & {
  code: number
  name: AnyText
  cablePresence?: boolean
  /** The power with its unit, such as "60 kW". */
  power?: string
  /** Battery level at which charging ends, in per cent. */
  chargeLimit?: number
  /** `false` if connectors of the same kind can't be used at once. */
  simultaneousCharge?: boolean
  floor?: number
}

/** A feature of stations, or an option of a filter. */
export type StationOption = {code: number; name: string}

/** The user's last choice in a world: fuel or connector types, and the name of the sort order. */
export type QuickFilterSortPreference = {products: number[]; sort: string}

export type FuelAdvancedFilter = {
  onlyOwn?: boolean
  favourites?: boolean
  businessType?: number
  orientation?: number
  /** A station must have all of these services. */
  services?: number[]
  agreements?: number[]
}

export type ElectroAdvancedFilter = {
  highway?: boolean
  favourites?: boolean
  orientation?: number
  /** A station must have all of these services. */
  services?: number[]
  businessTypes?: number[]
  /** A station must have a connector with one of these types and one of these powers. */
  connectorTypes?: number[]
  powers?: number[]
  /** Includes stations that are closed or have no free connector. */
  anyStatus?: boolean
}
