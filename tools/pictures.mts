// Writes the icons that src/design/pictures uses to its icons.ts. Run it after adding the name of a new icon:
// npx tsx tools/pictures.mts
import {existsSync, readFileSync, writeFileSync} from 'node:fs'
import {join} from 'node:path'
import {format, resolveConfig} from 'prettier'

const root = join(import.meta.dirname, '..')
const folder = join(root, 'src/design/pictures')

/** Returns all shapes of an icon as one path. */
function pathOf(name: string) {
  const file = join(root, 'node_modules/lucide-static/icons', `${name}.svg`)
  if (!existsSync(file)) throw new Error(`The icon set has no "${name}"`)
  // The pattern finds opening tags in file order, so `<svg>` and groups are passed over, and a
  // shape that needs its parent's attributes would lose them.
  const shapes = readFileSync(file, 'utf8').matchAll(/<(path|line|polyline|polygon|circle|ellipse|rect)\b([^>]*)>/g)
  return [...shapes].map(([, tag, attributes]) => outline(tag!, attributesOf(attributes!))).join('')
}

function attributesOf(text: string): Record<string, string> {
  return Object.fromEntries([...text.matchAll(/([\w-]+)="([^"]*)"/g)].map(([, name, value]) => [name, value]))
}

/**
 * Takes a relative start apart into its first point and the character after it. In `m9 18 6-6`,
 * the point is `9 18 ` and the next character `6`. Further pairs after `m` are relative lines, but
 * after `M` they would be absolute, so an `l` goes between: `M9 18 l6-6`.
 */
const start = /^m\s*((?:-?(?:\d+\.?\d*|\.\d+)[\s,]*){2})(.)/

function outline(tag: string, at: Record<string, string>): string {
  const [x, y, width, height] = [at.x, at.y, at.width, at.height].map(Number) as [number, number, number, number]
  switch (tag) {
    case 'path':
      // Joined paths need an absolute start: a relative one would begin where the last shape ended.
      return at.d!.replace(start, (_, place, next) => `M${place}${/[-\d.]/.test(next) ? 'l' : ''}${next}`)
    case 'line':
      return `M${at.x1} ${at.y1}L${at.x2} ${at.y2}`
    case 'polyline':
    case 'polygon':
      // Pairs that follow the first one after `M` count as absolute lines, so the list of points
      // needs no change.
      return `M${at.points}${tag === 'polygon' ? 'Z' : ''}`
    case 'circle':
    case 'ellipse': {
      const [rx, ry] = [Number(at.rx ?? at.r), Number(at.ry ?? at.r)]
      // Two half arcs, since an arc that ends where it starts draws nothing. A circle at 12, 12
      // with radius 10 becomes `M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0`.
      return `M${Number(at.cx) - rx} ${at.cy}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0`
    }
    case 'rect': {
      const r = Number(at.rx ?? at.ry ?? 0)
      const corner = (dx: number, dy: number) => (r ? `a${r} ${r} 0 0 1 ${dx} ${dy}` : '')
      // Runs clockwise from the end of the top left corner. With x and y 3, sides of 18 and r 2,
      // it begins `M5 3h14a2 2 0 0 1 2 2v14`.
      return `M${x + r} ${y}h${width - 2 * r}${corner(r, r)}v${height - 2 * r}${corner(-r, r)}h${2 * r - width}${corner(-r, -r)}v${2 * r - height}${corner(r, -r)}Z`
    }
    default:
      throw new Error(`No outline for <${tag}>`)
  }
}

const {kinds} = (await import(join(folder, 'draw.ts'))) as {kinds: Record<string, unknown>}
const {catalogue} = (await import(join(folder, 'catalogue.ts'))) as {catalogue: Record<string, unknown>}
const {meanings} = (await import(join(folder, 'guess.ts'))) as {meanings: [RegExp, unknown][]}

/** Returns the icon that an entry of the catalogue uses, if any. */
function iconOf(entry: unknown) {
  if (typeof entry !== 'string') return undefined
  const [first = '', , third] = entry.split(' ')
  // `marker` names its icon in the third word; any other word in `kinds` needs no icon, and a word
  // outside it is itself the icon.
  return first === 'marker' ? third : first in kinds ? undefined : first
}

const entries = [...Object.values(catalogue), ...meanings.map(([, entry]) => entry), 'image']
const used = [...new Set(entries.map(iconOf))].filter(name => name !== undefined).sort()
const text = `// Written by tools/pictures.mts. To add an icon, use its name in a picture and run: npx tsx tools/pictures.mts

/** Paths of the open icon set Lucide; LICENSE.txt beside this file. */
export const icons: Record<string, string> = ${JSON.stringify(Object.fromEntries(used.map(name => [name, pathOf(name)])))}
`
const target = join(folder, 'icons.ts')
// The text is complete before this line, so a name that the icon set lacks throws in `pathOf` and
// leaves the old file as it was.
writeFileSync(target, await format(text, {...(await resolveConfig(target)), parser: 'typescript'}))
console.log(`${used.length} icons for ${Object.keys(catalogue).length} pictures`)
