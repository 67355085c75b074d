/*
 * Draws the country flags as SVG text, composed from stripes, boxes and discs on a square of 48
 * units. The drawings are put together once at load, and drawFlag wraps the one asked for in an
 * svg element.
 */
import {entryOf} from '../server/tables'
import {area, box, disc} from '@/design/pictures/drawing'

const side = 48

/** Draws stripes of equal or given widths, from the top or from the left. */
function stripes(direction: 'down' | 'across', ...bands: (string | [color: string, share: number])[]) {
  // A plain colour counts as one share.
  const shares = bands.map(band => (typeof band === 'string' ? ([band, 1] as const) : band))
  // Colombia's shares 2, 1 and 1 give a unit of 12, hence stripes of 24, 12 and 12.
  const unit = side / shares.reduce((sum, [, share]) => sum + share, 0)
  let at = 0
  return shares
    .map(([color, share]) => {
      // Copies the position before the next line moves it on.
      const [start, length] = [at, share * unit]
      at += length
      return direction === 'down' ? box(0, start, side, length, 0, color) : box(start, 0, length, side, 0, color)
    })
    .join('')
}

/**
 * The angles run from just over π to just under 2π. As y grows downwards in SVG, the negative
 * sines put the eight stars above the centre at y 29.
 */
const arcOfStars = [0, 1, 2, 3, 4, 5, 6, 7]
  .map(star => Math.PI * (1 + (star + 0.5) / 8))
  .map(angle => disc(24 + 9 * Math.cos(angle), 29 + 9 * Math.sin(angle), 1.3, '#fff'))
  .join('')

const flags: Record<string, string> = {
  ARG: stripes('down', '#74acdf', '#fff', '#74acdf') + disc(24, 24, 4.5, '#f6b40e'),
  BOL: stripes('down', '#d52b1e', '#f9e300', '#007934'),
  COL: stripes('down', ['#fcd116', 2], '#003893', '#ce1126'),
  DOM:
    box(0, 0, 20, 20, 0, '#002d62') +
    box(28, 0, 20, 20, 0, '#ce1126') +
    box(0, 28, 20, 20, 0, '#ce1126') +
    box(28, 28, 20, 20, 0, '#002d62') +
    disc(24, 24, 3, '#2b7a3d'),
  ESP: stripes('down', '#c60b1e', ['#ffc400', 2], '#c60b1e') + box(11, 19, 7, 10, 2, '#ad1519'),
  HTI: stripes('down', '#00209f', '#d21034') + box(17, 18, 14, 12, 0, '#fff') + disc(24, 24, 3, '#2b7a3d'),
  MEX: stripes('across', '#006847', '#fff', '#ce1126') + disc(24, 24, 4, '#8a5a2b'),
  PER: stripes('across', '#d91023', '#fff', '#d91023'),
  USA:
    stripes('down', ...'rwrwrwr'.split('').map(letter => (letter === 'r' ? '#b22234' : '#fff'))) +
    box(0, 0, 22, 20.6, 0, '#3c3b6e') +
    [5, 11, 17].flatMap(x => [4, 10, 16].map(y => disc(x, y, 1.4, '#fff'))).join(''),
  VEN: stripes('down', '#ffcc00', '#00247d', '#cf142b') + arcOfStars,
}

/**
 * The white square lies beneath, so it shows through the Dominican gaps as a cross, and remains
 * alone for an unknown country.
 */
export const drawFlag = (country: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 ${side} ${side}">${area(`M0 0h${side}v${side}H0z`, '#fff')}${entryOf(flags, country) ?? ''}</svg>`
