import {moduleEndpoints} from '../../../../network/moduleEndpoints'
import {fetchStationDirectory} from '../../../../network/stationDirectory'
import {log} from '../../../../platform/log'
import {position, santiago, type Place} from '../../../../platform/position'
import {distanceKm} from '../../../../values/distance'
import {anything, list, listOrEmpty, map, or, record, text} from '../../../../values/records'
import {titleCase} from '../../../../values/words'

/** A store whose till takes and gives cash. */
export type CashStore = {
  code: string
  name: string
  address: string
  km: number
  /** To which side of the road it lies. */
  heading: string
  services: string[]
}

const serviceLabels: Record<string, string | undefined> = {
  '19': 'Lustrin Autoservicio',
  '20': 'Lustrin Automático',
  '38': 'LUB',
  '39': 'Ciclista',
  '67': 'Scan & Go',
  '69': 'Punto Nimbo',
  '994': 'Abono y Retiro en Efectivo',
}

const readStations = list(
  record({
    CodEs: text,
    Tienda: list(record({NombreTienda: text})),
    Direccion: text,
    DesCom: text,
    DesReg: text,
    Latitud: text,
    Longitud: text,
    Espejo: anything,
    Sentido: or(text, ''),
    Servicios: record({CodSer: listOrEmpty(anything)}),
  }),
)

/** Nearest first. */
export function readCashStores(payload: unknown, from: Place): CashStore[] {
  // Of two stations with one code the later one counts.
  const byCode = new Map(readStations(map(payload).Estaciones, 'Estaciones').map(station => [station.CodEs, station]))
  return [...byCode.values()]
    .map(({CodEs, Tienda, Direccion, DesCom, DesReg, Latitud, Longitud, Espejo, Sentido, Servicios}) => ({
      code: CodEs,
      name: Tienda[0]?.NombreTienda ?? '',
      address: [Direccion, titleCase(DesCom), titleCase(DesReg)].join(', '),
      km: Math.round(distanceKm({latitude: Number(Latitud), longitude: Number(Longitud)}, from) * 100) / 100,
      heading: Espejo === '0' ? '' : Sentido,
      services: Servicios.CodSer.flatMap(code => (typeof code === 'string' && serviceLabels[code]) || []),
    }))
    .sort((one, other) => one.km - other.km)
}

/** Nothing when they could not be had. */
export async function fetchCashStores(): Promise<CashStore[] | undefined> {
  const {peopleBase: baseUrl} = moduleEndpoints().wallet
  const [document, place] = await Promise.all([
    fetchStationDirectory('cash', {baseUrl, checkStatus: false, showLoader: false}),
    findPlace(),
  ])
  if (!document) return undefined
  try {
    return readCashStores(document, place)
  } catch (error) {
    log.error('[fetchCashStores] error: ', error)
    return undefined
  }
}

/** The list is worth little from the wrong place: a fresh one may take a moment. */
const findPlace = async () => (await position.find()) ?? (await position.recall()) ?? santiago
