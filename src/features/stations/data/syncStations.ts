import {signedJsonPost} from '../../../network/apiClient'
import {moduleEndpoints} from '../../../network/moduleEndpoints'
import {unpack} from '../../../network/unpack'
import {log} from '../../../platform/log'
import {failed, type ApiOutcome} from '../../../values/outcome'
import {listOrEmpty, map, text, whole, type Reader} from '../../../values/records'
import {restAfter} from '../../../values/pieces'
import {openCatalogueThread, wakeCatalogueThread} from './catalogueThread'
import {catalogueChanged} from './changes'
import {nextMoment} from './learnt'
import {readConnectorStates, type ConnectorState} from './mapPayload'
import type {PreparedCatalogue} from './prepareCatalogue'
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
  /** The whole catalogue. */
  packed: string
  favoritos: number[]
}

const fetchMapPins = (): Promise<ApiOutcome<MapPins>> =>
  askMap(
    moduleEndpoints().map.pins,
    ({mapa, favoritos}) =>
      mapa == null ? undefined : {packed: text(mapa), favoritos: listOrEmpty(pinCode)(favoritos)},
    'Error al obtener datos del mapa',
  )

const fetchChargerStates = (): Promise<ApiOutcome<ConnectorState[]>> =>
  askMap(
    `${moduleEndpoints().map.pins}?mundo=Electromovilidad`,
    async ({conectores}) =>
      conectores == null ? undefined : readConnectorStates(await unpack(text(conectores), restAfter())),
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

/** Somebody will wait for the first catalogue; one that is on its way has its thread. */
export function expectCatalogue(): void {
  if (!running) wakeCatalogueThread()
}

export function initDBs(): Promise<ApiOutcome<CatalogueNews>> {
  // Whoever opens the map twice waits for the same catalogue.
  running ??= replaceCatalogue().finally(() => (running = undefined))
  return running
}

async function replaceCatalogue(): Promise<ApiOutcome<CatalogueNews>> {
  const thread = openCatalogueThread()
  try {
    return await replaceWith(thread)
  } finally {
    thread.close()
  }
}

const unreadable = 'Error al obtener datos del mapa'

async function replaceWith(thread: ReturnType<typeof openCatalogueThread>): Promise<ApiOutcome<CatalogueNews>> {
  const asked = nextMoment()
  // The file is opened, or made, while the back end answers.
  const known = storedVersion()
  const {data, error} = await timed('fetchMapPins', fetchMapPins)
  if (error) {
    log.error(`[initDBs] ${error.statusCode} / ${error.userMessage}`, error.exception)
    return failed({...error, userMessage: error.userMessage || unreadable})
  }
  const {packed, favoritos} = data
  let catalogue: PreparedCatalogue
  try {
    catalogue = await timed('Prepare catalogue', async () => thread.prepare({packed, known: await known}))
  } catch (exception) {
    log.error('[initDBs] ', exception)
    return failed({userMessage: unreadable, exception})
  }
  const {stations, inserts, states} = catalogue
  if (stations !== undefined) log.debug(`[Numero de pines] => ${stations}`)
  if (stations === 0) return {data: 'none'}
  try {
    if (inserts.length) await timed('Insert DB', () => insertData(catalogue, favoritos, asked))
    const isNew = inserts.length > 0 || (await updateOld(favoritos, states, asked))
    if (isNew) void catalogueChanged.run()
    return {data: isNew ? 'changed' : 'same'}
  } catch (exception) {
    log.error('[insertData] error => ', exception)
    return failed({userMessage: 'Error al insertar datos', exception})
  }
}

/** What may be new in a catalogue that the phone has. */
async function updateOld(favourites: number[], states: ConnectorState[], asked: number) {
  const hasNewFavourites = await replaceFavourites(favourites, asked)
  return (await updateConnectorStates(states, asked)) || hasNewFavourites
}

/** Without an answer the stations show what was known last. */
export async function refreshChargerStates(): Promise<void> {
  const asked = nextMoment()
  const {data, error} = await fetchChargerStates()
  if (error) return log.error(`[refreshChargerStates] ${error.statusCode} / ${error.userMessage}`, error.exception)
  try {
    await updateConnectorStates(data, asked)
  } catch (exception) {
    log.error('Error actualizando cargadores: ', exception)
  }
}
