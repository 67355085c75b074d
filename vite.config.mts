import {fileURLToPath} from 'node:url'
import {defineConfig, type Plugin} from 'vite'
import types from './tsconfig.json' with {type: 'json'}
import {finishPage} from './tools/browserPage.mjs'
import {packSettings} from './tools/settings.mjs'

export const at = (file: string) => fileURLToPath(new URL(file, import.meta.url))
const ownFolders = Object.entries(types.compilerOptions.paths).map(([name, [folder = '']]) => ({
  find: name.replace('/*', ''),
  replacement: at(folder.replace('/*', '')),
}))

/** Module resolution for the browser's build and the unit tests. */
export const resolve = {
  extensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
  mainFields: ['browser', 'module', 'main'],
  alias: [
    ...ownFolders,
    // expo-sqlite does not export SQLite.
    {find: /^wa-sqlite\//, replacement: at('./node_modules/expo-sqlite/web/wa-sqlite/')},
    {find: /^react-native$/, replacement: 'react-native-web'},
    {find: /^react-native\/Libraries\/.*/, replacement: at('./test/rnInternal.js')},
  ],
}
/** Module resolution for libraries that are bundled in advance, for the development server and the tests. */
export const librariesOptions = {shimMissingExports: true, resolve: {extensions: resolve.extensions}}
export const expoOs = {'process.env.EXPO_OS': '"web"'}

const styleSheet = at('./src/platform/pages/styleSheet.web.ts')
const importFetched = at('./src/platform/pages/importFetched.web.ts')

const ownStyleSheet: Plugin = {
  name: 'own-style-sheet',
  enforce: 'pre',
  resolveId: {
    filter: {id: /^\.\.?\/(StyleSheet\/)?dom$/},
    handler: (_name, asker) => (asker?.includes('react-native-web/dist/exports') ? styleSheet : undefined),
  },
}

/** Replaces Vite's wrapper of `import()`, after which a failed import can't be repeated. */
const ownImports: Plugin = {
  name: 'own-imports',
  apply: 'build',
  enforce: 'pre',
  load: {
    filter: {id: /vite\/preload-helper\.js$/},
    handler: () => `export {importFetched as __vitePreload} from ${JSON.stringify(importFetched)}`,
  },
}

/** Fails the build when the plugins above found nothing to replace, for example after an upgrade of a library. */
const demandReplacements: Plugin = {
  name: 'demand-replacements',
  apply: 'build',
  buildEnd(error) {
    const files = [...this.getModuleIds()]
    const unused = [styleSheet, importFetched].find(file => !files.includes(file))
    if (!error && unused) this.error(`${unused} replaces nothing: the file that vite.config.mts looks for has moved`)
  },
}

const script = 'assets/[name]-[hash:12].js'
const output = {
  hashCharacters: 'hex' as const,
  entryFileNames: script,
  chunkFileNames: script,
  assetFileNames: 'assets/[name]-[hash:12][extname]',
}

/** The first screens come in few files. Libraries have their own file, because they rarely change in a release. */
const groups = [
  {name: 'libraries', test: /node_modules/, tags: ['$initial' as const], priority: 5},
  {name: 'index', tags: ['$initial' as const], priority: 4},
  {name: 'signIn', test: /account.signIn.screens\.ts/, priority: 3},
  {name: 'home', test: /features.home.screens\.ts|pictures.catalogue\.ts/, priority: 2},
  {name: 'common', minShareCount: 5, priority: 1},
]

/** Chromium compiles these files completely and in the background, because nearly all of their code runs at the start. */
const runsAtOnce = ['index', 'libraries', 'signIn']
const compileHint = ({name}: {name: string}) => (runsAtOnce.includes(name) ? '//# allFunctionsCalledOnLoad' : '')

export default defineConfig(async ({command}) => {
  // Only the development server needs hot reload.
  const hotReload = command === 'serve' && (await import('@vitejs/plugin-react')).default()
  packSettings({isForBrowsers: true})
  return {
    envDir: false,
    plugins: [ownStyleSheet, ownImports, demandReplacements, finishPage, hotReload],
    resolve,
    define: {...expoOs, __DEV__: String(command === 'serve')},
    optimizeDeps: {
      entries: ['index.web.ts', 'src/**/*Worker.web.ts'],
      rolldownOptions: {...librariesOptions, plugins: [ownStyleSheet]},
    },
    worker: {format: 'es', rolldownOptions: {output}},
    build: {
      outDir: 'dist/web',
      target: 'es2023',
      // `importFetched` loads scripts only, so all styles have to come with the page.
      cssCodeSplit: false,
      // A changed file then gets a new name, but not the files that import it.
      chunkImportMap: true,
      rolldownOptions: {
        // Expo's packages export types like values, and contain directives that have no effect here.
        shimMissingExports: true,
        checks: {shimmedExport: false, moduleLevelDirective: false, eval: false},
        output: {...output, postBanner: compileHint, codeSplitting: {groups}},
      },
    },
  }
})
