/*
 * Builds burgers, filled rolls, toasts and hot dogs as SVG strings and lists them in a table from
 * pattern to finished drawing. A layer knows its height and how to draw itself from a given top
 * edge; stacked() adds up the heights, so a recipe is only a start line and its fillings from top
 * to bottom. All of it is computed once, while the module loads, so a const helper must stand
 * above the recipes that call it. drawResource.ts takes the first pattern that fits, so
 * /hamburguesa_doble/ must stay above /burger|hamb/.
 */
import {area, box, ink, strokes, turned} from '@/design/pictures/drawing'
import {objects} from '@/design/pictures/objects'
import {foodInk} from './foodInk'

const {amber, coral, tan, green} = ink
const {crust, crumb, cream, meat, lettuce, chicken, avocado, mayonnaise, tomato} = foodInk

/** What lies between two halves of a bread: its height, and its shapes below a line. */
type Layer = [height: number, draw: (y: number) => string]

/**
 * The shape is 11 high in a layer of 12, which leaves a gap of one unit before the next layer.
 */
const patty = (fill: string): Layer => [12, y => box(11, y, 78, 11, 5.5, fill)]
const slice = (fill: string, height = 6): Layer => [height, y => box(13, y, 74, height - 1, 2.5, fill)]
/** Melts over the layer below. */
const cheese: Layer = [3, y => area(`M12 ${y}h76v3l-9 1-9 9-10-9-12 1-9 7-9-8-18-1z`, amber)]
const leaves: Layer = [8, y => area(`M8 ${y}h84c0 7-6 9-12 5s-12 6-18 0-12 6-18 0-12 6-18 0-18 4-18-5z`, lettuce)]
/**
 * The sides start at y + 3 and go down by height - 3, so a height of 12 ends at y + 12, and the
 * waves on top use the first 3 units. Keep the height at 3 or more: the last number has a minus
 * sign written before it, and a negative value would give "--" and break the path.
 */
const ruffled = (fill: string, height = 12): Layer => [
  height,
  y =>
    area(
      `M9 ${y + 3}c4-5 9-5 13-1 5-4 10-4 14 0 5-4 10-4 14 0 5-4 10-4 14 0 5-4 10-4 14 0 4-4 9-4 13 1 2 5-1 ${height - 3}-7 ${height - 3}-5 0-8-2-13-2s-8 2-14 2-9-2-14-2-9 2-14 2-8-2-13 0-9-2-7-${height - 3}z`,
      fill,
    ),
]

/**
 * Draws the fillings downwards from `begin` and closes them with the two halves. `top` gets the
 * line of its lower edge and draws upwards from it; `bottom` gets its upper edge. With no layers
 * the halves still come out, 3 units apart.
 */
function stacked(top: (y: number) => string, bottom: (y: number) => string, begin: number, layers: Layer[]) {
  let y = begin
  // Each layer must be drawn before its height is added, and in the given order, because all share
  // `y`. Only the finished strings are reversed later, so positions don't change, just what is
  // painted last.
  const places = layers.map(([height, draw]) => {
    const shapes = draw(y)
    y += height
    return shapes
  })
  // Upper layers hang over lower ones.
  return bottom(y + 1) + places.reverse().join('') + top(begin - 2)
}

/**
 * The upper half rises 27 above its line and the lower one is 14 high, so a taller stack needs a
 * smaller `begin` to stay inside the 100 units of a drawing.
 */
const burger = (begin: number, ...layers: Layer[]) =>
  stacked(
    y =>
      area(`M12 ${y}c0-18 16-27 38-27s38 9 38 27z`, tan) +
      [
        [34, 10],
        [50, 17],
        [66, 10],
      ]
        .map(([x, above]) => `<ellipse cx="${x}" cy="${y - above!}" rx="3.5" ry="2" fill="${cream}"/>`)
        .join(''),
    y => area(`M12 ${y}h76v3a11 11 0 0 1-11 11H23a11 11 0 0 1-11-11z`, tan),
    begin,
    layers,
  )

/** A flat bread with cuts on its crust. */
const roll = (begin: number, ...layers: Layer[]) =>
  stacked(
    y =>
      area(`M6 ${y}c-2-14 14-22 44-22s46 8 44 22z`, crust) +
      strokes(`M24 ${y - 7}l9-7M45 ${y - 8}l9-8M66 ${y - 7}l9-7`, crumb, 4),
    y => area(`M6 ${y}h88c0 9-6 13-16 13H22C12 ${y + 13} 6 ${y + 9} 6 ${y}z`, crust),
    begin,
    layers,
  )

/** Toasted slices with the marks of the grill. */
const toast = (begin: number, ...layers: Layer[]) =>
  stacked(
    y =>
      area(`M10 ${y}v-14c0-6 5-8 10-8h60c5 0 10 2 10 8v14z`, tan) +
      strokes(`M22 ${y - 4}l10-13M40 ${y - 4}l10-13M58 ${y - 4}l10-13M75 ${y - 4}l7-9`, '#a8672c', 3.5),
    y => box(10, y, 80, 12, 5, tan),
    begin,
    layers,
  )

/**
 * Each place is the upper left corner of a cube, not its centre.
 */
export const dice = (fill: string, ...places: [x: number, y: number][]) =>
  places.map(([x, y]) => box(x, y, 6.5, 6.5, 1.5, fill)).join('')
const zigzag = (fill: string) => strokes('M13 46c6-8 10 8 16 0s10 8 16 0 10 8 16 0 10 8 16 0 7 3 10 0', fill, 4.5)

/** A hot dog whose sausage looks out at both ends. */
const hotdog = (topping: string) =>
  turned(
    -20,
    box(8, 24, 84, 24, 12, tan) + box(1, 36, 98, 22, 11, '#c8452f') + topping + box(8, 52, 84, 23, 11.5, crumb),
  )

/**
 * Each bean is 18 wide but starts 14 after the one before, so neighbours overlap by 4 and form a
 * row from x 12 to 86.
 */
const beans: Layer = [8, y => [12, 26, 40, 54, 68].map(x => box(x, y, 18, 5.5, 2.5, '#2d9a5f')).join('')]
/**
 * The layers start at 35, 38, 50, 53 and 65 and end at 71, so the upper half stands on 33 and the
 * lower one runs from 72 to 86.
 */
export const cheeseburger = burger(35, cheese, patty(meat), cheese, patty(meat), slice(tomato))
export const garlicBurger = burger(38, slice(mayonnaise, 7), patty(meat), leaves, slice(tomato))

/** Burgers, hot dogs and sandwiches: the word in a picture's code, and what is drawn for it. */
export const breads: [word: RegExp, drawing: string][] = [
  [/hamburguesa_doble/, cheeseburger],
  [/hamburguesa_italiana/, burger(38, slice(mayonnaise, 5), slice(tomato), slice(avocado, 8), patty(meat))],
  [/hamburguesa_barbecue/, burger(37, ruffled('#c8452f', 9), cheese, patty(meat), slice('#ffd27a'))],
  [/hamburguesa_chacarera/, burger(38, slice(tomato, 7), beans, patty(meat))],
  [/hamburguesa_vegetariana/, burger(38, slice(tomato), patty('#6f8a3a'), leaves)],
  [/hamburguesa_de_pollo/, burger(38, leaves, ruffled('#e2912f', 15), slice(cream))],
  [/hamburguesa_trufada/, burger(38, ruffled('#d9bf9c', 11), patty(meat), slice(mayonnaise, 5))],
  [/burger|hamb/, objects.burger!],
  [/lomito/, roll(38, slice(mayonnaise, 5), slice(tomato), slice(avocado, 7), ruffled('#c58a63', 13))],
  [/barros_luco/, roll(40, cheese, ruffled(meat, 16), slice(tomato))],
  [/mechada/, roll(40, ruffled('#9a5632', 17), cheese, slice(cream))],
  [/chacarero/, roll(38, slice(tomato, 7), beans, ruffled(meat, 13))],
  [/barros_jarpa/, toast(42, cheese, slice('#f2a0a0', 8), slice('#f2a0a0', 8))],
  [/(^|_)ave_palta/, toast(38, slice(avocado, 8), ruffled(chicken, 14), leaves)],
  [/(^|_)ave_pimenton/, toast(38, slice(tomato, 8), ruffled(chicken, 14), slice(cream))],
  [/sandwich_vegetariano/, toast(38, leaves, ruffled('#d9bf9c', 11), cheese, slice(cream))],
  [
    /italiano/,
    hotdog(
      box(9, 35, 82, 20, 10, avocado) +
        dice(tomato, [18, 37], [32, 45], [46, 36], [60, 45], [74, 37]) +
        zigzag(mayonnaise),
    ),
  ],
  [
    /completo/,
    hotdog(
      box(9, 35, 82, 20, 10, '#e6c765') +
        dice(tomato, [18, 37], [32, 45], [46, 36], [60, 45], [74, 37]) +
        zigzag(mayonnaise),
    ),
  ],
  [
    /dinamico|hot_?dog_vegano/,
    hotdog(box(9, 35, 82, 20, 10, avocado) + dice(tomato, [20, 37], [36, 45], [52, 36], [68, 45]) + zigzag('#f5e6a8')),
  ],
  [
    /hot_?dog_con_queso/,
    hotdog(
      area(
        'M9 44c0-7 5-9 12-9h58c7 0 12 2 12 9 0 5-3 14-7 14s-4-6-8-6-5 9-10 9-5-8-10-8-5 6-10 6-5-7-10-7-5 8-10 8-4-7-8-7-10-3-9-9z',
        amber,
      ) + dice(meat, [20, 39], [36, 43], [52, 38], [68, 42]),
    ),
  ],
  [/hot_?dog|vienesa/, objects.hotdog!],
  [
    /(?<!helado_)sandwich|sanguch/,
    area('M10 62 50 16l40 46z', tan) +
      area('M14 62h72v8H14z', green) +
      area('M12 70h76v7H12z', coral) +
      area('M10 77h80v5a6 6 0 0 1-6 6H16a6 6 0 0 1-6-6z', crust) +
      area('M22 58 50 26l28 32z', cream),
  ],
]
