// Lists the pictures of src/design/pictures: which group holds which name, and the paths of the icons that the
// groups use. Run it after adding a picture: npx tsx tools/pictures.mts
import {readdirSync, readFileSync, writeFileSync} from 'node:fs'
import {join} from 'node:path'
import {format, resolveConfig} from 'prettier'

const root = join(import.meta.dirname, '..')
const folder = join(root, 'src/design/pictures')
type Shape = [tag: string, attributes: Record<string, string>]
const nodes = JSON.parse(readFileSync(join(root, 'node_modules/lucide-static/icon-nodes.json'), 'utf8')) as Record<
  string,
  Shape[]
>

/** All shapes of an icon as one path. */
function pathOf(name: string) {
  const shapes = nodes[name]
  if (!shapes) throw new Error(`The icon set has no "${name}"`)
  return shapes.map(([tag, at]) => outline(tag, at)).join('')
}

function outline(tag: string, at: Record<string, string>): string {
  const [x, y, width, height] = [at.x, at.y, at.width, at.height].map(Number) as [number, number, number, number]
  switch (tag) {
    case 'path':
      return at.d!.replace(
        /^m\s*(-?[\d.]+[\s,]*-?[\d.]+)\s*(?=([-\d.])?)/,
        (_, start, next) => `M${start}${next ? 'l' : ''}`,
      )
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

const groups: Record<string, string> = {}
const used = new Set<string>()
const sources = ['catalogue', 'draw', 'drawing', 'guess', 'listed', 'objects', 'start', 'Vector', 'Vector.web']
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
  if (typeof entry === 'string' && !entry.startsWith('scene ')) used.add(entry.split(' ')[0]!)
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
