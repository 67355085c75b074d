import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askPath, resultOf} from '@/network/operation'
import {unpack} from '@/network/unpack'
import {log} from '@/platform/log'
import {perUser} from '@/session/perUser'
import {nextSequenceNumber} from '@/session/sequenceNumber'
import {optional, or, record, strictList, text, whole, type Reader} from '@/values/records'
import {restAfter} from '@/values/pieces'
import {openCatalogueThread} from './catalogueThread'
import {catalogueChanged, favoriteChanged} from './changes'
import {changedFavourites} from './recentChanges'
import {readConnectorStates, type ConnectorState} from './mapPayload'
import {
  insertData,
  loadConfigurationRows,
  markedFavourites,
  replaceFavourites,
  updateConnectorStates,
  versionOf,
} from './storeCatalogue'

function askMap<Result>(query: string, read: Reader<Result>) {
  const {base: baseUrl, pins} = moduleEndpoints().map
  return askPath(pins + query, {}, read, {baseUrl, method: 'GET'})
}

/**
 * All or none: the app sends the whole list back, which would delete an entry that was left out. A response without the
 * list says nothing about the user's favourites, so the stored ones stay.
 */
const readFavourites = strictList(whole)

/** If the favourites can't be read, the stations still can. */
const readCatalogue = record({mapa: text, favoritos: optional(readFavourites)})

const fetchMapPins = () => askMap('', readCatalogue)

/** Requests the user's favourites. Returns `undefined` without a response, or after the user has signed out. */
export async function fetchFavourites(): Promise<number[] | undefined> {
  const asked = nextSequenceNumber()
  const data = resultOf(await askMap('', record({favoritos: or(readFavourites, undefined)})))
  if (!data || !changedFavourites.areMeant(asked)) return undefined
  const {favoritos} = data
  try {
    if (!favoritos) return await markedFavourites()
    for (const change of await replaceFavourites(favoritos, asked)) void favoriteChanged.run(change)
  } catch (error) {
    log.error('Error al guardar favoritos en BD: ', error)
  }
  return favoritos && changedFavourites.correct(favoritos, asked)
}

const fetchChargerStates = () => askMap('?mundo=Electromovilidad', record({conectores: text}))

async function timed<Result>(step: string, task: () => Promise<Result>): Promise<Result> {
  const start = Date.now()
  const result = await task()
  log.debug(`[*******] ${step}: ${Date.now() - start} ms [*******]`)
  return result
}

/** "none" after a failure, or when the back end sent no stations: the stored ones stay. */
type CatalogueNews = 'changed' | 'same' | 'none'

/** The response contains the user's favourites, so the next user of the phone needs another request. */
const request = perUser((): {running?: Promise<CatalogueNews>} => ({}))

export function initDBs(): Promise<CatalogueNews> {
  const mine = request()
  // Calls that come meanwhile wait for the same catalogue.
  mine.running ??= replaceCatalogue().finally(() => (mine.running = undefined))
  return mine.running
}

async function replaceCatalogue(): Promise<CatalogueNews> {
  const thread = openCatalogueThread()
  try {
    return await replaceWith(thread)
  } finally {
    thread.close()
  }
}

async function replaceWith(thread: ReturnType<typeof openCatalogueThread>): Promise<CatalogueNews> {
  const asked = nextSequenceNumber()
  // Opens or creates the database while the request is under way.
  const asking = loadConfigurationRows()
  asking.catch(() => {})
  const data = resultOf(await timed('fetchMapPins', fetchMapPins))
  if (!data) return 'none'
  const {mapa: packed, favoritos} = data
  try {
    const known = await asking
    const catalogue = await timed('Prepare catalogue', () => thread.prepare({packed, known: versionOf(known)}))
    const {stations, inserts, states} = catalogue
    if (stations !== undefined) log.debug(`[Numero de pines] => ${stations}`)
    if (stations === 0) return 'none'
    if (inserts.length) await timed('Insert DB', () => insertData(catalogue, known, favoritos, asked))
    const isNew = inserts.length > 0 || (await updateOld(favoritos, states, asked))
    if (isNew) void catalogueChanged.run()
    return isNew ? 'changed' : 'same'
  } catch (error) {
    log.error('[initDBs] ', error)
    return 'none'
  }
}

/** Updates favourites and connector states of a catalogue that is already stored. */
async function updateOld(favourites: number[] | undefined, states: ConnectorState[], asked: number) {
  const changes = favourites ? await replaceFavourites(favourites, asked) : []
  for (const change of changes) void favoriteChanged.run(change)
  return (await updateConnectorStates(states, asked)) || changes.length > 0
}

/** Returns `false` without a response: the stations then show the last known states. */
export async function refreshChargerStates(): Promise<boolean> {
  const asked = nextSequenceNumber()
  const data = resultOf(await fetchChargerStates())
  if (!data) return false
  try {
    const states = readConnectorStates(await unpack(data.conectores, restAfter()))
    await updateConnectorStates(states, asked)
    return true
  } catch (error) {
    log.error('Error actualizando cargadores: ', error)
    return false
  }
}
