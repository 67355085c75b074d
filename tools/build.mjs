// Production bundles: `npm run build` makes all three, `npm run build web` one of them, `npm run build phones` what the
// journeys on phones need.
import {existsSync, readdirSync, readFileSync, rmSync, writeFileSync} from 'node:fs'
import {join} from 'node:path'
import {brotliCompressSync, constants} from 'node:zlib'
import {environment, install, root, run} from './install.mjs'
import {splitShared} from './split.mjs'

/** Compressed JavaScript that the browser loads before the first screen, in KiB. */
const limit = 300
const goal = 215

export function build(platform) {
  const folder = join(root, 'dist', platform)
  const earlier = platform === 'web' ? takeScripts(folder) : []
  rmSync(folder, {recursive: true, force: true})
  const status = run('npx', ['expo', 'export', '--platform', platform, '--output-dir', folder], {
    env: {...environment, CI: '1'},
    stdio: ['ignore', 'ignore', 'inherit'],
  })
  if (status) throw new Error(`The ${platform} bundle failed`)
  if (platform === 'web') {
    splitShared(folder)
    addEarlierBuilds(folder, earlier)
  }
  return folder
}

const scriptsAt = '_expo/static/js/web'
const listOfBuilds = 'builds.json'
/** So many builds before the present one stay complete: tabs that were open go on with the scripts that they began with. */
const earlierBuilds = 2

/** The scripts of the last builds, newest first: [name, content] each. */
function takeScripts(folder) {
  const list = join(folder, listOfBuilds)
  if (!existsSync(list)) return []
  const builds = JSON.parse(readFileSync(list, 'utf8')).slice(0, earlierBuilds)
  return builds.map(names => names.map(name => [name, readFileSync(join(folder, scriptsAt, name))]))
}

function addEarlierBuilds(folder, earlier) {
  const builds = [readdirSync(join(folder, scriptsAt)), ...earlier.map(scripts => scripts.map(([name]) => name))]
  writeFileSync(join(folder, listOfBuilds), JSON.stringify(builds))
  for (const [name, content] of earlier.flat()) writeFileSync(join(folder, scriptsAt, name), content)
}

/** The phones' bundles for the journeys, which Node can read. */
export function buildForJourneys() {
  const folder = join(root, 'dist', 'phones')
  rmSync(folder, {recursive: true, force: true})
  const platforms = ['--platform', 'android', '--platform', 'ios']
  const readable = ['--no-bytecode', '--no-minify']
  const status = run('npx', ['expo', 'export', ...platforms, ...readable, '--output-dir', folder], {
    env: {...environment, CI: '1'},
    stdio: ['ignore', 'ignore', 'inherit'],
  })
  if (status) throw new Error('The bundles for phones failed')
}

/** The scripts that index.html names, and those that they load at once. */
function firstScreenScripts(folder) {
  const html = readFileSync(join(folder, 'index.html'), 'utf8')
  return [...html.matchAll(/<script[^>]+src="([^"]+)"/g)].map(match => join(folder, match[1]))
}

export function checkSize(folder) {
  const kib = firstScreenScripts(folder)
    .map(file => brotliCompressSync(readFileSync(file), {params: {[constants.BROTLI_PARAM_QUALITY]: 9}}).length / 1024)
    .reduce((sum, size) => sum + size, 0)
  const verdict =
    kib > limit ? `above the limit of ${limit} KiB` : kib > goal ? `above the goal of ${goal} KiB` : 'good'
  console.log(`JavaScript before the first screen: ${kib.toFixed(0)} KiB compressed, ${verdict}`)
  if (kib > limit) throw new Error('The first screen has grown too heavy: load what it does not need with import()')
}

if (process.argv[1]?.endsWith('build.mjs')) {
  await install()
  const platforms = process.argv.slice(2).length ? process.argv.slice(2) : ['web', 'android', 'ios']
  for (const platform of platforms) {
    if (platform === 'phones') {
      buildForJourneys()
      continue
    }
    const folder = build(platform)
    if (platform === 'web') checkSize(folder)
    else console.log(`${platform}: bundled to ${folder}`)
  }
}
