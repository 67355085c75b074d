/*
 * Keeps the catalogue of points in a local SQLite table and returns it sorted by distance from a
 * place. A sync replaces the whole table at once, and queries then work on what is stored, without
 * the network.
 */
import {asc, sql} from 'drizzle-orm'
import {index, integer, real, sqliteTable, text} from 'drizzle-orm/sqlite-core'
import {openDatabase} from '@/platform/storage/database'
import {flag, insertAll, jsonList, localTables} from '@/platform/storage/localTables'
import type {Place} from '@/platform/position'
import type {NimboPoint, NimboPointService} from './nimboPoint'

/**
 * `distance` belongs to the last query, not to the point: each search overwrites it in all rows.
 */
const nimboPoints = sqliteTable(
  'nimboPoints',
  {
    id: text('id_nimbo').primaryKey(),
    name: text('name_nimbo').notNull(),
    typeId: integer('point_type_id').notNull(),
    typeName: text('point_type_name').notNull(),
    services: jsonList<NimboPointService>('services').notNull(),
    address: text('address').notNull(),
    regionName: text('region_name').notNull(),
    regionId: integer('region_id').notNull(),
    communeName: text('commune_name').notNull(),
    communeId: integer('commune_id').notNull(),
    latitude: real('latitude').notNull(),
    longitude: real('longitude').notNull(),
    fullTime: flag('full_time').notNull(),
    distance: real('distance').notNull(),
  },
  table => [index('idx_id_nimbo').on(table.id)],
)

const {db, transaction} = localTables({
  open: () => openDatabase('nimboExpress.db'),
  tables: [nimboPoints],
  version: 1,
  upgrade: () => [],
})

/** Replaces all points. Only the first of several with the same id is stored. An empty list changes nothing. */
export async function replacePoints(points: NimboPoint[]): Promise<void> {
  if (!points.length) return
  // Delete and insert share a transaction, so a failed insert doesn't leave the table without
  // points.
  await transaction(async db => {
    await db.delete(nimboPoints)
    await insertAll(db, nimboPoints, points, {keepsExisting: true})
  })
}

export const hasPoints = async (): Promise<boolean> => (await db.$count(nimboPoints)) > 0

/** All points, nearest first. */
export async function findPointsFrom({latitude, longitude}: Place): Promise<NimboPoint[]> {
  const {latitude: down, longitude: across} = nimboPoints
  // Great-circle distance in kilometres, the sphere's radius times the angle between both places.
  // Rounding can push the cosine slightly past 1 for identical places, where `acos` has no result,
  // hence the clamp to -1 and 1.
  const distance = sql`6378.137 * acos(min(1, max(-1,
    sin(radians(${latitude})) * sin(radians(${down})) +
    cos(radians(${latitude})) * cos(radians(${down})) * cos(radians(${across} - ${longitude})))))`
  // Without a `where` this updates every row, and the select below then sorts by the fresh values.
  await db.update(nimboPoints).set({distance})
  return db.select().from(nimboPoints).orderBy(asc(nimboPoints.distance))
}
