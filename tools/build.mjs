// Creates the production bundles: `npm run build` all three, `npm run build web` one of them, and `npm run build phones`
// those for the journeys on phones.
import {rmSync} from 'node:fs'
import {join} from 'node:path'
import {brotliCompressSync, constants} from 'node:zlib'
import {scriptsUntil} from './browserPage.mjs'
import {environment, install, root, run} from './install.mjs'

/** KiB of compressed JavaScript that the browser may load until a screen can be used. */
const limits = {signIn: 185, home: 250}

/** Builds the app for browsers. Only releases go to `dist/web`. */
export async function buildForBrowsers(folder = join('dist', 'web')) {
  const {build} = await import('vite')
  const {output} = await build({root, logLevel: 'warn', build: {outDir: folder, emptyOutDir: true}})
  checkSize(output.filter(({type}) => type === 'chunk'))
}

function checkSize(chunks) {
  const sizeOf = file => {
    const {code} = chunks.find(({fileName}) => fileName === file)
    return brotliCompressSync(code, {params: {[constants.BROTLI_PARAM_QUALITY]: 9}}).length / 1024
  }
  const sizes = Object.keys(limits).map(screen => [
    screen,
    scriptsUntil(screen, chunks).reduce((sum, file) => sum + sizeOf(file), 0),
  ])
  for (const [screen, kib] of sizes)
    console.log(
      `${screen}: ${kib.toFixed(0)} KiB of compressed JavaScript until it can be used, limit ${limits[screen]}`,
    )
  if (sizes.some(([screen, kib]) => kib > limits[screen]))
    throw new Error('The first screens load too much JavaScript: load what they do not need with import()')
}

function buildForPhones(platform) {
  const folder = join(root, 'dist', platform)
  rmSync(folder, {recursive: true, force: true})
  const status = run('npx', ['expo', 'export', '--platform', platform, '--output-dir', folder], {
    env: {...environment, CI: '1'},
    stdio: ['ignore', 'ignore', 'inherit'],
  })
  if (status) throw new Error(`The ${platform} bundle failed`)
  console.log(`${platform}: bundled to ${folder}`)
}

/** Creates the phones' bundles for the journeys: Node can't run Hermes bytecode. */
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

if (process.argv[1]?.endsWith('build.mjs')) {
  const platforms = process.argv.slice(2).length ? process.argv.slice(2) : ['web', 'android', 'ios']
  await install({isForBrowsers: platforms.includes('web')})
  for (const platform of platforms) {
    if (platform === 'web') await buildForBrowsers()
    else if (platform === 'phones') buildForJourneys()
    else buildForPhones(platform)
  }
}
