/*
 * Draws an SVG picture for an icon name from the shapes in the lucide-static package. The icon
 * file is read at the first call and kept in memory for later ones.
 */
import {readFileSync} from 'node:fs'
import {createRequire} from 'node:module'

type Shape = [tag: string, attributes: Record<string, string>]

let icons: Record<string, Shape[]> | undefined

/** Dark enough for white lines, light enough for dark text beside it. */
const grounds = [
  ['#0062F7', '#203391'],
  ['#0C8A6A', '#0B4F5C'],
  ['#E2633B', '#9B2C4D'],
  ['#6B4BD8', '#24328C'],
  ['#D18A12', '#A3461C'],
]

/** An icon in white on a coloured ground that stands being cut on any side. */
export function drawPicture(icon: string): string | undefined {
  icons ??= JSON.parse(
    readFileSync(createRequire(import.meta.url).resolve('lucide-static/icon-nodes.json'), 'utf8'),
  ) as Record<string, Shape[]>
  // Looks at own keys only, so a name such as constructor gives undefined rather than an inherited
  // member.
  const shapes = Object.hasOwn(icons, icon) ? icons[icon] : undefined
  if (!shapes) return undefined
  // The sum of the name's bytes picks the ground, so an icon keeps its colours between runs:
  // landmark adds up to 842, and 842 % 5 is 2, the third pair.
  const [light, dark] = grounds[Buffer.from(icon).reduce((sum, byte) => sum + byte, 0) % grounds.length]!
  return `<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600" viewBox="0 0 80 60" preserveAspectRatio="xMidYMid slice">
<linearGradient id="ground" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>
<path fill="url(#ground)" d="M0 0h80v60H0z"/>
<g fill="#fff" opacity=".08"><circle cx="66" cy="10" r="22"/><circle cx="10" cy="56" r="18"/></g>
<g transform="translate(28 18)" fill="none" stroke="#fff" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round">
${shapes.map(draw).join('\n')}
</g></svg>`
}

const draw = ([tag, attributes]: Shape) =>
  `<${tag} ${Object.entries(attributes)
    .map(([name, value]) => `${name}="${value}"`)
    .join(' ')}/>`
