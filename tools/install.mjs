// Installs what a fresh clone lacks: the packages of the lock file, and a browser for the journeys.
import {spawnSync} from 'node:child_process'
import {createHash} from 'node:crypto'
import {accessSync, constants, existsSync, readFileSync, writeFileSync} from 'node:fs'
import {delimiter, dirname, join} from 'node:path'
import {fileURLToPath} from 'node:url'

export const root = join(dirname(fileURLToPath(import.meta.url)), '..')

/** Environment for Expo: offline, without telemetry and questions, with a watching bundler, and without unused code in bundles. */
export const environment = {
  ...process.env,
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  EXPO_UNSTABLE_HEADLESS: '1',
  EXPO_UNSTABLE_METRO_OPTIMIZE_GRAPH: '1',
  EXPO_UNSTABLE_TREE_SHAKING: '1',
  EXPO_NO_DOTENV: '1',
}

export function run(command, args, options = {}) {
  const result = spawnSync(command, args, {cwd: root, stdio: 'inherit', env: environment, ...options})
  if (result.error) throw result.error
  return result.status ?? 1
}

/** `options` are those of `packSettings`. */
export async function install(options) {
  const lock = createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .digest('hex')
  const mark = join(root, 'node_modules', '.installed')
  if (!existsSync(mark) || readFileSync(mark, 'utf8') !== lock) {
    console.log('Installing packages …')
    const status = run('npm', ['ci', '--no-fund', '--no-audit', '--loglevel=error'])
    if (status) process.exit(status)
    writeFileSync(mark, lock)
  }
  const {packSettings} = await import('./settings.mjs')
  packSettings(options)
}

function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  for (const name of ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome'])
    for (const folder of (process.env.PATH ?? '').split(delimiter)) {
      const file = join(folder, name)
      try {
        accessSync(file, constants.X_OK)
        return file
      } catch {}
    }
}

/** Returns the path of Chromium, in which the journeys run. Installs it with apt if it is missing. */
export function installChromium() {
  if (findChromium()) return findChromium()
  if (process.getuid?.() === 0) {
    console.log('Installing Chromium …')
    const options = {stdio: ['ignore', 'ignore', 'inherit']}
    run('apt-get', ['update', '-qq'], options)
    run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', 'chromium'], options)
  }
  const found = findChromium()
  if (!found) throw new Error('No Chromium found: install it, or name it in the environment variable CHROMIUM')
  return found
}
