import {byCode, WorldType, type MapConnectorType, type MapConnectorStatus} from '@/values/enumerations'
import type {AnyText} from '@/values/records'
import type {toStation} from './stationQueries'

/** Business code and world code are the same numbers: 1 fuel, 2 stores, 3 charging. */
export const worldKindForCode = (code: number): WorldType | undefined => byCode(WorldType, code)

/** A tab of the map. */
export type MapWorld = {
  code: number
  name: string
  businessCodes: number[]
  /** After so long its stations may have changed. */
  refreshSeconds?: number
}

/** The retailer's own stations; others belong to partners. */
export const ownCompany = 1
/** Its chargers are shown as anybody's. */
export const petrobras = 2

/** The exit code of a station of which the back end knows nothing: asking again is of no use. */
export const unknownStation = 'U422'

export type StationService = {code: number; name: string; displayCard: boolean}

/** One business at one site: a site with fuel and a store is a station in two worlds. */
export type StationRecord = ReturnType<typeof toStation>

export type FuelStationRecord = StationRecord & {
  world: 'gasStation'
  /** Pesos for a litre of the fuel that was asked for; 0 when nobody knows. */
  productPrices: number[]
  agreements: StationOption[]
}

export type FoodStationRecord = StationRecord & {world: 'food'}

export type ElectroStationRecord = StationRecord & {
  world: 'electromobility'
  chargers: Charger[]
  /** How many connectors of the wanted types are in the best state that any of them is in; nothing without one. */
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

/** What a station's page begins with: the businesses of its site and when this one is open. */
export type StationDetails = {tabs: {businessCode: number; name: string}[]; hours?: StationSchedule}

/** A charger as it is at this moment. */
export type ChargerView = {chargerId: string; connectors: ConnectorView[]}
export type ConnectorView = Connector & {
  code: number
  name: AnyText
  cablePresence?: boolean
  /** With its unit, such as "60 kW". */
  power?: string
  /** Where charging ends, in per cent of the battery. */
  chargeLimit?: number
  /** False where connectors of the same kind cannot be used at once. */
  simultaneousCharge?: boolean
  floor?: number
}

/** Something that stations have or can be filtered by, in the back end's words. */
export type StationOption = {code: number; name: string}

/** What the person chose last in a world: fuel or connector types, and the name of an order. */
export type QuickFilterSortPreference = {products: number[]; sort: string}

export type FuelAdvancedFilter = {
  onlyOwn?: boolean
  favourites?: boolean
  businessType?: number
  orientation?: number
  /** A station has every one of them. */
  services?: number[]
  agreements?: number[]
}

export type ElectroAdvancedFilter = {
  highway?: boolean
  favourites?: boolean
  orientation?: number
  /** A station has every one of them. */
  services?: number[]
  businessTypes?: number[]
  /** One and the same connector has one of these types and one of these powers. */
  connectorTypes?: number[]
  powers?: number[]
  /** Also stations that are closed or have no free connector. */
  anyStatus?: boolean
}
