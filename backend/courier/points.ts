/*
 * Builds the list of courier points once, when the module loads, and answers queries about it.
 * Stations and their stores come first, followed by invented shops and lockers at street corners,
 * and a point's id derives from its position in that joined list. `getPoints` chooses between the
 * packed map, the details of one point and the check of a printed code; the last two find their
 * point with `findPoint`. The kind of a point decides its services, whether it is self-service and
 * which field carries its site number.
 */
import {text} from '@/values/records'
import {quarters, type Quarter} from '../geography/cities'
import {streetsOf} from '../geography/streets'
import {accepted, HttpError} from '../server/answers'
import type {UserCall} from '../server/feature'
import {communeCode, pack} from '../stations/catalogue'
import {hoursByDay, orvel, regions, sites, weekDays, type Hours} from '../stations/sites'

/** A place where parcels are handed in or collected. */
interface Point {
  /**
   * Stored in upper case, which `findPoint` relies on when it converts what it is given.
   */
  id: string
  name: string
  kind: keyof typeof kinds
  address: string
  commune: string
  region: number
  latitude: number
  longitude: number
  hours: Hours
  /** The number of the station or store in which the point is. */
  site?: number
}

const kinds = {1: 'Punto Nimbo Express', 2: 'Estación Orvel', 3: 'Locker Nimbo', 5: 'Tindra'} as const

/** Services by kind of point: 24 is collecting, 29 sending with the app, 30 handing in paid parcels. */
const services: Record<keyof typeof kinds, number[]> = {1: [24, 30], 2: [24, 29, 30], 3: [24], 5: [29]}
const serviceNames = {24: 'Retiro', 29: 'Envío app', 30: 'Admisión app'}
/**
 * Lists all three services for any point and marks in `estado` whether the point offers them. A
 * locker, kind 3, gets true for 24 and false for 29 and 30. Object keys are texts, hence the
 * conversion to numbers before comparing.
 */
const servicesOf = ({kind}: Point) =>
  Object.entries(serviceNames).map(([id, nombre]) => ({
    nombre,
    estado: services[kind].includes(Number(id)),
    id: Number(id),
  }))

const shops = ['Librería', 'Minimarket', 'Farmacia', 'Botillería', 'Ferretería', 'Panadería']

const shopHours: Hours = {week: ['09:00', '19:30'], saturday: ['10:00', '14:00'], sunday: 'closed'}

/** Creates shops and lockers at the street corners of a quarter. */
function cornersOf(quarter: Quarter, index: number): Omit<Point, 'id'>[] {
  // Takes the streets at positions 4, 13 and 22 among those that have pieces, which spreads the
  // points over the quarter. A quarter with fewer such streets gets fewer points, or none.
  return streetsOf(quarter)
    .filter(({pieces}) => pieces.length > 0)
    .filter((_, place) => place % 9 === 4)
    .slice(0, 3)
    .map(({name, pieces}, place) => {
      // The point lies at the start of the middle piece: with five pieces, that is the one at
      // index 2.
      const [latitude, longitude] = pieces[Math.floor(pieces.length / 2)]![0]
      // The third corner becomes the locker, so a quarter with fewer than 23 usable streets has
      // none.
      const isLocker = place === 2
      // Names and house numbers follow from the positions alone, so they are the same after each
      // start. For index 2 and place 1, the shop is number 3 of the list, "Botillería", and the
      // house number is 120 + (74 + 211) % 900 = 405. House numbers range from 120 to 1019.
      return {
        name: isLocker ? `Locker ${quarter.name}` : `${shops[(index + place) % shops.length]} ${name}`,
        kind: isLocker ? 3 : 1,
        address: `${name} ${120 + ((index * 37 + place * 211) % 900)}`,
        commune: quarter.name,
        region: quarter.region,
        latitude,
        longitude,
        hours: isLocker ? {always: true} : shopHours,
      }
    })
}

const stations = sites
  .filter(({company, isClosed, fuels}) => company === orvel && !isClosed && Object.keys(fuels).length > 0)
  .map(({code, name, address, city, region, latitude, longitude, hours, store}): Omit<Point, 'id'> => {
    // A station hands its point over to its store if it has one and its code is divisible by 4.
    // Name, kind, hours and site number then come from the store, while address and coordinates
    // remain those of the station.
    const isStore = !!store && code % 4 === 0
    const place = {address, commune: city, region, latitude, longitude, site: isStore ? store.code : code}
    return {
      ...place,
      name: isStore ? store.name : `Orvel ${name}`,
      kind: isStore ? 5 : 2,
      hours: isStore ? store.hours : hours,
    }
  })

/**
 * Ids count up from B100001 in list order. Adding, removing or reordering stations, quarters or
 * streets therefore shifts the ids of the points that come after.
 */
const points: Point[] = [...stations, ...quarters.flatMap(cornersOf)].map((point, index) => ({
  ...point,
  // The code on the mailbox.
  id: `B${100_001 + index}`,
}))

/**
 * A client that sends this version is told that its map is current and gets no points, so changed
 * points reach it only when this value changes too.
 */
const mapVersion = '12'
const regionName = (code: number) => regions.find(([region]) => region === code)?.[1] ?? ''
const packedMap = () =>
  pack({
    mapanimbo: points.map(point => ({
      idNimbo: point.id,
      nombreNimbo: point.name,
      tipoPunto: {id: point.kind, nombre: kinds[point.kind]},
      servicios: servicesOf(point),
      direccion: point.address,
      region: {nombre: regionName(point.region), idRegion: point.region},
      comuna: {nombre: point.commune, idComuna: communeCode(point.commune)},
      latitud: point.latitude,
      longitud: point.longitude,
      fullTime: !!point.hours.always,
    })),
  })

/** Handles three kinds of queries: all points, one point, and the point of a printed code. */
export function getPoints({body}: UserCall) {
  // The parameters may be missing altogether, which leads to the full map. If several are given, a
  // printed code takes precedence over an id, and an id over the version.
  const {version, idNimbo, codigoBarra} = (body.queryStringParameters ?? {}) as Partial<Record<string, unknown>>
  if (codigoBarra !== undefined) return getCode(text(codigoBarra))
  if (idNimbo !== undefined) return getPoint(text(idNimbo))
  if (version === mapVersion) return accepted({response_code: '0'}, 'El mapa está actualizado')
  return accepted({response_code: '1', version: mapVersion, mapa: packedMap()})
}

/**
 * Holds for one id in a hundred, such as B100066 and B100166, whatever the kind of point.
 */
const isOutOfService = ({id}: Point) => id.endsWith('66')

/** Returns whether users put paid parcels into a mailbox themselves. */
export const isSelfService = ({kind}: Point) => kind === 2 || kind === 5

export const isLocker = ({kind}: Point) => kind === 3

export const findPoint = (id: string) => points.find(point => point.id === id.toUpperCase())

/** Days on which the point is closed are left out. */
const openingDays = (pointHours: Hours) =>
  hoursByDay(pointHours).flatMap(({day, hours}) => {
    // An empty array makes the day vanish from the flattened result.
    if (hours === 'closed') return []
    const [startTime, endTime] = hours
    return [{day, startTime, endTime, launchStartTime: null, launchEndTime: null}]
  })

/**
 * An unknown id ends in a 404 error here, whereas `getCode` answers an unknown code with a normal
 * response that carries a message to show.
 */
function getPoint(id: string) {
  const point = findPoint(id)
  if (!point) throw new HttpError(404)
  const {kind, address, commune, region, latitude, longitude} = point
  // Splits off a house number at the very end: "Los Aromos 455" gives "Los Aromos" and "455", and
  // "Ruta 5 120" gives "Ruta 5" and "120". An address without a final number doesn't match, so it
  // becomes the street as a whole and the number stays empty.
  const [, street = address, number = ''] = /^(.*?) (\d+)$/.exec(address) ?? []
  return accepted({
    version: 1,
    updateAt: '2025-11-03T12:00:00',
    createdAt: '2024-04-15T12:00:00',
    fecha_creacion: 1_713_182_400,
    fecha_actualizacion: 1_762_171_200,
    disableStart: '',
    disableEnd: '',
    idNimbo: point.id,
    statusCode: '200',
    tipoPunto: kinds[kind],
    tipoPuntoCode: String(kind),
    nombreNimbo: point.name,
    idTienda: kind === 5 ? String(point.site) : '',
    idEds: kind === 2 ? String(point.site) : '',
    servicios: servicesOf(point).map(service => ({...service, id: String(service.id)})),
    serviciosAdicionales: [],
    estado: 'ACTIVO',
    proveedor: 'nimbo',
    direccion: {
      latitud: String(latitude),
      longitud: String(longitude),
      calle: street,
      numero: number,
      fulldireccion: `${address}, ${commune}, ${regionName(region)}`,
      comuna: commune,
      idComuna: String(communeCode(commune)),
      ciudad: commune,
      idCiudad: String(communeCode(commune)),
      regionName: regionName(region),
      idRegion: String(region),
      pais: 'Chile',
      idPais: 56,
      codigoPostal: '',
      referencia: '',
    },
    horarios: {
      fullTime: !!point.hours.always,
      horarioAtencion: openingDays(point.hours),
      horarioCorte: weekDays.slice(0, 6).map((name, at) => ({day: name, hour: at < 5 ? '17:00' : '12:00'})),
    },
  })
}

/**
 * Refusals are accepted answers too and are told apart by `response_code`: 1 for an unknown code,
 * 4 for a locker, 6 for a point out of service. A usable point is answered with its details and no
 * `response_code`.
 */
function getCode(code: string) {
  const point = findPoint(code)
  if (!point) {
    const message_description = 'Revisa el código impreso en el buzón e inténtalo nuevamente.'
    return accepted({response_code: 1, message: 'No reconocemos este código', message_description})
  }
  const message_description = 'Busca en el mapa un punto cercano donde dejarlos.'
  // Comes before the check for service, so a locker whose id ends in 66 is still answered as a
  // locker.
  if (isLocker(point)) {
    return accepted({response_code: 4, message: 'Este locker no recibe envíos', message_description})
  }
  if (isOutOfService(point)) {
    return accepted({response_code: 6, message: 'Este punto no recibe envíos por ahora', message_description})
  }
  const [, street = point.address, streetNumber = ''] = /^(.*?) (\d+)$/.exec(point.address) ?? []
  return accepted({
    geolocation: [point.latitude, point.longitude],
    // In shops an attendant takes the parcels.
    tipoOrigen: isSelfService(point) ? 'AUTOSERVICIO' : 'ATENDIDO',
    idNimbo: point.id,
    idEds: point.kind === 2 ? String(point.site) : '',
    idTienda: point.kind === 5 ? String(point.site) : '',
    street,
    streetNumber,
    estado: 'ACTIVO',
    servicios: servicesOf(point),
    serviciosAdicionales: [],
  })
}
