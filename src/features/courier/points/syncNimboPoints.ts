import {decodeCompressedPayload} from '../../../network/compressedPayload'
import {log} from '../../../platform/log'
import {preferences} from '../../../platform/preferences'
import {readMap, toPoint} from './nimboPoint'
import {fetchNimboMap} from './pointsApi'
import {replacePoints} from './pointsFile'

const versionKey = 'kNimboMapVersion'

let running: Promise<void> | undefined

/** Takes over a newer catalogue of points, if there is one; whoever asks meanwhile waits for the same. */
export const syncNimboPoints = (): Promise<void> =>
  (running ??= takeNewerMap()
    .catch(error => log.error('Exception message => ', error))
    .finally(() => (running = undefined)))

async function takeNewerMap() {
  const {data, error} = await fetchNimboMap((await preferences.read(versionKey)) ?? '0')
  if (error) return log.debug(`[getPointNimboMap] Update status nimbo express points: ${error.userMessage}`)
  if (data.response_code !== '1') return
  const {mapanimbo} = readMap(JSON.parse(decodeCompressedPayload(data.mapa)))
  log.debug(`[getPointNimboMap][Service] Numero de puntos: ${mapanimbo.length}`)
  await replacePoints(mapanimbo.map(toPoint))
  // Only a catalogue that is in its place need not come again.
  await preferences.write(versionKey, data.version)
}
