/*
 * Builds the documents of the station map from the list of sites. `mapData` turns each site into a
 * pin, which `pin` puts together from a fuel, a store and a charging business, and adds the lists
 * of names to which the codes in the pins refer. The filters are worked out once, when the module
 * loads, whereas connector states depend on the time passed in. `pack` then makes a finished
 * document into compressed text for the answers.
 */
import {deflateSync} from 'node:zlib'
import {formatAnswer} from '../server/answerFormat'
import {quarters} from '../geography/cities'
import {stateOf} from './connectorStates'
import {companies, hoursByDay, orvel, regions, sites, type Connector, type Hours, type Site} from './sites'

/** Compresses a large document for the map's operations: a zlib stream as Base64, in lines. */
export const pack = (document: object) =>
  deflateSync(JSON.stringify(formatAnswer(document)))
    .toString('base64')
    .replace(/.{76}/g, '$&\n')

/**
 * Gives each name its position as code, counted from 1: in `headings`, 'Norte' is 1 and 'Poniente'
 * 4. Inserting or moving a name changes the codes after it, so other code that computes or stores
 * such a code has to change with it.
 */
const options = (...names: string[]) => names.map((nombre, index) => ({codigo: index + 1, nombre}))

/**
 * The keys of `site.fuels` are positions in this list: `fuelBusiness` looks up key 4 at index 3
 * and finds 'Diésel'.
 */
const fuelNames = ['Gasolina 93', 'Gasolina 95', 'Gasolina 97', 'Diésel', 'Kerosene']
const connectorNames = ['CCS2', 'CHAdeMO', 'GB/T AC', 'GB/T DC', 'Tipo 1', 'Tipo 2', 'Tipo 2 sin cable']
/**
 * Has to agree with the limits in `powerClass`: 22 kW still falls into the first range, and 50 kW,
 * being more than 49, into the third.
 */
const powerNames = ['Lenta 7 - 22 kW', 'Media 23 - 49 kW', 'Rápida 50 - 149 kW', 'Ultra rápida 150+ kW']
const headings = ['Norte', 'Sur', 'Oriente', 'Poniente']
/**
 * These codes repeat the positions of 'Carretera' and 'Ciudad' in the filter for fuel stations,
 * and the pair below those of the filter for chargers. If they differ, the filter finds the wrong
 * places.
 */
const onMotorway = 1
const inTown = 2
/** Kinds of place: a fuel station, or a charger on its own in town. */
const atStation = 1
const urban = 2

/** Returns the code of the power range, 1 to 4. */
const powerClass = ({kilowatts}: Connector) => [22, 49, 149, Infinity].findIndex(most => kilowatts <= most) + 1

type Service = [code: number, name: string, onCard?: boolean]

/**
 * The codes are fixed here and don't follow from the position. `fuelServices`, `storeBusiness` and
 * `chargingServices` use them as bare numbers.
 */
const services: Service[] = [
  [1, 'Tindra', true],
  [2, 'Lumba', true],
  [5, 'Baños', true],
  [4, 'Cajero automático', true],
  [46, 'Wifi', true],
  [6, 'Lustrín'],
  [38, 'Cambio de aceite', true],
  [39, 'Aire y agua'],
  [40, 'Lavado de autos'],
  [41, 'Café de grano'],
  [42, 'Horno y comida caliente'],
  [43, 'Mesas y enchufes'],
]

const agreements: Service[] = [
  [77, 'Orvel Empresas'],
  [12, 'Taxis y colectivos'],
  [10, 'Transportistas'],
  [9, 'Reparto'],
  [35, 'Carga nocturna'],
]

/**
 * `index` is the position from 0 and independent of the code: 'Baños' has code 5 and index 2,
 * 'Wifi' has 46 and 4. An entry without a third element gets `card: false`.
 */
const catalogued = (entries: Service[]) =>
  entries.map(([codigo, nombre, card = false], index) => ({codigo, nombre, index, card, ficha: true}))

const filter = (key: string, filtros: object[], seccion = 'Filtros') => ({
  seccion,
  key: `negociosAsociados-${key}`,
  filtros,
})

/**
 * Keeps an entry if at least one site offers it, so that no choice in a filter is bound to find
 * nothing. Unlike `options`, it takes the codes from the entries.
 */
const offered = (entries: Service[], isOffered: (site: Site, code: number) => boolean) =>
  entries.filter(([code]) => sites.some(site => isOffered(site, code))).map(([codigo, nombre]) => ({codigo, nombre}))

const orientationFilter = filter('orientacion', options(...headings))

/**
 * This is evaluated while the module loads. It can call `fuelServices` and `chargingServices`,
 * which are defined further down, because function declarations are hoisted; as arrow functions in
 * constants they would throw here.
 */
const worlds = [
  {
    codigo: 1,
    nombre: 'Combustible',
    negocios: [1],
    filtros: {
      filtrosRapidos: [filter('productos', options(...fuelNames), '')],
      filtrosAvanzados: [
        filter('tipo', options('Carretera', 'Ciudad')),
        orientationFilter,
        filter(
          'servicios',
          offered(services, (site, code) => fuelServices(site).includes(code)),
        ),
        filter(
          'convenios',
          offered(agreements, ({agreements}, code) => agreements.includes(code)),
        ),
      ],
      ordenamientos: [{nombre: 'Cercanía'}, {nombre: 'Precio'}],
    },
  },
  {codigo: 2, nombre: 'Tiendas', negocios: [2], filtros: {filtrosRapidos: [], filtrosAvanzados: [], ordenamientos: []}},
  {
    codigo: 3,
    nombre: 'Ambrel',
    negocios: [3],
    filtros: {
      filtrosRapidos: [filter('productos-tipo', options(...connectorNames), '')],
      filtrosAvanzados: [
        filter('tipo', options('Estación de servicio', 'Urbano')),
        orientationFilter,
        filter(
          'servicios',
          offered(services, (site, code) => chargingServices(site).includes(code)),
        ),
        filter('productos-tipo', options(...connectorNames)),
        filter('productos-potencia', options(...powerNames)),
        filter('productos-estado', options('Todos', 'Disponibles')),
      ],
      ordenamientos: [{nombre: 'Cercanía'}, {nombre: 'Disponibilidad'}],
    },
    refresh: {tiempoSeg: 60, endpoint: 'mapa/pines', parametros: ['mundo=Electromovilidad']},
  },
]

/**
 * A site that is always open gets `fullTime` and an empty list of days. Otherwise each day has an
 * entry, and a closed day keeps its entry with empty times.
 */
function schedule(siteHours: Hours) {
  const {always = false} = siteHours
  const days = hoursByDay(siteHours).map(({day: dia, hours}) => {
    const [horaApertura, horaCierre] = hours === 'closed' ? ['', ''] : hours
    return {dia, horaApertura, horaCierre}
  })
  return {fullTime: always, horarioAtencion: always ? [] : days}
}

/**
 * Marks a business whose details are already complete in the map. The charging business instead
 * names the endpoint that gives its current details.
 */
const local = {local: true, endpoint: null, parametros: []}

function fuelBusiness(site: Site) {
  return {
    codigoNegocio: 1,
    nombreNegocio: 'Estación',
    dataSource: local,
    codigo: site.code,
    nombre: site.company === orvel ? `Orvel ${site.name}` : `${titled(companies[site.company])} ${site.name}`,
    servicios: fuelServices(site),
    convenios: site.agreements,
    productos: Object.entries(site.fuels).map(([codigo, precio]) => ({
      codigo: Number(codigo),
      nombre: fuelNames[Number(codigo) - 1],
      precio,
    })),
    horario: schedule(site.hours),
  }
}

/**
 * A site without pumps has no fuel services, even if it lists some, because they belong to the
 * station. A store adds its own code: services 5 and 39 with a TINDRA store give 5, 39 and 1.
 */
function fuelServices({services, store, fuels}: Site): number[] {
  if (!Object.keys(fuels).length) return []
  return [...services, ...(store ? [store.kind === 'TINDRA' ? 1 : 2] : [])]
}

/**
 * Makes 'TINDRA' into 'Tindra'. The name must not be empty, since its first character would then
 * become the text 'undefined'.
 */
const titled = (name: string) => name[0] + name.slice(1).toLowerCase()

const storeBusiness = ({kind, code, name, hours, takesOrders}: NonNullable<Site['store']>) => ({
  codigoNegocio: 2,
  nombreNegocio: titled(kind),
  dataSource: local,
  codigo: code,
  nombre: name,
  servicios: kind === 'TINDRA' ? [41, 42, 43, 46] : [41],
  convenios: [],
  radioTienda: '300',
  radioRuta: takesOrders ? '25000' : '',
  horario: schedule(hours),
})

function chargingServices({chargers, services, store}: Site): number[] {
  return chargers.length ? [...services.filter(code => [5, 46].includes(code)), ...(store ? [1] : [])] : []
}

/**
 * Leaves out the power, because the two callers tell it differently: the map as the code of a
 * range, the charger details as text with kilowatts.
 */
export const tellConnector = (connector: Connector, now: number) => ({
  codigo: connector.code,
  nombre: connector.name,
  tipo: connector.type,
  precio: connector.price,
  presenciaCable: connector.hasCable,
  estado: stateOf(connector, now),
})

function chargingBusiness(site: Site, now: number) {
  const states = site.chargers.flatMap(({connectors}) => connectors.map(connector => stateOf(connector, now)))
  // The order of this list decides: one free connector makes the whole site 'Libre', and
  // 'Inactivo' is told only if none is free or in use. For 'En uso', 'Libre', 'En uso' the result
  // is 'Libre' with a count of 1. Without connectors it is null and 0.
  const best = (['Libre', 'En uso', 'Inactivo'] as const).find(state => states.includes(state))
  return {
    codigoNegocio: 3,
    nombreNegocio: 'Ambrel',
    dataSource: {local: false, endpoint: 'mapa/ficha', parametros: ['negocio=Ambrel']},
    codigo: site.code,
    nombre: `Ambrel ${site.name}`,
    servicios: chargingServices(site),
    convenios: [],
    productos: site.chargers.map(({id, connectors}) => ({
      cargadorId: id,
      conectores: connectors.map(connector => ({...tellConnector(connector, now), potencia: powerClass(connector)})),
    })),
    horario: schedule(site.hours),
    estadoConectores: {estado: best ?? null, cantidad: states.filter(state => state === best).length},
  }
}

function pin(site: Site, now: number) {
  const hasPumps = Object.keys(site.fuels).length > 0
  const businesses = [
    ...(hasPumps ? [fuelBusiness(site)] : []),
    ...(site.store ? [storeBusiness(site.store)] : []),
    ...(site.chargers.length ? [chargingBusiness(site, now)] : []),
  ]
  // Company and closure belong to the site and are copied to each of its businesses. The type
  // differs: for charging it depends on whether the site has pumps, for the others on whether it
  // has a heading, which counts as being on a motorway.
  return {
    codigo: site.code,
    comuna: communeCode(site.city),
    region: site.region,
    direccion: `${site.address}, ${site.city}`,
    coordenadas: {latitud: site.latitude, longitud: site.longitude},
    orientacion: site.heading ? headings.indexOf(site.heading) + 1 : null,
    fotos: [],
    negociosAsociados: businesses.map(business => ({
      ...business,
      tab: true,
      compania: site.company,
      fueraServicio: site.isClosed ?? false,
      tipo: business.codigoNegocio === 3 ? (hasPumps ? atStation : urban) : site.heading ? onMotorway : inTown,
    })),
  }
}

/**
 * Counts from 1 like `options`, so that the code fits the list `comunas` below, which is made from
 * the same array. An unknown name gives 0, which no entry of that list has.
 */
export const communeCode = (name: string) => quarters.findIndex(quarter => quarter.name === name) + 1

/** Returns the whole catalogue with the present states. */
export const mapData = (now: number) => ({
  mundos: worlds,
  pines: sites.map(site => pin(site, now)),
  servicios: catalogued(services),
  convenios: catalogued(agreements),
  companias: Object.entries(companies).map(([codigo, nombre]) => ({codigo: Number(codigo), nombre})),
  orientaciones: options(...headings),
  conectores: options(...connectorNames),
  ubicaciones: options('Carretera', 'Ciudad'),
  tiposEstaciones: options('Estación de servicio', 'Cargador urbano'),
  potencias: options(...powerNames),
  comunas: options(...quarters.map(({name}) => name)),
  regiones: regions.map(([codigo, nombre]) => ({codigo, nombre})),
})
