import {desc} from 'drizzle-orm'
import {log} from '@/platform/log'
import type {Place} from '@/platform/position'
import {distanceKm} from '@/values/distance'
import {findByName} from '@/values/findByName'
import {db} from './stationsFile'
import {searchHistory as table} from './tables'

export type RecentSearch = Place & {address: string; /** Kilometres from the user. */ distance: number}

const most = 10

/** Returns the last searched places, newest first. With a filter, only those whose address contains it. */
export async function searchHistory(from: Place, filter = ''): Promise<RecentSearch[]> {
  try {
    // Filtered here, because SQLite does not match "Ñ", "ñ" and "n" with each other.
    const rows = await db.select().from(table).orderBy(desc(table.updateDateTime))
    const matching = findByName(filter, rows, ({address}) => address)
    return matching.slice(0, most).map(({address, lat, lon}) => {
      const place = {latitude: lat, longitude: lon}
      return {address, ...place, distance: Math.round(distanceKm(from, place) * 10) / 10}
    })
  } catch (error) {
    log.error('[searchHistory] => Error ', error)
    return []
  }
}

/** Returns the digits of both coordinates, so that a repeated search updates its entry. */
const keyOf = ({latitude, longitude}: Place) =>
  [latitude, longitude].map(degrees => String(BigInt(String(Math.abs(degrees)).replace('.', '')))).join('')

export async function insertHistory(address: string, place: Place): Promise<void> {
  try {
    const row = {address, lat: place.latitude, lon: place.longitude, updateDateTime: new Date()}
    await db
      .insert(table)
      .values({id: keyOf(place), ...row})
      .onConflictDoUpdate({target: table.id, set: row})
  } catch (error) {
    log.error('[insertHistory] => ', error)
  }
}
