// Measures starts and taps on a slow processor, the signed call, the wallet's envelope and a full catalogue of stations.
import {build, checkSize} from './build.mjs'
import {install, installChromium, root, run} from './install.mjs'

await install()
checkSize(build('web'))
process.chdir(root)
run('npx', ['playwright', 'test', '--config', 'tools/bench/playwright.config.ts'], {
  env: {...process.env, CHROMIUM: installChromium()},
})
run('npx', ['vitest', 'bench', '--run', '--project', 'logic'])
