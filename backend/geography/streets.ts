/*
 * Lays out the outline and the streets of each quarter. The work is done in kilometres around the
 * quarter's main square, then converted to latitude and longitude. An outline starts as a ring of
 * corners and is cut halfway to near neighbours; streets are parallel lines in two directions,
 * clipped to that outline. Both results are kept per quarter object after the first request.
 * Nothing is random: shapes, gaps and names follow from the quarter's data, on which the ids of
 * places rely too.
 */
import {quarters, type Quarter} from './cities'

export type Spot = [latitude: number, longitude: number]
type Street = {name: string; quarter: Quarter; isWide: boolean; pieces: [from: Spot, to: Spot][]}

type Point = [x: number, y: number]

const block = 0.125
const kmPerDegree = 111.2
const radians = Math.PI / 180

const names =
  "Arturo Prat|O'Higgins|San Martín|Manuel Rodríguez|Los Carrera|Freire|Bulnes|Colón|Lautaro|Caupolicán|Balmaceda|Condell|Serrano|Esmeralda|Baquedano|Errázuriz|Los Aromos|Las Acacias|Los Maitenes|El Roble|Las Rosas|Los Copihues|Santa María|San José|San Francisco|Carmen|Maipú|Chacabuco|Rancagua|Yungay|Independencia|Libertad|Gabriela Mistral|Pablo Neruda|Violeta Parra|Los Alerces|Las Araucarias|El Molino|La Estación|Los Pinos|Las Camelias|Portales|Merced|Constitución|Latorre|Sotomayor|Uribe|Orella|Riquelme|Eleuterio Ramírez|Vicuña|Blanco|Cochrane|Simpson|Thompson|Los Olivos|El Peral|La Viña|San Pedro|Santa Elena".split(
    '|',
  )

/** Returns a number from 0 to 1 that is always the same for one text, so that every start has the same streets. */
const chance = (text: string) => {
  let hash = 2166136261
  for (const letter of text) hash = Math.imul(hash ^ letter.charCodeAt(0), 16777619) >>> 0
  return ((hash ^ (hash >>> 15)) % 1000) / 1000
}

/** Returns the kilometres east and north of a quarter's main square. */
function offset(quarter: Quarter, {latitude, longitude}: {latitude: number; longitude: number}): Point {
  const east = (longitude - quarter.longitude) * kmPerDegree * Math.cos(quarter.latitude * radians)
  return [east, (latitude - quarter.latitude) * kmPerDegree]
}

/**
 * Reverses `offset`. Both take the cosine at the quarter's own latitude, so a point converted
 * there and back stays where it was.
 */
export function spotAt(quarter: Pick<Quarter, 'latitude' | 'longitude' | 'turned'>, [x, y]: Point): Spot {
  const longitude = quarter.longitude + x / (kmPerDegree * Math.cos(quarter.latitude * radians))
  return [quarter.latitude + y / kmPerDegree, longitude]
}

/** Cuts off the part of a shape beyond the line through a point, in the direction of the normal. */
function cut(shape: Point[], [px, py]: Point, [nx, ny]: Point): Point[] {
  // Positive beyond the line, negative on the side that is kept, zero on the line itself.
  const depth = ([x, y]: Point) => (x - px) * nx + (y - py) * ny
  return shape.flatMap((to, index): Point[] => {
    // For index 0 this is the last corner, which closes the ring.
    const from = shape.at(index - 1)!
    const [before, after] = [depth(from), depth(to)]
    // The part of the edge that lies before the line: depths of -1 and 3 give 0.25. Equal depths
    // divide by zero, but then both ends are on one side and the crossing isn't used.
    const share = before / (before - after)
    const crossing: Point = [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share]
    if (before <= 0) return after <= 0 ? [to] : [crossing]
    return after <= 0 ? [crossing, to] : []
  })
}

/** Returns a quarter's outline, which reaches halfway to its neighbours. */
function outline(quarter: Quarter): Point[] {
  const corners = Array.from({length: 18}, (_, index): Point => {
    const reach = quarter.radius * (0.88 + 0.24 * chance(`${quarter.name} ${index}`))
    return [reach * Math.cos(index * 20 * radians), reach * Math.sin(index * 20 * radians)]
  })
  return quarters.reduce((shape, other) => {
    const [x, y] = offset(quarter, other)
    // Corners lie at most 1.12 times the radius from the square, so quarters further apart than
    // this can't touch and need no cut.
    const isApart = other === quarter || Math.hypot(x, y) > quarter.radius * 1.2 + other.radius * 1.2
    return isApart ? shape : cut(shape, [x / 2, y / 2], [x, y])
  }, corners)
}

const outlines = new Map<Quarter, Spot[]>()

/**
 * Every caller gets the same array, so changing it would change the outline for all later calls.
 */
export function outlineOf(quarter: Quarter): Spot[] {
  let shape = outlines.get(quarter)
  if (!shape) outlines.set(quarter, (shape = outline(quarter).map(point => spotAt(quarter, point))))
  return shape
}

const streets = new Map<Quarter, Street[]>()

export function streetsOf(quarter: Quarter): Street[] {
  let known = streets.get(quarter)
  if (!known) streets.set(quarter, (known = [...layStreets(quarter, 0), ...layStreets(quarter, 90)]))
  return known
}

function layStreets(quarter: Quarter, across: number): Street[] {
  const angle = (quarter.turned + across) * radians
  const along: Point = [Math.cos(angle), Math.sin(angle)]
  const aside: Point = [-along[1], along[0]]
  const shape = outline(quarter)
  // Enough lines on both sides of the square to cover the outline. A radius of 1 km gives 10, so
  // lines run from -10 to 10; those that miss the shape are dropped below.
  const count = Math.ceil((quarter.radius * 1.2) / block)
  return Array.from({length: 2 * count + 1}, (_, index) => index - count).flatMap(line => {
    const crossings = shape.flatMap((to, index) => {
      const from = shape.at(index - 1)!
      const depth = ([x, y]: Point) => x * aside[0] + y * aside[1] - line * block
      const [before, after] = [depth(from), depth(to)]
      // Both ends are on the same side, so this edge doesn't meet the street. It also rules out a
      // division by zero in the next step.
      if (before > 0 === after > 0) return []
      const share = before / (before - after)
      const [x, y] = [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share]
      return [x * along[0] + y * along[1]]
    })
    if (crossings.length < 2) return []
    // A dented outline can be crossed more than twice. The street then runs between the outermost
    // crossings.
    const [start, end] = [Math.min(...crossings), Math.max(...crossings)]
    const isWide = line % 5 === 0
    const place = (at: number) =>
      spotAt(quarter, [at * along[0] + line * block * aside[0], at * along[1] + line * block * aside[1]])
    const pieces: Street['pieces'] = []
    // Narrow streets have gaps, as if a park or a school lay between.
    for (let from = start; from < end;) {
      // Ends the piece at the next multiple of five blocks, 0.625 km: from 0.3 to 0.625, then to
      // 1.25. The 0.001 guards against a quotient just below a whole number, which would return
      // `from` again and never end the loop.
      const to = isWide ? end : Math.min(end, (Math.floor(from / (block * 5) + 0.001) + 1) * block * 5)
      if (isWide || chance(`${quarter.name} ${across} ${line} ${to.toFixed(2)}`) > 0.16)
        pieces.push([place(from), place(to)])
      from = to
    }
    // `%` keeps the sign, so nine list lengths are added to keep the index from going negative for
    // lines down to -77. As 7 shares no factor with the 60 names, parallel streets repeat a name
    // only after 60 lines.
    const name = names[(line * 7 + (across ? 31 : 0) + quarter.name.length * 11 + names.length * 9) % names.length]!
    return [{name, quarter, isWide, pieces}]
  })
}
