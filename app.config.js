const {readFileSync} = require('node:fs')
const {join} = require('node:path')

/** The same that the app itself reads. */
const settings = readFileSync(join(__dirname, '.env'), 'utf8')

/** The domains whose links open the app. */
function linkDomains() {
  return [...settings.matchAll(/^(?:APP|DYNAMIC)_LINK_DOMAIN=https:\/\/(\S+)/gm)].map(([, host]) => host)
}

/** What Firebase gives for its project; without it no push reaches an Android phone. */
const [, googleServicesFile] = /^GOOGLE_SERVICES_FILE=(.+)$/m.exec(settings) ?? []

const [, mapsKey] = /^GOOGLE_MAPS_API_TOKEN=(.*)$/m.exec(settings) ?? []

module.exports = ({config}) => {
  const hosts = linkDomains()
  const intent = {
    action: 'VIEW',
    autoVerify: true,
    data: hosts.map(host => ({scheme: 'https', host})),
    category: ['BROWSABLE', 'DEFAULT'],
  }
  return {
    ...config,
    // Without a key, Android ends an app that shows a map.
    android: {...config.android, intentFilters: [intent], config: {googleMaps: {apiKey: mapsKey}}, googleServicesFile},
    ios: {...config.ios, associatedDomains: hosts.map(host => `applinks:${host}`)},
  }
}
