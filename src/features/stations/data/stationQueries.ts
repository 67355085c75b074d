import {and, asc, eq, exists, inArray, isNotNull, sql, type SQL} from 'drizzle-orm'
import type {SQLiteColumn, SQLiteTable} from 'drizzle-orm/sqlite-core'
import {log} from '@/platform/log'
import type {Place} from '@/platform/position'
import {inPieces} from '@/values/pieces'
import {isClosedNow} from './openingHours'
import {connectorStatusFromLabel, connectorStatusLabel, connectorTypeFromId, summarizeAvailability} from './ordering'
import {getQuickFilterSortPreference} from './options'
import {db} from './stationsFile'
import {
  ownCompany,
  worldKindForCode,
  type AnyStation,
  type Charger,
  type ElectroAdvancedFilter,
  type ElectroStationRecord,
  type FoodStationRecord,
  type FuelAdvancedFilter,
  type FuelStationRecord,
  type MapWorld,
  type StationRecord,
  type StationSchedule,
} from './stationRecords'
import {
  agreements,
  businessAgreements,
  businesses,
  businessServices,
  chargers,
  connectors,
  fuels,
  openingHours,
  orientations,
  pins,
  schedules,
  services,
} from './tables'

/**
 * Returns the distance in kilometres, to one decimal. `min` and `max` are needed because rounding errors may bring the
 * cosine above 1.
 */
function distanceFrom({latitude, longitude}: Place): SQL<number> {
  const radians = (degrees: SQLiteColumn | number) => sql`radians(${degrees})`
  const north = Math.min(90, Math.max(-90, latitude))
  return sql<number>`round(6378 * acos(min(1, max(-1,
    cos(${radians(north)}) * cos(${radians(pins.latitude)}) * cos(${radians(pins.longitude)} - ${radians(longitude)})
    + sin(${radians(north)}) * sin(${radians(pins.latitude)})))), 1)`
}

type Child = SQLiteTable & {pinCode: SQLiteColumn; businessCode: SQLiteColumn}

/** Condition for rows of a child table that belong to the station. */
const ofStation = (child: Child) => and(eq(child.pinCode, pins.code), eq(child.businessCode, businesses.businessCode))!

/** Collects rows of a child table in one JSON list, which is much faster than a query for each station. */
const listOf = (child: Child, values: SQLiteColumn[], which?: SQL) =>
  sql<string>`(select json_group_array(${values.length === 1 ? values[0] : sql`json_array(${sql.join(values, sql`, `)})`})
    from ${child} where ${and(ofStation(child), which)})`

const isFullTime = sql<
  number | null
>`(select ${schedules.fullTime} from ${schedules} where ${ofStation(schedules)} limit 1)`

const common = (from: Place) => ({
  pinCode: pins.code,
  latitude: pins.latitude,
  longitude: pins.longitude,
  address: pins.address,
  orientation: pins.orientation,
  photos: pins.photos,
  isFavorite: pins.isFavorite,
  businessCode: businesses.businessCode,
  name: businesses.name,
  displayTab: businesses.displayTab,
  company: businesses.company,
  outOfService: businesses.outOfService,
  type: businesses.type,
  storeRadius: businesses.storeRadius,
  routeRadius: businesses.routeRadius,
  orientationName: orientations.name,
  services: listOf(businessServices, [businessServices.serviceCode]),
  openingHours: listOf(openingHours, [openingHours.day, openingHours.openingTime, openingHours.closingTime]),
  fullTime: isFullTime,
  distance: distanceFrom(from).as('distance'),
})

type Field = SQLiteColumn | SQL | SQL.Aliased

/** Values as SQLite returns them: booleans as numbers, lists as texts. */
type Stored<Fields> = {
  [Name in keyof Fields]: Fields[Name] extends {_: {driverParam: infer Value; notNull: infer IsThere}}
    ? IsThere extends true
      ? Value
      : Value | null
    : Fields[Name] extends {_: {type: infer Value}}
      ? Value
      : never
}

/** Returns a row for each business of a site, nearest first. `fields` needs a "distance". */
async function find<Fields extends Record<string, Field>>(fields: Fields, which?: SQL): Promise<Stored<Fields>[]> {
  const answer = await db
    .select(fields as Record<string, Field>)
    .from(pins)
    .innerJoin(businesses, eq(businesses.pinCode, pins.code))
    .leftJoin(orientations, eq(orientations.code, pins.orientation))
    .where(which)
    .orderBy(sql`distance`)
    // Drizzle would convert each value, which takes too long for tens of thousands of stations.
    .values()
  const names = Object.keys(fields)
  return inPieces(answer, values => {
    const row: Record<string, unknown> = {}
    for (let index = 0; index < names.length; index++) row[names[index]!] = values[index]
    return row as Stored<Fields>
  })
}

const electro = (from: Place) => ({
  ...common(from),
  chargers: listOf(chargers, [chargers.chargerId]),
  connectors: listOf(connectors, [connectors.chargerId, connectors.type, connectors.price, connectors.status]),
})

const fuel = (from: Place, fuelCode: number) => ({
  ...common(from),
  prices: listOf(fuels, [fuels.price], eq(fuels.code, fuelCode)),
  agreements: listOf(businessAgreements, [businessAgreements.agreegamentCode]),
})

type CommonRow = Stored<ReturnType<typeof common>>
type ElectroRow = Stored<ReturnType<typeof electro>>
type FuelRow = Stored<ReturnType<typeof fuel>>

/** Returns a function that turns a station's codes into entries of the catalogue, in the order of their `index`. */
async function catalogueOf(table: typeof services | typeof agreements) {
  const rows = await db.select().from(table).orderBy(asc(table.index))
  const items = rows.map(({code, name, displayCard}) => ({code, name, displayCard: displayCard ?? false}))
  // Many stations have the same codes.
  const known = new Map<string, typeof items>()
  return (codes: string) => {
    let found = known.get(codes)
    if (!found) {
      const wanted = new Set(JSON.parse(codes) as number[])
      known.set(codes, (found = items.filter(({code}) => wanted.has(code))))
    }
    return found
  }
}

type Lookup = Awaited<ReturnType<typeof catalogueOf>>

export const toStation = (row: CommonRow, servicesOf: Lookup) => ({
  /** The site. Together with the business code it identifies the station. */
  pinCode: row.pinCode,
  businessCode: row.businessCode,
  name: row.name ?? '',
  address: row.address ?? undefined,
  latitude: row.latitude,
  longitude: row.longitude,
  /** Side of the road, only for stations on a highway. */
  orientation: row.orientation ?? undefined,
  orientationName: row.orientationName ?? '',
  photos: row.photos ? (JSON.parse(row.photos) as string[]) : [],
  /** Kilometres from the place of the query; `undefined` while the user's location is unknown. */
  distance: row.distance as number | undefined,
  /** The station's details have a tab for this business. */
  displayTab: !!row.displayTab,
  company: row.company ?? undefined,
  outOfService: !!row.outOfService,
  type: row.type ?? undefined,
  storeRadius: row.storeRadius ?? undefined,
  routeRadius: row.routeRadius ?? undefined,
  isFavorite: !!row.isFavorite,
  services: servicesOf(row.services),
  schedule: readSchedule(row),
})

/** Adds to the object itself, which is ten times as fast as copying so many fields. */
const extend = <Station extends StationRecord, More extends object>(station: Station, more: More) =>
  Object.assign(station, more)

const toFoodStation = (row: CommonRow, servicesOf: Lookup): FoodStationRecord =>
  extend(toStation(row, servicesOf), {world: 'food' as const})

const toFuelStation = (row: FuelRow, servicesOf: Lookup, agreementsOf: Lookup): FuelStationRecord =>
  extend(toStation(row, servicesOf), {
    world: 'gasStation' as const,
    productPrices: (JSON.parse(row.prices) as (number | null)[]).map(price => price ?? 0),
    agreements: agreementsOf(row.agreements),
  })

function toElectroStation(row: ElectroRow, servicesOf: Lookup, connectorTypes: number[]): ElectroStationRecord {
  const chargers = readChargers(row)
  return extend(toStation(row, servicesOf), {
    world: 'electromobility' as const,
    chargers,
    availability: summarizeAvailability(chargers, connectorTypes),
  })
}

function readChargers({chargers, connectors}: ElectroRow): Charger[] {
  const rows = JSON.parse(connectors) as [chargerId: string, type: number, price: number, status: string][]
  return (JSON.parse(chargers) as string[]).map(chargerId => ({
    chargerId,
    connectors: rows
      .filter(([id]) => id === chargerId)
      .map(([, type, price, status]) => ({
        type: connectorTypeFromId(type),
        price: price || undefined,
        status: connectorStatusFromLabel(status),
      })),
  }))
}

function readSchedule({fullTime, openingHours}: CommonRow): StationSchedule {
  const rows = JSON.parse(openingHours) as [day: string, opening: string | null, closing: string | null][]
  return {
    fullTime: !!fullTime,
    openingHours: rows.map(([day, opening, closing]) => ({day, opening: opening ?? '', closing: closing ?? ''})),
  }
}

/** Returns an empty list after a database error, which is only logged. */
async function orNone<Station>(name: string, read: () => Promise<Station[]>): Promise<Station[]> {
  try {
    const stations = await read()
    log.debug(`[${name}] => Pines obtenidos ${stations.length}`)
    return stations
  } catch (error) {
    log.error(`[${name}] => Error: `, error)
    return []
  }
}

const firstBusiness = ({businessCodes}: MapWorld) => eq(businesses.businessCode, businessCodes[0] ?? 0)

/** Condition for stations that have all wanted codes. The subquery runs once for all stations. */
function hasAll(child: Child, code: SQLiteColumn, wanted: number[] = []) {
  if (!wanted.length) return undefined
  return sql`(${pins.code}, ${businesses.businessCode}) in (
    select ${child.pinCode}, ${child.businessCode} from ${child} where ${inArray(code, wanted)}
    group by ${child.pinCode}, ${child.businessCode} having count(distinct ${code}) = ${new Set(wanted).size})`
}

const isOneOf = (column: SQLiteColumn, codes: number[] = []) => (codes.length ? inArray(column, codes) : undefined)

const hasConnector = (...which: (SQL | undefined)[]) => {
  const conditions = which.filter(Boolean)
  if (!conditions.length) return undefined
  return exists(sql`(select 1 from ${connectors} where ${and(ofStation(connectors), ...conditions)})`)
}

type Search = {world: MapWorld; from: Place}

/** Returns the stations that sell this fuel. */
export const getFuelStations = ({
  world,
  from,
  fuelCode,
  filter = {},
}: Search & {fuelCode: number; filter?: FuelAdvancedFilter}): Promise<FuelStationRecord[]> =>
  orNone('getFuelStations', async () => {
    const stations = find(
      fuel(from, fuelCode),
      and(
        firstBusiness(world),
        exists(sql`(select 1 from ${fuels} where ${and(ofStation(fuels), eq(fuels.code, fuelCode))})`),
        filter.onlyOwn ? eq(businesses.company, ownCompany) : undefined,
        filter.businessType ? eq(businesses.type, filter.businessType) : undefined,
        filter.orientation ? eq(pins.orientation, filter.orientation) : undefined,
        hasAll(businessServices, businessServices.serviceCode, filter.services),
        hasAll(businessAgreements, businessAgreements.agreegamentCode, filter.agreements),
        filter.favourites ? eq(pins.isFavorite, true) : undefined,
      ),
    )
    const [rows, servicesOf, agreementsOf] = await Promise.all([
      stations,
      catalogueOf(services),
      catalogueOf(agreements),
    ])
    return inPieces(rows, row => toFuelStation(row, servicesOf, agreementsOf))
  })

export const getFoodStations = ({world, from}: Search): Promise<FoodStationRecord[]> =>
  orNone('getFoodStations', async () => {
    const stations = find(common(from), inArray(businesses.businessCode, world.businessCodes))
    const [rows, servicesOf] = await Promise.all([stations, catalogueOf(services)])
    return inPieces(rows, row => toFoodStation(row, servicesOf))
  })

/**
 * Returns the charging stations with a connector of the wanted types. With a filter only that decides, and the types
 * only select the connectors that the summary counts.
 */
export const getElectroStations = ({
  world,
  from,
  connectorTypes,
  filter,
}: Search & {connectorTypes: number[]; filter?: ElectroAdvancedFilter}): Promise<ElectroStationRecord[]> =>
  orNone('getElectroStations', async () => {
    const conditions = filter
      ? [
          isOneOf(businesses.type, filter.businessTypes),
          filter.orientation ? eq(pins.orientation, filter.orientation) : undefined,
          hasAll(businessServices, businessServices.serviceCode, filter.services),
          // One connector has to fulfil all conditions: a free connector of another type is of no use.
          hasConnector(
            isOneOf(connectors.type, filter.connectorTypes),
            isOneOf(connectors.power, filter.powers),
            filter.anyStatus ? undefined : eq(connectors.status, connectorStatusLabel('available')),
          ),
          filter.highway ? isNotNull(pins.orientation) : undefined,
          filter.favourites ? eq(pins.isFavorite, true) : undefined,
        ]
      : [hasConnector(isOneOf(connectors.type, connectorTypes))]
    const found = find(electro(from), and(firstBusiness(world), ...conditions))
    const [rows, servicesOf] = await Promise.all([found, catalogueOf(services)])
    const stations = await inPieces(rows, row => toElectroStation(row, servicesOf, connectorTypes))
    return filter && !filter.anyStatus ? stations.filter(({schedule}) => !isClosedNow(schedule)) : stations
  })

/** Returns one business of one site. */
export async function getStation(
  pinCode: number,
  businessCode: number,
  from: Place = {latitude: 0, longitude: 0},
): Promise<AnyStation | undefined> {
  const which = and(eq(pins.code, pinCode), eq(businesses.businessCode, businessCode))
  const [station] = await orNone<AnyStation>('getStation', async () => {
    const servicesOf = await catalogueOf(services)
    switch (worldKindForCode(businessCode)) {
      case 'electromobility':
        return (await find(electro(from), which)).map(row => toElectroStation(row, servicesOf, []))
      case 'gasStation': {
        const {products} = await getQuickFilterSortPreference(businessCode)
        const agreementsOf = await catalogueOf(agreements)
        const rows = await find(fuel(from, products[0] ?? 0), which)
        return rows.map(row => toFuelStation(row, servicesOf, agreementsOf))
      }
      default:
        return (await find(common(from), which)).map(row => toFoodStation(row, servicesOf))
    }
  })
  return station
}
