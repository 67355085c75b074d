// What the phones' systems are told about the app, in the projects that the toolkit writes for Android and iOS: what it
// may ask for and in which words, which links open it, and which other apps it looks for. Whatever changes here changes
// what people are asked, or what stores and systems refuse.
import {deepStrictEqual} from 'node:assert'
import {cpSync, mkdirSync, readFileSync, rmSync} from 'node:fs'
import {join} from 'node:path'
import {environment, root, run} from './install.mjs'
import {linkHosts, readSettings} from './settings.mjs'

const hosts = linkHosts(readSettings()).sort()

const expected = {
  android: {
    asksFor: [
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
    // Libraries would bring these along. Without DETECT_SCREEN_CAPTURE the app does not start: it must not stand here.
    keepsOut: ['READ_EXTERNAL_STORAGE', 'READ_MEDIA_IMAGES', 'SYSTEM_ALERT_WINDOW', 'WRITE_EXTERNAL_STORAGE'],
    linkHosts: hosts,
    schemes: ['cabify', 'https', 'orvel', 'uber', 'waze'],
    // A phone in Arabic would mirror every page.
    mirrors: ['false'],
    // Whatever is missing here begins the app anew while somebody types.
    goesOnThrough: [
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
    // A page that back has ended would not hear of the next link.
    backKeepsThePage: true,
  },
  ios: {
    texts: {
      NSCameraUsageDescription: 'Orvel usa la cámara para escanear códigos QR.',
      NSContactsUsageDescription:
        'Orvel envía los nombres y números de tus contactos a tu billetera, para mostrarte a quiénes puedes enviar dinero.',
      NSFaceIDUsageDescription: 'Orvel usa Face ID para que entres sin escribir tu PIN.',
      NSLocationWhenInUseUsageDescription: 'Orvel usa tu ubicación para mostrarte las estaciones más cercanas.',
      // Nobody is asked, but the store refuses an app whose libraries could ask without a text.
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
    asksFor: all(manifest, /<uses-permission android:name="android\.permission\.(\w+)"\/>/g),
    keepsOut: all(manifest, /<uses-permission android:name="android\.permission\.(\w+)" tools:node="remove"\/>/g),
    linkHosts: all(manifest, /android:host="([^"]+)"/g),
    schemes: all(manifest, /android:scheme="([^"]+)"/g),
    mirrors: all(manifest, /android:supportsRtl="(\w+)"/g),
    goesOnThrough: changes.split('|').sort(),
    backKeepsThePage: /invokeDefaultOnBackPressed\(\) \{\s*if \(!moveTaskToBack\(false\)\)/.test(activity),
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

/** Throws where the written projects differ from the list. */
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
  if (status) throw new Error('The projects for phones could not be written')
  deepStrictEqual({android: readAndroid(folder), ios: readIos(folder)}, expected)
  console.log('Projects for phones: as listed')
}
