// Imports run downwards from room to room, and a feature is entered through its index.ts or its routes only.
// What lies in another room or feature is named from src, as in "@/network/http"; neighbours are named from where one is.
import {readdirSync, readFileSync} from 'node:fs'
import {dirname, join, relative, sep} from 'node:path'
import {fileURLToPath} from 'node:url'

const source = join(dirname(fileURLToPath(import.meta.url)), '..', 'src')

/** Highest first; each room may import the ones behind it. */
const rooms = ['shell', 'features', 'session', 'network', 'design', 'platform', 'values']

function files(folder) {
  return readdirSync(folder, {withFileTypes: true}).flatMap(entry => {
    const path = join(folder, entry.name)
    return entry.isDirectory() ? files(path) : /\.tsx?$/.test(entry.name) ? [path] : []
  })
}

export function complaintsOf(file, text, root = source) {
  const [room, feature] = relative(root, file).split(sep)
  const imports = text.matchAll(/(?:from\s+|import\s*\(\s*|^import\s+|declare module\s+)['"]((?:\.|@\/)[^'"]+)['"]/gm)
  return [...imports].flatMap(([statement, path]) => {
    if (statement.startsWith('declare')) return []
    const isNamedFromSource = path.startsWith('@/')
    const target = isNamedFromSource ? path.slice(2).split('/') : relative(root, join(dirname(file), path)).split(sep)
    const [otherRoom, otherFeature, ...inside] = target
    if (!rooms.includes(otherRoom) || !rooms.includes(room)) return []
    if (rooms.indexOf(otherRoom) < rooms.indexOf(room)) return [`${room} imports ${otherRoom}: "${path}"`]
    const isForeign = otherRoom !== room || (room === 'features' && otherFeature !== feature)
    const isDoor = otherRoom !== 'features' || !inside.length || ['index', 'routes'].includes(inside.join('/'))
    if (isForeign && !isDoor) return [`${otherFeature} is entered beside its index.ts: "${path}"`]
    if (isForeign && !isNamedFromSource) return [`"${path}" is "@/${target.join('/')}"`]
    if (!isForeign && isNamedFromSource) return [`"${path}" is a neighbour, named from where one is`]
    return []
  })
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const complaints = files(source).flatMap(file =>
    complaintsOf(file, readFileSync(file, 'utf8')).map(complaint => `${relative(process.cwd(), file)}: ${complaint}`),
  )
  for (const complaint of complaints) console.error(complaint)
  if (!complaints.length) console.log('Imports: every room stands on the ones below it')
  process.exit(complaints.length ? 1 : 0)
}
