// Packs the settings and the public keys into the app. The private halves stay in .local, where the
// local back end reads them; both are made on the first run.
import {generateKeyPairSync} from 'node:crypto'
import {existsSync, mkdirSync, readFileSync, writeFileSync} from 'node:fs'
import {dirname, join} from 'node:path'
import {fileURLToPath} from 'node:url'

const root = join(dirname(fileURLToPath(import.meta.url)), '..')
const keys = join(root, '.local', 'keys')
const generated = join(root, 'src', 'platform', 'settings.generated.ts')

const certificates = {
  registration: 'lib/core/certificates/public_key_dravi.pem',
  wallet: 'packages/dravi_billetera/lib/core/certificates/prod_public_certificate.pem',
}

function publicKey(name) {
  const file = join(keys, `${name}.public.pem`)
  if (!existsSync(file)) {
    // The wallet's request header needs more room than 2048 bits leave.
    const pair = generateKeyPairSync('rsa', {
      modulusLength: 3072,
      publicKeyEncoding: {type: 'spki', format: 'pem'},
      privateKeyEncoding: {type: 'pkcs8', format: 'pem'},
    })
    mkdirSync(keys, {recursive: true})
    writeFileSync(join(keys, `${name}.private.pem`), pair.privateKey, {mode: 0o600})
    writeFileSync(file, pair.publicKey)
  }
  return readFileSync(file, 'utf8')
}

export function packSettings() {
  const assets = Object.fromEntries(Object.entries(certificates).map(([name, path]) => [path, publicKey(name)]))
  const {version} = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'))
  assets['.env'] = readFileSync(join(root, '.env'), 'utf8')
  const text =
    '// Written by tools/settings.mjs from .env and the keys in .local.\n' +
    `export const appVersion = ${JSON.stringify(version)};\n` +
    `export const textAssets: Record<string, string> = ${JSON.stringify(assets, null, 2)};\n`
  if (!existsSync(generated) || readFileSync(generated, 'utf8') !== text) writeFileSync(generated, text)
}
