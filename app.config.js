const {readFileSync} = require('node:fs')
const {join} = require('node:path')
const {withMainActivity} = require('expo/config-plugins')

/** The same that the app itself reads. */
const settings = readFileSync(join(__dirname, '.env'), 'utf8')

/** The domains whose links open the app. */
function linkDomains() {
  return [...settings.matchAll(/^(?:APP|DYNAMIC)_LINK_DOMAIN=https:\/\/(\S+)/gm)].map(([, host]) => host)
}

/** What Firebase gives for its project; without it no push reaches an Android phone. */
const [, googleServicesFile] = /^GOOGLE_SERVICES_FILE=(.+)$/m.exec(settings) ?? []

const [, mapsKey] = /^GOOGLE_MAPS_API_TOKEN=(.*)$/m.exec(settings) ?? []

const activityStart = `class MainActivity : ReactActivity() {
  override fun onCreate(savedInstanceState: Bundle?) {
`
const activityWithNewIntents = `class MainActivity : ReactActivity() {
  override fun onNewIntent(newIntent: android.content.Intent) {
    // An app that is only starting finds it here.
    intent = newIntent
    super.onNewIntent(newIntent)
  }

  override fun onCreate(savedInstanceState: Bundle?) {
    val isFromHistory = intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || isFromHistory) intent = android.content.Intent()
`

/** Android takes an app up again with the link or push that it once began with, which has been followed long since. */
const withNewIntentsOnly = config =>
  withMainActivity(config, written => {
    const {contents} = written.modResults
    if (contents.includes(activityWithNewIntents)) return written
    if (!contents.includes(activityStart)) throw new Error('MainActivity begins differently: see app.config.js')
    written.modResults.contents = contents.replace(activityStart, activityWithNewIntents)
    return written
  })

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
    plugins: [...config.plugins, withNewIntentsOnly],
    ios: {...config.ios, associatedDomains: hosts.map(host => `applinks:${host}`)},
  }
}
