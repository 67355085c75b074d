import {and, count, eq, exists, sql} from 'drizzle-orm'
import {makeChange} from '@/network/change'
import {rememberPerson} from '@/network/credentials'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askStep, refuse} from '@/network/operation'
import {log} from '@/platform/log'
import {favoriteChanged} from './changes'
import {changedFavourites} from './recentChanges'
import {db} from './stationsFile'
import {fetchFavourites} from './syncStations'
import {businesses, pins} from './tables'

/** Returns how many of the user's favourites have this business. */
export async function countFavorites(businessCode: number): Promise<number> {
  try {
    const hasBusiness = sql`(select 1 from ${businesses}
      where ${businesses.pinCode} = ${pins.code} and ${businesses.businessCode} = ${businessCode})`
    const [row] = await db
      .select({count: count()})
      .from(pins)
      .where(and(eq(pins.isFavorite, true), exists(hasBusiness)))
    return row?.count ?? 0
  } catch (error) {
    log.error('Error al obtener cantidad de favoritos => ', error)
    return 0
  }
}

type Outcome = 'saved' | 'failed' | 'unknown'

let earlier: Promise<unknown> = Promise.resolve()

/** Saves one change after the other, because each request contains the whole list. */
export function setStationFavorite(pinCode: number, isFavorite: boolean): Promise<Outcome> {
  const isSamePerson = rememberPerson()
  const saving = earlier.then(() => (isSamePerson() ? saveFavorite(pinCode, isFavorite) : 'failed'))
  earlier = saving
  return saving
}

/**
 * The back end replaces the whole list, which may have changed on another phone. So the present one is loaded first;
 * without it nothing is sent, because that would delete the other favourites.
 */
async function saveFavorite(pinCode: number, isFavorite: boolean): Promise<Outcome> {
  const codes = await fetchFavourites()
  if (!codes) return 'failed'
  const favoritos = isFavorite ? [...new Set([...codes, pinCode])] : codes.filter(code => code !== pinCode)
  const proof = {
    before: codes,
    look: fetchFavourites,
    shows: (now: number[]) => now.includes(pinCode) === isFavorite,
    isIdempotent: true,
  }
  const answer = await makeChange(() => sendFavourites(favoritos), proof, {showLoader: false})
  if (answer.kind !== 'answer') return answer.kind === 'lost' ? 'unknown' : 'failed'
  changedFavourites.learn(pinCode, isFavorite)
  await markFavorite(pinCode, isFavorite)
  void favoriteChanged.run({pinCode, isFavorite})
  return 'saved'
}

function sendFavourites(favoritos: number[]) {
  const {base: baseUrl, favourites} = moduleEndpoints().map
  return askStep(favourites, {favoritos}, step => step.userMessage === 'OK' || refuse(step, step.userMessage), {
    baseUrl,
  })
}

async function markFavorite(pinCode: number, isFavorite: boolean) {
  try {
    await db.update(pins).set({isFavorite}).where(eq(pins.code, pinCode))
  } catch (error) {
    // The back end has stored the change, and the next catalogue contains it.
    log.error('Error al guardar favoritos en BD: ', error)
  }
}
