import {desc} from 'drizzle-orm'
import {log} from '@/platform/log'
import type {Place} from '@/platform/position'
import {distanceKm} from '@/values/distance'
import {findByName} from '@/values/findByName'
import {db} from './stationsFile'
import {searchHistory as table} from './tables'

export type RecentSearch = Place & {address: string; /** Kilometres from where the person is. */ distance: number}

const most = 10

/** The places that were looked for last, the newest first, or those with a text in their address. */
export async function searchHistory(from: Place, filter = ''): Promise<RecentSearch[]> {
  try {
    // The database takes "Ñ" and "ñ" for two letters, and "n" for a third.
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

/** The digits of both coordinates: who looks for a place again finds it at the top, not twice. */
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
