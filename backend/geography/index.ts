/*
 * Turns the path and query of a request into calls of `drawTile`, `searchPlaces` and `findPlace`,
 * and shapes what they return into the answers of a map service. The `place_id` of a suggestion
 * comes back as `placeid` when details are requested, so both handlers depend on the same form of
 * id.
 */
import {HttpError, Reply} from '../server/answers'
import type {Call, Feature} from '../server/feature'
import {drawTile} from './drawTile'
import {findPlace, searchPlaces} from './searchPlaces'
import type {Spot} from './streets'

/** Replaces the external services for map tiles and addresses with a simplified country. */
export default {
  open: {
    'GET platform map-tiles/:z/:x/:y': sendTile,
    'GET platform places/place/autocomplete/json': suggest,
    'GET platform places/place/textsearch/json': search,
    'GET platform places/place/details/json': getPlace,
  },
} satisfies Feature

function sendTile({params}: Call) {
  // A missing or non-numeric part becomes NaN here, which the integer check below turns into a
  // 404.
  const [z, x, y] = [params.z, params.x, params.y?.replace(/\.svg$/, '')].map(Number) as [number, number, number]
  const count = 2 ** z
  if (![z, x, y].every(Number.isInteger) || z < 0 || z > 20 || y < 0 || y >= count) throw new HttpError(404)
  // Columns wrap around the globe, rows don't: at zoom 3 there are 8 columns, so x = -1 becomes 7
  // and x = 8 becomes 0.
  return new Reply('image/svg+xml; charset=utf-8', drawTile(z, ((x % count) + count) % count, y))
}

const geometry = ([lat, lng]: Spot) => ({location: {lat, lng}})

function suggest({query: {input = '', types}}: Call) {
  const found = searchPlaces(input, {streetsOnly: types === 'address'})
  const predictions = found.map(({id, description, isStreet}) => ({
    place_id: id,
    description,
    types: isStreet ? ['route', 'geocode'] : ['locality', 'political'],
  }))
  return {status: predictions.length ? 'OK' : 'ZERO_RESULTS', predictions}
}

function search({query: {query = ''}}: Call) {
  const results = searchPlaces(query, {most: 1}).map(({spot, description}) => ({
    formatted_address: description,
    geometry: geometry(spot),
  }))
  return {status: results.length ? 'OK' : 'ZERO_RESULTS', results}
}

function getPlace({query: {placeid = ''}}: Call) {
  const place = findPlace(placeid)
  // `findPlace` drops the house number, so it is read from the id itself: `place-12-1300` gives
  // 1300.
  const number = /^place-\d+-(\d+)$/.exec(placeid)?.[1]
  if (!place) return {status: 'NOT_FOUND'}
  // A street's description starts with its name and then its quarter, a town's with the town
  // itself.
  const [first = '', second = first] = place.description.split(', ')
  const address_components = [
    {long_name: place.isStreet ? second : first, types: ['locality', 'political']},
    ...(place.isStreet ? [{long_name: first, types: ['route']}] : []),
    ...(number ? [{long_name: number, types: ['street_number']}] : []),
    {long_name: 'Chile', types: ['country', 'political']},
  ]
  return {status: 'OK', result: {geometry: geometry(place.spot), address_components}}
}
