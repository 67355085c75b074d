/*
 * Draws one square of the map as SVG text. The geography is projected once to fractions of the
 * world and kept for later tiles; the streets of a quarter follow only when a tile needs them. For
 * each tile, `drawTile` scales these fractions to pixels, drops or cuts what lies outside, and
 * chooses by zoom what to show. Shapes are painted in list order, and names are collected apart so
 * that they end up on top.
 */
import {cityLabels, quarters} from './cities'
import {chile, neighbours} from './outlines'
import {outlineOf, spotAt, streetsOf, type Spot} from './streets'
import {avenues, lakes, motorways, parks, rivers, type Way} from './ways'

/**
 * Either fractions of the world or pixels in the tile; `at` in `drawTile` turns the first into the
 * second. The type does not tell them apart.
 */
type Point = [x: number, y: number]

const colors = {
  sea: '#B7D8EF',
  land: '#F5F3ED',
  abroad: '#ECEAE3',
  town: '#E9E7E0',
  park: '#C9E4BF',
  street: '#FFFFFF',
  avenue: '#FFF6DC',
  avenueEdge: '#DCD3BC',
  motorway: '#FFD98F',
  motorwayEdge: '#E3B257',
  text: '#4E586B',
  water: '#4B8DBB',
}

const size = 256

/** Pixels beyond each edge that count as part of the tile, because lines and names continue in the next one. */
const margin = 64

/** Projects a spot to fractions of the world's width, which only have to be scaled for each zoom. */
const onWorld = ([latitude, longitude]: Spot): Point => {
  // Web Mercator: the equator lies at 0.5 and the north has smaller values, as y grows downwards.
  // Longitude -90 gives x 0.25.
  const north = Math.asinh(Math.tan((latitude * Math.PI) / 180))
  return [longitude / 360 + 0.5, 0.5 - north / (2 * Math.PI)]
}

/**
 * Each pair is a step from the previous point in thousandths of a degree, longitude first. The
 * first pair starts from zero, so "-70000 -33000 5 -10" gives longitude -70, latitude -33 and then
 * -69.995, -33.01.
 */
const shapeOf = (steps: string): Point[] => {
  const numbers = steps.split(' ').map(Number)
  let [x, y] = [0, 0]
  return Array.from({length: numbers.length / 2}, (_, index) => {
    x += numbers[2 * index]!
    y += numbers[2 * index + 1]!
    return onWorld([y / 1000, x / 1000])
  })
}

/**
 * Unlike the outlines, a way has absolute degrees with latitude first, as in "-33.4 -70.6,-33.5
 * -70.7".
 */
const wayOf = ([name, path]: Way) => ({
  name,
  path: path.split(',').map(spot => onWorld(spot.split(' ').map(Number) as Spot)),
})

const ovalOf = ([name, latitude, longitude, width, height]: (typeof lakes)[number]) => {
  const centre = {latitude, longitude, turned: 0}
  const points = Array.from({length: 20}, (_, index) => {
    // Makes the shore uneven by at most 16 percent. It uses no random numbers, so the shape is the
    // same whenever it is built.
    const wave = 1 + 0.1 * Math.sin(index * 2.1 + width) + 0.06 * Math.cos(index * 3.7)
    const angle = (index * Math.PI) / 10
    return onWorld(spotAt(centre, [width * wave * Math.cos(angle), height * wave * Math.sin(angle)]))
  })
  return {name, middle: onWorld([latitude, longitude]), points}
}

/**
 * Keeps the first result. A `make` that returned undefined or null would run again on each call.
 */
const once = <T>(make: () => T) => {
  let made: T | undefined
  return () => (made ??= make())
}

/**
 * The first tile pays for the projection. `streets` has its own `once`, so quarters that are never
 * seen closely build none.
 */
const country = once(() => ({
  chile: chile.map(shapeOf),
  abroad: neighbours.map(shapeOf),
  motorways: motorways.map(wayOf),
  avenues: avenues.map(wayOf),
  rivers: rivers.map(wayOf),
  lakes: lakes.map(ovalOf),
  parks: parks.map(ovalOf),
  quarters: quarters.map(quarter => ({
    quarter,
    middle: onWorld([quarter.latitude, quarter.longitude]),
    outline: outlineOf(quarter).map(onWorld),
    streets: once(() =>
      streetsOf(quarter).map(({name, isWide, pieces}) => ({
        name,
        isWide,
        pieces: pieces.map(piece => piece.map(onWorld)),
      })),
    ),
  })),
}))

/** Draws a map tile: `z` is the zoom, `x` and `y` count from the north-west. */
export function drawTile(z: number, x: number, y: number) {
  const scale = size * 2 ** z
  // At zoom 1 the world is 512 pixels wide, so the fraction 0.75 lies at 384, which is pixel 128
  // of tile 1.
  const at = ([across, down]: Point): Point => [across * scale - x * size, down * scale - y * size]
  // Compares bounding boxes only, so a shape may pass although it misses the tile, but none that
  // touches it is lost.
  const isNear = (points: Point[]) =>
    [0, 1].every(axis => {
      const values = points.map(point => point[axis]!)
      return Math.min(...values) < size + margin && Math.max(...values) > -margin
    })
  const outline = (shapes: Point[][]) =>
    shapes
      .map(shape => clip(shape.map(at)))
      .filter(shape => shape.length > 2)
      .map(shape => `M${shape.map(text).join('L')}Z`)
      .join('')
  const area = (shapes: Point[][], color: string) => {
    const path = outline(shapes)
    return path && `<path d="${path}" fill="${color}"/>`
  }
  /** Draws the sea over the streets, because some of them run into it. */
  const sea = () => {
    // With the even-odd rule, land inside the rectangle becomes a hole, and only the water is
    // filled.
    const [from, to] = [-margin, size + margin]
    const all = `M${from} ${from}H${to}V${to}H${from}Z`
    return `<path d="${all}${outline([...abroad, ...chile])}" fill="${colors.sea}" fill-rule="evenodd"/>`
  }
  const lines = (paths: Point[][], color: string, width: number) => {
    // Splits each path into pairs of neighbouring points, so a long road adds only the pieces near
    // this tile.
    const path = paths
      .flatMap(points => points.map(at).flatMap((to, index, all) => (index ? [[all[index - 1]!, to]] : [])))
      .filter(isNear)
      .map(([from, to]) => `M${text(from!)}L${text(to!)}`)
      .join('')
    return path && `<path d="${path}" stroke="${color}" stroke-width="${width.toFixed(1)}"/>`
  }
  /** Returns the width of a line that is 1 wide at the given zoom. */
  const widthFrom = (zoom: number) => Math.min(26, 1.55 ** (z - zoom))

  const {chile, abroad, motorways, avenues, rivers, lakes, parks, quarters} = country()
  const nearby = z < 7 ? [] : quarters.filter(({outline}) => isNear(outline.map(at)))
  // Streets are built here at the earliest, after the zoom and `nearby` have narrowed the choice.
  const streets = z < 12 ? [] : nearby.flatMap(quarter => quarter.streets())
  const wide = streets.filter(({isWide}) => isWide)
  const narrow = z < 13 ? [] : streets.filter(({isWide}) => !isWide)

  const names: string[] = []
  const write = (
    name: string,
    [across, down]: Point,
    points: number,
    color = colors.text,
    turned = 0,
    weight = 500,
  ) => {
    // Allows more than `margin`, because a name is centred on its point and can reach far into the
    // tile from outside.
    if (across < -200 || across > size + 200 || down < -200 || down > size + 200) return
    const turn = turned ? ` transform="rotate(${turned.toFixed(1)} ${text([across, down])})"` : ''
    names.push(
      `<text x="${across.toFixed(1)}" y="${(down + points / 3).toFixed(1)}" font-size="${points}" font-weight="${weight}" fill="${color}"${turn}>${name}</text>`,
    )
  }
  const writeAlong = (name: string, path: Point[], points: number, color = colors.text) => {
    // Estimates the width of the name: 7 letters at size 11 need 46.2 pixels, plus 24 to spare.
    // Shorter pieces stay unnamed.
    const room = name.length * points * 0.6 + 24
    path.map(at).forEach((to, index, all) => {
      const from = all[index - 1]
      if (!from || !isNear([from, to])) return
      const [across, down] = [to[0] - from[0], to[1] - from[1]]
      const length = Math.hypot(across, down)
      if (length < room) return
      const turned = (Math.atan2(down, across) * 180) / Math.PI
      const count = Math.max(1, Math.floor(length / 420))
      // Projects the tile's centre onto the piece and counts in label places. With 1000 pixels and
      // 2 places, a centre at share 0.6 gives 0.7, so places 0 and 1 are tried. Places depend on
      // the whole piece, so neighbouring tiles agree on them.
      const nearest = (((size / 2 - from[0]) * across + (size / 2 - from[1]) * down) / length ** 2) * count - 0.5
      for (const step of [Math.floor(nearest) - 1, Math.floor(nearest), Math.ceil(nearest), Math.ceil(nearest) + 1]) {
        if (step < 0 || step >= count) continue
        const share = (step + 0.5) / count
        // Keeps names from standing on their heads: 135 degrees become -45.
        const upright = turned > 90 ? turned - 180 : turned < -90 ? turned + 180 : turned
        write(name, [from[0] + across * share, from[1] + down * share], points, color, upright)
      }
    })
  }

  if (z >= 13) for (const {name, path} of avenues) writeAlong(name, path, 11)
  if (z >= 9) for (const {name, path} of motorways) writeAlong(name, path, 11, '#8A6420')
  if (z >= 10) for (const {name, path} of rivers) writeAlong(name, path, 11, colors.water)
  if (z >= 16) for (const {name, pieces} of streets) for (const piece of pieces) writeAlong(name, piece, 11)
  if (z >= 8) for (const {name, middle} of lakes) write(name, at(middle), 11, colors.water)
  if (z >= 14) for (const {name, middle} of parks) write(name, at(middle), 11, '#4E8A42')
  // Quarter names take over at zoom 12, exactly where the city names below stop.
  if (z >= 12 && z < 16)
    for (const {quarter, middle} of nearby) write(quarter.name, at(middle), z < 13 ? 11 : 13, colors.text, 0, 700)
  if (z < 12)
    for (const [zoom, cities] of [...cityLabels, [8, undefined] as const])
      for (const {quarter, middle} of quarters) {
        const name = quarter.name === 'Santiago Centro' ? 'Santiago' : quarter.name
        const isMain = quarter.name === quarter.city || name === quarter.city
        const isListed = cityLabels.some(([, listed]) => listed.includes(name))
        // Listed cities appear from their own zoom. The last entry, without a list, covers the
        // rest: main towns from 8, other quarters from 11.
        if (z >= zoom && (cities ? cities.includes(name) : !isListed && (isMain || z >= 11)))
          write(name, at(middle), zoom === 4 ? 14 : 12, colors.text, 0, zoom < 6 ? 700 : 500)
      }

  // The order is the painting order: each edge line comes before its narrower fill, and rivers
  // come after the sea. Layers that are switched off or empty are filtered out below.
  const shapes = [
    area(abroad, colors.abroad),
    area(chile, colors.land),
    area(
      nearby.map(({outline}) => outline),
      colors.town,
    ),
    lines(
      narrow.flatMap(({pieces}) => pieces),
      colors.street,
      widthFrom(13.3),
    ),
    lines(
      wide.flatMap(({pieces}) => pieces),
      colors.street,
      widthFrom(12.2),
    ),
    z >= 11 &&
      area(
        parks.map(({points}) => points),
        colors.park,
      ),
    z >= 7 && sea(),
    z >= 6 &&
      area(
        lakes.map(({points}) => points),
        colors.sea,
      ),
    z >= 8 &&
      lines(
        rivers.map(({path}) => path),
        colors.sea,
        Math.max(1, widthFrom(11.5) * 1.3),
      ),
    z >= 10 &&
      lines(
        avenues.map(({path}) => path),
        colors.avenueEdge,
        widthFrom(11.2) + 1.5,
      ),
    z >= 10 &&
      lines(
        avenues.map(({path}) => path),
        colors.avenue,
        widthFrom(11.2),
      ),
    lines(
      motorways.map(({path}) => path),
      colors.motorwayEdge,
      Math.max(1, widthFrom(10) + 1.5),
    ),
    z >= 6 &&
      lines(
        motorways.map(({path}) => path),
        colors.motorway,
        Math.max(0.8, widthFrom(10)),
      ),
  ]
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 ${size} ${size}"><rect width="${size}" height="${size}" fill="${colors.sea}"/><g fill="none" stroke-linecap="round" stroke-linejoin="round">${shapes.filter(Boolean).join('')}</g><g font-family="Figtree,Helvetica,Arial,sans-serif" text-anchor="middle" paint-order="stroke" stroke="#FFFFFFD9" stroke-width="3" stroke-linejoin="round">${names.join('')}</g></svg>`
}

const text = ([x, y]: Point) => `${x.toFixed(1)} ${y.toFixed(1)}`

/** Cuts a shape to the tile, because coasts are long. */
function clip(shape: Point[]): Point[] {
  // `side` tells which side of the limit is outside: -1 below it, 1 above it.
  const edges: [axis: 0 | 1, limit: number, side: 1 | -1][] = [
    [0, -margin, -1],
    [0, size + margin, 1],
    [1, -margin, -1],
    [1, size + margin, 1],
  ]
  // Each edge cuts what the previous one left, so after four rounds the shape fits the tile with
  // its margin.
  return edges.reduce<Point[]>((points, [axis, limit, side]) => {
    const isInside = (point: Point) => (point[axis] - limit) * side <= 0
    return points.flatMap((to, index): Point[] => {
      // For the first point this is the last one, which closes the shape.
      const from = points.at(index - 1)!
      if (isInside(from) && isInside(to)) return [to]
      if (!isInside(from) && !isInside(to)) return []
      // One end is inside and the other outside, so the divisor is not zero. From -100 to -28 with
      // the limit -64 the share is 0.5.
      const share = (limit - from[axis]) / (to[axis] - from[axis])
      const crossing: Point = [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share]
      return isInside(to) ? [crossing, to] : [crossing]
    })
  }, shape)
}
