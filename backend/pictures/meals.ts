/*
 * Draws pizzas, salads, wraps, fried food and other meals as SVG strings, and lists them by
 * pattern. Helpers such as salad() and boxOf() put the varying part between or behind fixed
 * shapes, while combo() shrinks whole drawings, among them burgers from breads.ts, and sets them
 * side by side. drawResource.ts uses the first pattern that fits, so /combo_doble/ must stay above
 * /combo/, and the fried empanadas above /empanada/. It also tries this table before the breads,
 * so a combo named after a burger is still drawn as a combo.
 */
import {area, box, disc, ink, placed, strokes, turned} from '@/design/pictures/drawing'
import {objects} from '@/design/pictures/objects'
import {cheeseburger, dice, garlicBurger} from './breads'
import {foodInk} from './foodInk'

const {white, amber, coral, tan, green, red, navy, sky} = ink
const {crust, cream, meat, avocado, tomato} = foodInk

/**
 * A slice with its tip at y 94. The crust comes last, so it covers the upper edge of the cheese
 * and any topping that reaches it. Toppings are painted in the given order, and without any a
 * plain slice remains.
 */
const pizza = (...toppings: string[]) =>
  area('M9 29c27-12 55-12 82 0L50 94z', amber) +
  toppings.join('') +
  area('M6 26c28-16 60-16 88 0l-4 9c-26-13-54-13-80 0z', crust)

/** A paper box, and what looks out of it. */
const boxOf = (content: string) =>
  content + area('M14 44c12 8 60 8 72 0l-7 46a6 6 0 0 1-6 5H27a6 6 0 0 1-6-5z', coral) + disc(50, 72, 9, white)

/**
 * The second list holds the upper ends, matched by index, so both lists need the same length. The
 * third stick stands at x 38 and runs from y 18 to 68. The lower ends lie between 58 and 74, where
 * the box that is painted over them hides them.
 */
const potatoes = [20, 29, 38, 47, 56, 65, 73]
  .map((x, at) => box(x, [22, 12, 18, 8, 16, 11, 24][at]!, 8, 50, 2, at % 2 ? amber : '#ffcc66'))
  .join('')
/**
 * Built once and used both alone and, at about 0.6 of its size, in the combos.
 */
const fries = boxOf(potatoes)

const olive = '#3a3f2a'

/**
 * `content` goes over the leaves but under the bowl, whose edge is at y 50. Whatever lies below
 * that line is hidden, so a disc at y 46 with radius 9 shows only its part from 37 to 50.
 */
const salad = (content: string) =>
  disc(34, 42, 14, green) +
  disc(54, 36, 16, '#2fc884') +
  disc(70, 44, 12, green) +
  content +
  area('M8 50h84c0 24-18 40-42 40S8 74 8 50z', white) +
  `<path d="M9 51h82c0 23-18 38-41 38S9 74 9 51z" fill="none" stroke="${sky}" stroke-width="3"/>`

/**
 * Draws the same wrap twice, tilted in opposite directions, at x 10 and x 52. All parts are
 * offsets from `x`, so one pair of numbers moves a whole wrap. `filling` and `second` are colours
 * of two discs in the open end: for x 10 their centres are at x 35 and 29. The paper comes after
 * the bread, because it has to cover its lower part.
 */
const wraps = (filling: string, second: string) =>
  [
    [-9, 10],
    [9, 52],
  ]
    .map(([tilt, x]) =>
      turned(
        tilt!,
        box(x!, 16, 38, 72, 14, tan) +
          `<ellipse cx="${x! + 19}" cy="28" rx="19" ry="12" fill="${cream}"/>` +
          disc(x! + 12, 27, 6, green) +
          disc(x! + 25, 25, 5.5, filling) +
          disc(x! + 19, 32, 5.5, second) +
          disc(x! + 28, 31, 4, '#2fc884') +
          box(x!, 54, 38, 34, 8, white) +
          strokes(`M${x! + 4} 64h30M${x! + 4} 74h30`, sky, 3),
      ),
    )
    .join('')

/** A burger with fries and a drink. */
const combo = (main: string) =>
  placed(-2, 4, 0.62, fries) +
  placed(44, 0, 0.62, objects.drink!) +
  placed(20, 38, 0.64, box(14, 36, 72, 42, 4, cream) + main)

/** Other meals, and combos: the word in a picture's code, and what is drawn for it. */
export const meals: [word: RegExp, drawing: string][] = [
  [/combo_doble/, combo(cheeseburger)],
  [/combo_vampiro/, combo(garlicBurger)],
  [
    /combo_familiar/,
    placed(-2, 0, 0.6, fries) +
      placed(44, -4, 0.6, objects.drink!) +
      placed(-2, 46, 0.54, cheeseburger) +
      placed(48, 46, 0.54, objects.burger!),
  ],
  [/combo/, combo(objects.burger!)],
  [
    /tostadas/,
    area('M14 40c-8-22 14-30 36-30s44 8 36 30v44a7 7 0 0 1-7 7H21a7 7 0 0 1-7-7z', crust) +
      area('M22 42c-6-16 10-23 28-23s34 7 28 23v38a4 4 0 0 1-4 4H26a4 4 0 0 1-4-4z', avocado) +
      disc(38, 42, 9, '#c9e59a') +
      disc(62, 54, 9, '#c9e59a') +
      disc(40, 68, 8, '#c9e59a') +
      dice(tomato, [54, 32], [46, 54], [60, 70]),
  ],
  [
    /huevos|campesino/,
    disc(50, 54, 42, white) +
      `<circle cx="50" cy="54" r="41" fill="none" stroke="${sky}" stroke-width="3"/>` +
      area(
        'M24 56c-4-12 8-18 14-16 4-10 20-10 24-2 10-2 18 8 12 17 4 10-8 18-17 14-7 8-19 6-22-1-8 0-13-6-11-12z',
        '#ffd24d',
      ) +
      dice('#f2a0a0', [34, 50], [50, 44], [60, 56], [46, 62]),
  ],
  // Fried: a half-moon whose edge was pressed with a fork.
  [
    /empanada_de_(queso|mariscos)|empanadita/,
    area('M4 70C4 40 24 20 50 20s46 20 46 50c0 7-4 9-10 9H14C8 79 4 77 4 70z', crust) +
      Array.from({length: 13}, (_, at) => {
        // The half step centres the 13 marks on the half circle: they go from about 7 to 173
        // degrees, so none falls on the flat lower edge and both sides mirror each other.
        const angle = (Math.PI * (at + 0.5)) / 13
        const [x, y] = [Math.cos(angle), Math.sin(angle)]
        // Measures from the centre (50, 70). Both terms are subtracted: for x this starts the row
        // on the left, for y it goes up, since y grows downwards in SVG. The factor 1.07 stretches
        // the arc to follow the crust, which is higher than half its width. For `at` 6 the angle
        // is 90 degrees, and the mark runs from "50.0 30.4" to "50.0 24.0".
        const point = (radius: number) => `${(50 - x * radius).toFixed(1)} ${(70 - y * radius * 1.07).toFixed(1)}`
        // Radii of 37 and 43 keep the mark on the rim, as the crust reaches 46 to each side.
        return strokes(`M${point(37)}L${point(43)}`, '#a8672c', 3)
      }).join('') +
      area('M17 79c-3-24 13-44 33-44s36 20 33 44z', '#f3bd6c') +
      strokes('M30 62c2-8 7-13 14-15', cream, 4.5) +
      disc(58, 58, 4, tan) +
      disc(68, 68, 3, tan) +
      disc(50, 70, 3, tan),
  ],
  // Baked: three edges are folded over the filling.
  [
    /empanada/,
    area('M4 74 15 39c2-7 7-10 14-10h42c7 0 12 3 14 10l11 35c2 7-2 11-9 11H13c-7 0-11-4-9-11z', crust) +
      area('M15 85c-1-12 3-27 9-37 3-5 7-6 12-6h28c5 0 9 1 12 6 6 10 10 25 9 37z', '#eeb169') +
      strokes(
        'M15 84c-1-12 3-26 9-36L16 36M85 84c1-12-3-26-9-36l8-12M24 48c3-5 7-6 12-6h28c5 0 9 1 12 6',
        '#b0702f',
        2.5,
      ) +
      strokes('M31 65c2-6 6-10 12-11', cream, 4.5) +
      disc(58, 62, 3, tan) +
      disc(67, 72, 4, tan) +
      disc(50, 75, 2.5, tan),
  ],
  [
    /pizza_margarita/,
    pizza(
      disc(38, 45, 7.5, cream),
      disc(62, 54, 7.5, cream),
      disc(49, 72, 5.5, cream),
      area('M46 42c2-8 12-9 17-5-3 7-11 9-17 5zM38 60c1-6 8-9 13-6-1 6-8 9-13 6z', '#2d9a5f'),
    ),
  ],
  [
    /pizza_cuatro_quesos/,
    pizza(
      disc(36, 44, 5, '#ffd27a'),
      disc(56, 46, 7, cream),
      disc(72, 40, 4, '#ffd27a'),
      disc(46, 62, 6, '#ffd27a'),
      disc(55, 72, 4, cream),
    ),
  ],
  [
    /pizza_napolitana/,
    pizza(
      disc(38, 46, 8, tomato) + disc(38, 46, 4, '#f58d7a'),
      disc(63, 50, 8, tomato) + disc(63, 50, 4, '#f58d7a'),
      disc(50, 40, 4.5, olive) + disc(50, 40, 1.8, amber),
      disc(49, 66, 4.5, olive) + disc(49, 66, 1.8, amber),
    ),
  ],
  [/pizza/, pizza(disc(40, 46, 7, red), disc(62, 44, 7, red), disc(50, 66, 7, red))],
  [/wrap_vegetariano/, wraps('#b98cd9', amber)],
  [/wrap_de_pavo/, wraps('#f2a0a0', cream)],
  [/(^|_)wrap(_|$)/, wraps(red, amber)],
  [
    /ensalada_de_fruta|avena_con/,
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
  ],
  [
    /ensalada_mediterranea/,
    salad(
      disc(36, 44, 6, olive) +
        disc(36, 44, 2.2, red) +
        disc(62, 46, 6, olive) +
        disc(62, 46, 2.2, red) +
        dice(white, [46, 36], [52, 44], [70, 38]),
    ),
  ],
  [
    /ensalada_atun/,
    salad(
      disc(38, 42, 10, white) +
        disc(38, 43, 5.5, amber) +
        disc(66, 44, 9, white) +
        disc(66, 45, 5, amber) +
        area('M46 48c0-10 8-14 14-10 2 4-2 10-6 12z', '#e8998d'),
    ),
  ],
  [/ensalada|salad/, salad(disc(46, 46, 9, red) + dice(tan, [30, 38], [58, 42], [68, 36]))],
  [
    /nuggets/,
    boxOf(
      [
        [30, 36],
        [68, 36],
        [50, 40],
        [38, 22],
        [60, 20],
      ]
        .map(([x, y]) => `<ellipse cx="${x}" cy="${y}" rx="15" ry="12" fill="${y! > 30 ? '#e2912f' : tan}"/>`)
        .join(''),
    ),
  ],
  [
    /aros_de_cebolla/,
    boxOf(
      [
        [32, 34],
        [67, 34],
        [50, 22],
      ]
        .map(
          ([x, y]) =>
            `<circle cx="${x}" cy="${y}" r="13" fill="none" stroke="${y! > 30 ? '#e2912f' : tan}" stroke-width="8"/>`,
        )
        .join(''),
    ),
  ],
  [
    /papas_con_queso/,
    boxOf(potatoes) +
      area(
        'M16 40c4-12 14-14 20-10 5-8 20-8 26 0 8-5 20 0 22 10l-3 12c-4 6-8 4-10-2-4-3-8 0-9 6-2 8-9 8-10 0-2-8-8-8-10-2-3 7-10 6-11-1-3-4-9-1-12 1z',
        '#ffd24d',
      ) +
      dice(meat, [28, 38], [46, 34], [62, 40]),
  ],
  [/papas_(fritas|rusticas)/, fries],
  [/snack|papas|^chips|mani|ramitas/, objects.snack!],
]
