/*
 * Builds small drawings of sweets and lists them with the patterns that choose them. Each drawing
 * is a string of shapes joined with `+`, and a later shape covers the earlier ones, so the order
 * of the parts is the order of the layers. The helpers take colours and return whole drawings, so
 * that variants such as the muffins differ only in their arguments. `sweets` pairs each drawing
 * with a pattern. The drawings are built once, when the module loads.
 */
import {area, box, disc, ink, placed, strokes, turned} from '@/design/pictures/drawing'
import {foodInk} from './foodInk'

const {white, coral, tan, red, sky} = ink
const {crust, cream} = foodInk

/** A paper cup with two scoops. */
const scoops = (first: string, second: string) =>
  disc(35, 38, 20, second) +
  disc(63, 36, 21, first) +
  strokes('M55 26c3-4 7-5 11-4', white, 4) +
  area('M14 46h72l-8 42a7 7 0 0 1-7 6H29a7 7 0 0 1-7-6z', sky) +
  area('M17 60h66l-3 14H20z', white)
/**
 * The stick comes first so that the ice covers its upper end. The stick starts at 66 and the ice
 * reaches down to 32 + 34 + 6 = 72, so the two overlap by 6 and no gap shows.
 */
const lolly = (fill: string, light: string) =>
  box(44, 66, 12, 30, 5, crust) +
  area('M26 32a24 24 0 0 1 48 0v34a6 6 0 0 1-6 6H32a6 6 0 0 1-6-6z', fill) +
  strokes('M41 30v28M59 30v28', light, 6)

/**
 * The dough follows the cup because its lower edge, at 56, hides the rim of the cup at 54. The
 * pieces come last, or the dough would cover them. The pairs have the type `number[]`, so `!`
 * tells the compiler that both coordinates exist. Without `join('')` the list would bring commas
 * into the drawing.
 */
const muffin = (dough: string, pieces: string) =>
  area('M24 54h52l-8 34a6 6 0 0 1-6 5H38a6 6 0 0 1-6-5z', sky) +
  strokes('M38 60l4 28M50 60v28M62 60l-4 28', white, 3) +
  area('M14 50c-6-12 6-20 12-20 2-14 14-20 24-20s22 6 24 20c6 0 18 8 12 20-3 8-12 8-18 6H32c-6 2-15 2-18-6z', dough) +
  [
    [36, 28],
    [54, 20],
    [66, 34],
    [48, 40],
    [28, 44],
    [74, 46],
  ]
    .map(([x, y]) => disc(x!, y!, 4.5, pieces))
    .join('')

/**
 * A finished string, because several entries build on it. The one for `manjar` adds strokes on
 * top. The one for `croissant_jamon` stacks three copies and turns the lower two into flat layers
 * by replacing `tan` and `crust` in the text, so this drawing must keep using exactly these two
 * colours.
 */
const croissant =
  area('M8 66c0-28 18-46 42-46s42 18 42 46c-2 10-14 10-18 2-2-10-12-16-24-16s-22 6-24 16c-4 8-16 8-18-2z', tan) +
  strokes('M30 26l6 26M50 20v31M70 26l-6 26M15 46l13 12M85 46 72 58', crust, 4)

/**
 * Narrow patterns stand before wide ones, for a search that stops at the first match.
 * `helado_de_chocolate` fits `helado.*chocolate`, but also `helado_de`, `helado` and `chocolate`
 * further down, so moving a wide pattern up would hide the special drawings. The patterns expect
 * lower case without accents. In `(^|_)ice|helado` the group belongs only to `ice`, which keeps
 * words like `juice` out.
 */
export const sweets: [word: RegExp, drawing: string][] = [
  [
    /alfajor/,
    area('M8 38v28c0 12 19 21 42 21s42-9 42-21V38z', '#6b3f22') +
      area('M8 47c0 12 19 21 42 21s42-9 42-21v11c0 12-19 21-42 21S8 70 8 58z', '#e0a458') +
      area('M8 36c0-12 19-21 42-21s42 9 42 21-19 21-42 21S8 48 8 36z', '#8a5a3b') +
      strokes('M28 36c8-8 14 8 22 0s14 8 22 0', cream, 4),
  ],
  [
    /cookie|galleta/,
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
  ],
  [
    /brownie/,
    area('M8 40 52 20l40 18v30L48 90 8 70z', '#4a2a1a') +
      area('M8 40 52 20l40 18-44 22z', '#8a5a3b') +
      area('M48 60 92 38v30L48 90z', '#6b3f22') +
      strokes('M22 41l12-4M48 30l10 5M60 44l12-5M40 50l9-3', '#6b3f22', 3) +
      disc(38, 38, 4, tan) +
      disc(66, 34, 4, tan) +
      disc(54, 50, 4, tan) +
      disc(24, 60, 3, tan) +
      disc(70, 64, 3, tan),
  ],
  [/arandano/, muffin(tan, '#4a5cc4')],
  [/muffin_de_chocolate/, muffin('#8a5a3b', '#4a2a1a')],
  [/zanahoria/, muffin('#e08a3c', white)],
  [/queque_de_limon/, muffin('#ffdf7e', white)],
  [/muffin|queque/, muffin(tan, '#6b3f22')],
  [
    /donut/,
    disc(50, 50, 42, crust) +
      disc(50, 48, 37, '#ff9db0') +
      strokes('M30 30l5 5M62 22l-3 7M76 44l-7 2M68 68l-5-5M40 72l3-6M22 52l7-1', white, 4) +
      disc(50, 48, 14, crust) +
      disc(50, 50, 11, white),
  ],
  [
    /berlin/,
    area('M10 58h80c2 20-18 28-40 28S8 78 10 58z', '#d98f45') +
      area(
        'M8 54c6-4 12 4 18 0s12 4 18 0 12 4 18 0 12 4 18 0 8 0 12 0c4 8-6 14-14 9-6 8-14 6-18 1-6 6-14 5-18 0-6 5-14 4-18-1-8 3-12-3-10-9z',
        '#ffe08a',
      ) +
      area('M10 52c0-22 16-34 40-34s40 12 40 34z', '#d98f45') +
      [
        [30, 36],
        [44, 27],
        [60, 30],
        [72, 40],
        [50, 42],
      ]
        .map(([x, y]) => disc(x!, y!, 2.5, white))
        .join(''),
  ],
  [/manjar/, croissant + strokes('M16 52c8-6 8 6 16-4s8 4 18-6 10 4 18 0 8 8 16 8', '#8a4b1e', 5)],
  [
    /croissant_jamon/,
    placed(0, 9, 1, croissant.replaceAll(tan, '#f2a0a0').replaceAll(crust, '#f2a0a0')) +
      placed(0, 5, 1, croissant.replaceAll(tan, '#ffd24d').replaceAll(crust, '#ffd24d')) +
      placed(0, -4, 1, croissant),
  ],
  [/croissant|medialuna|desayuno|panader/, croissant],
  [
    /helado_sandwich/,
    box(16, 40, 68, 24, 3, '#fff0c2') +
      box(12, 24, 76, 18, 7, '#6b3f22') +
      box(12, 60, 76, 18, 7, '#6b3f22') +
      [26, 42, 58, 74].map(x => disc(x, 33, 2, tan) + disc(x, 69, 2, tan)).join(''),
  ],
  [/helado.*chocolate/, scoops('#8a5a3b', '#6b3f22')],
  [/helado.*lucuma/, scoops('#f2a03d', '#ffc266')],
  [/helado_de/, scoops('#fff0c2', cream)],
  [/paleta.*frutilla/, lolly('#f0527a', '#ff9db0')],
  [/paleta/, lolly('#ffb020', '#ffd98a')],
  [
    /(^|_)ice|helado/,
    area('M28 46h44L50 96z', tan) +
      strokes('M38 52l18 24M62 52 46 74', crust, 2.5) +
      disc(36, 38, 16, coral) +
      disc(64, 38, 16, cream) +
      disc(50, 24, 17, '#ff9db0') +
      disc(52, 8, 5, red),
  ],
  [
    /chocolate|dulce|candy|chicle|gomita|barra/,
    turned(
      -14,
      box(22, 8, 56, 84, 6, '#6b3f22') +
        [14, 36].flatMap(y => [28, 52].map(x => box(x, y, 20, 18, 3, '#8a5a3b'))).join('') +
        box(20, 56, 60, 38, 5, coral) +
        strokes('M32 74h36', white, 5),
    ),
  ],
]
