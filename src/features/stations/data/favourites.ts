import {and, count, eq, exists, sql} from 'drizzle-orm'
import {signedJsonPost} from '../../../network/apiClient'
import {moduleEndpoints} from '../../../network/moduleEndpoints'
import {log} from '../../../platform/log'
import {favoriteChanged} from './changes'
import {learntFavourites} from './learnt'
import {db} from './stationsFile'
import {knowsFavourites} from './storeCatalogue'
import {initDBs} from './syncStations'
import {businesses, pins} from './tables'

/** How many of the person's favourites have such a business. */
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

/**
 * The back end takes the whole list. One that cannot be read here, or is not the person's, is never sent: it would let
 * go of all the others. False when it has not been taken.
 */
export async function setStationFavorite(pinCode: number, isFavorite: boolean): Promise<boolean> {
  try {
    if (!(await knowsFavourites())) await initDBs()
    if (!(await knowsFavourites())) return false
    const rows = await db.select({code: pins.code}).from(pins).where(eq(pins.isFavorite, true))
    const codes = rows.map(({code}) => code)
    const favoritos = isFavorite ? [...new Set([...codes, pinCode])] : codes.filter(code => code !== pinCode)
    const {base: baseUrl, favourites} = moduleEndpoints().map
    const {hasError, statusCode, jsonResponse} = await signedJsonPost({baseUrl}, favourites, {favoritos})
    if (hasError || statusCode !== 200 || jsonResponse.userMessage !== 'OK') return false
  } catch (error) {
    log.error('Error al establecer favoritos: ', error)
    return false
  }
  learntFavourites.learn(pinCode, isFavorite)
  await markFavorite(pinCode, isFavorite)
  void favoriteChanged.run({pinCode, isFavorite})
  return true
}

async function markFavorite(pinCode: number, isFavorite: boolean) {
  try {
    await db.update(pins).set({isFavorite}).where(eq(pins.code, pinCode))
  } catch (error) {
    // The back end knows it, and the next catalogue brings it along.
    log.error('Error al guardar favoritos en BD: ', error)
  }
}
