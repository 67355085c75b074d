import {list, optional, or, real, record, text, type Reader} from '@/values/records'
import {uniqueKeys} from '@/values/repetitions'
import {address} from './address'
import type {Place} from './PositionHolder'
import {setting} from './settings'

export type PlacePrediction = {
  description?: string
  placeId?: string
  /** Kinds such as "route" or "street_address". */
  types: string[]
}

const predictions = record({
  predictions: list(record({description: optional(text), place_id: optional(text), types: or(list(text), [])})),
})
const geometry = record({location: record({lat: real, lng: real})})
const results = record({results: list(record({geometry}))})
const details = record({
  result: record({
    geometry,
    address_components: or(list(record({long_name: text, types: or(list(text), [])})), []),
  }),
})

/** The service sends its failures with HTTP 200, too, for example "OVER_QUERY_LIMIT". */
const successes = ['OK', 'ZERO_RESULTS']

/** The user waits for some of these requests on a page that they can't leave meanwhile. */
const maxWaitMs = 15_000

/** Sends a request to the web service for addresses and places. */
async function askPlaces<Answer>(path: string, query: Record<string, string>, read: Reader<Answer>): Promise<Answer> {
  const search = new URLSearchParams({...query, key: setting('GOOGLE_MAPS_API_TOKEN')})
  const abort = new AbortController()
  const timer = setTimeout(() => abort.abort(), maxWaitMs)
  try {
    const answer = await fetch(`${address('MAP_PLACES_URL')}/place/${path}/json?${search.toString()}`, {
      signal: abort.signal,
    })
    if (!answer.ok) throw new Error(`places: HTTP ${answer.status}`)
    const body: unknown = await answer.json()
    const {status} = record({status: text})(body)
    if (!successes.includes(status)) throw new Error(`places: ${status}`)
    return read(body)
  } finally {
    clearTimeout(timer)
  }
}

type Limits = {
  /** Kinds of places. Without it, all kinds. */
  types?: string[]
  /** Two-letter country code. Without it, the whole world. */
  country?: string
}

/** Returns the places that match what the user has typed. Throws when the service fails. */
export async function suggestPlaces(input: string, {types = [], country}: Limits = {}): Promise<PlacePrediction[]> {
  const answer = await askPlaces(
    'autocomplete',
    {
      input,
      ...(types.length && {types: types.join('|')}),
      ...(country && {components: `country:${country}`}),
    },
    predictions,
  )
  return answer.predictions.map(({description, place_id, types}) => ({description, placeId: place_id, types}))
}

/** Returns a React key for each suggestion: the service may repeat one. */
export const suggestionKeys = (found: PlacePrediction[] = []) =>
  uniqueKeys(found, ({placeId, description}) => placeId ?? description ?? '')

const placeAt = ({geometry: {location}}: {geometry: {location: {lat: number; lng: number}}}): Place => ({
  latitude: location.lat,
  longitude: location.lng,
})

/** Returns the position of an address, or `undefined` if the service does not know it. */
export async function searchPlace(query: string): Promise<Place | undefined> {
  const [found] = (await askPlaces('textsearch', {query}, results)).results
  return found && placeAt(found)
}

const fetchDetails = async (placeId: string) => (await askPlaces('details', {placeid: placeId}, details)).result

export const findPlace = async (placeId: string): Promise<Place> => placeAt(await fetchDetails(placeId))

/** A field is empty when the place has no such part. */
export type StreetAddress = {street: string; number: string; commune: string}

/** Returns the position and address of a place. */
export async function findAddress(placeId: string): Promise<Place & StreetAddress> {
  const result = await fetchDetails(placeId)
  const part = (...wanted: string[]) =>
    result.address_components.find(({types}) => types.some(type => wanted.includes(type)))?.long_name ?? ''
  const commune = part('locality', 'administrative_area_level_3')
  const route = part('route', 'street_address')
  const street = route === commune ? '' : route
  return {...placeAt(result), street, number: street && part('street_number'), commune}
}
