const {readFileSync} = require('node:fs')
const {join} = require('node:path')

/** The domains whose links open the app: the same settings that the app itself reads. */
function linkDomains() {
  const settings = readFileSync(join(__dirname, '.env'), 'utf8')
  return [...settings.matchAll(/^(?:APP|DYNAMIC)_LINK_DOMAIN=https:\/\/(\S+)/gm)].map(([, host]) => host)
}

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
    android: {...config.android, intentFilters: [intent]},
    ios: {...config.ios, associatedDomains: hosts.map(host => `applinks:${host}`)},
  }
}
