import {readFileSync} from 'node:fs'
import {createRequire} from 'node:module'
import {findPicture, isListed} from '@/design/pictures/catalogue'
import {area, disc, ink, pictureKey, placed, strokes} from '@/design/pictures/drawing'
import {entryOf} from '../server/tables'
import {breads} from './breads'
import {drinks} from './drinks'
import {meals} from './meals'
import {sweets} from './sweets'
import {things} from './things'

const foods = [...drinks, ...meals, ...breads, ...sweets]

/** The object for a picture's code, by a Spanish or English word in it. */
const meanings: [RegExp, string][] = [
  [/utensils|cocina|comida|almuerzo/, 'burger'],
  [/aceite|lubric|oil/, 'oil'],
  [/snow|invierno/, 'snow'],
  [/ambrel|zap|charg|electr/, 'charger'],
  [/fuel|gasolina|diesel|combustible|qemix|surtidor|pump|estacion/, 'pump'],
  [/wallet|billetera|orvel_?pay/, 'wallet'],
  [/card|tarjeta/, 'card'],
  [/ticket|percent|cupon|coupon|descuento|promo/, 'ticket'],
  [/gift|regalo|premio|canje/, 'gift'],
  [/basket|cart|carro|cencosud/, 'cart'],
  [/bag|compra/, 'shopping'],
  [/store|tienda|tindra|lumba/, 'store'],
  [/plane|viaje|millas|latam|sky/, 'plane'],
  [/truck|nimbo|envio|courier/, 'truck'],
  [/package|caja|box/, 'box'],
  [/parking|estacionamiento/, 'barrier'],
  [/bus|zez|transporte/, 'bus'],
  [/(^|_)(car|auto)(_|$)|lavado/, 'car'],
  [/leaf|huella|carbono|eco/, 'tree'],
  [/sun|solar|energia/, 'solar'],
  [/receipt|cuenta|boleta|servicio/, 'receipt'],
  [/target|mision|desafio/, 'target'],
  [/trophy|ganador/, 'trophy'],
  [/star|punto|brio/, 'star'],
  [/rocket|flash/, 'rocket'],
  [/coin|dinero|money/, 'coins'],
  [/phone|celular|app/, 'phone'],
  [/people|users|amigo|referid/, 'people'],
  [/house|casa|hogar/, 'house'],
  [/map|ubicacion/, 'map'],
  [/world|earth|remesa|globe/, 'earth'],
]

/** Background colours on which white text is readable. */
const grounds = ['#0057db', '#0a7558', '#c9412a', '#5a3ee0', '#0f6884', '#24328c'] as const

/** Returns a background colour, which is always the same for one code: on a campaign's card and on its page. */
export const groundFor = (key: string) => grounds[sumOf(key) % grounds.length]!

const svg = (width: number, height: number, shapes: string, enlarged = 2) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width * enlarged}" height="${height * enlarged}" viewBox="0 0 ${width} ${height}">${shapes}</svg>`

/** Draws a picture for any path that the app may request. */
export function drawResource(path: string) {
  const key = pictureKey(path).replace(/[\s+]+/g, '_')
  const [width, height, still, moving] = isListed(key) ? findPicture(key) : [0, 0, '']
  // Paths below "pictures/" describe what to draw. All other paths may be files that the app has in its own catalogue.
  if (width >= 100 && !path.startsWith('pictures/')) {
    return svg(width, height, still + (moving?.svg ?? ''), Math.ceil(600 / width))
  }
  // Products of the stores have no background, because the app draws one.
  if (path.startsWith('imagenes-')) return svg(120, 120, placed(10, 10, 1, thingFor(key)), 6)
  return drawAround(thingFor(key), groundFor(key))
}

/** Draws an object in the middle of a background, so that the app can crop the picture on any side. */
function drawAround(thing: string, ground: string) {
  return svg(
    400,
    300,
    area('M0 0h400v300H0z', ground) +
      disc(330, 40, 120, '#ffffff17') +
      disc(60, 280, 110, '#ffffff17') +
      disc(200, 150, 84, '#fffffff0') +
      placed(138, 88, 1.24, thing),
  )
}

/** Returns the drawing for a code: by its words before "__", then by those after it, or the gift if none fits. */
export function thingFor(key: string) {
  const product = /^\d+$/.test(key) ? foods[sumOf(key) % foods.length]![1] : undefined
  return product ?? key.split('__').map(findThing).find(Boolean) ?? iconOf(key) ?? things.gift!
}

function findThing(words: string) {
  const fits = ([word]: [RegExp, string]) => word.test(words)
  return entryOf(things, words) ?? foods.find(fits)?.[1] ?? things[meanings.find(fits)?.[1] ?? '']
}

/** Returns a Lucide icon if the code is the name of one. */
function iconOf(key: string) {
  const icon = drawIcon(key)
  return icon && placed(14, 14, 3, icon)
}

/** Returns a Lucide icon, which is 24 units wide and high, or `undefined` for an unknown name. */
export function drawIcon(key: string) {
  if (!/^\w+$/.test(key)) return undefined
  try {
    const file = createRequire(import.meta.url).resolve(`lucide-static/icons/${key.replaceAll('_', '-')}.svg`)
    const shapes = /<svg[^>]*>(.*)<\/svg>/s.exec(readFileSync(file, 'utf8'))?.[1]
    return shapes && strokes(shapes.trim(), ink.blue)
  } catch {
    return undefined
  }
}

const sumOf = (text: string) => Buffer.from(text).reduce((sum, byte) => sum + byte, 0)
