import {area, box, disc, ink, placed, strokes, type Drawing} from './drawing'
import {icons} from './listed'
import {badges, objects} from './objects'

/**
 * How a group describes a picture: a finished drawing, or words.
 * - `search`, `search grey`, `star amber solid`: an icon of the open set, blue unless another ink is named
 * - `wallet white on blue`, `wallet blue on ice tile`: the same on a disc or a tile
 * - `marker blue fuel`: a pin for the map with an icon in its head
 * - `object phone check`: a thing of objects.ts, with a badge
 * - `scene phone card check`: things on a soft ground, the first one large
 * - `banner blue car`: a wide picture with a thing at its right end
 */
export type Entry = string | Drawing

const inkOf = (name?: string) => ink[(name ?? '') as keyof typeof ink] as string | undefined

export function draw(entry: Entry): Drawing {
  if (typeof entry !== 'string') return entry
  const [kind = '', ...words] = entry.split(' ')
  if (kind === 'marker') return marker(words)
  if (kind === 'object') return object(words)
  if (kind === 'scene') return scene(words)
  if (kind === 'banner') return banner(words)
  return icon(kind, words)
}

function icon(name: string, words: string[]): Drawing {
  const shapes = iconShapes(name, inkOf(words[0]) ?? ink.blue, words.includes('solid'))
  const ground = words.includes('on') && inkOf(words[words.indexOf('on') + 1])
  if (!ground) return [24, 24, shapes]
  const plate = words.includes('tile') ? box(0, 0, 40, 40, 12, ground) : disc(20, 20, 20, ground)
  return [40, 40, plate + placed(9, 9, 0.917, shapes)]
}

function iconShapes(name: string, color: string, isSolid = false) {
  const shapes = strokes(icons[name] ?? '', color)
  return isSolid ? shapes.replace('fill="none"', `fill="${color}"`) : shapes
}

function marker([color, name = '']: string[]): Drawing {
  const head = 'M24 2A21 21 0 0 0 3 23c0 14 15 24 21 33 6-9 21-19 21-33A21 21 0 0 0 24 2Z'
  const pin = `<path d="${head}" fill="${inkOf(color)}" stroke="${ink.white}" stroke-width="3"/>`
  return [48, 58, pin + placed(12, 11, 1, iconShapes(name, ink.white))]
}

function object([name = '', badge = '']: string[]): Drawing {
  return [100, 100, (objects[name] ?? '') + (badges[badge] ? placed(60, 60, 1, badges[badge]) : '')]
}

function scene(words: string[]): Drawing {
  const [first = '', second, third] = words.filter(word => objects[word])
  const badge = badges[words.find(word => badges[word]) ?? '']
  const ground =
    area('M22 92C8 62 34 40 60 34s40-26 76-16 54 40 46 74-34 50-84 50-62-20-76-50Z', ink.ice) +
    disc(24, 36, 5, ink.sky) +
    disc(182, 30, 4, ink.amber) +
    disc(172, 136, 6, ink.sky)
  const main = placed(second ? 56 : 44, 20, 1.12, objects[first] ?? '')
  const beside = second ? placed(16, 76, 0.66, objects[second]!) : ''
  const behind = third ? placed(134, 22, 0.52, objects[third]!) : ''
  return [200, 160, ground + behind + main + beside + (badge ? placed(128, 96, 1.15, badge) : '')]
}

function banner([color, name = '', badge = '']: string[]): Drawing {
  const waves =
    area('M150 160C190 110 180 60 240 0h120v160Z', `${ink.white}1f`) +
    area('M220 160c20-60 40-70 90-100 20-12 40-14 50-16v116Z', `${ink.white}29`)
  const thing = placed(232, 26, 1.08, objects[name] ?? '') + (badges[badge] ? placed(306, 100, 1, badges[badge]) : '')
  return [360, 160, box(0, 0, 360, 160, 0, inkOf(color) ?? ink.blue) + waves + thing]
}
