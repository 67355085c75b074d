import {brand, figure, brandSign} from './brands'
import {area, box, disc, ink, placed, strokes, type Drawing, type Moving} from './drawing'
import {icons} from './icons'
import {badges, objects} from './objects'

/**
 * Describes a picture: a finished drawing, or words.
 * - `search`, `search grey`, `star amber solid`: an icon of the icon set, blue unless another colour is named
 * - `wallet white on blue`, `… on ice tile`, `check white on blue box`: an icon on a disc, a tile or a checkbox
 * - `marker blue fuel`: a map marker with an icon
 * - `object phone check`: an object of objects.ts, with a badge
 * - `scene phone card check`: several objects on a pale background, the first one large
 * - `banner blue car`: a wide picture with an object at its right end. `centred` moves the object to the centre, for a
 *   picture whose edges are cropped, `inward` away from the edge, where a text stands on the left, and `strip` makes it
 *   fit into a frame that shows less than half of the height
 * - `sign tindra`, `brand tindra`, `brand tindra white`: the logo of a brand, without or with its name
 * - `coupon 20`, `points 300`, `gas 93 green`, `power 2`, `connector 7 socket`, `flag cl`, `waves sky` …: see `kinds`
 *
 * `in coral` changes the main colour of an object, and `faded` removes the colours. `turning`, `floating` and
 * `scanning` animate the picture.
 *
 * Run tools/pictures.mts after using an icon for the first time. The developers' gallery shows all pictures.
 */
export type Entry = string | Drawing

type Kind = (words: string[]) => Drawing

/** Returns a colour of the palette, or the given one: `circle #c8d1e7`. */
const inkOf = (name = '') => (name.startsWith('#') ? name : (ink[name as keyof typeof ink] as string | undefined))

export function draw(entry: Entry): Drawing {
  if (typeof entry !== 'string') return entry
  const [first = '', ...words] = entry.split(' ')
  const kind = kinds[first] ?? (() => icon(first, words))
  const [width, height, svg, moving] = kind(words)
  if (words.includes('turning')) return [width, height, '', {svg, motion: 'turn'}]
  if (words.includes('scanning')) return [width, height, svg, beam(width, height)]
  const main = words.includes('in') && inkOf(words[words.indexOf('in') + 1])
  const colored = main ? svg.replaceAll(ink.blue, main) : svg
  const still = words.includes('faded') ? colored.replace(/#[\da-f]{6}/g, faded) : colored
  return moving ? [width, height, still, moving] : [width, height, still]
}

/** The first word of an entry. Any other word is the name of an icon. */
export const kinds: Record<string, Kind> = {
  marker,
  object,
  scene,
  banner,
  sign: ([name = '']) => brandSign(name),
  brand: ([name = '', color]) => brand(name, inkOf(color)),
  coupon: ([value = '']) => [100, 70, placed(0, -15, 1, objects.blank!) + figure(`$${value}`, 44, 35, 52, ink.text)],
  points: ([value = '']) => [
    100,
    100,
    disc(50, 50, 46, ink.amber) + disc(50, 50, 38, ink.white) + figure(value, 50, 50, 60, ink.text),
  ],
  gas: ([value = '', color]) => [
    100,
    100,
    area('M50 4s36 36 36 60a36 36 0 0 1-72 0C14 40 50 4 50 4z', inkOf(color) ?? ink.blue) +
      figure(value, 50, 64, 50, ink.white),
  ],
  radio: ([state, color]) => [
    24,
    24,
    strokes('M12 2.5a9.5 9.5 0 1 0 0 19 9.5 9.5 0 0 0 0-19Z', inkOf(color) ?? ink.blue) +
      (state === 'on' ? disc(12, 12, 5.5, inkOf(color) ?? ink.blue) : ''),
  ],
  power,
  connector,
  flag,
  waves,
  here: () => [48, 48, disc(24, 24, 24, `${ink.bright}33`) + disc(24, 24, 12, ink.white) + disc(24, 24, 9, ink.bright)],
  hidden: () => [84, 24, [0, 1, 2, 3, 4, 5].map(at => disc(7 + at * 14, 12, 5, ink.text)).join('')],
  dotted: () => [
    44,
    44,
    `<rect x="1" y="1" width="42" height="42" rx="10" fill="${ink.mist}" stroke="${ink.sky}" stroke-width="1.5" stroke-dasharray="4 4"/>`,
  ],
  chip: () => [
    48,
    36,
    box(0, 0, 48, 36, 7, '#ffd27a') +
      strokes('M0 12h14v12H0M48 12H34v12h14M14 12V0M34 12V0M14 24v12M34 24v12', '#b97f1c', 1.5),
  ],
  streets: () => [
    327,
    106,
    box(0, 0, 327, 106, 0, '#e8f1ea') +
      area('M0 70c60-10 90 20 150 10s110-40 177-20v46H0z', '#cfe5ff') +
      strokes('M-10 40 120 20l90 70M60-10l30 130M200-10l-20 60 147 30M260-10l20 130', ink.white, 9) +
      placed(140, 18, 0.62, objects.pin!),
  ],
}

function icon(name: string, words: string[]): Drawing {
  const shapes = iconShapes(name, inkOf(words[0]) ?? ink.blue, words.includes('solid'))
  const ground = words.includes('on') && inkOf(words[words.indexOf('on') + 1])
  if (!ground) return [24, 24, shapes]
  if (words.includes('box')) return [24, 24, box(2, 2, 20, 20, 5, ground) + placed(4.8, 4.8, 0.6, shapes)]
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
  const [first = '', second = '', third = ''] = words.filter(word => objects[word])
  const badge = badges[words.find(word => badges[word]) ?? '']
  const ground =
    area('M22 92C8 62 34 40 60 34s40-26 76-16 54 40 46 74-34 50-84 50-62-20-76-50Z', ink.ice) +
    disc(24, 36, 5, ink.sky) +
    disc(182, 30, 4, ink.amber) +
    disc(172, 136, 6, ink.sky)
  const behind = third && placed(134, 22, 0.52, objects[third]!)
  const main = placed(second ? 56 : 44, 20, 1.12, objects[first] ?? '')
  const beside = second && placed(16, 76, 0.66, objects[second]!)
  const sign = badge ? placed(128, 96, 1.15, badge) : ''
  if (!words.includes('floating')) return [200, 160, ground + behind + main + beside + sign]
  return [200, 160, ground + behind + main, {svg: beside + sign, motion: 'float'}]
}

function banner([color, name = '', badge = '']: string[]): Drawing {
  const left = {centred: -49, inward: 11}[badge]
  const waves =
    area('M150 160C190 110 180 60 240 0h120v160Z', `${ink.white}1f`) +
    area('M220 160c20-60 40-70 90-100 20-12 40-14 50-16v116Z', `${ink.white}29`)
  const thing =
    disc(286, 80, 62, `${ink.white}e6`) +
    placed(240, 34, 0.92, objects[name] ?? '') +
    (badges[badge] ? placed(306, 100, 1, badges[badge]) : '')
  const ground = box(0, 0, 360, 160, 0, inkOf(color) ?? ink.blue) + waves
  if (badge === 'strip')
    return [360, 160, ground + disc(352, 80, 104, `${ink.white}e6`) + placed(277, 47, 0.62, objects[name] ?? '')]
  return [360, 160, ground + (left === undefined ? thing : placed(left, 16, 0.8, thing))]
}

/** The power of a charger: one to four bars. */
function power([level = '1']: string[]): Drawing {
  const bars = [0, 1, 2, 3].map(at =>
    box(2 + at * 5.5, 17 - at * 4, 4, 5 + at * 4, 1.5, at < +level ? ink.green : `${ink.green}40`),
  )
  return [24, 24, bars.join('')]
}

/**
 * A plug or socket with its pins. Direct current has two large ones, below or inside. Drawn with lines and pins only,
 * so that it is recognisable in a single colour, too.
 */
function connector([pins = '7', ...words]: string[]): Drawing {
  const isDirect = words.includes('direct')
  const [middle, radius] = isDirect ? [33, 27] : [50, 42]
  const pin = isDirect ? 4.5 : 7
  const outline = (x: number, y: number, r: number, width: number) => {
    const line = `fill="none" stroke="${ink.green}" stroke-width="${width}"`
    if (!words.includes('flat')) return `<circle cx="${x}" cy="${y}" r="${r}" ${line}/>`
    const [left, right, top] = [x - r * 0.75, x + r * 0.75, y - r * 0.66]
    return `<path d="M${left} ${top}H${right}A${r} ${r} 0 1 1 ${left} ${top}Z" ${line}/>`
  }
  if (words.includes('power')) {
    const small = [
      disc(50, 26, 6, ink.navy),
      disc(36, 74, 6, ink.navy),
      disc(50, 80, 6, ink.navy),
      disc(64, 74, 6, ink.navy),
    ]
    return [100, 100, outline(50, 50, 42, 6) + disc(30, 48, 12, ink.navy) + disc(70, 48, 12, ink.navy) + small.join('')]
  }
  const ring = Array.from({length: +pins - 1}, (_, at) => {
    const angle = (at / (+pins - 1)) * 2 * Math.PI - Math.PI / 2
    const [x, y] = [50 + Math.cos(angle) * radius * 0.56, middle + Math.sin(angle) * radius * 0.56]
    return disc(Math.round(x), Math.round(y), pin, ink.navy)
  })
  const below = isDirect
    ? `<rect x="20" y="65" width="60" height="30" rx="15" fill="none" stroke="${ink.green}" stroke-width="6"/>` +
      disc(37, 80, 7, ink.navy) +
      disc(63, 80, 7, ink.navy)
    : ''
  const edge = words.includes('socket') ? outline(50, middle, radius + 3, 3) + outline(50, middle, radius - 5, 3) : ''
  return [100, 100, (edge || outline(50, middle, radius, 6)) + below + disc(50, middle, pin, ink.navy) + ring.join('')]
}

function flag([country]: string[]): Drawing {
  const star = 'm10 4 1.8 4 4.2.4-3.2 3 .9 4.2L10 13.5l-3.7 2.1.9-4.2L4 8.4 8.2 8z'
  const stripes = [0, 1, 2, 3].map(at => box(0, at * 8, 42, 4, 0, '#c8313e')).join('')
  const cloth =
    country === 'us'
      ? box(0, 0, 42, 28, 0, ink.white) +
        stripes +
        box(0, 0, 20, 16, 0, '#23408e') +
        [0, 1, 2, 3, 4, 5, 6, 7, 8]
          .map(at => disc(4 + (at % 3) * 6, 3.5 + Math.floor(at / 3) * 4.5, 1.1, ink.white))
          .join('')
      : box(0, 0, 42, 28, 0, ink.white) +
        box(0, 14, 42, 14, 0, '#d52b1e') +
        box(0, 0, 14, 14, 0, '#0039a6') +
        placed(0, 0, 0.68, area(star, ink.white))
  return [42, 28, cloth]
}

/** A subtle texture for backgrounds. `strip` makes it fit into a wide, low frame. */
function waves([color, shape]: string[]): Drawing {
  const tone = `${inkOf(color) ?? ink.sky}40`
  const arcs = [40, 70, 100, 130].map(
    radius => `<circle cx="30" cy="0" r="${radius}" fill="none" stroke="${tone}" stroke-width="14"/>`,
  )
  return shape === 'strip' ? [240, 72, placed(0, 0, 0.5, arcs.join(''))] : [240, 140, arcs.join('')]
}

/** The line of light that moves over an object that is being scanned. */
function beam(width: number, height: number): Moving {
  const inset = width > 40 ? 0.04 : 0.27
  return {
    svg: box(width * inset, height * 0.47, width * (1 - 2 * inset), height * 0.06, height * 0.03, ink.coral),
    motion: 'sweep',
  }
}

/** Returns the grey-blue of the same lightness, a little paler. */
function faded(color: string) {
  const [red, green, blue] = [1, 3, 5].map(at => parseInt(color.slice(at, at + 2), 16)) as [number, number, number]
  const light = 158 + (red * 0.3 + green * 0.59 + blue * 0.11) * 0.38
  return `#${[light - 6, light, light + 10].map(part => Math.min(255, Math.round(part)).toString(16)).join('')}`
}
