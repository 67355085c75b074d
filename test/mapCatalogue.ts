/*
 * Builds catalogue documents for tests. `catalogue` puts given pins, made with `pin` and
 * `business`, among fixed lists of services, places and filters, and `packed` turns a document
 * into compressed base64 text. The `more` parameters replace whole top-level keys of the default
 * object; nothing is merged deeper.
 */
import {strToU8, zlibSync} from 'fflate'

/* A small catalogue of stations in the format of the back end. */

export const packed = (document: unknown) => Buffer.from(zlibSync(strToU8(JSON.stringify(document)))).toString('base64')

/**
 * Codes start at 1 and follow the order of the names: "Norte", "Sur" get 1 and 2. Inserting a name
 * in front shifts the codes that pins refer to.
 */
const options = (...names: string[]) => names.map((nombre, index) => ({codigo: index + 1, nombre}))

/**
 * `index` is independent of the place in the list: "Cajero" comes second in `servicios` but has
 * index 1.
 */
const service = (codigo: number, index: number, nombre: string, ficha = true) => ({
  codigo,
  nombre,
  index,
  card: true,
  ficha,
})

/**
 * A world holds just the business with its own code, so world 3 goes with `business(3)`.
 */
const world = (codigo: number, nombre: string, quick: object[]) => ({
  codigo,
  nombre,
  negocios: [codigo],
  filtros: {
    filtrosRapidos: [{key: 'rapido', filtros: quick}],
    filtrosAvanzados: [{seccion: 'Filtros', key: 'negociosAsociados-servicios', filtros: options('Baños')}],
    ordenamientos: [{nombre: 'Cercanía'}, {nombre: 'Precio'}],
  },
})

/**
 * The name is looked up by code, with an empty entry for 0 because codes start at 1. Codes above 3
 * get no name unless `more` gives one.
 */
export const business = (codigoNegocio: number, more: object = {}) => ({
  codigoNegocio,
  nombreNegocio: ['', 'Estación', 'Tindra', 'Ambrel'][codigoNegocio],
  dataSource: {local: true},
  tab: true,
  codigo: 1,
  nombre: 'Orvel',
  compania: 1,
  horario: {fullTime: true},
  ...more,
})

/** Each station lies 0.01 degrees, about 1.1 km, north of the one before. */
export const pin = (codigo: number, negociosAsociados: object[], more: object = {}) => ({
  codigo,
  comuna: 1,
  region: 13,
  direccion: `Calle ${codigo}`,
  coordenadas: {latitud: -33.44 + codigo / 100, longitud: -70.65},
  negociosAsociados,
  ...more,
})

export const catalogue = (pines: object[], more: object = {}) => ({
  mundos: [world(1, 'Combustible', options('Gasolina 93', 'Gasolina 95')), world(3, 'Ambrel', options('CCS2'))],
  pines,
  servicios: [service(5, 2, 'Baños'), service(4, 1, 'Cajero'), service(6, 3, 'Lustrín', false)],
  convenios: [service(12, 1, 'Taxis')],
  companias: options('ORVEL'),
  orientaciones: options('Norte', 'Sur'),
  conectores: options('CCS2'),
  ubicaciones: options('Carretera'),
  tiposEstaciones: options('Estación'),
  potencias: options('Lenta'),
  comunas: options('Santiago', 'Ñuñoa'),
  regiones: options('Tarapacá'),
  ...more,
})
