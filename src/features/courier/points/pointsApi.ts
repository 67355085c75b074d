import {anything, flag, list, map, or, record, text, type Read} from '@/values/records'
import {askCourier} from '../courierApi'
import type {NimboPointService} from './nimboPoint'

const operation = 'envios_mapanotificaciones_get'

/** "response_code" is 1 when the phone's version is not the latest: only then the catalogue comes along, packed. */
const readNewerMap = record({response_code: text, version: or(text, '0'), mapa: or(text, '')})

export const fetchNimboMap = (version: string) =>
  askCourier(operation, {queryStringParameters: {proveedor_service: 'nimbo_mapa', version}}, readNewerMap)

const number = (value: unknown, at?: string) => {
  const parsed = Number(text(value, at))
  if (Number.isNaN(parsed)) throw new Error(`${at}: number expected`)
  return parsed
}

const readDetail = record({
  idNimbo: text,
  tipoPunto: text,
  tipoPuntoCode: text,
  nombreNimbo: text,
  servicios: list(record({nombre: text, estado: flag, id: number})) as (value: unknown) => NimboPointService[],
  direccion: record({latitud: number, longitud: number, numero: text, fulldireccion: text}),
  horarios: record({
    fullTime: flag,
    /** Both from Monday on. */
    horarioAtencion: list(record({startTime: text, endTime: text})),
    horarioCorte: list(record({hour: text})),
  }),
})

export type NimboPointDetail = Read<typeof readDetail>

export const fetchNimboPointDetail = (idNimbo: string) =>
  askCourier(operation, {queryStringParameters: {idNimbo}}, readDetail)

const readCode = record({
  geolocation: list(String),
  tipoOrigen: text,
  idNimbo: text,
  idEds: text,
  idTienda: text,
  street: text,
  streetNumber: text,
  estado: or(text, undefined),
  servicios: list(anything),
  serviciosAdicionales: list(anything),
})
const readRefusal = record({message: or(text, ''), message_description: or(text, ''), response_code: or(Number, -1)})

export type ScanLookupResult = Read<typeof readCode>

/** What stands behind the code on a mailbox or totem; or why it leads nowhere. */
export const lookupScannedCode = (codigoBarra: string) =>
  askCourier(operation, {queryStringParameters: {codigoBarra}}, (value, at) =>
    'response_code' in map(value, at) ? {refusal: readRefusal(value, at)} : {place: readCode(value, at)},
  )
