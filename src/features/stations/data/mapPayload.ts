import {
  flag,
  looseList as list,
  looseMap as map,
  or,
  orUnreadable,
  real,
  looseRecord as record,
  text,
  whole,
  words,
  type Read,
  type Reader,
} from '@/values/records'

/*
 * What the map's back end sends, packed: the whole catalogue, and between two of them the state of all connectors. An entry
 * that can't be read costs nobody the others.
 */

const named = record({codigo: whole, nombre: text})
const option = record({codigo: or(whole, 0), nombre: text})
const service = record({codigo: whole, nombre: text, index: whole, card: or(flag, false), ficha: or(flag, false)})

const filter = record({seccion: words, key: text, filtros: list(option)})

const world = record({
  codigo: whole,
  nombre: text,
  negocios: list(whole),
  filtros: record({
    filtrosRapidos: list(filter),
    filtrosAvanzados: list(filter),
    ordenamientos: list(record({nombre: text})),
  }),
  refresh: or(record({tiempoSeg: whole, endpoint: text, parametros: list(text)}), undefined),
})

const connector = record({
  codigo: whole,
  nombre: text,
  tipo: whole,
  precio: whole,
  presenciaCable: or(flag, false),
  estado: words,
  potencia: whole,
})
const charger = record({cargadorId: text, conectores: list(connector)})
const fuel = record({codigo: whole, nombre: text, precio: whole})

const day = record({dia: text, horaApertura: or(text, null), horaCierre: or(text, null)})
const schedule = record({
  fullTime: or(flag, false),
  horarioAtencion: orUnreadable(list(day), []),
})

const anyBusiness = record({
  codigoNegocio: whole,
  nombreNegocio: words,
  dataSource: record({local: or(flag, true), endpoint: or(text, null), parametros: list(text)}),
  tab: or(flag, false),
  codigo: whole,
  nombre: text,
  compania: or(whole, null),
  fueraServicio: or(flag, null),
  servicios: list(whole),
  convenios: list(whole),
  tipo: or(whole, null),
  radioTienda: or(text, null),
  radioRuta: or(text, null),
  horario: or(schedule, undefined),
  estadoConectores: or(record({estado: or(text, null), cantidad: or(whole, null)}), undefined),
})

const fuelBusiness = 1
const chargingBusiness = 3

/** What a business sells depends on its kind; a store tells nothing of it here. */
const business = (value: unknown, at?: string) => {
  const read = anyBusiness(value, at)
  const products = map(value).productos
  const readProducts = <Product>(kind: number, product: Reader<Product>) =>
    read.codigoNegocio === kind ? list(product)(products, `${at}.productos`) : []
  return {
    ...read,
    fuels: readProducts(fuelBusiness, fuel),
    chargers: readProducts(chargingBusiness, charger),
    estadoConectores: read.codigoNegocio === chargingBusiness ? read.estadoConectores : undefined,
  }
}

/** A site with its businesses. */
export const readPin = record({
  codigo: whole,
  comuna: whole,
  region: whole,
  direccion: words,
  coordenadas: record({latitud: real, longitud: real}),
  orientacion: or(whole, null),
  fotos: list(text),
  negociosAsociados: list(business),
})

/** All that the catalogue holds beside its sites. */
export const readLists = record({
  mundos: list(world),
  servicios: list(service),
  convenios: list(service),
  companias: list(named),
  orientaciones: list(option),
  conectores: list(option),
  ubicaciones: list(option),
  tiposEstaciones: list(option),
  potencias: list(named),
  comunas: list(option),
  regiones: list(option),
})

export type PinModel = Read<typeof readPin>
export type CatalogueLists = Read<typeof readLists>

const connectorState = record({codigo: whole, precio: or(whole, undefined), estado: or(text, undefined)})
const withConnectors = list(record({conectores: list(connectorState)}))
const siteStates = record({negociosAsociados: list(record({productos: withConnectors}))})

export type ConnectorState = Read<typeof connectorState>

/** Of a site in the catalogue. */
export const readSiteStates = (site: unknown): ConnectorState[] =>
  siteStates(site).negociosAsociados.flatMap(({productos}) => productos.flatMap(({conectores}) => conectores))

/** What comes between two catalogues: the state of all connectors. */
export const readConnectorStates = (text: string): ConnectorState[] =>
  list(record({productos: withConnectors}))(JSON.parse(text)).flatMap(({productos}) =>
    productos.flatMap(({conectores}) => conectores),
  )
