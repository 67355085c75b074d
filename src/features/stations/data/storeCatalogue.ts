import {eq, ne, sql} from 'drizzle-orm'
import {log} from '@/platform/log'
import {leaveDatabase} from '@/platform/storage/database'
import {insertJson, type Tables} from '@/platform/storage/localTables'
import type {Insert} from './catalogueRows'
import {changedConnectors, changedFavourites} from './recentChanges'
import type {ConnectorState} from './mapPayload'
import type {PreparedCatalogue} from './prepareCatalogue'
import {db, stationsFile, transaction} from './stationsFile'
import * as tables from './tables'

const byName = {...tables}

/** Tables that each new catalogue replaces. Agreements and companies are only added to. */
const replaced = [
  tables.pins,
  tables.businesses,
  tables.businessServices,
  tables.businessAgreements,
  tables.dataSources,
  tables.fuels,
  tables.chargers,
  tables.connectors,
  tables.schedules,
  tables.openingHours,
  tables.connectorStates,
  tables.services,
  tables.powers,
  tables.connectorTypes,
  tables.worlds,
  tables.quickFilters,
  tables.quickFilterOptions,
  tables.advancedFilters,
  tables.advancedFilterOptions,
  tables.sortOptions,
  tables.worldRefreshes,
]

/** Tables that hardly ever change: they are written only when their number of rows differs. */
const rare: Partial<Record<Insert['table'], string>> = {
  communes: 'communes_entity',
  regions: 'regions_entity',
  orientations: 'orientations_entity',
  locations: 'location_entity',
  stationTypes: 'station_type_entity',
}

/** Key of the catalogue's version in the configuration table. */
const catalogue = 'pin_entity'

type Configuration = (typeof tables.configuration.$inferSelect)[]

/** Returns the version of the stored catalogue, and the number of rows of the rare tables. */
export const loadConfigurationRows = async (): Promise<Configuration> => db.select().from(tables.configuration)

export const versionOf = (known: Configuration) =>
  known.find(({nameEntity}) => nameEntity === catalogue)?.version ?? undefined

const writeConfiguration = (db: Tables, row: typeof tables.configuration.$inferInsert) =>
  db.insert(tables.configuration).values(row).onConflictDoUpdate({target: tables.configuration.nameEntity, set: row})

/** Returns the stored favourites. */
export async function markedFavourites(stored: Tables = db): Promise<number[]> {
  const {pins} = tables
  const rows = await stored.select({code: pins.code}).from(pins).where(eq(pins.isFavorite, true))
  return rows.map(({code}) => code)
}

/**
 * Replaces the stored catalogue in one transaction, so that the map never reads half of one. Without `favourites` the
 * stored ones are kept.
 */
export function insertData(
  {inserts, stations, version}: PreparedCatalogue,
  known: Configuration,
  favourites: number[] | undefined,
  asked: number,
): Promise<void> {
  return transaction(async db => {
    const marked = favourites ?? (await markedFavourites(db))
    // Skipped for a new file: it has no rows to delete, but the statements would still take time.
    if (known.length) for (const table of replaced) await db.delete(table)
    for (const insert of inserts) await write(db, insert, known)
    await writeFavourites(db, marked, asked)
    await writeConfiguration(db, {nameEntity: catalogue, numberRecords: stations, version})
  })
}

async function write(db: Tables, insert: Insert, known: Configuration) {
  const {table: name, fields, rows, count: numberRecords} = insert
  const table = byName[name]
  const rareName = rare[name]
  if (rareName) {
    const entry = known.find(({nameEntity}) => nameEntity.trim().toLowerCase() === rareName)
    if ((entry?.numberRecords ?? 0) === numberRecords) return
    await db.delete(table)
    await writeConfiguration(db, {nameEntity: entry?.nameEntity ?? rareName, numberRecords})
    log.debug(`[${rareName}] => **** insert ****`)
  }
  // Keeps existing rows, so that a repeated row, or one from the last catalogue, does not make the whole insert fail.
  await insertJson(db, table, fields, rows, {keepsExisting: true})
}

/** Returns the SQL condition for favourite pins. Changes that the user made after the request override its response. */
function areFavourites(favourites: number[], asked: number) {
  const codes = changedFavourites.correct(favourites, asked)
  return sql`(${tables.pins.code} IN (SELECT value FROM json_each(${JSON.stringify(codes)})))`
}

/** Updates the favourites of the stored catalogue, and returns those that have changed. */
export const replaceFavourites = (favourites: number[], asked: number) =>
  transaction(async db => {
    const {pins} = tables
    if (!changedFavourites.areMeant(asked)) return []
    const changed = await db
      .select({pinCode: pins.code, wasFavorite: pins.isFavorite})
      .from(pins)
      .where(ne(pins.isFavorite, areFavourites(favourites, asked)))
    await writeFavourites(db, favourites, asked)
    return changed.map(({pinCode, wasFavorite}) => ({pinCode, isFavorite: !wasFavorite}))
  })

async function writeFavourites(db: Tables, favourites: number[], asked: number): Promise<void> {
  if (!changedFavourites.areMeant(asked)) return
  const {pins} = tables
  const isFavorite = areFavourites(favourites, asked)
  await db.update(pins).set({isFavorite}).where(ne(pins.isFavorite, isFavorite))
}

export async function forgetPersonalData(): Promise<void> {
  changedFavourites.forget()
  await transaction(async db => {
    await db.update(tables.pins).set({isFavorite: false})
    await db.delete(tables.preferredFilters)
    await db.delete(tables.searchHistory)
  })
  await leaveDatabase(stationsFile)
}

/**
 * Stores new prices and states. Keeps values that `states` leaves out, and states that a later request than `asked` has
 * returned. Returns whether anything has changed.
 */
export async function updateConnectorStates(states: ConnectorState[], asked: number): Promise<boolean> {
  const latest = new Map<number, ConnectorState>()
  for (const {codigo, precio, estado} of states) {
    if (changedConnectors.has(codigo, asked)) continue
    const earlier = latest.get(codigo)
    latest.set(codigo, {codigo, precio: precio ?? earlier?.precio, estado: estado ?? earlier?.estado})
  }
  for (const code of latest.keys()) changedConnectors.learn(code, true, asked)
  const rows = Array.from(latest.values(), ({codigo, precio, estado}) => [codigo, precio ?? null, estado ?? null])
  const {connectors} = tables
  const news = sql`json_each(${JSON.stringify(rows)}) AS news`
  const [price, status] = [sql`coalesce(news.value ->> 1, price)`, sql`coalesce(news.value ->> 2, status)`]
  const isNew = sql`${connectors.code} = news.value ->> 0 AND (price <> ${price} OR status <> ${status})`
  const changed = await db.all(sql`SELECT 1 FROM ${connectors}, ${news} WHERE ${isNew} LIMIT 1`)
  if (!changed.length) return false
  await db.run(sql`UPDATE ${connectors} SET price = ${price}, status = ${status} FROM ${news} WHERE ${isNew}`)
  return true
}
