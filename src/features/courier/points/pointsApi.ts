import {
  anything,
  flag,
  looseList as list,
  looseMap as map,
  or,
  real,
  looseRecord as record,
  text,
  wholeList,
  words,
  type Read,
} from '@/values/records'
import {askCourier} from '../courierApi'
import {readService} from './nimboPoint'

const operation = 'envios_mapanotificaciones_get'

/** "response_code" is 1 when the phone's version is not the latest: only then the catalogue comes along, packed. */
const readNewerMap = record({response_code: text, version: or(text, '0'), mapa: words})

export const fetchNimboMap = (version: string) =>
  askCourier(operation, {queryStringParameters: {proveedor_service: 'nimbo_mapa', version}}, readNewerMap)

const readDetail = record({
  idNimbo: text,
  tipoPunto: words,
  tipoPuntoCode: words,
  nombreNimbo: words,
  servicios: list(readService),
  direccion: record({latitud: real, longitud: real, numero: words, fulldireccion: words}),
  horarios: record({
    fullTime: or(flag, false),
    /** Both from Monday on. */
    horarioAtencion: list(record({startTime: words, endTime: words})),
    horarioCorte: list(record({hour: words})),
  }),
})

export type NimboPointDetail = Read<typeof readDetail>

export const fetchNimboPointDetail = (idNimbo: string) =>
  askCourier(operation, {queryStringParameters: {idNimbo}}, readDetail)

const readCode = record({
  geolocation: wholeList(text),
  tipoOrigen: words,
  idNimbo: text,
  idEds: words,
  idTienda: words,
  street: words,
  streetNumber: words,
  estado: or(text, undefined),
  servicios: list(anything),
})
const readRefusal = record({message: words, message_description: words, response_code: or(Number, -1)})

export type ScanLookupResult = Read<typeof readCode>

/** What stands behind the code on a mailbox or totem; or why it leads nowhere. */
export const lookupScannedCode = (codigoBarra: string) =>
  askCourier(operation, {queryStringParameters: {codigoBarra}}, (value, at) =>
    'response_code' in map(value, at) ? {refusal: readRefusal(value, at)} : {place: readCode(value, at)},
  )
