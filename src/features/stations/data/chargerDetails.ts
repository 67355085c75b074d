import {signedJsonPost} from '../../../network/apiClient'
import {moduleEndpoints} from '../../../network/moduleEndpoints'
import {log} from '../../../platform/log'
import {failed, type ApiOutcome} from '../../../values/outcome'
import {flag, list, or, readableList, record, text, whole, type Read} from '../../../values/records'
import {chargersUpdated} from './changes'
import {learntConnectors, nextMoment} from './learnt'
import {connectorStatusFromLabel, connectorTypeFromId} from './ordering'
import {updateConnectorStates} from './storeCatalogue'
import {unknownStation, type ChargerView, type ConnectorView} from './stationRecords'

const connector = record({
  codigo: whole,
  nombre: text,
  tipo: whole,
  precio: whole,
  presenciaCable: flag,
  estado: text,
  potencia: text,
  limiteCarga: or(whole, undefined),
  cargaSimultanea: or(flag, undefined),
  piso: or(whole, undefined),
})

const station = record({productos: readableList(record({cargadorId: text, conectores: readableList(connector)}))})

const toView = (row: Read<typeof connector>): ConnectorView => ({
  code: row.codigo,
  name: row.nombre,
  type: connectorTypeFromId(row.tipo),
  price: row.precio,
  cablePresence: row.presenciaCable,
  status: connectorStatusFromLabel(row.estado),
  power: row.potencia,
  chargeLimit: row.limiteCarga,
  simultaneousCharge: row.cargaSimultanea,
  floor: row.piso,
})

/** Chargers as they are now; what the phone keeps of them, and whoever shows them, learns of it too. */
export async function fetchChargers(pinCode: number, chargerIds: string[]): Promise<ApiOutcome<ChargerView[]>> {
  const {base: baseUrl, details} = moduleEndpoints().map
  const {hasError, jsonResponse} = await signedJsonPost({baseUrl}, `${details}?negocio=Ambrel`, {
    cargadoresId: chargerIds,
  })
  if (hasError) {
    const statusCode = jsonResponse.exitCode === unknownStation ? unknownStation : '500'
    return failed({errorMessage: 'Error occurred fetching data', statusCode})
  }
  try {
    const [found] = list(station)(jsonResponse.data)
    if (!found) throw new Error('The answer names no station')
    await keep(found.productos.flatMap(({conectores}) => conectores))
    const chargers = found.productos.map(({cargadorId, conectores}) => ({
      chargerId: cargadorId,
      connectors: conectores.map(toView),
    }))
    void chargersUpdated.run({pinCode, chargers})
    return {data: chargers}
  } catch (exception) {
    log.error('[getStationDetail] an error occurred fetching data: ', exception)
    return failed({exception})
  }
}

async function keep(states: Read<typeof connector>[]) {
  try {
    const asked = nextMoment()
    await updateConnectorStates(states, asked)
    for (const {codigo} of states) learntConnectors.learn(codigo, true)
  } catch (error) {
    log.error('[getStationDetail] Error actualizando cargadores: ', error)
  }
}
