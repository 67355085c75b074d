// Checks the settings of a release.
import {createPublicKey} from 'node:crypto'
import {existsSync, readFileSync} from 'node:fs'

/** Settings that a release may leave empty. */
const optional = [
  'BACKEND_URL',
  'AMPLITUD_API_TOKEN',
  'AMPLITUD_INSTANCE_NAME',
  'ANALYTICS_URL',
  'GOOGLE_SERVICES_FILE',
  'HELP_FONT_SHEET',
  'MAP_TILES_CREDIT',
  'MESSAGES_URL',
  'STORE_FIREWALL_COOKIE',
]

/** Settings whose value may be the same in a release and for the local back end. */
const shared = ['WALLET_DEFAULT_PIN', 'AMPLITUD_INSTANCE_NAME']

const address = 'an address that begins with https://'
const hexadecimal = count => [new RegExp(`^[\\da-f]{${count}}$`, 'i'), `${count} hexadecimal digits`]

/** The form of a value, by the end of its name. The first match counts. */
const forms = Object.entries({
  LIVE_URL: [/^wss:\/\/[^\s/?#]+[^\s?#]*$/, 'an address that begins with wss://'],
  TILES_URL: [/^https:\/\/\S+\{z\}\S+$/, `${address} and contains {z}, {x} and {y}`],
  _URL: [/^https:\/\/[^\s/?#]+[^\s?#]*$/, address],
  _PAGE: [/^https:\/\/\S+$/, address],
  _SHEET: [/^https:\/\/\S+$/, address],
  _DOMAIN: [/^https:\/\/[^\s/?#]+$/, 'https:// and a host'],
  _WHATSAPP: [/^\d{8,15}$/, 'digits only, beginning with those of the country'],
  _DIALLED: [/^\+?\d+$/, 'digits only, but for a "+" at their beginning'],
  _MAIL: [/^[^\s@]+@[^\s@]+$/, 'an e-mail address'],
  APP_KEY: hexadecimal(40),
  SOCKET_TOKEN: hexadecimal(40),
  STORAGE_SALT: hexadecimal(10),
  DEFAULT_PIN: [/^\d{6}$/, 'six digits'],
})

/**
 * Returns a line for each setting that is missing, unknown, malformed or still that of the local back end. `find` returns
 * the path of a named file.
 */
export function faultsOf(settings, local, {find, isForBrowsers}) {
  // Phones use the map of their system.
  const isOptional = name => optional.includes(name) || (name === 'MAP_TILES_URL' && !isForBrowsers)
  const missing = Object.keys(local).filter(name => !settings[name] && !isOptional(name))
  const faults = Object.entries(settings).flatMap(([name, value]) => {
    const fault = value && name in local && faultOf(name, value)
    return fault ? [`${name} ${fault}`] : []
  })
  return [...missing.map(name => `${name} is missing`), ...unknownSettings(settings, local), ...faults]

  function faultOf(name, value) {
    const isLocal = value === local[name] && !shared.includes(name)
    if (isLocal || name === 'BACKEND_URL' || /^\w+:\/\/(localhost|127\.|\[::1\])/.test(value))
      return 'still leads to the local back end'
    if (name.endsWith('_FILE')) return faultOfFile(name, find(value))
    const [form, words] = forms.find(([end]) => name.endsWith(end))?.[1] ?? [/^/]
    return form.test(value) ? undefined : `has to be ${words}`
  }
}

/** A name that the app does not know is a typing error, or a password that must not be published with the app. */
export const unknownSettings = (settings, local) =>
  Object.keys(settings)
    .filter(name => !(name in local))
    .map(name => `${name} is not among the settings of the app, which backend/settings.json lists`)

function faultOfFile(name, path) {
  if (!existsSync(path)) return `names a file that is not there: ${path}`
  if (!name.endsWith('_KEY_FILE')) return undefined
  // The header of a wallet request needs a key of more than 2048 bits.
  const least = name === 'WALLET_KEY_FILE' ? 2104 : 2048
  try {
    const {asymmetricKeyType: type, asymmetricKeyDetails: details} = createPublicKey(readFileSync(path))
    if (type === 'rsa' && details.modulusLength >= least) return undefined
  } catch {}
  return `has to name an RSA key of ${least} bits or more, as PEM`
}
