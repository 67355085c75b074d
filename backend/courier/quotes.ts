/*
 * Calculates what sending a bag costs and when it arrives. The price is that of the bag plus a
 * surcharge for the distance, less a discount whose code may demand a certain payment method.
 * `quote` turns origin and destination into coordinates, lets `priceOf` do the sums and
 * `deliveryDate` count the days. The discount codes that a user has spent are read here but not
 * recorded. `getLanding` supplies the regions and communes to choose from, with the same location
 * codes that `quote` understands.
 */
import {anything, list, or, text} from '@/values/records'
import {distanceKm} from '@/values/distance'
import {quarters, regionCode} from '../geography/cities'
import {accepted} from '../server/answers'
import {dateTime} from '../server/dates'
import type {UserCall} from '../server/feature'
import {entryOf} from '../server/tables'
import type {User} from '../server/users'
import {communeCode} from '../stations/catalogue'
import {regions} from '../stations/sites'
import {findPoint} from './points'

declare module '../server/users' {
  interface User {
    /** Discount codes that the user has used. Each is valid once. */
    usedDiscounts: Set<string>
  }
}

interface Place {
  latitude: number
  longitude: number
}

export const bags = {
  S: {label: 'pequeña', measure: '30 x 40 cm', description: 'Para ropa, libros y accesorios, hasta 3 kg', pesos: 3490},
  M: {label: 'mediana', measure: '45 x 55 cm', description: 'Para zapatos, abrigos y regalos, hasta 8 kg', pesos: 4990},
} as const
type BagSize = keyof typeof bags

/**
 * Any text other than "M", even an empty one, counts as the small bag.
 */
const bagOf = (size: string) => (size === 'M' ? bags.M : bags.S)

/** Returns the size of an empty bag from its code: "51" or "52", and seven or eight digits. */
export const bagSizeOf = (number: string): BagSize | undefined =>
  /^5[12]\d{7,8}$/.test(number) ? (number[1] === '1' ? 'S' : 'M') : undefined

/** Surcharge and delivery time by distance. */
const zones = [
  {upToKm: 60, pesos: 0, days: [1, 2]},
  {upToKm: 600, pesos: 900, days: [2, 3]},
  {upToKm: Infinity, pesos: 2200, days: [3, 5]},
] as const

/** The discount of each code, and the payment method that it requires. */
const discounts: Record<string, {share: number; method?: string}> = {
  NIMBO10: {share: 0.1},
  TARJETA20: {share: 0.2, method: 'ONECLICK'},
}

interface Trip {
  size: string
  from: Place
  to: Place
  coupon: string
  /** "BILLETERA", "ONECLICK", or an empty text when the receiver pays. */
  method: string
}

export function discountOf(user: User, {coupon, method}: Pick<Trip, 'coupon' | 'method'>) {
  // Spaces around the code and lower case don't matter: " nimbo10 " is found as NIMBO10.
  const code = coupon.trim().toUpperCase()
  const discount = user.usedDiscounts.has(code) ? undefined : entryOf(discounts, code)
  // A code that is unknown, already used or tied to another payment method gives `undefined`, so
  // callers charge the full price instead of failing. TARJETA20 works only with "ONECLICK".
  return discount && (!discount.method || discount.method === method) ? {code, ...discount} : undefined
}

export function priceOf(user: User, trip: Trip) {
  const bag = bagOf(trip.size)
  // The first match wins, so the zones must stay sorted by distance. Exactly 60 km still costs no
  // surcharge, and the last zone takes any greater distance.
  const zone = zones.find(({upToKm}) => distanceKm(trip.from, trip.to) <= upToKm)!
  const subtotal = bag.pesos + zone.pesos
  // A small bag over 100 km costs 3490 + 900 = 4390. With NIMBO10 the discount is 439 and the
  // total 3951. Rounding keeps the amounts in whole pesos.
  const discount = Math.round(subtotal * (discountOf(user, trip)?.share ?? 0))
  return {subtotal, discount, total: subtotal - discount, days: zone.days}
}

const dayMs = 24 * 3_600_000

/** Uses the date in Chile, in whichever time zone this back end runs. */
const isWeekend = (at: number) => [0, 6].includes(new Date(dateTime(at).slice(0, 10)).getUTCDay())

const dayFormat = new Intl.DateTimeFormat('es-CL', {
  timeZone: 'America/Santiago',
  day: '2-digit',
  month: 'short',
  year: 'numeric',
})

/** Returns the delivery date. Weekends don't count. */
export function deliveryDate(now: number, days: number): string {
  let at = now
  // Moves on one day first and then counts it unless it is a weekend day. From a Friday, one day
  // leads past Saturday and Sunday to Monday, and five days lead to the next Friday. With zero
  // days the date stays that of `now`.
  for (let left = days; left > 0; left -= isWeekend(at) ? 0 : 1) at += dayMs
  return dayFormat.format(at)
}

export function placeOf([latitude, longitude]: string[]): Place | undefined {
  const place = {latitude: Number(latitude), longitude: Number(longitude)}
  // Missing or unreadable coordinates become NaN and empty ones 0. Both are falsy, so a coordinate
  // of exactly 0 also counts as no place.
  return place.latitude && place.longitude ? place : undefined
}

const communePlace = (code: string) => quarters.find(({name}) => locationCode(name) === code)
/**
 * Pads the code to three digits, so 7 becomes "CL-007". `communePlace` compares whole codes, so
 * they must be written in this form.
 */
const locationCode = (name: string) => `CL-${String(communeCode(name)).padStart(3, '0')}`
const unknownPlace = {statusCode: '404', userMessage: 'No llegamos a este destino.'}

/** Returns the price between two points, from a point to an address, or between two communes. */
export function quote({user, read, now}: UserCall) {
  const asked = read({
    size: text,
    origin: text,
    destination: anything,
    coupon: or(text, ''),
    paymentMethod: or(text, ''),
  })
  // A list is read as latitude and longitude. A text is tried as the id of a point first and then
  // as the code of a commune.
  const to = Array.isArray(asked.destination)
    ? placeOf(list(text)(asked.destination, 'destination'))
    : (findPoint(text(asked.destination, 'destination')) ?? communePlace(text(asked.destination)))
  const from = findPoint(asked.origin) ?? communePlace(asked.origin)
  if (!from || !to) return unknownPlace
  const {size, coupon, paymentMethod: method} = asked
  // `days` is taken out because the rest is spread into the answer as it is.
  const {days, ...price} = priceOf(user, {size, from, to, coupon, method})
  const bag = bagOf(size)
  // A refused coupon doesn't stop the quote: `coupon` is null and the discount 0. The promised
  // date uses the longer of the two delivery times.
  return accepted({
    origin: asked.origin,
    destination: String(asked.destination as string | string[]),
    size,
    sizeLabel: bag.label,
    sizeMeasure: bag.measure,
    sizeDescription: bag.description,
    coupon: discountOf(user, {coupon, method})?.code ?? null,
    values: [
      {
        service: 'Nimbo Express',
        slaTime: `${days[0]} a ${days[1]} días`,
        slaDate: deliveryDate(now(), days[1]),
        ...price,
      },
    ],
  })
}

/**
 * The commune must belong to a listed region. Otherwise the result is `undefined` despite its
 * type, and taking it apart in `getLanding` throws.
 */
export const regionOf = (commune: string): [code: number, name: string] =>
  regions.find(([code]) => code === regionCode(commune))!

/** Returns the regions or communes, for the page with all prices. */
export function getLanding({read}: UserCall) {
  // Any value other than "nimbo_regiones" gets the communes.
  const {proveedor_service} = read({proveedor_service: text})
  if (proveedor_service === 'nimbo_regiones') {
    const told = regions.map(([code, name]) => ({
      name,
      region_code: code,
      region_iso_3166: `CL-${code}`,
      region_number: String(code),
    }))
    return accepted({regiones: told})
  }
  const communes = quarters.map(({name}) => {
    const [region_code, region] = regionOf(name)
    return {name, code: String(communeCode(name)), location_code: locationCode(name), region, region_code}
  })
  // Compares by Spanish rules, so that Ñ follows N and accented initials aren't pushed to the end.
  return accepted({comunas: communes.toSorted((one, other) => one.name.localeCompare(other.name, 'es'))})
}
