import type {MapMarker} from '@/design/map/mapProps'
import {flag, list, or, orUnreadable, real, record, text, whole, type Read} from '@/values/records'

/** Text that is stored with a point and only shown. */
const caption = orUnreadable(text, '')

export const readService = record({nombre: caption, estado: flag, id: whole})
export type NimboPointService = Read<typeof readService>

/** A point in the catalogue. */
const readMapPoint = record({
  idNimbo: text,
  nombreNimbo: caption,
  tipoPunto: record({id: whole, nombre: caption}),
  servicios: list(readService),
  direccion: caption,
  region: or(record({nombre: caption, idRegion: or(whole, 0)}), {nombre: '', idRegion: 0}),
  comuna: or(record({nombre: caption, idComuna: or(whole, 0)}), {nombre: '', idComuna: 0}),
  latitud: real,
  longitud: real,
  /** Shown as "24/7". Without it only the point's own page shows the hours. */
  fullTime: or(flag, false),
})
export const readMap = record({mapanimbo: list(readMapPoint)})

/** A place where parcels can be sent, handed in or collected. */
export type NimboPoint = ReturnType<typeof toPoint>

export const toPoint = (point: Read<typeof readMapPoint>) => ({
  id: point.idNimbo,
  name: point.nombreNimbo,
  typeId: point.tipoPunto.id,
  typeName: point.tipoPunto.nombre,
  services: point.servicios,
  address: point.direccion,
  regionName: point.region.nombre,
  regionId: point.region.idRegion,
  communeName: point.comuna.nombre,
  communeId: point.comuna.idComuna,
  latitude: point.latitud,
  longitude: point.longitud,
  fullTime: point.fullTime,
  /** Kilometres from the place of the last query. */
  distance: 0,
})

/** The services by which points can be filtered. 0 means all services. */
export const serviceFilters = [
  {code: 0, name: 'Todos los servicios'},
  {code: 29, name: 'Envío app'},
  {code: 24, name: 'Retiro'},
  {code: 30, name: 'Admisión app'},
]

/** Returns the services that the point offers and the app knows, the wanted one first. */
export const offeredServices = (services: NimboPointService[], wanted: number) =>
  services
    .filter(({estado, id}) => estado && id > 0 && serviceFilters.some(({code}) => code === id))
    .sort((one, other) => Number(other.id === wanted) - Number(one.id === wanted) || one.id - other.id)

export const offers = ({services}: Pick<NimboPoint, 'services'>, wanted: number) =>
  offeredServices(services, wanted).some(({id}) => !wanted || id === wanted)

const listed = {most: 10, withinKm: 10}

/** Returns the points for a list, from points that are sorted by distance. */
const nearestOf = (points: NimboPoint[], wanted: number) =>
  points.filter(point => offers(point, wanted) && Math.round(point.distance) <= listed.withinKm).slice(0, listed.most)

/** Returns the points for a list, and the chosen one at any distance and with any services. */
export function nearestWith(chosen: NimboPoint | undefined, points: NimboPoint[], wanted: number): NimboPoint[] {
  const near = nearestOf(points, wanted)
  const known = points.find(({id}) => id === chosen?.id)
  return known && !near.includes(known) ? [...near, known] : near
}

const station = 2

type Named = Partial<Pick<NimboPoint, 'typeId' | 'typeName' | 'name'>>

/** Returns "Estación Orvel" for stations, and the point's own name for all others. */
export const titleOf = ({typeId, typeName = '', name = ''}: Named) => (typeId === station ? typeName : name)

const pictures: Record<number, {icon: string; marker: string}> = {
  1: {icon: 'icon_list_nimbo.svg', marker: 'marker_nimbo.png'},
  2: {icon: 'icon_list_orvel.png', marker: 'marker_orvel.png'},
  3: {icon: 'icon_list_locker.svg', marker: 'marker_locker.png'},
}

export const picturesOf = ({typeId = 0}: Named) =>
  pictures[typeId] ?? {icon: 'icon_list_tindra.svg', marker: 'marker_nimbo.png'}

/** Returns the distance in metres within which a zoomed-out map shows only one point. */
export function thinning(zoom: number): number {
  const level = Math.round(zoom)
  if (level > 12) return 0
  return level > 10 ? 2500 : level > 7 ? 9500 : 50_000
}

export const markerOf = (point: NimboPoint): MapMarker => ({
  id: point.id,
  latitude: point.latitude,
  longitude: point.longitude,
  picture: picturesOf(point).marker,
  label: titleOf(point),
})
