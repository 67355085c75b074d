import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askPath, resultOf} from '@/network/operation'
import {unpack} from '@/network/unpack'
import {log} from '@/platform/log'
import {nextMoment} from '@/session/moments'
import {optional, or, record, strictList, text, whole, type Reader} from '@/values/records'
import {restAfter} from '@/values/pieces'
import {openCatalogueThread} from './catalogueThread'
import {catalogueChanged, favoriteChanged} from './changes'
import {learntFavourites} from './learnt'
import {readConnectorStates, type ConnectorState} from './mapPayload'
import {insertData, loadConfigurationRows, replaceFavourites, updateConnectorStates, versionOf} from './storeCatalogue'

function askMap<Result>(query: string, read: Reader<Result>) {
  const {base: baseUrl, pins} = moduleEndpoints().map
  return askPath(pins + query, {}, read, {baseUrl, method: 'GET'})
}

/** Sent back as a whole: an entry that can't be read would be deleted. Users without favourites may have no list. */
const readFavourites = or(strictList(whole), [])

/** The catalogue counts without the favourites, too. */
const readCatalogue = record({mapa: text, favoritos: value => optional(readFavourites)(value ?? [])})

const fetchMapPins = () => askMap('', readCatalogue)

/** The person's favourites as the back end has them; nothing without an answer, or once the person has left. */
export async function fetchFavourites(): Promise<number[] | undefined> {
  const asked = nextMoment()
  const data = resultOf(await askMap('', record({favoritos: readFavourites})))
  if (!data || !learntFavourites.areMeant(asked)) return undefined
  try {
    for (const change of await replaceFavourites(data.favoritos, asked)) void favoriteChanged.run(change)
  } catch (error) {
    log.error('Error al guardar favoritos en BD: ', error)
  }
  return learntFavourites.correct(data.favoritos, asked)
}

const fetchChargerStates = () => askMap('?mundo=Electromovilidad', record({conectores: text}))

async function timed<Result>(step: string, task: () => Promise<Result>): Promise<Result> {
  const start = Date.now()
  const result = await task()
  log.debug(`[*******] ${step}: ${Date.now() - start} ms [*******]`)
  return result
}

/** "none" after a failure, and without stations from the back end: then those of last time stay. */
type CatalogueNews = 'changed' | 'same' | 'none'

let running: Promise<CatalogueNews> | undefined

export function initDBs(): Promise<CatalogueNews> {
  // Whoever opens the map twice waits for the same catalogue.
  running ??= replaceCatalogue().finally(() => (running = undefined))
  return running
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
  const asked = nextMoment()
  // The file is opened, or made, while the back end answers.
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

/** What may be new in a catalogue that the phone has. */
async function updateOld(favourites: number[] | undefined, states: ConnectorState[], asked: number) {
  const changes = favourites ? await replaceFavourites(favourites, asked) : []
  return (await updateConnectorStates(states, asked)) || changes.length > 0
}

/** False without an answer: then the stations show what was known last. */
export async function refreshChargerStates(): Promise<boolean> {
  const asked = nextMoment()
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
