// Checks the imports of src. Each layer may only import the ones below it, and other features only the index.ts and routes.ts
// of a feature. Imports from another layer or feature begin with "@/", and those from the same one are relative.
import {readdirSync, readFileSync} from 'node:fs'
import {dirname, join, relative, sep} from 'node:path'
import {fileURLToPath} from 'node:url'

/**
 * Resolved from this script's location, so the check works from any working directory.
 */
const source = join(dirname(fileURLToPath(import.meta.url)), '..', 'src')

/** Highest first. */
const layers = ['shell', 'features', 'session', 'network', 'design', 'platform', 'values']

function files(folder) {
  return readdirSync(folder, {withFileTypes: true}).flatMap(entry => {
    const path = join(folder, entry.name)
    return entry.isDirectory() ? files(path) : /\.tsx?$/.test(entry.name) ? [path] : []
  })
}

/**
 * Returns at most one complaint for each import. The root is a parameter so that tests can use
 * invented paths.
 */
export function complaintsOf(file, text, root = source) {
  const [layer, feature] = relative(root, file).split(sep)
  // Matches static, dynamic and side-effect imports, but only paths that begin with "." or "@/",
  // so packages are ignored.
  const imports = text.matchAll(/(?:from\s+|import\s*\(\s*|^import\s+|declare module\s+)['"]((?:\.|@\/)[^'"]+)['"]/gm)
  return [...imports].flatMap(([statement, path]) => {
    if (statement.startsWith('declare')) return []
    const isAbsolute = path.startsWith('@/')
    // Both spellings become parts below src: "@/features/wallet/cards/api" gives features, wallet
    // and cards/api, and a relative path is first resolved from the file's folder.
    const target = isAbsolute ? path.slice(2).split('/') : relative(root, join(dirname(file), path)).split(sep)
    const [otherLayer, otherFeature, ...inside] = target
    if (!layers.includes(otherLayer) || !layers.includes(layer)) return []
    // A smaller index is a higher layer, so design (4) may import values (6) but not session (2).
    if (layers.indexOf(otherLayer) < layers.indexOf(layer)) return [`${layer} imports ${otherLayer}: "${path}"`]
    const isOutside = otherLayer !== layer || (layer === 'features' && otherFeature !== feature)
    // An import of the feature's folder leaves nothing inside, and means its index.ts.
    const isPublic = otherLayer !== 'features' || !inside.length || ['index', 'routes'].includes(inside.join('/'))
    if (isOutside && !isPublic) return [`Import from the index.ts of ${otherFeature}: "${path}"`]
    if (isOutside && !isAbsolute) return [`Write "@/${target.join('/')}" instead of "${path}"`]
    if (!isOutside && isAbsolute) return [`Use a relative path inside the same layer or feature: "${path}"`]
    return []
  })
}

// Only runs as a script: a test that imports complaintsOf must not scan src or exit.
if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const complaints = files(source).flatMap(file =>
    complaintsOf(file, readFileSync(file, 'utf8')).map(complaint => `${relative(process.cwd(), file)}: ${complaint}`),
  )
  for (const complaint of complaints) console.error(complaint)
  if (!complaints.length) console.log('Imports: each layer only imports the ones below it')
  process.exit(complaints.length ? 1 : 0)
}
