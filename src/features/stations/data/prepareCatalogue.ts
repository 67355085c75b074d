import {unpack} from '@/network/unpack'
import {Fingerprint} from '@/values/fingerprint'
import {withoutPauses, type Rest} from '@/values/pieces'
import {anything, list, map, orUnreadable} from '@/values/records'
import {CatalogueRows, type Insert} from './catalogueRows'
import {readLists, readPin, readSiteStates, type ConnectorState} from './mapPayload'

export type CatalogueQuestion = {
  packed: string
  /** The version that is stored on this phone. */
  known?: string
}

export type PreparedCatalogue = {
  version: string
  /** Number of stations; `undefined` when this catalogue is already stored. */
  stations?: number
  inserts: Insert[]
  /** The connector states, which change all the time. Only filled when the rest of the catalogue is already stored. */
  states: ConnectorState[]
}

/**
 * Turns the response into database rows. That takes noticeable time, so browsers do it in a worker, and phones in
 * pieces with pauses.
 */
export async function prepareCatalogue(
  {packed, known}: CatalogueQuestion,
  rest: Rest = withoutPauses,
): Promise<PreparedCatalogue> {
  const text = await unpack(packed, rest)
  const version = await versionOf(text, rest)
  const document = map(JSON.parse(text))
  const sites = list(anything)(document.pines, 'pines')
  await rest()
  if (version === known) return {version, inserts: [], states: sites.flatMap(readSiteStates)}

  const rows = new CatalogueRows(readLists(document))
  const codes = new Set<number>()
  for (const site of sites) {
    const pin = readSite(site)
    // A second site of the same code would be listed twice.
    if (pin && !codes.has(pin.codigo)) {
      rows.add(pin)
      codes.add(pin.codigo)
    }
    await rest()
  }
  // Throwing keeps the stored catalogue.
  if (sites.length && !codes.size) throw new Error('None of the sites can be read')
  return {version, stations: codes.size, inserts: rows.finish(), states: []}
}

const readSite = orUnreadable(readPin, undefined)

const changing = /"(?:estado|cantidad)":(?:"[^"]*"|null|\d+)/g
const pieceSize = 256 * 1024

/** Returns a fingerprint that ignores the connector states, which change all the time. */
export async function versionOf(text: string, rest: Rest = withoutPauses): Promise<string> {
  const print = new Fingerprint()
  for (let at = 0; at < text.length;) {
    // A piece ends at a brace, so that it never cuts a state in two.
    const brace = text.indexOf('}', at + pieceSize)
    const end = brace < 0 ? text.length : brace + 1
    print.add(text.slice(at, end).replace(changing, ''))
    at = end
    await rest()
  }
  return String(print)
}
