// Checks the Android and iOS projects that Expo generates: permissions and their texts, the links that open the app, and the
// other apps that it looks for. A change here changes what users are asked, or what app stores and systems refuse.
import {deepStrictEqual} from 'node:assert'
import {cpSync, mkdirSync, readFileSync, rmSync} from 'node:fs'
import {join} from 'node:path'
import {environment, root, run} from './install.mjs'
import {linkHosts, readSettings} from './settings.mjs'

const hosts = linkHosts(readSettings()).sort()

const expected = {
  android: {
    permissions: [
      'ACCESS_COARSE_LOCATION',
      'ACCESS_FINE_LOCATION',
      'CAMERA',
      'INTERNET',
      'READ_CONTACTS',
      'USE_BIOMETRIC',
      'USE_FINGERPRINT',
      'VIBRATE',
      'WRITE_CONTACTS',
    ],
    // Libraries would add these. DETECT_SCREEN_CAPTURE must not be removed: without it the app does not start.
    removedPermissions: ['READ_EXTERNAL_STORAGE', 'READ_MEDIA_IMAGES', 'SYSTEM_ALERT_WINDOW', 'WRITE_EXTERNAL_STORAGE'],
    linkHosts: hosts,
    schemes: ['cabify', 'https', 'orvel', 'uber', 'waze'],
    // With "true", a phone in Arabic would mirror every page.
    mirrors: ['false'],
    // A change that is missing here restarts the activity, and the user loses what they have typed.
    handledChanges: [
      'assetsPaths',
      'density',
      'fontScale',
      'keyboard',
      'keyboardHidden',
      'layoutDirection',
      'locale',
      'orientation',
      'screenLayout',
      'screenSize',
      'smallestScreenSize',
      'uiMode',
    ],
    // An activity that the back button has ended would not receive the next link.
    backKeepsActivity: true,
  },
  ios: {
    texts: {
      NSCameraUsageDescription: 'Orvel usa la cámara para escanear códigos QR.',
      NSContactsUsageDescription:
        'Orvel envía los nombres y números de tus contactos a tu billetera, para mostrarte a quiénes puedes enviar dinero.',
      NSFaceIDUsageDescription: 'Orvel usa Face ID para que entres sin escribir tu PIN.',
      NSLocationWhenInUseUsageDescription: 'Orvel usa tu ubicación para mostrarte las estaciones más cercanas.',
      // The app never asks for this, but the App Store requires the text because a library could.
      NSMotionUsageDescription: 'Orvel no lee tus movimientos: solo busca tu ubicación.',
    },
    language: ['es'],
    // Without scenes, iOS 27 ends the app as soon as it is opened.
    scenes: ['EXExpoAppSceneDelegate'],
    queries: ['cabify', 'uber', 'waze'],
    schemes: ['cl.orvel.app', 'orvel'],
    linkDomains: hosts.map(host => `applinks:${host}`),
  },
}

const all = (text, pattern) =>
  [...new Set([...text.matchAll(pattern)].map(([, found]) => found))].sort((one, other) => (one < other ? -1 : 1))

function readAndroid(folder) {
  const main = join(folder, 'android/app/src/main')
  const manifest = readFileSync(join(main, 'AndroidManifest.xml'), 'utf8')
  const activity = readFileSync(join(main, 'java/cl/orvel/app/MainActivity.kt'), 'utf8')
  const [changes = ''] = all(manifest, /android:configChanges="([^"]+)"/g)
  return {
    permissions: all(manifest, /<uses-permission android:name="android\.permission\.(\w+)"\/>/g),
    removedPermissions: all(
      manifest,
      /<uses-permission android:name="android\.permission\.(\w+)" tools:node="remove"\/>/g,
    ),
    linkHosts: all(manifest, /android:host="([^"]+)"/g),
    schemes: all(manifest, /android:scheme="([^"]+)"/g),
    mirrors: all(manifest, /android:supportsRtl="(\w+)"/g),
    handledChanges: changes.split('|').sort(),
    backKeepsActivity: /invokeDefaultOnBackPressed\(\) \{\s*if \(!moveTaskToBack\(false\)\)/.test(activity),
  }
}

function readIos(folder) {
  const plist = readFileSync(join(folder, 'ios/Orvel/Info.plist'), 'utf8')
  const entitlements = readFileSync(join(folder, 'ios/Orvel/Orvel.entitlements'), 'utf8')
  const list = key => {
    const [, items = ''] = new RegExp(`<key>${key}</key>\\s*<array>([^]*?)</array>`).exec(plist) ?? []
    return all(items, /<string>([^<]*)<\/string>/g)
  }
  const texts = [...plist.matchAll(/<key>(NS\w+UsageDescription)<\/key>\s*<string>([^<]*)<\/string>/g)]
  return {
    texts: Object.fromEntries(texts.map(([, key, text]) => [key, text])),
    language: list('CFBundleLocalizations'),
    scenes: all(plist, /<key>UISceneDelegateClassName<\/key>\s*<string>(\w+)<\/string>/g),
    queries: list('LSApplicationQueriesSchemes'),
    schemes: list('CFBundleURLSchemes'),
    linkDomains: all(entitlements, /<string>(applinks:[^<]*)<\/string>/g),
  }
}

/** Generates the projects and throws if they differ from `expected`. */
export function checkPhoneProjects() {
  const folder = join(root, 'dist', 'projects')
  rmSync(folder, {recursive: true, force: true})
  mkdirSync(folder, {recursive: true})
  const files = [
    'app.json',
    'app.config.js',
    'package.json',
    '.env',
    'assets',
    'index.ts',
    'tools',
    'backend/settings.json',
  ]
  for (const file of files) cpSync(join(root, file), join(folder, file), {recursive: true})
  const status = run(join(root, 'node_modules', '.bin', 'expo'), ['prebuild', '--no-install'], {
    cwd: folder,
    env: {...environment, CI: '1'},
    stdio: ['ignore', 'ignore', 'inherit'],
  })
  if (status) throw new Error('The projects for phones could not be generated')
  deepStrictEqual({android: readAndroid(folder), ios: readIos(folder)}, expected)
  console.log('Projects for phones: as expected')
}
