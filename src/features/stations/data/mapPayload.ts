import {
  flag,
  list,
  map,
  or,
  orUnreadable,
  real,
  record,
  text,
  textOrEmpty,
  whole,
  type Read,
  type Reader,
} from '@/values/records'

/*
 * Readers for the responses of the map's back end: the whole catalogue, and the states of all connectors. Unreadable
 * entries are left out.
 */

/** Reads a list that may be missing or unreadable as an empty one, because the map also opens without it. */
const someOf = <T>(item: Reader<T>) => orUnreadable(list(item), [])

const named = record({codigo: whole, nombre: text})
const option = record({codigo: or(whole, 0), nombre: text})
const service = record({codigo: whole, nombre: text, index: whole, card: or(flag, false), ficha: or(flag, false)})

const filter = record({seccion: or(text, ''), key: text, filtros: list(option)})

const world = record({
  codigo: whole,
  nombre: text,
  negocios: list(whole),
  filtros: orUnreadable(
    record({
      filtrosRapidos: someOf(filter),
      filtrosAvanzados: someOf(filter),
      ordenamientos: someOf(record({nombre: text})),
    }),
    {filtrosRapidos: [], filtrosAvanzados: [], ordenamientos: []},
  ),
  refresh: or(record({tiempoSeg: whole, endpoint: text, parametros: someOf(text)}), undefined),
})

/** The database needs a number: 0 means unknown. */
const wholeOrUnknown = orUnreadable(whole, 0)

const connector = record({
  codigo: whole,
  nombre: text,
  tipo: whole,
  precio: wholeOrUnknown,
  presenciaCable: or(flag, false),
  estado: orUnreadable(text, ''),
  potencia: wholeOrUnknown,
})
const charger = record({cargadorId: text, conectores: someOf(connector)})
/** A station sells the fuel even if its price is unknown. */
const fuel = record({codigo: whole, nombre: text, precio: orUnreadable(whole, null)})

const day = record({dia: text, horaApertura: or(text, null), horaCierre: or(text, null)})
const schedule = record({
  fullTime: or(flag, false),
  horarioAtencion: someOf(day),
})

const noDataSource = {local: true, endpoint: null, parametros: []}

const anyBusiness = record({
  codigoNegocio: whole,
  nombreNegocio: textOrEmpty,
  dataSource: or(record({local: or(flag, true), endpoint: or(text, null), parametros: someOf(text)}), noDataSource),
  tab: or(flag, false),
  codigo: whole,
  nombre: text,
  compania: or(whole, null),
  fueraServicio: or(flag, null),
  servicios: someOf(whole),
  convenios: someOf(whole),
  tipo: or(whole, null),
  radioTienda: or(text, null),
  radioRuta: or(text, null),
  horario: or(schedule, undefined),
  estadoConectores: or(record({estado: or(text, null), cantidad: or(whole, null)}), undefined),
})

const fuelBusiness = 1
const chargingBusiness = 3

/** Reads a business. Its kind decides how its products are read; stores have none here. */
const business = (value: unknown, at?: string) => {
  const read = anyBusiness(value, at)
  const products = map(value).productos
  const readProducts = <Product>(kind: number, product: Reader<Product>) =>
    read.codigoNegocio === kind ? someOf(product)(products, `${at}.productos`) : []
  return {
    ...read,
    fuels: readProducts(fuelBusiness, fuel),
    chargers: readProducts(chargingBusiness, charger),
    estadoConectores: read.codigoNegocio === chargingBusiness ? read.estadoConectores : undefined,
  }
}

/** A site with its businesses. No page shows its commune and region. */
export const readPin = record({
  codigo: whole,
  comuna: wholeOrUnknown,
  region: wholeOrUnknown,
  direccion: textOrEmpty,
  coordenadas: record({latitud: real, longitud: real}),
  orientacion: or(whole, null),
  fotos: someOf(text),
  negociosAsociados: someOf(business),
})

/** The lists of the catalogue beside its sites. */
export const readLists = record({
  mundos: list(world),
  servicios: someOf(service),
  convenios: someOf(service),
  companias: someOf(named),
  orientaciones: someOf(option),
  conectores: someOf(option),
  ubicaciones: someOf(option),
  tiposEstaciones: someOf(option),
  potencias: someOf(named),
  comunas: someOf(option),
  regiones: someOf(option),
})

export type PinModel = Read<typeof readPin>
export type CatalogueLists = Read<typeof readLists>

const connectorState = record({codigo: whole, precio: or(whole, undefined), estado: or(text, undefined)})
const withConnectors = someOf(record({conectores: someOf(connectorState)}))
const siteStates = orUnreadable(record({negociosAsociados: someOf(record({productos: withConnectors}))}), {
  negociosAsociados: [],
})

export type ConnectorState = Read<typeof connectorState>

/** Reads the connector states of one site in the catalogue. */
export const readSiteStates = (site: unknown): ConnectorState[] =>
  siteStates(site).negociosAsociados.flatMap(({productos}) => productos.flatMap(({conectores}) => conectores))

/** Reads the response that contains only the states of all connectors. */
export const readConnectorStates = (text: string): ConnectorState[] =>
  list(record({productos: withConnectors}))(JSON.parse(text)).flatMap(({productos}) =>
    productos.flatMap(({conectores}) => conectores),
  )
