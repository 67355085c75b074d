/*
 * Builds one list of towns, avenues, parks and small streets, and searches it by folded words. The
 * list is made at the first search or lookup and then kept. House numbers aren't stored: a search
 * takes the number out of the text, finds the street, and puts the number into the description and
 * the id, from which `findPlace` removes it again.
 */
import {folded} from '@/values/foldDiacritics'
import {quarters, type Quarter} from './cities'
import {streetsOf, type Spot} from './streets'
import {avenues, parks, type Way} from './ways'

type KnownPlace = {id: string; description: string; spot: Spot; isStreet: boolean}

const spotsOf = ([, path]: Way) => path.split(',').map(pair => pair.split(' ').map(Number) as Spot)

const nearestQuarter = ([latitude, longitude]: Spot): Quarter =>
  quarters.reduce((best, quarter) => {
    // A degree of longitude covers less ground than one of latitude away from the equator, hence
    // the factor.
    const far = ({latitude: north, longitude: east}: Quarter) => Math.hypot(north - latitude, (east - longitude) * 0.83)
    return far(quarter) < far(best) ? quarter : best
  })

const townOf = ({name, city}: Quarter) => (name === city ? name : `${name}, ${city}`)

function listPlaces(): KnownPlace[] {
  const towns = quarters.map((quarter): [string, Spot] => [townOf(quarter), [quarter.latitude, quarter.longitude]])
  const great = avenues.map((way): [string, Spot] => {
    const spots = spotsOf(way)
    const middle = spots[Math.floor(spots.length / 2)]!
    return [`${way[0]}, ${townOf(nearestQuarter(middle))}`, middle]
  })
  const green = parks.map(([name, latitude, longitude]): [string, Spot] => {
    const spot: Spot = [latitude, longitude]
    return [`${name}, ${townOf(nearestQuarter(spot))}`, spot]
  })
  const streets = quarters.flatMap(quarter =>
    streetsOf(quarter).flatMap(({name, pieces}): [string, Spot][] => {
      // A narrow street can lose all its pieces to gaps. It then has no spot and is left out.
      const piece = pieces[Math.floor(pieces.length / 2)]
      if (!piece) return []
      const [from, to] = piece
      return [[`${name}, ${townOf(quarter)}`, [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2]]]
    }),
  )
  const known = new Map<string, Omit<KnownPlace, 'id'>>()
  const add = (isStreet: boolean, places: [string, Spot][]) => {
    for (const [name, spot] of places) {
      const description = `${name}, Chile`
      // The first place with a description wins, so the order of the `add` calls below decides
      // which spot is kept.
      if (!known.has(description)) known.set(description, {description, spot, isStreet})
    }
  }
  add(false, towns)
  add(true, great)
  add(false, green)
  add(true, streets)
  // Ids are positions in the list. Reordering or adding source data changes the ids that were
  // handed out before.
  return [...known.values()].map((place, index) => ({id: `place-${index}`, ...place}))
}

let places: (KnownPlace & {words: string})[] | undefined
const allPlaces = () => (places ??= listPlaces().map(place => ({...place, words: folded(place.description)})))

/** Finds places, first those whose names begin with the text. Every house number exists. */
export function searchPlaces(query: string, {most = 5, streetsOnly = false} = {}): KnownPlace[] {
  // The number needs a space before it, so a text that starts with digits has no house number.
  const number = /\s(\d{1,5})\b/.exec(query)?.[1]
  // For "Avenida Vicuña Mackenna 1300, …" this leaves the stored description, so a suggestion that
  // is searched again matches from its start.
  const wanted = folded(query.replace(/\s\d{1,5}\b/, '')).trim()
  const words = [...new Set(wanted.split(/[\s,]+/).filter(Boolean))]
  if (!words.length) return []
  // `filter` makes a new array, so sorting leaves the kept list alone. The sort is stable: among
  // equal matches towns stay first, as they were added first.
  return allPlaces()
    .filter(place => (place.isStreet || !streetsOnly) && words.every(word => place.words.includes(word)))
    .sort((one, other) => Number(other.words.startsWith(wanted)) - Number(one.words.startsWith(wanted)))
    .slice(0, most)
    .map(({id, description, spot, isStreet}) => ({
      id: number ? `${id}-${number}` : id,
      description: number ? description.replace(',', ` ${number},`) : description,
      spot,
      isStreet,
    }))
}

export const findPlace = (id: string) => allPlaces().find(place => place.id === id.replace(/^(place-\d+)-\d+$/, '$1'))
