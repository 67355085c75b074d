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
 * Takes over a newer catalogue of points, if there is one; whoever asks meanwhile waits for the same. False when nobody
 * could say whether there is.
 */
export const syncNimboPoints = (): Promise<boolean> =>
  (running ??= takeNewerMap()
    .catch(error => {
      log.error('Exception message => ', error)
      return false
    })
    .finally(() => (running = undefined)))

async function takeNewerMap(): Promise<boolean> {
  // A browser that needs room takes the points, and leaves their version.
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
  // Only a catalogue that is in its place need not come again.
  await preferences.write(versionKey, data.version)
  return true
}
