// Packs the settings into the app. They are lines of "name=value" in .env, or in the file that the environment variable
// SETTINGS names. Empty values come from backend/settings.json; a release only uses the values of its own file.
import {createPublicKey, generateKeyPairSync} from 'node:crypto'
import {existsSync, mkdirSync, readFileSync, writeFileSync} from 'node:fs'
import {dirname, join, resolve} from 'node:path'
import {fileURLToPath} from 'node:url'
import {faultsOf, unknownSettings} from './release.mjs'

const root = join(dirname(fileURLToPath(import.meta.url)), '..')
const generated = join(root, 'src', 'platform', 'settings.generated.ts')
const local = JSON.parse(readFileSync(join(root, 'backend', 'settings.json'), 'utf8'))

/** Parses settings without their quotes, comments and "export". Addresses to which the app appends a path lose a final "/". */
export function parseSettings(text) {
  const lines = text.split('\n').map(line => /^\s*(?:export\s+)?(\w+)\s*=\s*(.*?)\s*$/.exec(line))
  return Object.fromEntries(
    lines.filter(Boolean).map(([, name, given]) => {
      const [, , quoted] = /^(["'])(.*?)\1\s*(?:#.*)?$/.exec(given) ?? []
      const value = (quoted ?? given.replace(/(^|\s)#.*$/, '')).trim()
      return [name, /_(URL|DOMAIN)$/.test(name) ? value.replace(/\/+$/, '') : value]
    }),
  )
}

/** Returns the settings. Ends the build if some are unknown, or missing or wrong in a release. Only browsers need map tiles. */
export function readSettings({isForBrowsers = false} = {}) {
  const {SETTINGS} = process.env
  const file = SETTINGS || '.env'
  if (!existsSync(resolve(root, file))) stop(`There is no ${file} in ${root}`)
  const own = parseSettings(readFileSync(resolve(root, file), 'utf8'))
  // Gradle and Xcode run `export:embed` only in release builds.
  const isRelease = SETTINGS || process.argv.includes('export:embed')
  const faults = isRelease
    ? faultsOf(own, local, {find: name => resolve(root, name), isForBrowsers})
    : unknownSettings(own, local)
  if (faults.length) stop(`${file} can't be used${isRelease ? ' for a release' : ''}:\n- ${faults.join('\n- ')}`)
  if (isRelease) return own
  const given = Object.entries(own).filter(([, value]) => value)
  return {...local, ...Object.fromEntries(given)}
}

function stop(complaint) {
  console.error(complaint)
  process.exit(1)
}

/** Returns the hosts whose links open the app. */
export const linkHosts = ({APP_LINK_DOMAIN, DYNAMIC_LINK_DOMAIN}) =>
  [APP_LINK_DOMAIN, DYNAMIC_LINK_DOMAIN].map(domain => new URL(domain).host)

/** Returns the public key of a file with a public key, private key or certificate. Creates the local back end's keys on first use. */
function publicKey(file) {
  const path = resolve(root, file)
  if (!existsSync(path) && Object.values(local).includes(file)) {
    // The wallet's request header needs more room than 2048 bits leave.
    const pair = generateKeyPairSync('rsa', {
      modulusLength: 3072,
      publicKeyEncoding: {type: 'spki', format: 'pem'},
      privateKeyEncoding: {type: 'pkcs8', format: 'pem'},
    })
    mkdirSync(dirname(path), {recursive: true})
    writeFileSync(path.replace('.public.', '.private.'), pair.privateKey, {mode: 0o600})
    writeFileSync(path, pair.publicKey)
  }
  return createPublicKey(readFileSync(path)).export({type: 'spki', format: 'pem'})
}

/** Writes the settings, the public keys and the version into the app. They are public there. */
export function packSettings(options) {
  const settings = readSettings(options)
  // The app needs no paths of the machine that builds it.
  const names = Object.keys(local).filter(name => !name.endsWith('_FILE'))
  const packed = Object.fromEntries(names.map(name => [name, settings[name]]))
  const {version} = JSON.parse(readFileSync(join(root, 'app.json'), 'utf8')).expo
  const assets = {
    'lib/core/certificates/public_key_dravi.pem': publicKey(settings.REGISTRATION_KEY_FILE),
    'packages/dravi_billetera/lib/core/certificates/prod_public_certificate.pem': publicKey(settings.WALLET_KEY_FILE),
  }
  const text =
    '// Written by tools/settings.mjs.\n' +
    `export const appVersion = ${JSON.stringify(version)};\n` +
    `export const settings: Record<string, string> = ${JSON.stringify(packed, null, 2)};\n` +
    `export const textAssets: Record<string, string> = ${JSON.stringify(assets, null, 2)};\n`
  if (!existsSync(generated) || readFileSync(generated, 'utf8') !== text) writeFileSync(generated, text)
}

if (process.argv[1]?.endsWith('settings.mjs')) packSettings()
