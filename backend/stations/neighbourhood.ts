/*
 * Turns each `Site` into a record with Spanish keys, most of its values as text. `neighbourhood`
 * filters `sites` by service and sends the rest through `station`, which extends the shared fields
 * of `place` with prices, services, store and chargers; the other lists of its answer are the
 * options to filter by. `parkingPlaces` also starts from `place`, but then overrides the code with
 * the car park's name. Nothing is cached, so each call builds new records.
 */
import {communeCode} from './catalogue'
import {carParks, chance, companies, regions, sites, type Site} from './sites'

/* Stations in the form that the store, the wallet and the map with other companies read. */

const fuelNames: Record<number, [detail: string, product: string]> = {
  1: ['Gasolina 93', 'Gas 93'],
  2: ['Gasolina 95', 'Gas 95'],
  3: ['Gasolina 97', 'Gas 97'],
  4: ['Petróleo Diesel', 'Diesel'],
  5: ['Kerosene', 'Kerosene'],
}

/**
 * These codes are text because they serve as keys of `serviceNames` and are compared with the
 * strings from `servicesOf`; `includes` would not find a number.
 */
const charging = '8'
const scanAndGo = '67'
const delivery = '992'
const express = '66'
const cashIn = '994'

const serviceNames: Record<string, string> = {
  1: 'Tindra',
  2: 'Lumba',
  4: 'Cajero automático',
  5: 'Baños',
  6: 'Lustrín',
  [charging]: 'Ambrel',
  38: 'Cambio de aceite',
  39: 'Aire y agua',
  40: 'Lavado de autos',
  46: 'Wifi',
  65: 'Pide y retira',
  [express]: 'Tindra Express',
  [scanAndGo]: 'Scan&Go',
  [delivery]: 'Delivery',
  [cashIn]: 'Carga Orvel Pay en caja',
}

/**
 * Adds what follows from the store and the chargers to the listed services. A Lumba store without
 * orders, with services 5 and 39, gives '5', '39', then '66' or '2', then '994'. The draws depend
 * on the station's code alone, so the filter in `neighbourhood` and the list in `station` agree.
 */
function servicesOf({services, store, chargers, code}: Site): string[] {
  return [
    ...services.map(String),
    ...(store ? [store.kind === 'TINDRA' ? '1' : chance(`express ${code}`) < 0.3 ? express : '2', cashIn] : []),
    ...(store?.kind === 'TINDRA' ? [scanAndGo] : []),
    ...(store?.takesOrders ? ['65'] : []),
    ...(store?.takesOrders && chance(`delivery ${code}`) < 0.5 ? [delivery] : []),
    ...(chargers.length ? [charging] : []),
  ]
}

/** Codes of places that only have chargers begin with "Ambrel_". */
const codeOf = ({code, fuels}: Site) => (Object.keys(fuels).length ? String(code) : `Ambrel_${code}`)

const place = (site: Site) => ({
  CodEs: codeOf(site),
  DesCom: site.city,
  CodCom: String(communeCode(site.city)),
  CodReg: String(site.region),
  DesReg: regions.find(([code]) => code === site.region)?.[1] ?? '',
  Direccion: site.address,
})

/**
 * Spreading 0, `false` or `undefined` adds no key, so a station without chargers has no `Ambrel`
 * at all rather than an empty list.
 */
const station = (site: Site) => ({
  ...place(site),
  DesCop: companies[site.company],
  Latitud: String(site.latitude),
  Longitud: String(site.longitude),
  Precios: Object.entries(site.fuels).map(([code, price]) => ({
    Precio: String(price),
    Producto: fuelNames[Number(code)]![0],
    Codigo: Number(code),
    CodPro: code,
  })),
  Servicios: {CodSer: servicesOf(site)},
  Tienda: site.store
    ? [
        {
          CodigoTienda: site.store.code,
          NombreTienda: site.store.name,
          RadioTienda: '300',
          RadioRuta: site.store.takesOrders ? '25000' : '',
        },
      ]
    : [],
  ...(site.chargers.length && {Ambrel: site.chargers.map(({id}) => ({cargadorId: id}))}),
  ...(!Object.keys(site.fuels).length && {tipo: 'cargadorUrbano'}),
  ...(site.heading && {Sentido: site.heading}),
})

const option = (codigo: number, detalle: string, producto = detalle) => ({
  codigo,
  detalle,
  producto,
  descripcion: detalle,
})

/**
 * Each code needs an entry in `serviceNames`: the `!` only quiets the type check, and an unknown
 * code would give an option without a name.
 */
const serviceOptions = (codes: string[]) => codes.map(code => option(Number(code), serviceNames[code]!))

/** Returns all stations, or only those with a service. */
export const neighbourhood = (service?: string) => ({
  Estaciones: sites.filter(site => !service || servicesOf(site).includes(service)).map(station),
  Servicios: serviceOptions(['4', '5', '6', '38', '39', '40', '46', '65', scanAndGo, delivery]),
  Combustible: Object.entries(fuelNames).map(([code, names]) => option(Number(code), ...names)),
  Tienda: serviceOptions(['1', '2']),
  Productos: [],
  Filtros: {'Tipo de estacion': serviceOptions([charging])},
})

/** Car parks where parking can be paid with the app. */
export const parkingPlaces = () => ({
  Estaciones: carParks.map(site => ({
    ...place(site),
    tipo: 'estacionamiento',
    CodEs: site.name,
    DesCop: mallCode(site.name),
    Latitud: site.latitude,
    Longitud: site.longitude,
  })),
})

/** Returns the code of the partner that runs a car park. */
const mallCode = (name: string) =>
  ['Curicó', 'Centro', 'Marina']
    .find(part => name.includes(part))
    ?.replace(/^/, 'Mall')
    .replace('ó', 'o') ?? 'MallPlaza'
