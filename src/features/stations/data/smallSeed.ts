/*
 * Builds a small fixed set of map data in memory, in the record types that the database queries
 * return. Each row of `sites` becomes three stations, one per world, so ten sites give thirty
 * stations that share pin code, place and services within a site. Filter options take their codes
 * from their position in a list, and `smallSeed` gathers stations, worlds and filters in one
 * object.
 */
import type {AnyStation, MapWorld, StationOption} from './stationRecords'

/** Stands in for the database for now. */
const sites: [name: string, address: string, latitude: number, longitude: number][] = [
  ['Matta', 'Av. Matta 510', -33.4591, -70.6402],
  ['Apoquindo', 'Av. Apoquindo 4830', -33.4127, -70.5786],
  ['Irarrázaval', 'Av. Irarrázaval 2401', -33.4543, -70.6068],
  ['Vicuña Mackenna', 'Av. Vicuña Mackenna 1300', -33.4617, -70.6281],
  ['Pajaritos', 'Av. Pajaritos 3100', -33.4776, -70.7441],
  ['Vitacura', 'Av. Vitacura 6780', -33.3927, -70.5746],
  ['Kennedy', 'Av. Kennedy 5600', -33.4014, -70.5719],
  ['Valparaíso Errázuriz', 'Av. Errázuriz 1120', -33.0414, -71.6202],
  ['Concepción Paicaví', 'Av. Paicaví 2100', -36.8119, -73.0389],
  ['Ruta 5 Angostura', 'Ruta 5 Sur km 55', -33.9102, -70.7191],
]

const services = ['Baños', 'Tindra', 'Aire y agua', 'Lavado', 'Cajero'].map((name, index) => ({
  code: index + 1,
  name,
  displayCard: true,
}))

const stations = sites.flatMap(([name, address, latitude, longitude], index): AnyStation[] => {
  // The remainders vary the sites: indexes 3 and 7 get company 2, and `slice` drops the first
  // zero, one or two services, so index 5 keeps codes 3 to 5. The spreads below are shallow: the
  // three stations of a site share one `photos` and one `services` array.
  const site = {
    pinCode: 1000 + index,
    name,
    address,
    latitude,
    longitude,
    orientationName: '',
    photos: [],
    distance: 0,
    displayTab: true,
    company: index % 4 === 3 ? 2 : 1,
    outOfService: false,
    isFavorite: index === 1,
    services: services.slice(index % 3),
  }
  // The `availability` below is written by hand and has to agree with these connectors: one of the
  // two is available, hence count 1.
  const connector = (status: 'available' | 'inUse') => ({type: 'ccs2' as const, price: 290, status})
  return [
    {...site, world: 'gasStation', businessCode: 1, fullTime: true, productPrices: [1289 + index], agreements: []},
    {...site, world: 'food', businessCode: 2},
    {
      ...site,
      world: 'electromobility',
      businessCode: 3,
      chargers: [{chargerId: `C${index}`, connectors: [connector('available'), connector('inUse')]}],
      availability: {status: 'available', count: 1},
      schedule: {fullTime: true, openingHours: []},
    },
  ]
})

/**
 * Codes follow the position, so 'Gas 97' gets 3; a name inserted in the middle shifts the codes
 * after it.
 */
const options = (...names: string[]): StationOption[] => names.map((name, index) => ({code: index + 1, name}))
/**
 * 'negociosAsociados-tipo' becomes a key for world 1 and one for world 3, both with the same
 * array.
 */
const both = (key: string, names: StationOption[]) => ({[`1 ${key}`]: names, [`3 ${key}`]: names})

export const smallSeed = {
  stations,
  worlds: [
    {code: 1, name: 'Estaciones', businessCodes: [1]},
    {code: 2, name: 'Tiendas', businessCodes: [2]},
    {code: 3, name: 'Ambrel', businessCodes: [3]},
  ] satisfies MapWorld[],
  quickFilters: {
    1: options('Gas 93', 'Gas 95', 'Gas 97', 'Diésel', 'Kerosene'),
    3: options('CCS 2', 'CHAdeMO', 'GB/T AC', 'GB/T DC', 'Tipo 1', 'Tipo 2', 'Tipo 2 sin cable'),
  } as Record<number, StationOption[]>,
  advancedFilters: {
    ...both('negociosAsociados-servicios', services),
    ...both('negociosAsociados-tipo', options('Ciudad', 'Carretera')),
    ...both('negociosAsociados-orientacion', options('Norte', 'Sur')),
    '1 negociosAsociados-convenios': options('Flotas', 'Taxis'),
    '3 negociosAsociados-productos-tipo': options('CCS 2', 'CHAdeMO', 'GB/T AC', 'GB/T DC', 'Tipo 1', 'Tipo 2'),
    '3 negociosAsociados-productos-potencia': options('Hasta 22 kW', 'Hasta 60 kW', 'Hasta 150 kW'),
    '3 negociosAsociados-productos-estado': options('Todos', 'Disponibles'),
  } as Record<string, StationOption[]>,
}
