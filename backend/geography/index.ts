import {HttpError, Reply} from '../server/answers'
import type {Call, Feature} from '../server/feature'
import {drawTile} from './drawTile'

/** Stands in for the companies that know the country: a sketch of its map. */
export default {
  open: {'GET platform map-tiles/:z/:x/:y': sendTile},
} satisfies Feature

function sendTile({params}: Call) {
  const [z, x, y] = [params.z, params.x, params.y?.replace(/\.svg$/, '')].map(Number) as [number, number, number]
  const count = 2 ** z
  if (![z, x, y].every(Number.isInteger) || z < 0 || z > 20 || y < 0 || y >= count) throw new HttpError(404)
  return new Reply('image/svg+xml; charset=utf-8', drawTile(z, ((x % count) + count) % count, y))
}
