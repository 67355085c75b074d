import {resultOf} from '@/network/operation'
import {fetchStationDirectory} from '@/network/stationDirectory'
import {log} from '@/platform/log'
import {list, optional, real, record, rendered, text, textOrEmpty} from '@/values/records'
import type {STORE} from '@/values/enumerations'

const station = record({
  CodEs: text,
  DesCop: optional(text),
  DesCom: textOrEmpty,
  Direccion: textOrEmpty,
  Latitud: real,
  Longitud: real,
  Servicios: record({CodSer: list(text)}),
})
const readStations = record({Estaciones: list(station)})

/** A station or store where a coupon or a product of the catalogue can be used. */
export type RedemptionPlace = {id: string; latitude: number; longitude: number; address: string; brand: STORE}

const tindraCodes = ['1', '48', '49', '50', '51', '52', '53', '54', '55']

/** Returns the brand of the last store in the list when a station has several. */
export function brandOf(services: string[]): STORE {
  const store = services.findLast(code => code === '2' || tindraCodes.includes(code))
  if (!store) return 'orvel'
  return store === '2' ? 'lumba' : 'tindra'
}

/** Fetches the retailer's own stations that have one of these services; `undefined` after a failure. */
export async function fetchRedemptionPlaces(services: string[]): Promise<RedemptionPlace[] | undefined> {
  const document = resultOf(await fetchStationDirectory('own'))
  if (!document) return undefined
  try {
    const {Estaciones} = readStations(document)
    return Estaciones.filter(
      ({DesCop, Servicios}) => DesCop === 'ORVEL' && Servicios.CodSer.some(code => services.includes(code)),
    ).map(({CodEs, DesCom, Direccion, Latitud, Longitud, Servicios}) => ({
      id: CodEs,
      latitude: Latitud,
      longitude: Longitud,
      address: [rendered(Direccion), rendered(DesCom)].filter(part => part).join(', '),
      brand: brandOf(Servicios.CodSer),
    }))
  } catch (error) {
    log.error('Exception message => ', error)
    return undefined
  }
}
