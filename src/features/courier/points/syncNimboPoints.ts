import {decodeCompressedPayload} from '@/network/compressedPayload'
import {reasonOf} from '@/network/operation'
import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {readMap, toPoint} from './nimboPoint'
import {fetchNimboMap} from './pointsApi'
import {hasPoints, replacePoints} from './pointsFile'

const versionKey = 'kNimboMapVersion'

let running: Promise<boolean> | undefined

/**
 * Stores the latest catalogue of points, if it is newer than the stored one. Calls during a request share its result.
 * Returns `false` when it is unknown whether there is a newer one.
 */
export const syncNimboPoints = (): Promise<boolean> =>
  (running ??= takeNewerMap()
    .catch(error => {
      log.error('Exception message => ', error)
      return false
    })
    .finally(() => (running = undefined)))

async function takeNewerMap(): Promise<boolean> {
  // A browser that needs space may have deleted the points and kept their version.
  const known = (await hasPoints()) && (await preferences.read(versionKey))
  const answer = await fetchNimboMap(known || '0')
  if (answer.kind !== 'answer') {
    log.debug(`[getPointNimboMap] Update status nimbo express points: ${reasonOf(answer)}`)
    return false
  }
  const {data} = answer
  if (data.response_code !== '1') return true
  const {mapanimbo} = readMap(JSON.parse(decodeCompressedPayload(data.mapa)))
  log.debug(`[getPointNimboMap][Service] Numero de puntos: ${mapanimbo.length}`)
  if (!mapanimbo.length) return false
  await replacePoints(mapanimbo.map(toPoint))
  // Written last, because a stored version means that its points are stored, too.
  await preferences.write(versionKey, data.version)
  return true
}
