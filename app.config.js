const {withMainActivity} = require('expo/config-plugins')
const {linkHosts, readSettings} = require('./tools/settings.mjs')

const settings = readSettings()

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
  const hosts = linkHosts(settings)
  const intent = {
    action: 'VIEW',
    autoVerify: true,
    data: hosts.map(host => ({scheme: 'https', host})),
    category: ['BROWSABLE', 'DEFAULT'],
  }
  return {
    ...config,
    android: {
      ...config.android,
      intentFilters: [intent],
      // Without a key, Android ends an app that shows a map.
      config: {googleMaps: {apiKey: settings.GOOGLE_MAPS_API_TOKEN}},
      googleServicesFile: settings.GOOGLE_SERVICES_FILE || undefined,
    },
    plugins: [...config.plugins, withNewIntentsOnly],
    ios: {...config.ios, associatedDomains: hosts.map(host => `applinks:${host}`)},
  }
}
