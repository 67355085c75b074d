/*
 * Keeps finished SVG drawings of drinks, snacks and a few other products in a record, under short
 * names. Each value is a string of shapes in a square of about 100 units, without an <svg> element
 * around it, so the caller has to place it in one. The strings are joined while the module loads,
 * and shapes further right in a sum are painted over those before them. The glass and food colours
 * are local to this module, so a change to those in drinks.ts or foodInk.ts doesn't reach these
 * drawings.
 */
import {area, box, disc, ink, strokes, turned} from '@/design/pictures/drawing'

const {white, amber, coral, tan, green, red, bright, navy, sky} = ink
const crust = '#cf8a42'
const cream = '#fff3dc'

const espresso = '#4a2a1a'
const withMilk = '#c98d55'
const milk = '#f3dcbb'

/** Draws a glass with its layers, from the top to the bottom. */
function glass(rim: number, ...layers: [height: number, fill: string][]) {
  // Gives the x of the left wall at a height y. The glass gets narrower towards its foot: at y 26
  // the wall is at 25.12, at y 96 it is at 33.52. There the opposite wall is at 100 - 33.52 =
  // 66.48, so the shape stays centred on x 50.
  const left = (y: number) => 22 + y * 0.12
  // Draws one band as a trapezoid between two heights. Both ends ask left() for the wall, so a
  // band follows the slant of the glass wherever it lies. `margin` moves both sides inwards: the
  // glass itself uses 0 and the drink 4, which leaves a visible wall around the drink. At y 26 a
  // band thus runs from x 29.12 to 70.88.
  const layer = (from: number, to: number, margin: number, fill: string) =>
    area(
      `M${left(from) + margin} ${from}H${100 - left(from) - margin}L${100 - left(to) - margin} ${to}H${left(to) + margin}z`,
      fill,
    )
  // The drink begins 8 units below the rim, so the glass never looks filled to the edge. This
  // variable then moves down with each band and is the only link between them.
  let y = rim + 8
  // The glass is painted first, because its fill would otherwise hide the drink. Arguments are
  // evaluated from left to right, so `y` is the top of a band and `y += height` its bottom. The
  // caramel, with rim 26, gets bands from 34 to 46, 64, 84 and 92. Nothing limits the sum: heights
  // of more than 88 - rim would run out below the glass, which ends at 96.
  return layer(rim, 96, 0, '#d5e2f7') + layers.map(([height, fill]) => layer(y, (y += height), 4, fill)).join('')
}

/**
 * Covers y 6 to 18 near the middle. The drinks that use it leave this space free: the americano
 * starts at 24, the tea at 30 and the cortado at 36.
 */
const steam = strokes('M42 6c-4 5 4 7 0 12M58 6c-4 5 4 7 0 12', ink.silver, 4)

/** Products of the stores, drawn like the app's own pictures and in the same size. */
export const foods: Record<string, string> = {
  latte: glass(18, [14, cream], [22, withMilk], [30, milk]) + strokes('M44 33c3-5 9-5 12 0', withMilk, 3),
  cappuccino:
    strokes('M76 48h6a11 11 0 0 1 0 22h-9', bright, 6) +
    area('M14 42c2-16 16-22 32-22s30 6 32 22z', cream) +
    [30, 40, 52, 62].map((x, at) => disc(x, at % 2 ? 28 : 35, 3, espresso)).join('') +
    area('M12 42h68v14a28 28 0 0 1-28 28H40a28 28 0 0 1-28-28z', bright) +
    box(8, 89, 76, 5, 2.5, navy),
  americano:
    steam +
    strokes('M72 42h8a11 11 0 0 1 0 26h-8', '#d5e2f7', 7) +
    box(18, 24, 56, 72, 10, '#d5e2f7') +
    box(24, 36, 44, 54, 6, espresso),
  cortado: steam + glass(36, [12, cream], [14, withMilk], [22, espresso]),
  mocha:
    disc(38, 22, 13, white) +
    disc(62, 22, 13, white) +
    disc(50, 14, 13, cream) +
    strokes('M40 14l8 6M54 10l8 8', espresso, 3) +
    glass(26, [16, cream], [20, '#8a5a3b'], [22, espresso]),
  caramel:
    disc(38, 22, 13, cream) +
    disc(62, 22, 13, cream) +
    disc(50, 14, 13, cream) +
    strokes('M34 18l10 8 8-10 8 10 8-7', '#d9821f', 4) +
    glass(26, [12, cream], [18, withMilk], [20, milk], [8, '#d9821f']),
  iced:
    strokes('M60 30 68 4', coral, 5) +
    glass(20, [18, cream], [46, withMilk]) +
    turned(12, box(34, 42, 15, 15, 3, '#ffffffb3')) +
    turned(-10, box(50, 58, 15, 15, 3, '#ffffffb3')),
  tea:
    steam +
    strokes('M74 44h8a11 11 0 0 1 0 22h-10', green, 6) +
    area('M14 30h62v34a22 22 0 0 1-22 22H36a22 22 0 0 1-22-22z', green) +
    box(14, 30, 62, 9, 0, amber) +
    strokes('M32 32v22', white, 2.5) +
    box(25, 52, 14, 16, 2, white) +
    box(10, 90, 70, 5, 2.5, navy),
  sandwich:
    area('M10 62 50 16l40 46z', tan) +
    area('M14 62h72v8H14z', green) +
    area('M12 70h76v7H12z', coral) +
    area('M10 77h80v5a6 6 0 0 1-6 6H16a6 6 0 0 1-6-6z', crust) +
    area('M22 58 50 26l28 32z', cream),
  croissant:
    area('M8 66c0-28 18-46 42-46s42 18 42 46c-2 10-14 10-18 2-2-10-12-16-24-16s-22 6-24 16c-4 8-16 8-18-2z', tan) +
    strokes('M30 26l6 26M50 20v31M70 26l-6 26M15 46l13 12M85 46 72 58', crust, 4),
  muffin:
    area('M24 54h52l-8 34a6 6 0 0 1-6 5H38a6 6 0 0 1-6-5z', sky) +
    strokes('M38 60l4 28M50 60v28M62 60l-4 28', white, 3) +
    area('M14 50c-6-12 6-20 12-20 2-14 14-20 24-20s22 6 24 20c6 0 18 8 12 20-3 8-12 8-18 6H32c-6 2-15 2-18-6z', tan) +
    [
      [36, 28],
      [54, 20],
      [66, 34],
      [48, 40],
      [28, 44],
      [74, 46],
    ]
      .map(([x, y]) => disc(x!, y!, 4.5, '#6b3f22'))
      .join(''),
  donut:
    disc(50, 50, 42, crust) +
    disc(50, 48, 37, '#ff9db0') +
    strokes('M30 30l5 5M62 22l-3 7M76 44l-7 2M68 68l-5-5M40 72l3-6M22 52l7-1', white, 4) +
    disc(50, 48, 14, crust) +
    disc(50, 50, 11, white),
  cookie:
    disc(50, 50, 40, tan) +
    [
      [36, 34],
      [62, 30],
      [70, 54],
      [46, 56],
      [30, 62],
      [58, 74],
    ]
      .map(([x, y]) => disc(x!, y!, 5.5, '#6b3f22'))
      .join(''),
  alfajor:
    area('M8 38v28c0 12 19 21 42 21s42-9 42-21V38z', '#6b3f22') +
    area('M8 47c0 12 19 21 42 21s42-9 42-21v11c0 12-19 21-42 21S8 70 8 58z', '#e0a458') +
    area('M8 36c0-12 19-21 42-21s42 9 42 21-19 21-42 21S8 48 8 36z', '#8a5a3b') +
    strokes('M28 36c8-8 14 8 22 0s14 8 22 0', cream, 4),
  icecream:
    area('M28 46h44L50 96z', tan) +
    strokes('M38 52l18 24M62 52 46 74', crust, 2.5) +
    disc(36, 38, 16, coral) +
    disc(64, 38, 16, cream) +
    disc(50, 24, 17, '#ff9db0') +
    disc(52, 8, 5, red),
  pizza:
    area('M8 24c28-14 56-14 84 0L50 94z', amber) +
    area('M6 26c28-16 60-16 88 0l-4 9c-26-13-54-13-80 0z', crust) +
    disc(40, 46, 7, red) +
    disc(62, 44, 7, red) +
    disc(50, 66, 7, red),
  can:
    box(28, 10, 44, 82, 9, bright) +
    box(32, 6, 36, 8, 3, '#cfd9ea') +
    box(28, 36, 44, 30, 0, white) +
    area('M53 38 42 54h8l-3 11 12-17h-8z', coral) +
    box(32, 88, 36, 6, 3, '#cfd9ea'),
  salad:
    disc(34, 42, 14, green) +
    disc(54, 36, 16, '#2fc884') +
    disc(70, 44, 12, green) +
    disc(46, 46, 9, red) +
    disc(64, 50, 7, amber) +
    area('M8 50h84c0 24-18 40-42 40S8 74 8 50z', white) +
    `<path d="M9 51h82c0 23-18 38-41 38S9 74 9 51z" fill="none" stroke="${sky}" stroke-width="3"/>`,
  fruit:
    disc(30, 40, 15, amber) +
    disc(30, 40, 11, '#ffd98a') +
    strokes('M30 31v18M21 40h18', amber, 2) +
    disc(54, 32, 15, '#7a5230') +
    disc(54, 32, 13, green) +
    disc(54, 32, 5, cream) +
    area('M66 32c6-6 18-4 20 4 1 8-6 16-14 20-6-6-10-18-6-24z', red) +
    strokes('M70 28l6 4 7-5', green, 4) +
    [42, 52, 62].map(x => disc(x, 47, 6, navy)).join('') +
    area('M8 50h84c0 24-18 40-42 40S8 74 8 50z', sky),
  wrap: [
    [-9, 10],
    [9, 52],
  ]
    .map(([tilt, x]) =>
      turned(
        tilt!,
        box(x!, 16, 38, 72, 14, tan) +
          `<ellipse cx="${x! + 19}" cy="28" rx="19" ry="12" fill="${cream}"/>` +
          disc(x! + 12, 27, 6, green) +
          disc(x! + 25, 25, 5.5, red) +
          disc(x! + 19, 32, 5.5, amber) +
          disc(x! + 28, 31, 4, '#2fc884') +
          box(x!, 54, 38, 34, 8, white) +
          strokes(`M${x! + 4} 64h30M${x! + 4} 74h30`, sky, 3),
      ),
    )
    .join(''),
  empanada:
    area('M6 68c0-28 20-46 44-46s44 18 44 46c0 8-88 8-88 0z', tan) +
    strokes('M12 68c4-8 9-8 13-1 4-7 9-7 13 0 4-7 9-7 13 0 4-7 9-7 13 0 4-7 9-7 13 0 3-6 6-6 10 0', crust, 4) +
    strokes('M34 42l8-6M52 34h8', cream, 4),
  chocolate: turned(
    -14,
    box(22, 8, 56, 84, 6, '#6b3f22') +
      [14, 36].flatMap(y => [28, 52].map(x => box(x, y, 20, 18, 3, '#8a5a3b'))).join('') +
      box(20, 56, 60, 38, 5, coral) +
      strokes('M32 74h36', white, 5),
  ),
  oil:
    box(52, 6, 20, 12, 3, navy) +
    area('M30 24c0-4 3-6 7-6h35c5 0 8 3 8 8v60a8 8 0 0 1-8 8H28a8 8 0 0 1-8-8V46z', amber) +
    area('M34 30h16v10H30z', white) +
    box(28, 52, 44, 28, 4, white) +
    area('M50 54s8 8 8 14a8 8 0 0 1-16 0c0-6 8-14 8-14z', navy),
  snow: strokes(
    'M50 8v84M14 29l72 42M86 29 14 71M50 24l-9-8M50 24l9-8M50 76l-9 8M50 76l9 8M28 37l-12 2M28 37l-2-12M72 63l12-2M72 63l2 12M72 37l12 2M72 37l2-12M28 63l-12-2M28 63l-2 12',
    bright,
    6,
  ),
}
