import {moduleEndpoints} from '@/network/moduleEndpoints'
import {resultOf} from '@/network/operation'
import {fetchStationDirectory} from '@/network/stationDirectory'
import {log} from '@/platform/log'
import {santiago, type Place} from '@/platform/position'
import {distanceKm} from '@/values/distance'
import {decimalText} from '@/values/thousands'
import {list, map, optional, orUnreadable, real, record, text} from '@/values/records'
import {titleCase} from '@/values/words'

/** A store for cash deposits and withdrawals. */
export type CashStore = {
  code: string
  name: string
  address: string
  place: Place
  /** `undefined` while the user's location is unknown. */
  km?: number
  /** The direction of traffic on its side of the road. */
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

/** Reads a text that only describes a store. If it is unreadable, the store is still shown. */
const described = orUnreadable(text, '')

const readStations = list(
  record({
    CodEs: text,
    Tienda: orUnreadable(list(record({NombreTienda: described})), []),
    Direccion: described,
    DesCom: described,
    DesReg: described,
    Latitud: real,
    Longitud: real,
    Espejo: optional(text),
    Sentido: described,
    Servicios: orUnreadable(record({CodSer: list(text)}), {CodSer: []}),
  }),
)

export function readCashStores(payload: unknown): CashStore[] {
  // If two stations have the same code, the later one counts.
  const byCode = new Map(readStations(map(payload).Estaciones, 'Estaciones').map(station => [station.CodEs, station]))
  return [...byCode.values()].map(
    ({CodEs, Tienda, Direccion, DesCom, DesReg, Latitud, Longitud, Espejo, Sentido, Servicios}) => ({
      code: CodEs,
      name: Tienda[0]?.NombreTienda ?? '',
      address: [Direccion, titleCase(DesCom), titleCase(DesReg)].filter(Boolean).join(', '),
      place: {latitude: Latitud, longitude: Longitud},
      heading: Espejo === '0' ? '' : Sentido,
      services: Servicios.CodSer.flatMap(code => serviceLabels[code] ?? []),
    }),
  )
}

/**
 * Sorts the stores by distance. If the user's location is unknown, measures from the centre of Santiago and leaves out
 * the distances.
 */
export function nearestFirst(stores: CashStore[], from: Place | undefined): CashStore[] {
  const measured = stores.map(store => ({store, km: distanceKm(store.place, from ?? santiago)}))
  return measured
    .sort((one, other) => one.km - other.km)
    .map(({store, km}) => (from ? {...store, km: Math.round(km * 100) / 100} : store))
}

/** Returns for example "1,5 km" or "3,0 km". */
export const distanceText = ({km}: CashStore) => (km === undefined ? '' : `${decimalText(km, 2, 1)} km`)

/** Returns `undefined` when the stores can't be loaded. */
export async function fetchCashStores(): Promise<CashStore[] | undefined> {
  const document = resultOf(await fetchStationDirectory('cash', moduleEndpoints().wallet.peopleBase))
  if (!document) return undefined
  try {
    return readCashStores(document)
  } catch (error) {
    log.error('[fetchCashStores] error: ', error)
    return undefined
  }
}
