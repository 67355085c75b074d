import {readFileSync} from 'node:fs'
import {area, disc, placed} from '@/design/pictures/drawing'
import {escape} from '../server/markup'
import {groundFor, thingFor} from './drawResource'

/** Layouts of the posters: `wide` for the banners of home, `tall` for the cards of promotions. Sizes are in pixels. */
const formats = {
  wide: {size: [686, 272], thing: [470, 46, 1.8], letters: [36, 24], left: 36, widest: 408},
  coupon: {size: [686, 325], thing: [474, 44, 1.8], letters: [40, 26], left: 36, top: 60, widest: 408},
  strip: {size: [654, 114], thing: [540, 12, 0.9], letters: [28, 20], left: 28, widest: 470},
  tall: {size: [420, 560], thing: [85, 262, 2.5], letters: [46, 30], left: 44, top: 28, widest: 330},
} as const

/** The font is embedded in each image, because an SVG in an `<img>` can't load files. */
const typeface = readFileSync(
  new URL('../../public/fonts/figtree.202cfb54d4e66d1702404ade49339ceb.woff2', import.meta.url),
).toString('base64')

/** Returns an SVG image that contains text. */
export const drawLettered = (width: number, height: number, shapes: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">` +
  `<style>@font-face{font-family:F;font-weight:300 900;src:url(data:font/woff2;base64,${typeface})}text{font-family:F,sans-serif}</style>` +
  `${shapes}</svg>`

type PosterFormat = keyof typeof formats

export const isPosterFormat = (name = ''): name is PosterFormat => Object.hasOwn(formats, name)

/** Draws a campaign's picture: the title in large letters, the text in small ones, and an object that `code` names. */
export function drawPoster(format: PosterFormat, code: string, title: string, text: string) {
  const {size, thing, letters, left, widest, ...place} = formats[format]
  const [width, height] = size
  const lines = [
    ...balance(title, widest / (letters[0] * 0.5)).map(line => ({line, size: letters[0], weight: 700})),
    ...balance(text, widest / (letters[1] * 0.5)).map(line => ({line, size: letters[1], weight: 500})),
  ]
  const lineHeight = 1.2
  const textHeight = lines.reduce((sum, line) => sum + line.size * lineHeight, 0)
  let y = 'top' in place ? place.top : (height - textHeight) / 2
  const words = lines.map(({line, size: letter, weight}) => {
    y += letter * lineHeight
    const base = Math.round(y - letter * 0.2)
    return `<text x="${left}" y="${base}" font-size="${letter}" font-weight="${weight}">${escape(line)}</text>`
  })
  const [x, top, scale] = thing
  return drawLettered(
    width,
    height,
    area(`M0 0h${width}v${height}H0z`, groundFor(code)) +
      disc(width, 0, height * 0.55, '#ffffff14') +
      disc(x + scale * 50, top + scale * 50, scale * 60, '#fffffff0') +
      placed(x, top, scale, thingFor(code)) +
      `<g fill="#fff">${words.join('')}</g>`,
  )
}

/** Breaks a text into as few lines as possible, of similar length. `most` is the maximum of characters in a line. */
function balance(text: string, most: number): string[] {
  const lines = wrap(text, most)
  return most > 1 && wrap(text, most - 1).length === lines.length ? balance(text, most - 1) : lines
}

function wrap(text: string, most: number) {
  return text.split(' ').reduce<string[]>((lines, word) => {
    const last = lines.at(-1)
    if (last !== undefined && last.length + word.length < most) lines[lines.length - 1] = `${last} ${word}`
    else lines.push(word)
    return lines
  }, [])
}
