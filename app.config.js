const {relative} = require('node:path')
const {AndroidConfig, withAndroidManifest, withMainActivity} = require('expo/config-plugins')
const {linkHosts, readSettings} = require('./tools/settings.mjs')

const settings = readSettings()

/** Puts something else in the place of what the toolkit writes. */
function replaceWritten(contents, written, ours) {
  if (contents.includes(ours)) return contents
  if (!contents.includes(written)) throw new Error(`MainActivity is written differently: see app.config.js\n${written}`)
  return contents.replace(written, ours)
}

const activityStart = `class MainActivity : ReactActivity() {
  override fun onCreate(savedInstanceState: Bundle?) {
`
/** Android takes an app up again with the link or push that it once began with, which has been followed long since. */
const startWithNewIntentsOnly = `class MainActivity : ReactActivity() {
  override fun onNewIntent(newIntent: android.content.Intent) {
    // An app that is only starting finds it here.
    intent = newIntent
    super.onNewIntent(newIntent)
  }

  override fun onCreate(savedInstanceState: Bundle?) {
    val isFromHistory = intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || isFromHistory) intent = android.content.Intent()
`

const backByVersion = `
      if (Build.VERSION.SDK_INT <= Build.VERSION_CODES.R) {
          if (!moveTaskToBack(false)) {
              // For non-root activities, use the default implementation to finish them.
              super.invokeDefaultOnBackPressed()
          }
          return
      }

      // Use the default back button implementation on Android S
      // because it's doing more than [Activity.moveTaskToBack] in fact.
      super.invokeDefaultOnBackPressed()
`
/** From Android 12 on the system keeps an app that is left with back only if it was opened from the home screen. */
const backKeepsThePage = `
      if (!moveTaskToBack(false)) super.invokeDefaultOnBackPressed()
`

const withOwnActivity = config =>
  withMainActivity(config, written => {
    const {modResults} = written
    modResults.contents = replaceWritten(modResults.contents, activityStart, startWithNewIntentsOnly)
    modResults.contents = replaceWritten(modResults.contents, backByVersion, backKeepsThePage)
    return written
  })

/** The page goes on through these: Android would end it and begin another, and what was typed would be gone. */
const changesOnTheWay = ['fontScale', 'density', 'locale', 'layoutDirection']

const withOwnManifest = config =>
  withAndroidManifest(config, written => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(written.modResults)
    // The app knows one language, which is written from left to right, whatever the phone's is.
    application.$['android:supportsRtl'] = 'false'
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(written.modResults)
    const known = activity.$['android:configChanges'].split('|')
    activity.$['android:configChanges'] = [...new Set([...known, ...changesOnTheWay])].join('|')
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
      // Android apps contain this path: an absolute one would name folders of the machine that built them.
      googleServicesFile: settings.GOOGLE_SERVICES_FILE
        ? relative(__dirname, settings.GOOGLE_SERVICES_FILE)
        : undefined,
    },
    plugins: [...config.plugins, withOwnActivity, withOwnManifest],
    ios: {...config.ios, associatedDomains: hosts.map(host => `applinks:${host}`)},
  }
}
