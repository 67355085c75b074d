import {ink, strokes, type Drawing} from './drawing'
import {icons} from './listed'

/**
 * How a group describes a picture: a finished drawing, or words.
 * - `search`, `search grey`, `star amber solid`: an icon of the open set, blue unless another ink is named
 * - `wallet white on blue`, `wallet blue on ice tile`: the same on a disc or a tile
 */
export type Entry = string | Drawing

type Ink = keyof typeof ink

export function draw(entry: Entry): Drawing {
  if (typeof entry !== 'string') return entry
  const [name = '', ...words] = entry.split(' ')
  const ground = words.includes('on') ? words[words.indexOf('on') + 1] : undefined
  const color = ink[(words[0] ?? '') as Ink] ?? ink.blue
  const isSolid = words.includes('solid')
  const shapes = strokes(icons[name] ?? '', color)
  const icon = isSolid ? shapes.replace('fill="none"', `fill="${color}"`) : shapes
  if (!ground) return [24, 24, icon]
  const fill = ink[ground as Ink]
  const plate = words.includes('tile')
    ? `<rect width="40" height="40" rx="12" fill="${fill}"/>`
    : `<circle cx="20" cy="20" r="20" fill="${fill}"/>`
  return [40, 40, `${plate}<g transform="translate(9 9) scale(.917)">${icon}</g>`]
}
