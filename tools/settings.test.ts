/*
 * Checks how lines of settings are parsed, which settings a release is refused for, and that a
 * release only asks its own addresses. The record `release` is built once, as the tests load, from
 * the names in .env, and the key files it names are written at the same time. Cases spread it into
 * a changed copy, so they don't affect each other. The last test puts the same record in place of
 * the generated settings before it imports the app's modules.
 */
import {readFileSync, writeFileSync} from 'node:fs'
import {generateKeyPairSync} from 'node:crypto'
import {tmpdir} from 'node:os'
import {join} from 'node:path'
import {expect, test, vi} from 'vitest'
import local from '../backend/settings.json'
import {faultsOf} from './release.mjs'
import {parseSettings} from './settings.mjs'

// A `#` begins a comment only outside quotes and after a space or at the start of the value, so
// `or#vel` stays whole. An empty value gives '', while a line that is itself a comment gives no
// key at all. Of two lines with one name, the later wins.
test.each([
  ['PROJECT_ID=orvel', 'orvel'],
  ['  export PROJECT_ID = orvel \r', 'orvel'],
  [`PROJECT_ID="or'vel # 1"  # the new one`, `or'vel # 1`],
  ["PROJECT_ID=' orvel '", 'orvel'],
  ['PROJECT_ID=or#vel # the new one', 'or#vel'],
  ['PROJECT_ID= # none yet', ''],
  ['# PROJECT_ID=orvel', undefined],
  ['PROJECT_ID=one\nPROJECT_ID=two', 'two'],
])('the settings line %j has the value %j', (text, value) => {
  expect(parseSettings(text).PROJECT_ID).toBe(value)
})

test('addresses and domains lose a final slash, and pages keep it', () => {
  expect(parseSettings('A_URL="https://a.cl/v1/"\nA_DOMAIN=https://a.cl/\nA_PAGE=https://a.cl/terminos/')).toEqual({
    A_URL: 'https://a.cl/v1',
    A_DOMAIN: 'https://a.cl',
    A_PAGE: 'https://a.cl/terminos/',
  })
})

test('the app contains no paths of the build machine', async () => {
  // The actual module is read even if a mock stands in for it. The check for a known name keeps an
  // empty object from passing the next one.
  const {settings} = await vi.importActual<{settings: object}>('@/platform/settings.generated')
  expect(Object.keys(settings)).toContain('REGISTRATION_APP_KEY')
  expect(Object.keys(settings).filter(name => name.endsWith('_FILE'))).toEqual([])
})

/**
 * The size is part of the file name, so keys of different sizes don't overwrite each other.
 */
function writeKey(modulusLength: number) {
  const file = join(tmpdir(), `orvel-${modulusLength}.pem`)
  const {publicKey} = generateKeyPairSync('rsa', {modulusLength})
  writeFileSync(file, publicKey.export({type: 'spki', format: 'pem'}))
  return file
}

/**
 * Values for names that `madeUp` can't serve, because their form is stricter or they may be empty.
 * The PIN may equal the local one, as `faultsOf` lets it be shared. The wallet's key has 3072 bits
 * because 2048 are too few for it.
 */
const known: Record<string, string> = {
  BACKEND_URL: '',
  LIVE_URL: 'wss://live.example/v1',
  MAP_TILES_URL: 'https://tiles.example/{z}/{x}/{y}.png?key=1',
  REGISTRATION_KEY_FILE: writeKey(2048),
  WALLET_KEY_FILE: writeKey(3072),
  GOOGLE_SERVICES_FILE: '',
  REGISTRATION_APP_KEY: 'a'.repeat(40),
  LIVE_SOCKET_TOKEN: 'b'.repeat(40),
  STORAGE_SALT: 'c'.repeat(10),
  WALLET_DEFAULT_PIN: local.WALLET_DEFAULT_PIN,
  SUPPORT_PHONE_DIALLED: '+56800111222',
  SUPPORT_WHATSAPP: '56911112222',
  COURIER_WHATSAPP: '56911113333',
  COMPLIANCE_MAIL: 'a@b.cl',
}
const madeUp = (name: string) =>
  /_(URL|DOMAIN|PAGE|SHEET)$/.test(name) ? `https://${name.toLowerCase().replaceAll('_', '-')}.example` : `my ${name}`

/** A valid release: every name of .env, with a value that differs from the local back end's. */
const release = Object.fromEntries(
  Object.keys(parseSettings(readFileSync('.env', 'utf8'))).map(name => [name, known[name] ?? madeUp(name)]),
)

const find = (file: string) => file

// Each case lists the changes and the names that have to be reported. The first shows that the
// unchanged record passes, without which the others would prove little. `BACKEND_URL` is refused
// with any value, and the registration key of 2048 bits is too short for the wallet.
test.each([
  [{}, []],
  [{MAP_TILES_URL: '', HELP_FONT_SHEET: '', STORE_FIREWALL_COOKIE: ''}, ['MAP_TILES_URL']],
  [{PEOPLE_URL: '', REGISTRATION_KEY_FILE: ''}, ['PEOPLE_URL', 'REGISTRATION_KEY_FILE']],
  [{ORVEL_UPLOAD_STORE_PASSWORD: 'secret', PEOPLE_ADDRESS: ''}, ['ORVEL_UPLOAD_STORE_PASSWORD', 'PEOPLE_ADDRESS']],
  [{PROJECT_ID: local.PROJECT_ID, LIVE_SOCKET_TOKEN: local.LIVE_SOCKET_TOKEN}, ['PROJECT_ID', 'LIVE_SOCKET_TOKEN']],
  [{BACKEND_URL: 'https://orvel.example', SITES_URL: 'https://localhost:8080'}, ['SITES_URL', 'BACKEND_URL']],
  [
    {PEOPLE_URL: 'http://people.example', EV_URL: 'ev.example', LIVE_URL: 'https://live.example'},
    ['PEOPLE_URL', 'EV_URL', 'LIVE_URL'],
  ],
  [{APP_LINK_DOMAIN: 'https://app.example/x', WALLET_DEFAULT_PIN: '1234'}, ['APP_LINK_DOMAIN', 'WALLET_DEFAULT_PIN']],
  [
    {WALLET_KEY_FILE: known.REGISTRATION_KEY_FILE, REGISTRATION_KEY_FILE: 'no.pem'},
    ['REGISTRATION_KEY_FILE', 'WALLET_KEY_FILE'],
  ],
])('a release with %j fails because of %j', (changed, names) => {
  const faults = faultsOf({...release, ...changed}, local, {find, isForBrowsers: true})
  // A complaint begins with the name of its setting. Sets make order irrelevant.
  expect(new Set(faults.map(fault => fault.split(' ')[0]))).toEqual(new Set(names))
})

test('a release only sends requests to the addresses of its settings', async () => {
  // `doMock` only affects later imports, so the app's modules are imported inside the test, after
  // this.
  vi.doMock('@/platform/settings.generated', () => ({settings: release, textAssets: {}, appVersion: '1.0.0'}))
  vi.doUnmock('@/platform/services/sinks')
  const asked: string[] = []
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(new URL(url).origin)
    throw new TypeError('Failed to fetch')
  })
  // A plain function, because an arrow function can't be called with `new`.
  vi.stubGlobal('WebSocket', function (url: string) {
    asked.push(url)
  })
  const {AppConfig} = await import('@/network/endpoints')
  const {moduleEndpoints} = await import('@/network/moduleEndpoints')
  const {courierPages} = await import('@/features/courier/courierPages')
  const {remoteConfig} = await import('@/platform/services/remoteConfig')
  const {sendToSink} = await import('@/platform/services/sinks')
  const {suggestPlaces} = await import('@/platform/mapPlaces')

  // Finds quoted strings that begin with a scheme or a slash. A bare path such as `"/v1` matches
  // too, and fails below because no address of the release begins it.
  const addresses = JSON.stringify([{...AppConfig}, moduleEndpoints(), courierPages]).match(/"(\w+:\/)?\/[^"]*/g)!
  const own = Object.values(release).filter(value => value.includes('//'))
  expect(addresses.filter(address => !own.some(start => address.startsWith(`"${start}`)))).toEqual([])

  remoteConfig.onUpdated(() => {})
  await sendToSink('firebase', {})
  // The stubbed `fetch` rejects each request, and `allSettled` keeps that from failing the test.
  await Promise.allSettled([remoteConfig.fetchAndActivate(), suggestPlaces('Alameda')])
  // Only origins were recorded, which equal these made-up addresses because they have no path.
  expect(asked.sort()).toEqual([release.INSTALLATIONS_URL, release.MAP_PLACES_URL])
})
