import {tellFailure} from '@/network/change'
import {fetchStationDirectory} from '@/network/stationDirectory'
import {log} from '@/platform/log'
import type {Place} from '@/platform/position'
import {distanceKm} from '@/values/distance'
import {
  amount,
  list,
  map,
  optional,
  orUnreadable,
  real,
  record,
  rendered,
  text,
  textOrEmpty,
  whole,
  textOrNone,
  type DisplayText,
} from '@/values/records'

type StationStore = {
  code?: number
  name: string
  /** A user within this distance counts as being in the store. */
  storeRadiusKm?: number
  /** A user within this distance can order ahead. */
  routeRadiusKm?: number
}

/** A station of any company. */
export type MapStation = Place & {
  code: string
  commune: DisplayText
  communeCode?: string
  regionCode?: string
  /** "ORVEL", "SHELL", "PETROBRAS" or another. */
  company: string
  address: DisplayText
  prices: {price?: number; product?: string}[]
  /** Codes of its services. */
  services: string[]
  stores: StationStore[]
  isUrbanCharger: boolean
  /** The side of the road. */
  heading: string
  /** Kilometres from the place around which stations are listed. */
  distance: number
}

export type MapFilterOption = {code: number; label: string; product: string}

export type MapOptions = Record<'services' | 'fuels' | 'stores' | 'products' | 'types', MapFilterOption[]>

const wireStation = record({
  CodEs: text,
  DesCom: textOrEmpty,
  CodCom: optional(text),
  CodReg: optional(text),
  DesCop: textOrNone,
  Latitud: real,
  Longitud: real,
  Direccion: textOrEmpty,
  Precios: orUnreadable(list(record({Precio: optional(amount), Producto: optional(text)})), []),
  Servicios: orUnreadable(record({CodSer: list(text)}), {CodSer: []}),
  Tienda: orUnreadable(
    list(
      record({
        CodigoTienda: optional(whole),
        NombreTienda: textOrNone,
        RadioTienda: textOrNone,
        RadioRuta: textOrNone,
      }),
    ),
    [],
  ),
  tipo: textOrNone,
  Sentido: textOrNone,
})

/** Reads a radius, which the back end writes in metres, as a text that may be empty or no number. */
function radiusKm(metres: string): number | undefined {
  const km = Number(metres) / 1000
  return metres.trim() && Number.isFinite(km) ? km : undefined
}

const toStation = (row: ReturnType<typeof wireStation>): MapStation => ({
  code: row.CodEs,
  commune: row.DesCom,
  communeCode: row.CodCom,
  regionCode: row.CodReg,
  company: row.DesCop,
  latitude: row.Latitud,
  longitude: row.Longitud,
  address: row.Direccion,
  prices: row.Precios.map(({Precio, Producto}) => ({price: Precio, product: Producto})),
  services: row.Servicios.CodSer,
  stores: row.Tienda.map(store => ({
    code: store.CodigoTienda,
    name: store.NombreTienda,
    storeRadiusKm: radiusKm(store.RadioTienda),
    routeRadiusKm: radiusKm(store.RadioRuta),
  })),
  isUrbanCharger: row.tipo === 'cargadorUrbano',
  heading: row.Sentido,
  distance: 0,
})

/** A missing list offers no filters. */
const options = orUnreadable(list(record({codigo: whole, detalle: text, producto: textOrNone})), [])
const readOptions = (value: unknown): MapFilterOption[] =>
  options(value).map(({codigo, detalle, producto}) => ({code: codigo, label: detalle, product: producto}))

const unreachable = '😕 Lo sentimos ha ocurrido un error obteniendo las estaciones, por favor revisa tu conexión'

type MapAnswer = {stations: MapStation[]; options: MapOptions}

type MapQuestion = {others: boolean; isSilent?: boolean}

/**
 * Requests all stations of the country, with `others` also those of other companies. Shows a message on failure unless
 * silent.
 */
export async function fetchMapStations({others, isSilent = false}: MapQuestion): Promise<MapAnswer | undefined> {
  const answer = await fetchStationDirectory(others ? 'all' : 'own')
  if (answer.kind !== 'answer') {
    if (!isSilent) await tellFailure(answer, {message: unreachable})
    return undefined
  }
  const document = answer.data
  try {
    const stations = list(wireStation)(document.Estaciones, 'Estaciones').map(toStation)
    const types = orUnreadable(map, undefined)(document.Filtros)?.['Tipo de estacion']
    return {
      stations,
      options: {
        services: readOptions(document.Servicios),
        fuels: readOptions(document.Combustible),
        stores: readOptions(document.Tienda),
        products: readOptions(document.Productos),
        types: readOptions(types),
      },
    }
  } catch (error) {
    log.error('Exception message => ', error)
    if (!isSilent) await tellFailure({kind: 'lost'}, {message: unreachable})
    return undefined
  }
}

/** Returns the stations with their distance from a place, nearest first. */
export const assignDistancesAndSort = (stations: MapStation[], from: Place): MapStation[] =>
  stations
    .map(station => ({...station, distance: distanceKm(from, station)}))
    .sort((one, other) => one.distance - other.distance)

export const formatStationAddress = ({address, commune}: MapStation) =>
  [rendered(address), rendered(commune)].filter(Boolean).join(', ')

export const services = {ev: '8', scanAndGo: '67'} as const

export const isCharging = ({services: offered, isUrbanCharger}: MapStation) =>
  isUrbanCharger || offered.includes(services.ev)
