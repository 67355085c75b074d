// Lists the pictures of src/design/pictures: which group holds which name, and the paths of the icons that the
// groups use. Run it after adding a picture: npx tsx tools/pictures.mts
import {existsSync, readdirSync, readFileSync, writeFileSync} from 'node:fs'
import {join} from 'node:path'
import {format, resolveConfig} from 'prettier'

const root = join(import.meta.dirname, '..')
const folder = join(root, 'src/design/pictures')

/** All shapes of an icon as one path. */
function pathOf(name: string) {
  const file = join(root, 'node_modules/lucide-static/icons', `${name}.svg`)
  if (!existsSync(file)) throw new Error(`The icon set has no "${name}"`)
  const shapes = readFileSync(file, 'utf8').matchAll(/<(path|line|polyline|polygon|circle|ellipse|rect)\b([^>]*)>/g)
  return [...shapes].map(([, tag, attributes]) => outline(tag!, attributesOf(attributes!))).join('')
}

function attributesOf(text: string): Record<string, string> {
  return Object.fromEntries([...text.matchAll(/([\w-]+)="([^"]*)"/g)].map(([, name, value]) => [name, value]))
}

const start = /^m\s*((?:-?(?:\d+\.?\d*|\.\d+)[\s,]*){2})(.)/

function outline(tag: string, at: Record<string, string>): string {
  const [x, y, width, height] = [at.x, at.y, at.width, at.height].map(Number) as [number, number, number, number]
  switch (tag) {
    case 'path':
      // Icons are joined into one path: each has to start at a place of its own, not beside the last one.
      return at.d!.replace(start, (_, place, next) => `M${place}${/[-\d.]/.test(next) ? 'l' : ''}${next}`)
    case 'line':
      return `M${at.x1} ${at.y1}L${at.x2} ${at.y2}`
    case 'polyline':
    case 'polygon':
      return `M${at.points}${tag === 'polygon' ? 'Z' : ''}`
    case 'circle':
    case 'ellipse': {
      const [rx, ry] = [Number(at.rx ?? at.r), Number(at.ry ?? at.r)]
      return `M${Number(at.cx) - rx} ${at.cy}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0`
    }
    case 'rect': {
      const r = Number(at.rx ?? at.ry ?? 0)
      const corner = (dx: number, dy: number) => (r ? `a${r} ${r} 0 0 1 ${dx} ${dy}` : '')
      return `M${x + r} ${y}h${width - 2 * r}${corner(r, r)}v${height - 2 * r}${corner(-r, r)}h${2 * r - width}${corner(-r, -r)}v${2 * r - height}${corner(r, -r)}Z`
    }
    default:
      throw new Error(`No outline for <${tag}>`)
  }
}

const {kinds} = (await import(join(folder, 'draw.ts'))) as {kinds: Record<string, unknown>}
const groups: Record<string, string> = {}
const used = new Set<string>()
const sources = [
  'brands',
  'catalogue',
  'draw',
  'drawing',
  'guess',
  'listed',
  'objects',
  'start',
  'Vector',
  'Vector.web',
  'vectorProps',
]
for (const file of readdirSync(folder).sort()) {
  const name = file.replace(/\.tsx?$/, '')
  if (name === file || sources.includes(name) || name.endsWith('.test')) continue
  const {pictures} = (await import(join(folder, file))) as {pictures: Record<string, unknown>}
  groups[name] = Object.keys(pictures).sort().join(' ')
  for (const entry of Object.values(pictures)) noteIcon(entry)
}
const {meanings} = (await import(join(folder, 'guess.ts'))) as {meanings: [RegExp, unknown][]}
for (const [, entry] of meanings) noteIcon(entry)
noteIcon('image')

function noteIcon(entry: unknown) {
  if (typeof entry !== 'string') return
  const [first, , third] = entry.split(' ')
  if (first === 'marker') used.add(third!)
  else if (!kinds[first!]) used.add(first!)
}

const icons = Object.fromEntries([...used].sort().map(name => [name, pathOf(name)]))
const text = `// Written by tools/pictures.mts.

/** The names of the pictures that each group holds. */
export const listed: Record<string, string> = ${JSON.stringify(groups)}

/** Paths of the open icon set Lucide; LICENSE.txt beside this file. */
export const icons: Record<string, string> = ${JSON.stringify(icons)}
`
const target = join(folder, 'listed.ts')
writeFileSync(target, await format(text, {...(await resolveConfig(target)), parser: 'typescript'}))
console.log(`${Object.keys(icons).length} icons, ${Object.values(groups).join(' ').split(' ').length} pictures`)
