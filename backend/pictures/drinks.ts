/*
 * Composes hot and cold drinks from SVG strings and lists them by pattern. Most cold drinks and
 * layered coffees share glass(), which stacks coloured bands inside a tapering outline; juice()
 * and shake() add a straw and fruit to it. Later shapes cover earlier ones, so the order of each
 * sum matters. drawResource.ts tries this table before those of other foods and takes the first
 * fit, so a broad pattern here can also take codes meant for them.
 */
import {area, box, disc, ink, strokes, turned} from '@/design/pictures/drawing'
import {objects} from '@/design/pictures/objects'
import {foodInk} from './foodInk'

const {white, amber, coral, green, red, bright, navy} = ink
const {cream} = foodInk
const espresso = '#4a2a1a'
const withMilk = '#c98d55'
const milk = '#f3dcbb'

/** Draws a glass with its layers, from the top to the bottom. */
function glass(rim: number, ...layers: [height: number, fill: string][]) {
  // The left wall moves inwards by 0.12 for each unit down: x is 24.16 at y 18 and 33.52 at y 96.
  // The right wall mirrors it around x 50.
  const left = (y: number) => 22 + y * 0.12
  const layer = (from: number, to: number, margin: number, fill: string) =>
    area(
      `M${left(from) + margin} ${from}H${100 - left(from) - margin}L${100 - left(to) - margin} ${to}H${left(to) + margin}z`,
      fill,
    )
  let y = rim + 8
  // The first `y` is read before `y += height` runs, so each band begins where the last one ended.
  // For the latte, rim 18 gives bands from 26 to 40, 62 and 92. Heights that add up to 84 - rim
  // leave 4 units of glass below, like the margin at the sides.
  return layer(rim, 96, 0, '#d5e2f7') + layers.map(([height, fill]) => layer(y, (y += height), 4, fill)).join('')
}

/**
 * It comes first in a drawing, so that the glass hides its lower end.
 */
const straw = strokes('M58 30 66 4', coral, 5)

/** A glass of juice with a fruit on its rim. */
const juice = (fill: string, fruit: string) => straw + glass(20, [64, fill]) + fruit
const citrus = (peel: string, flesh: string) =>
  disc(27, 24, 17, peel) + disc(27, 24, 13.5, flesh) + strokes('M27 12v24M15 24h24M19 16l16 16M35 16 19 32', peel, 2)
/** Milk with fruit, and cream on top. */
const shake = (fill: string, fruit: string) =>
  straw + disc(36, 24, 12, white) + disc(62, 24, 12, white) + disc(49, 17, 13, cream) + glass(26, [58, fill]) + fruit
const strawberry = area('M40 6c6-4 16-3 18 3s-4 14-9 17c-5-3-11-12-9-20z', red) + strokes('M43 5l5 3 6-4', green, 3.5)

/**
 * The wisps end at y 18, so a cup below them should start lower, as the americano does at 24.
 */
const steam = strokes('M42 6c-4 5 4 7 0 12M58 6c-4 5 4 7 0 12', ink.silver, 4)

const tea = (cup: string) =>
  steam +
  strokes('M74 44h8a11 11 0 0 1 0 22h-10', cup, 6) +
  area('M14 30h62v34a22 22 0 0 1-22 22H36a22 22 0 0 1-22-22z', cup) +
  box(14, 30, 62, 9, 0, amber) +
  strokes('M32 32v22', white, 2.5) +
  box(25, 52, 14, 16, 2, white) +
  box(10, 90, 70, 5, 2.5, navy)

/**
 * Patterns are tested on each part of a code between "__", so `^` means the start of a part.
 * Without it, /te_/ would take "chocolate_caliente" from the mocha below. The lookaheads leave
 * "energia" and "cupon" to the meanings in drawResource.ts.
 */
export const drinks: [word: RegExp, drawing: string][] = [
  [/^te_negro/, tea(coral)],
  [/^te_chai/, tea(bright)],
  [/^te_/, tea(green)],
  [
    /capuc/,
    strokes('M76 48h6a11 11 0 0 1 0 22h-9', bright, 6) +
      area('M14 42c2-16 16-22 32-22s30 6 32 22z', cream) +
      [30, 40, 52, 62].map((x, at) => disc(x, at % 2 ? 28 : 35, 3, espresso)).join('') +
      area('M12 42h68v14a28 28 0 0 1-28 28H40a28 28 0 0 1-28-28z', bright) +
      box(8, 89, 76, 5, 2.5, navy),
  ],
  [
    /americano/,
    steam +
      strokes('M72 42h8a11 11 0 0 1 0 26h-8', '#d5e2f7', 7) +
      box(18, 24, 56, 72, 10, '#d5e2f7') +
      box(24, 36, 44, 54, 6, espresso),
  ],
  [/cortado/, steam + glass(36, [12, cream], [14, withMilk], [22, espresso])],
  [
    /mocha|chocolate_caliente/,
    disc(38, 22, 13, white) +
      disc(62, 22, 13, white) +
      disc(50, 14, 13, cream) +
      strokes('M40 14l8 6M54 10l8 8', espresso, 3) +
      glass(26, [16, cream], [20, '#8a5a3b'], [22, espresso]),
  ],
  [
    /caramel/,
    disc(38, 22, 13, cream) +
      disc(62, 22, 13, cream) +
      disc(50, 14, 13, cream) +
      strokes('M34 18l10 8 8-10 8 10 8-7', '#d9821f', 4) +
      glass(26, [12, cream], [18, withMilk], [20, milk], [8, '#d9821f']),
  ],
  [
    /cafe_helado/,
    strokes('M60 30 68 4', coral, 5) +
      glass(20, [18, cream], [46, withMilk]) +
      turned(12, box(34, 42, 15, 15, 3, '#ffffffb3')) +
      turned(-10, box(50, 58, 15, 15, 3, '#ffffffb3')),
  ],
  [/latte/, glass(18, [14, cream], [22, withMilk], [30, milk]) + strokes('M44 33c3-5 9-5 12 0', withMilk, 3)],
  [/cafe|coffee|(^|_)te(_|$)/, objects.coffee!],
  [/batido.*platano/, shake('#ffe3a0', strokes('M36 14c6 8 18 8 25-1', amber, 8))],
  [/batido|frappe/, shake('#ff9db0', strawberry)],
  [/limonada/, juice('#ffe27a', citrus('#f2c21b', '#fff0a8') + area('M70 20c2-10 14-13 21-9-3 9-13 14-21 9z', green))],
  [
    /jugo.*(frambuesa|frutilla)/,
    juice(
      '#e0486e',
      [
        [18, 20],
        [28, 16],
        [37, 21],
        [22, 29],
        [32, 30],
      ]
        .map(([x, y]) => disc(x!, y!, 6.5, '#c22c55') + disc(x! - 1.5, y! - 2, 1.8, '#f3a3b8'))
        .join(''),
    ),
  ],
  [
    /jugo_verde/,
    juice('#7fc241', disc(27, 24, 17, '#2d9a5f') + disc(27, 24, 13, '#cfeaa6') + disc(27, 24, 5, '#a9d46b')),
  ],
  [/jugo/, juice('#ff9f2e', citrus('#f58220', '#ffc266'))],
  [
    /energ(?!ia)|(^|_)lata|cerveza|beer/,
    box(28, 10, 44, 82, 9, bright) +
      box(32, 6, 36, 8, 3, '#cfd9ea') +
      box(28, 36, 44, 30, 0, white) +
      area('M53 38 42 54h8l-3 11 12-17h-8z', coral) +
      box(32, 88, 36, 6, 3, '#cfd9ea'),
  ],
  [/agua|water|botella|bottle/, objects.bottle!],
  [/cup(?!on)|bebida|soda|(^|_)cola|drink/, objects.drink!],
]
