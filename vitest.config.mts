import {defineConfig} from 'vitest/config'
import pkg from './package.json' with {type: 'json'}
import {packSettings} from './tools/settings.mjs'
import {at, expoOs, librariesOptions, resolve} from './vite.config.mts'

// With UTC, dates that were read in the wrong time zone would still look right.
process.env.TZ = 'America/Santiago'

const notForScreens = [
  'react-native',
  'react-native-maps',
  '@expo/metro-runtime',
  'expo-build-properties',
  'expo-system-ui',
]
const include = [
  ...Object.keys(pkg.dependencies).filter(name => !notForScreens.includes(name)),
  'react-dom/client',
  'react/jsx-runtime',
  'react/jsx-dev-runtime',
  '@testing-library/react',
  '@testing-library/user-event',
]

packSettings()

export default defineConfig({
  resolve: {
    ...resolve,
    alias: [...resolve.alias, {find: /^.*\.(png|jpg|ttf|woff2|wasm)(\?url)?$/, replacement: at('./test/asset.js')}],
  },
  define: {...expoOs, __DEV__: 'true'},
  test: {
    pool: 'threads',
    silent: 'passed-only',
    // Each test starts with the real globals,
    unstubGlobals: true,
    // and without the recorded calls and return values of mocks in earlier tests.
    mockReset: true,
    // A busy machine needs several times as long for a test, and for the start of the local back end.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: {poll: {timeout: 15_000}},
    projects: [
      {
        extends: true,
        test: {
          name: 'logic',
          environment: 'node',
          setupFiles: ['./test/logic.ts'],
          include: ['{src,backend,tools}/**/*.test.ts'],
        },
      },
      {
        extends: true,
        test: {
          name: 'screens',
          environment: 'happy-dom',
          include: ['src/**/*.test.tsx'],
          setupFiles: ['./test/screens.ts'],
          deps: {optimizer: {client: {enabled: true, include, rolldownOptions: librariesOptions}}},
        },
      },
    ],
  },
})
