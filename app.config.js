const {relative} = require('node:path')
const {AndroidConfig, withAndroidManifest, withMainActivity} = require('expo/config-plugins')
const {linkHosts, readSettings} = require('./tools/settings.mjs')

const settings = readSettings()

/** Replaces code that Expo generates. */
function replaceWritten(contents, written, ours) {
  if (contents.includes(ours)) return contents
  if (!contents.includes(written))
    throw new Error(`Expo generates another MainActivity now: see app.config.js\n${written}`)
  return contents.replace(written, ours)
}

const activityStart = `class MainActivity : ReactActivity() {
  override fun onCreate(savedInstanceState: Bundle?) {
`
/** When Android restores an app, it repeats the intent of its first start: a link or push notification that was opened before. */
const startWithNewIntentsOnly = `class MainActivity : ReactActivity() {
  override fun onNewIntent(newIntent: android.content.Intent) {
    // An app that is still starting reads it from here.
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
/** From Android 12 on, the system keeps the activity after the back button only if the app was opened from the home screen. */
const backKeepsActivity = `
      if (!moveTaskToBack(false)) super.invokeDefaultOnBackPressed()
`

const withOwnActivity = config =>
  withMainActivity(config, written => {
    const {modResults} = written
    modResults.contents = replaceWritten(modResults.contents, activityStart, startWithNewIntentsOnly)
    modResults.contents = replaceWritten(modResults.contents, backByVersion, backKeepsActivity)
    return written
  })

/** The activity handles these changes. Otherwise Android would restart it, and the user would lose what they have typed. */
const handledChanges = ['fontScale', 'density', 'locale', 'layoutDirection']

const withOwnManifest = config =>
  withAndroidManifest(config, written => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(written.modResults)
    // The app is only in Spanish, which is written from left to right, whatever the phone's language.
    application.$['android:supportsRtl'] = 'false'
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(written.modResults)
    const known = activity.$['android:configChanges'].split('|')
    activity.$['android:configChanges'] = [...new Set([...known, ...handledChanges])].join('|')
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
      // Without a key, an app that shows a map crashes on Android.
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
