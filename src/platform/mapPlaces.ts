import {list, optional, or, real, record, text, type Reader} from '@/values/records'
import {address} from './address'
import type {Place} from './PositionHolder'
import {setting} from './settings'

export type PlacePrediction = {
  description?: string
  placeId?: string
  /** What it is: "route", "street_address", … */
  types: string[]
}

const predictions = record({
  predictions: list(record({description: optional(text), place_id: optional(text), types: or(list(text), [])})),
})
const geometry = record({location: record({lat: real, lng: real})})
const results = record({status: text, results: list(record({geometry}))})
const details = record({
  result: record({
    geometry,
    address_components: list(record({long_name: text, types: or(list(text), [])})),
  }),
})

/** People wait before a page that they can't leave meanwhile. */
const maxWaitMs = 15_000

/** The web service that knows addresses and places. */
async function askPlaces<Answer>(path: string, query: Record<string, string>, read: Reader<Answer>): Promise<Answer> {
  const search = new URLSearchParams({...query, key: setting('GOOGLE_MAPS_API_TOKEN')})
  const abort = new AbortController()
  const timer = setTimeout(() => abort.abort(), maxWaitMs)
  try {
    const answer = await fetch(`${address('MAP_PLACES_URL')}/place/${path}/json?${search.toString()}`, {
      signal: abort.signal,
    })
    if (!answer.ok) throw new Error(`places: HTTP ${answer.status}`)
    return read(await answer.json())
  } finally {
    clearTimeout(timer)
  }
}

type Limits = {
  /** Kinds of places; all when left out. */
  types?: string[]
  /** Two letters; the whole world when left out. */
  country?: string
}

/** What somebody may mean who has typed this. Fails when the service does. */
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

const placeAt = ({geometry: {location}}: {geometry: {location: {lat: number; lng: number}}}): Place => ({
  latitude: location.lat,
  longitude: location.lng,
})

/** Where an address lies; nothing when nobody knows it. */
export async function searchPlace(query: string): Promise<Place | undefined> {
  const {status, results: found} = await askPlaces('textsearch', {query}, results)
  return status === 'OK' && found[0] ? placeAt(found[0]) : undefined
}

const fetchDetails = async (placeId: string) => (await askPlaces('details', {placeid: placeId}, details)).result

export const findPlace = async (placeId: string): Promise<Place> => placeAt(await fetchDetails(placeId))

/** A street with its number and commune; whatever the place has none of is empty. */
export type StreetAddress = {street: string; number: string; commune: string}

/** The same place with its address. */
export async function findAddress(placeId: string): Promise<Place & StreetAddress> {
  const result = await fetchDetails(placeId)
  const part = (...wanted: string[]) =>
    result.address_components.find(({types}) => types.some(type => wanted.includes(type)))?.long_name ?? ''
  const commune = part('locality', 'administrative_area_level_3')
  const route = part('route', 'street_address')
  const street = route === commune ? '' : route
  return {...placeAt(result), street, number: street && part('street_number'), commune}
}
