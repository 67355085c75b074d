import {signedJsonPost} from '../../../network/apiClient'
import {decodeCompressedPayload} from '../../../network/compressedPayload'
import {moduleEndpoints} from '../../../network/moduleEndpoints'
import {log} from '../../../platform/log'
import {failed, type ApiOutcome} from '../../../values/outcome'
import {listOrEmpty, map, text, whole, type Reader} from '../../../values/records'
import {readConnectorStates, readMapData, versionOf, type ConnectorState, type MapData} from './mapPayload'
import {insertData, replaceFavourites, storedVersion, updateConnectorStates} from './storeCatalogue'

/** Asks the map's back end; `read` takes what it needs from the answer's "data", or gives nothing. */
async function askMap<Result>(
  path: string,
  read: (data: Record<string, unknown>) => Result | undefined | Promise<Result | undefined>,
  whenMissing: string,
): Promise<ApiOutcome<Result>> {
  const response = await signedJsonPost({baseUrl: moduleEndpoints().map.base, method: 'GET'}, path, {})
  const {jsonResponse, hasError, statusCode} = response
  if (hasError || statusCode !== 200) {
    const message = jsonResponse.message ?? jsonResponse.userMessage
    const userMessage = typeof message === 'string' ? message : ''
    return failed({userMessage, statusCode: String(statusCode), exception: response.exception})
  }
  try {
    const {data} = jsonResponse
    const result = typeof data === 'object' && data ? await read(map(data)) : undefined
    return result ? {data: result} : failed({userMessage: whenMissing, statusCode: '400'})
  } catch (exception) {
    return failed({exception})
  }
}

/** Some codes come as texts. */
const pinCode: Reader<number> = (value, at) => {
  const code = typeof value === 'string' && /^\s*\d+\s*$/.test(value) ? Number(value) : value
  return whole(code, at)
}

type MapPins = {
  version: string
  favoritos: number[]
  /** Nothing when the phone has this catalogue already. */
  mapa: MapData | undefined
}

const fetchMapPins = (known: Promise<string | undefined>): Promise<ApiOutcome<MapPins>> =>
  askMap(
    moduleEndpoints().map.pins,
    async ({mapa, favoritos}) => {
      if (mapa == null) return undefined
      const document = decodeCompressedPayload(text(mapa))
      const version = versionOf(document)
      return {
        version,
        favoritos: listOrEmpty(pinCode)(favoritos),
        mapa: version === (await known) ? undefined : readMapData(document),
      }
    },
    'Error al obtener datos del mapa',
  )

const fetchChargerStates = (): Promise<ApiOutcome<ConnectorState[]>> =>
  askMap(
    `${moduleEndpoints().map.pins}?mundo=Electromovilidad`,
    ({conectores}) => (conectores == null ? undefined : readConnectorStates(text(conectores))),
    'Error al obtener datos de conectores',
  )

async function timed<Result>(step: string, task: () => Promise<Result>): Promise<Result> {
  const start = Date.now()
  const result = await task()
  log.debug(`[*******] ${step}: ${Date.now() - start} ms [*******]`)
  return result
}

/** Without stations from the back end those of last time stay, as they do after a failure. */
export type CatalogueNews = 'changed' | 'same' | 'none'

let running: Promise<ApiOutcome<CatalogueNews>> | undefined

export function initDBs(): Promise<ApiOutcome<CatalogueNews>> {
  // Whoever opens the map twice waits for the same catalogue.
  running ??= replaceCatalogue().finally(() => (running = undefined))
  return running
}

async function replaceCatalogue(): Promise<ApiOutcome<CatalogueNews>> {
  // The file is opened, or made, while the back end answers.
  const {data, error} = await timed('fetchMapPins', () => fetchMapPins(storedVersion()))
  if (error) {
    log.error(`[initDBs] ${error.statusCode} / ${error.userMessage}`, error.exception)
    return failed({...error, userMessage: error.userMessage || 'Error al obtener datos del mapa'})
  }
  const {version, mapa, favoritos} = data
  if (mapa) log.debug(`[Numero de world] => ${mapa.mundos.length} [Numero de pines] => ${mapa.pines.length}`)
  if (mapa && !mapa.pines.length) return {data: 'none'}
  try {
    if (!mapa) return {data: (await replaceFavourites(favoritos)) ? 'changed' : 'same'}
    await timed('Insert DB', () => insertData(mapa, favoritos, version))
    return {data: 'changed'}
  } catch (exception) {
    log.error('[insertData] error => ', exception)
    return failed({userMessage: 'Error al insertar datos', exception})
  }
}

/** Without an answer the stations show what was known last. */
export async function refreshChargerStates(): Promise<void> {
  const {data, error} = await fetchChargerStates()
  if (error) return log.error(`[refreshChargerStates] ${error.statusCode} / ${error.userMessage}`, error.exception)
  try {
    await updateConnectorStates(data)
  } catch (exception) {
    log.error('Error actualizando cargadores: ', exception)
  }
}
