/*
 * Loads the present state of a station's chargers for its page. The answer is checked and read,
 * its connector states are stored, and pages that listen are told. Requests for the map can
 * overlap with this one, so a sequence number decides which states are newer.
 */
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askPath, type Answer} from '@/network/operation'
import {log} from '@/platform/log'
import {nextSequenceNumber} from '@/session/sequenceNumber'
import {list, flag, optional, or, record, text, textOrEmpty, whole, type Read} from '@/values/records'
import {chargersUpdated} from './changes'
import {changedConnectors} from './recentChanges'
import {connectorStatusFromLabel, connectorTypeFromId} from './ordering'
import {updateConnectorStates} from './storeCatalogue'
import type {ChargerView, ConnectorView} from './stationRecords'

const connector = record({
  codigo: whole,
  nombre: textOrEmpty,
  tipo: whole,
  precio: optional(whole),
  presenciaCable: optional(flag),
  estado: optional(text),
  potencia: optional(text),
  limiteCarga: or(whole, undefined),
  cargaSimultanea: or(flag, undefined),
  piso: or(whole, undefined),
})

const station = record({productos: list(record({cargadorId: text, conectores: list(connector)}))})

const toView = (row: Read<typeof connector>): ConnectorView => ({
  code: row.codigo,
  name: row.nombre,
  type: connectorTypeFromId(row.tipo),
  price: row.precio,
  cablePresence: row.presenciaCable,
  status: connectorStatusFromLabel(row.estado ?? ''),
  power: row.potencia,
  chargeLimit: row.limiteCarga,
  simultaneousCharge: row.cargaSimultanea,
  floor: row.piso,
})

/**
 * Only the first station is used; an empty list counts as an unreadable answer.
 */
function readProducts(data: unknown) {
  const [found] = list(station)(data)
  if (!found) throw new Error('The answer names no station')
  return found.productos
}

/** Requests the present state of chargers, stores it, and tells the map, unless that has a newer one already. */
export async function fetchChargers(pinCode: number, chargerIds: string[]): Promise<Answer<ChargerView[]>> {
  const {base: baseUrl, details} = moduleEndpoints().map
  // Taken before the request, so that states are ordered by when they were asked for, not by when
  // they arrived.
  const asked = nextSequenceNumber()
  const answer = await askPath(`${details}?negocio=Ambrel`, {cargadoresId: chargerIds}, readProducts, {baseUrl})
  if (answer.kind !== 'answer') return answer
  const states = answer.data.flatMap(({conectores}) => conectores)
  // One connector with a newer change is enough to withhold the notice for the whole station. The
  // caller gets the loaded chargers all the same.
  const isLatest = !states.some(({codigo}) => changedConnectors.has(codigo, asked))
  await keep(states, asked)
  const chargers = answer.data.map(({cargadorId, conectores}) => ({
    chargerId: cargadorId,
    connectors: conectores.map(toView),
  }))
  if (isLatest) void chargersUpdated.run({pinCode, chargers})
  return {kind: 'answer', data: chargers}
}

/**
 * A failure to store is only logged, so the page can still show what was loaded.
 */
async function keep(states: Read<typeof connector>[], asked: number) {
  try {
    await updateConnectorStates(states, asked)
  } catch (error) {
    log.error('[getStationDetail] Error actualizando cargadores: ', error)
  }
}
