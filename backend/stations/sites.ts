/*
 * Builds the stations, car parks and chargers once, when the module loads. Roads and streets first
 * become `Place` values with a spot, a name and an address; `siteAt` then turns each into a
 * `Site`. Prices, store, chargers and hours are drawn with `chance` from texts that contain the
 * site's code, so the same code gives the same site after a restart. Two known stations are partly
 * written out by hand, and the car parks are made from their own table. Constants used on the way
 * must stand above the lists that are built from them.
 */
import {fuels} from '../fuel/stations'
import {quarters, regionCode, type Quarter} from '../geography/cities'
import {streetsOf} from '../geography/streets'
import {avenues, motorways, type Way} from '../geography/ways'

/** Companies by their codes on the map. */
export const companies = {1: 'ORVEL', 2: 'PETROBRAS', 3: 'SHELL', 4: 'AUSTRAL', 84: 'PAMPINA'} as const
/**
 * The keys are numeric literals, so this is the union 1, 2, 3, 4 and 84, and a new company in the
 * table widens it by itself.
 */
export type Company = keyof typeof companies
export const orvel = 1

export interface Connector {
  code: number
  name: string
  /** 1 CCS2, 2 CHAdeMO, 3 GB/T AC, 4 GB/T DC, 5 type 1, 6 type 2, 7 a socket of type 2. */
  type: number
  /**
   * False for the sockets of type 7 in the tables below, where the driver has to bring a cable.
   */
  hasCable: boolean
  kilowatts: number
  /** Pesos per kilowatt-hour. */
  price: number
  /** Never occupied or broken, so that charging can be tried at any time. */
  isKeptFree?: boolean
}

export interface Charger {
  id: string
  floor?: number
  /** Per cent of the battery at which charging ends. */
  limit?: number
  /** Connectors of the same kind cannot be used at once. */
  isShared?: boolean
  connectors: Connector[]
}

/** `week` holds for every day without hours of its own. A closing time before the opening time is past midnight. */
export interface Hours {
  always?: boolean
  /**
   * ['06:30', '01:00'] opens at half past six and closes at one in the morning of the next day.
   */
  week?: [opening: string, closing: string]
  saturday?: [opening: string, closing: string]
  sunday?: [opening: string, closing: string] | 'closed'
}

export const weekDays = ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes', 'Sábado', 'Domingo']

/** Returns the hours of each day from Monday on. Days without hours are left out. */
export const hoursByDay = ({week, saturday = week, sunday = saturday}: Hours) =>
  weekDays.flatMap((day, index) => {
    // Index 5 is Saturday and 6 is Sunday. Sunday falls back to Saturday's hours and Saturday to
    // those of the week. A day marked 'closed' stays in the result, while hours with only `always`
    // give an empty list, so callers have to look at `always` themselves.
    const hours = index === 6 ? sunday : index === 5 ? saturday : week
    return hours ? [{day, hours}] : []
  })

/** A station, a car park or a charger on its own. */
export interface Site {
  code: number
  name: string
  address: string
  city: string
  region: number
  latitude: number
  longitude: number
  company: Company
  /** Direction of the motorway lane on which it lies; `undefined` in town. */
  heading?: 'Norte' | 'Sur' | 'Oriente' | 'Poniente'
  /** Pesos per litre, by the fuel's code. */
  fuels: Record<number, number>
  services: number[]
  agreements: number[]
  hours: Hours
  store?: {code: number; name: string; kind: 'TINDRA' | 'LUMBA'; hours: Hours; takesOrders: boolean}
  chargers: Charger[]
  isClosed?: boolean
}

/** Returns a number from 0 to 1 that is always the same for one text, so that every start has the same stations. */
export function chance(words: string): number {
  // `Math.imul` multiplies in 32 bits, where an ordinary product would lose its low digits, and
  // `>>> 0` makes the result unsigned again.
  let hash = 2166136261
  for (const letter of words) hash = Math.imul(hash ^ letter.charCodeAt(0), 16777619) >>> 0
  // Mixes the high bits into the low ones. Before this step, texts that end in "0" and "1" differ
  // by just one multiplier, about 0.004 of the range, so neighbouring sites would draw nearly the
  // same luck.
  hash = Math.imul(hash ^ (hash >>> 15), 2246822519) >>> 0
  // The largest hash is one less than 2 ** 32, so the result can be 0 but never 1. `oneOf` relies
  // on this to stay inside its list.
  return ((hash ^ (hash >>> 13)) >>> 0) / 2 ** 32
}

/**
 * With three items and a chance of 0.7, the index is 2, from 2.1 rounded down. The list must not
 * be empty, or the result is `undefined` in spite of its type.
 */
const oneOf = <Item>(items: readonly Item[], words: string) => items[Math.floor(chance(words) * items.length)]!

export const regions: [code: number, name: string][] = [
  [1, 'Tarapacá'],
  [2, 'Antofagasta'],
  [3, 'Atacama'],
  [4, 'Coquimbo'],
  [5, 'Valparaíso'],
  [6, "O'Higgins"],
  [7, 'Maule'],
  [8, 'Biobío'],
  [9, 'La Araucanía'],
  [10, 'Los Lagos'],
  [11, 'Aysén'],
  [12, 'Magallanes'],
  [13, 'Metropolitana'],
  [14, 'Los Ríos'],
  [15, 'Arica y Parinacota'],
  [16, 'Ñuble'],
]

const kmPerDegree = 111.2
/**
 * Treats the ground as flat, which is good enough for choosing the nearest place. A degree of
 * longitude shrinks with the cosine of the latitude: at -33.45 it is about 92.8 km instead of
 * 111.2.
 */
const kilometres = (from: Spot, to: Spot) =>
  Math.hypot((to[0] - from[0]) * kmPerDegree, (to[1] - from[1]) * kmPerDegree * Math.cos((from[0] * Math.PI) / 180))

type Spot = [latitude: number, longitude: number]

/** Returns places along a road, `every` kilometres apart. */
function placesAlong([, path]: Way, every: number): {spot: Spot; km: number; runsNorth: boolean}[] {
  // The path is "latitude longitude" pairs with commas between them. A space after a comma would
  // put an empty text first, which becomes latitude 0.
  const spots = path.split(',').map(pair => pair.split(' ').map(Number) as Spot)
  const places = []
  let km = 0
  // Starts half a step in, so with 52 km the places lie at km 26, 78 and 130. A road shorter than
  // half a step gets none.
  let next = every / 2
  for (const [index, to] of spots.entries()) {
    const from = spots[index - 1]
    if (!from) continue
    const length = kilometres(from, to)
    // `next` carries over from one piece of road to the following, so bends don't disturb the
    // spacing, and one piece can hold several places or none. After the loop `next` lies beyond
    // the end of the piece; a repeated point, with length 0, is therefore skipped and never
    // divided by.
    for (; next <= km + length; next += every) {
      // Part of the piece already covered: with `km` 40, a length of 100 and `next` 78 it is 0.38.
      const share = (next - km) / length
      const spot: Spot = [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share]
      // The direction is that of this piece, not of the whole road, and is judged in plain
      // degrees. A road can therefore change from north-south to east-west on its way.
      places.push({
        spot,
        km: next,
        runsNorth: Math.abs(to[0] - from[0]) > Math.abs(to[1] - from[1]),
      })
    }
    km += length
  }
  return places
}

type Place = Pick<Site, 'name' | 'address' | 'city' | 'heading'> & {spot: Spot}

/**
 * Compares the spot with each quarter in turn. On a tie the earlier quarter stays, and an empty
 * list of quarters would throw, as `reduce` has no start value.
 */
const nearestQuarter = ([latitude, longitude]: Spot): Quarter =>
  quarters.reduce((best, quarter) =>
    kilometres([latitude, longitude], [quarter.latitude, quarter.longitude]) <
    kilometres([latitude, longitude], [best.latitude, best.longitude])
      ? quarter
      : best,
  )

const motorwayPlaces = (): Place[] =>
  motorways
    .filter(([name]) => name.startsWith('Ruta'))
    .flatMap(way =>
      placesAlong(way, way[0] === 'Ruta 5' ? 52 : 38).map(({spot, km, runsNorth}, index) => {
        // Places alternate between the two carriageways, starting anew on each road. On a
        // northward piece of Ruta 5 the first, at km 26, lies on the lane to the south, and the
        // second, at km 78, on the one to the north.
        const isBack = index % 2 === 1
        const heading = runsNorth ? (isBack ? 'Norte' : 'Sur') : isBack ? 'Oriente' : 'Poniente'
        const name = `${way[0]} km ${Math.round(km)}`
        return {
          name,
          address: `${name}, calzada ${heading.toLowerCase()}`,
          city: nearestQuarter(spot).name,
          heading,
          spot,
        }
      }),
    )

const avenuePlaces = (): Place[] =>
  avenues.flatMap(way =>
    placesAlong(way, 2.4).map(({spot, km}) => {
      const quarter = nearestQuarter(spot)
      // Numbers rise along the avenue: a step of 2.4 km adds 1488, more than the random part of up
      // to 500 can take back. The first place, at km 1.2, gets a number from 844 to 1344.
      const number = 100 + Math.round(km * 620 + chance(`${way[0]} ${km}`) * 500)
      // The `Set` drops a repeated name: "Avenida Providencia" in the quarter Providencia becomes
      // "Providencia", not the same word twice.
      return {
        name: [...new Set([shortened(way[0]), quarter.name])].join(' '),
        address: `${way[0]} ${number}`,
        city: quarter.name,
        spot,
      }
    }),
  )

const shortened = (avenue: string) => avenue.replace('Avenida ', '').replace("Libertador Bernardo O'Higgins", 'Alameda')

/** Returns places on the wider streets of all towns, more of them in larger ones. */
const cityPlaces = (): Place[] =>
  quarters.flatMap(quarter => {
    // Streets without pieces have to go, because the first piece is read below to find a spot.
    const streets = streetsOf(quarter).filter(({isWide, pieces}) => isWide && pieces.length)
    // A quarter with radius 10 gets 10 places if it bears the name of its city, otherwise 8, but
    // no more than it has suitable streets.
    const count = Math.min(streets.length, Math.round(quarter.radius * (quarter.city === quarter.name ? 1 : 0.8)))
    return Array.from({length: count}, (_, index): Place => {
      // Takes streets at even steps through the list: 4 places from 20 streets use the indexes 2,
      // 7, 12 and 17. As `count` is at most the number of streets, none is used twice.
      const street = streets[Math.floor(((index + 0.5) / count) * streets.length)]!
      const [from, to] = street.pieces[0]!
      // Stays between 0.15 and 0.85 of the piece, away from the crossings or bends at its ends.
      const share = 0.15 + 0.7 * chance(`${quarter.name} ${index}`)
      const spot: Spot = [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share]
      const number = 100 + Math.round(chance(`${street.name} ${quarter.name}`) * 4800)
      return {name: `${street.name} ${quarter.name}`, address: `${street.name} ${number}`, city: quarter.name, spot}
    })
  })

const city24 = {always: true} satisfies Hours
/**
 * Repeated entries are weights for `oneOf`: three of six make about half of the town stations open
 * around the clock.
 */
const cityHours: Hours[] = [
  city24,
  city24,
  city24,
  {week: ['06:00', '23:00'], sunday: ['07:00', '22:00']},
  {week: ['06:30', '01:00'], saturday: ['07:00', '02:00'], sunday: ['08:00', '00:00']},
  {week: ['07:00', '22:00'], saturday: ['08:00', '21:00'], sunday: 'closed'},
]
const storeHours: Hours[] = [
  city24,
  {week: ['06:30', '23:30'], sunday: ['08:00', '22:30']},
  {week: ['07:00', '00:00'], sunday: ['08:00', '23:00']},
]
const mallHours: Hours = {week: ['08:00', '22:00'], sunday: ['10:00', '21:00']}

/**
 * Each inner list is one charger with its connectors. The order matters: `chargersOf` takes a
 * site's first charger from the first two kinds, and the car parks pick theirs by index.
 */
const chargerKinds: Omit<Connector, 'code'>[][] = [
  [
    {name: 'CCS2', type: 1, hasCable: true, kilowatts: 150, price: 329},
    {name: 'CCS2', type: 1, hasCable: true, kilowatts: 150, price: 329},
  ],
  [
    {name: 'CCS2', type: 1, hasCable: true, kilowatts: 60, price: 299},
    {name: 'CHAdeMO', type: 2, hasCable: true, kilowatts: 50, price: 299},
    {name: 'Tipo 2', type: 6, hasCable: true, kilowatts: 43, price: 259},
  ],
  [
    {name: 'Tipo 2', type: 7, hasCable: false, kilowatts: 22, price: 219},
    {name: 'Tipo 2', type: 7, hasCable: false, kilowatts: 22, price: 219},
  ],
  [
    {name: 'GB/T DC', type: 4, hasCable: true, kilowatts: 60, price: 299},
    {name: 'CCS2', type: 1, hasCable: true, kilowatts: 60, price: 299},
  ],
  [
    {name: 'Tipo 1', type: 5, hasCable: true, kilowatts: 7, price: 199},
    {name: 'GB/T AC', type: 3, hasCable: true, kilowatts: 7, price: 199},
  ],
]

/**
 * Connectors are copied from the table, so a later change to one charger leaves the kinds as they
 * are. Connector codes join site, charger and place: site 61000, second charger, second connector
 * gives 6100011. More than ten chargers at a site, or ten connectors on one, would run into other
 * codes.
 */
const chargersOf = (code: number, count: number, kinds = chargerKinds): Charger[] =>
  Array.from({length: count}, (_, index) => {
    const words = `charger ${code} ${index}`
    const kind = index === 0 ? kinds[Math.floor(chance(words) * Math.min(2, kinds.length))]! : oneOf(kinds, words)
    return {
      id: `AMB-${code}-${index + 1}`,
      ...(chance(`${words} shared`) < 0.2 && kind.length > 1 && {isShared: true}),
      ...(chance(`${words} limit`) < 0.15 && {limit: oneOf([80, 90], words)}),
      connectors: kind.map((connector, place) => ({...connector, code: code * 100 + index * 10 + place})),
    }
  })

/** Pesos per litre at the pumps of the seed, by the fuel's code on the map. */
const pumpPrices = {1: fuels.gas93.price, 2: fuels.gas95.price, 3: fuels.gas97.price, 4: fuels.diesel.price}
const usualPrices = {...pumpPrices, 5: 1120}

/** Returns the prices of a station: they rise with the distance from the capital, and differ a little everywhere. */
function pricesAt(code: number, [latitude]: Spot, company: Company): Record<number, number> {
  // Adds 2.5 pesos for each degree of latitude from the capital, in either direction: at -23.45
  // that is 25 pesos. Longitude plays no part.
  const way = Math.round(Math.abs(latitude + 33.45) * 2.5)
  // One shift from -18 to 18 pesos holds for the whole station, so the gaps between its fuels stay
  // the same; other companies are 6 pesos dearer on top.
  const own = Math.round((chance(`price ${code}`) - 0.5) * 36) + (company === orvel ? 0 : 6)
  // Fuels 1 to 4 are sold at each of these stations, kerosene at about half of them.
  const sold = Object.entries(usualPrices).filter(([fuel]) => Number(fuel) < 5 || chance(`kerosene ${code}`) < 0.5)
  return Object.fromEntries(sold.map(([fuel, price]) => [fuel, price + way + own]))
}

/**
 * Draws for each code on its own, so the result can be empty or complete, and it keeps the order
 * of `codes`.
 */
const pick = (codes: number[], words: string, share: number) => codes.filter(code => chance(`${words} ${code}`) < share)

function siteAt({spot, name, address, city, heading}: Place, index: number): Site {
  // The known stations pass -9 and -8 to get 60001 and 60002; the rest count up from 60010. Car
  // parks begin at 61000, so the generated places must number fewer than 991. As the draws below
  // use this code, a place inserted early in the list changes the later stations too.
  const code = 60010 + index
  // Five decimals are about a metre.
  const [latitude, longitude] = spot.map(degrees => Number(degrees.toFixed(5))) as Spot
  const luck = chance(`company ${code}`)
  // The limits add up: 62 per cent belong to `orvel`, then 12, 14, 7 and 5 per cent to the others.
  // A luck of 0.8 gives company 3.
  const company: Company = luck < 0.62 ? orvel : luck < 0.74 ? 2 : luck < 0.88 ? 3 : luck < 0.95 ? 4 : 84
  const isOurs = company === orvel
  // On motorways each of our own stations has a store, in town about 72 per cent. Other companies
  // get neither store, services nor chargers.
  const hasStore = isOurs && (!!heading || chance(`store ${code}`) < 0.72)
  const charges = isOurs && chance(`charging ${code}`) < (heading ? 0.6 : 0.34)
  const isLarge = !!heading || chance(`size ${code}`) < 0.6
  return {
    code,
    name,
    address,
    city,
    region: regionCode(city),
    latitude,
    longitude,
    company,
    heading,
    fuels: pricesAt(code, spot, company),
    services: isOurs ? [5, ...pick([4, 6, 38, 39, 40, 46], `service ${code}`, heading ? 0.65 : 0.4)] : [],
    agreements: isOurs ? pick([9, 10, 12, 35, 77], `agreement ${code}`, 0.35) : [],
    hours: heading ? city24 : oneOf(cityHours, `hours ${code}`),
    ...(hasStore && {
      store: {
        code: 7010 + index,
        name: `${isLarge ? 'Tindra' : 'Lumba'} ${name}`,
        kind: isLarge ? 'TINDRA' : 'LUMBA',
        hours: heading ? city24 : oneOf(storeHours, `store hours ${code}`),
        takesOrders: isLarge && (code === besideAnother || chance(`orders ${code}`) < 0.6),
      },
    }),
    chargers: charges ? chargersOf(code, 1 + Math.floor(chance(`chargers ${code}`) * 3)) : [],
    ...(chance(`closed ${code}`) < 0.015 && {isClosed: true}),
  }
}

/** A station in Santa Cruz. At -34.64724, -71.36366 the user is in two stores at once and has to choose. */
const besideAnother = 60280

/** The stations with the pumps of the seed (see backend/fuel). */
const known: Site[] = [
  {
    ...siteAt(
      {
        name: 'Av. Providencia 1234',
        address: 'Avenida Providencia 1234',
        city: 'Providencia',
        spot: [-33.4292, -70.6201],
      },
      -9,
    ),
    company: orvel,
    fuels: pumpPrices,
    services: [4, 5, 6, 38, 39, 46],
    agreements: [9, 12, 77],
    hours: {week: ['06:00', '23:00'], saturday: ['07:00', '00:00'], sunday: ['08:00', '22:00']},
    store: {code: 7001, name: 'Tindra Providencia', kind: 'TINDRA', hours: city24, takesOrders: true},
    chargers: [
      {
        id: 'AMB-60001-1',
        isShared: true,
        connectors: [
          {code: 6000100, name: 'CCS2', type: 1, hasCable: true, kilowatts: 150, price: 329},
          {code: 6000101, name: 'CHAdeMO', type: 2, hasCable: true, kilowatts: 50, price: 299},
        ],
      },
      {
        id: 'AMB-60001-2',
        limit: 80,
        connectors: [
          {code: 6000110, name: 'CCS2', type: 1, hasCable: true, kilowatts: 60, price: 299, isKeptFree: true},
          {code: 6000111, name: 'Tipo 2', type: 7, hasCable: false, kilowatts: 22, price: 219},
        ],
      },
    ],
    isClosed: undefined,
  },
  {
    ...siteAt(
      {
        name: 'Ruta 68 km 22',
        address: 'Ruta 68 km 22, calzada poniente',
        city: 'Pudahuel',
        heading: 'Poniente',
        spot: [-33.4553, -70.842],
      },
      -8,
    ),
    company: orvel,
    fuels: pumpPrices,
    store: undefined,
    isClosed: undefined,
  },
]

/** Chargers in car parks, without a fuel station around them. */
const malls = [
  ['Mall Plaza', 'Avenida Vicuña Mackenna 7110', -33.5196, -70.5985],
  ['Mall del Centro', 'Puente 689', -33.4357, -70.6519],
  ['Mall Marina', 'Avenida 14 Norte 821', -33.0086, -71.5494],
  ['Mall Curicó', 'Avenida O’Higgins 201', -34.9797, -71.2304],
  ['Parque Arauco', 'Avenida Kennedy 5413', -33.4021, -70.5787],
  ['Costanera', 'Avenida Andrés Bello 2425', -33.4178, -70.6068],
  ['Biblioteca de Ñuñoa', 'Avenida Irarrázaval 3550', -33.4553, -70.5936],
  ['Estadio Las Condes', 'Avenida Apoquindo 6300', -33.4084, -70.5633],
] as const

/**
 * Empty `fuels` mark these as places with chargers only, which gives them the "Ambrel_" code on
 * the map. All three chargers of a car park share a floor, from -1 to -3 by its position in the
 * table: index 4 gives -2.
 */
export const carParks = malls.map(([name, address, latitude, longitude], index): Site => {
  const code = 61000 + index
  const {name: city, region} = nearestQuarter([latitude, longitude])
  return {
    code,
    name,
    address,
    city,
    region,
    latitude,
    longitude,
    company: orvel,
    fuels: {},
    services: [],
    agreements: [],
    hours: mallHours,
    chargers: chargersOf(code, 3, [chargerKinds[1]!, chargerKinds[2]!, chargerKinds[4]!]).map(charger => ({
      ...charger,
      floor: -1 - (index % 3),
    })),
  }
})

/**
 * The index passed to `siteAt` runs through the joined list, not through each kind of place, so
 * codes don't repeat. This must stay below the tables of hours and chargers, which are read while
 * the list is built.
 */
export const sites: Site[] = [
  ...known,
  ...[...avenuePlaces(), ...cityPlaces(), ...motorwayPlaces()].map(siteAt),
  ...carParks,
]
