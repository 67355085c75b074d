import {
  flag,
  list,
  map,
  optional,
  or,
  orUnreadable,
  real,
  record,
  strictList,
  text,
  whole,
  textOrNone,
  type Read,
  type Reader,
} from '@/values/records'
import {askCourier} from '../courierApi'
import {readService} from './nimboPoint'

const operation = 'envios_mapanotificaciones_get'

/** "response_code" is 1 when there is a newer catalogue. Only then `mapa` contains it, compressed. */
const readNewerMap = record({response_code: text, version: or(text, '0'), mapa: or(text, '')})

export const fetchNimboMap = (version: string) =>
  askCourier(operation, {queryStringParameters: {proveedor_service: 'nimbo_mapa', version}}, readNewerMap)

/** A list of days from Monday on. Its entries are found by their index, so an unreadable day keeps its place. */
const week = <Day>(day: Reader<Day>) => optional(strictList(optional(day)))

const readDetail = record({
  idNimbo: text,
  tipoPunto: optional(text),
  tipoPuntoCode: optional(whole),
  nombreNimbo: optional(text),
  servicios: optional(list(readService)),
  direccion: record({latitud: real, longitud: real, numero: optional(text), fulldireccion: optional(text)}),
  horarios: optional(
    record({
      fullTime: optional(flag),
      horarioAtencion: week(record({startTime: text, endTime: text})),
      horarioCorte: week(record({hour: text})),
    }),
  ),
})

export type NimboPointDetail = Read<typeof readDetail>

export const fetchNimboPointDetail = (idNimbo: string) =>
  askCourier(operation, {queryStringParameters: {idNimbo}}, readDetail)

const readCode = record({
  /** Empty when the coordinates are unknown. */
  geolocation: orUnreadable(strictList(text), []),
  tipoOrigen: optional(text),
  idNimbo: text,
  idEds: optional(text),
  idTienda: optional(text),
  street: optional(text),
  streetNumber: optional(text),
})
const readRefusal = record({
  message: textOrNone,
  message_description: textOrNone,
  response_code: orUnreadable(whole, 0),
})

export type ScanLookupResult = Read<typeof readCode>

/** Finds the point to which the code on a mailbox or totem belongs, or returns why it can't be used. */
export const lookupScannedCode = (codigoBarra: string) =>
  askCourier(operation, {queryStringParameters: {codigoBarra}}, (value, at) =>
    'response_code' in map(value, at) ? {refusal: readRefusal(value, at)} : {place: readCode(value, at)},
  )
