// Measures starts and taps on a slow processor, a signed request, the wallet's encryption and a full catalogue of stations.
import {buildForBrowsers} from './build.mjs'
import {install, installChromium, root, run} from './install.mjs'

await install()
const WEB_ROOT = 'dist/journeys'
await buildForBrowsers(WEB_ROOT)
process.chdir(root)
run('npx', ['playwright', 'test', '--config', 'tools/bench/playwright.config.ts'], {
  env: {...process.env, CHROMIUM: installChromium(), WEB_ROOT},
})
run('npx', ['vitest', 'bench', '--run', '--project', 'logic'])
