import type {Json} from '@/network/http'
import type {Place} from '@/platform/position'
import {anything, list, optional, record, strictList, text, textOrEmpty, whole, type Reader} from '@/values/records'
import {resultOf, type Answer} from '@/network/operation'
import {askCourier} from '../courierApi'

const readQuote = record({
  size: text,
  sizeLabel: textOrEmpty,
  sizeMeasure: textOrEmpty,
  sizeDescription: textOrEmpty,
  coupon: anything,
  values: strictList(
    record({
      service: optional(text),
      slaTime: optional(text),
      slaDate: optional(text),
      discount: optional(whole),
      subtotal: optional(whole),
      total: whole,
    }),
  ),
})

/** The price of sending a bag, and its day of delivery. */
export type ShipmentQuote = ReturnType<ReturnType<typeof readQuoteWith>>

/** Reads a price. `coupon` in the response is the accepted code, or only `true`. */
const readQuoteWith =
  (code = '') =>
  (value: unknown, at?: string) => {
    const {values, coupon, ...bag} = readQuote(value, at)
    // There is one entry for each service, and the courier has one service.
    const [option] = values
    if (!option) throw new Error('no price')
    const {total} = option
    const subtotal = option.subtotal ?? (option.discount === undefined ? undefined : total + option.discount)
    const discount = option.discount ?? (subtotal === undefined ? undefined : subtotal - total)
    const applied = typeof coupon === 'string' ? coupon : coupon ? code : ''
    return {...bag, ...option, subtotal, discount, coupon: applied}
  }

async function ask(body: Json, coupon?: string): Promise<Answer<ShipmentQuote>> {
  const answer = await askCourier('envios_tarifaconsulta_get', body, readQuoteWith(coupon))
  // Only a refusal by the courier bars a destination or a discount code, not one by a busy gateway, which has no code.
  return answer.kind === 'refused' && !answer.code ? {kind: 'lost', status: answer.status} : answer
}

export type Bag = {orderId: string; size: string; sizeLabel: string | undefined}

/** Formats a place for the courier's back end. */
export const coordinates = ({latitude, longitude}: Place) => [String(latitude), String(longitude)]

/** Requests the price to a point, by its id, or to an address, by its coordinates. */
export const fetchShipmentQuote = (size: string, origin: string, to: string | Place) =>
  typeof to === 'string'
    ? ask({size, origin, typeDestination: 'id_code', destination: to})
    : ask({size, origin, typeDestination: 'geolocation', destination: coordinates(to)})

type Discount = {size: string; origin: string; destination: Place; coupon: string; paymentMethod: string}

/** Requests the price with a discount code. `refused` means that the back end did not accept the code. */
export async function fetchDiscountQuote({
  destination,
  ...discount
}: Discount): Promise<{kind: 'applied'; quote: ShipmentQuote} | {kind: 'refused' | 'lost'}> {
  const {size, origin, coupon, paymentMethod} = discount
  const body = {size, origin, destination: coordinates(destination), coupon, paymentMethod}
  const answer = await ask(body, coupon)
  if (answer.kind !== 'answer') return {kind: answer.kind}
  return answer.data.coupon ? {kind: 'applied', quote: answer.data} : {kind: 'refused'}
}

/** Requests the price between two communes, before a parcel is described. */
export const fetchBagRate = (size: 'S' | 'M', origin: string, destination: string) => ask({size, origin, destination})

export type CourierRegion = {name: string; code: number}
export type CourierCommune = CourierRegion & {locationCode: string}

const askLanding = <Item>(service: string, key: string, item: Reader<Item>) =>
  askCourier('envios_landing_get', {proveedor_service: service}, (data, at) => {
    const answer = record({[key]: list(item)})(data, at)
    return answer[key] as Item[]
  })

/** Returns the regions from north to south, which is the order of their codes. */
export async function fetchCourierRegions(): Promise<CourierRegion[] | undefined> {
  const data = resultOf(await askLanding('nimbo_regiones', 'regiones', record({name: text, region_code: whole})))
  return data?.map(region => ({name: region.name, code: region.region_code})).sort((a, b) => a.code - b.code)
}

export async function fetchCourierCommunes(): Promise<CourierCommune[] | undefined> {
  const read = record({name: text, location_code: text, region_code: whole, code: anything})
  const data = resultOf(await askLanding('nimbo_comunas', 'comunas', read))
  return data?.map(({name, location_code, region_code}) => ({
    name,
    code: region_code,
    locationCode: location_code,
  }))
}
