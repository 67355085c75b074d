// Runs all checks that a change has to pass: `npm test`. For one step alone: `npm test types`, `npm test journeys`.
import {buildForBrowsers, buildForJourneys} from './build.mjs'
import {install, installChromium, run} from './install.mjs'
import {checkPhoneProjects} from './phone-projects.mjs'

/**
 * Steps run in the order written here, and a truthy result means failure.
 */
const steps = {
  types() {
    const projects = ['tsconfig.phones.json', 'tsconfig.web.json', 'backend/tsconfig.json']
    // `map` checks all three projects before `find` picks a failure, so one run shows the type
    // errors of each. `lint` instead stops at its first failing command.
    return projects.map(project => run('npx', ['tsc', '-p', project])).find(Boolean)
  },
  lint: () => run('npx', ['oxlint', '--type-aware']) || run('node', ['tools/check-imports.mjs']),
  format: () => run('npx', ['prettier', '--check', '--log-level=warn', 'src', 'backend', 'journeys', 'test', 'tools']),
  units: () => run('npx', ['vitest', 'run']),
  async journeys() {
    const CHROMIUM = installChromium()
    const WEB_ROOT = 'dist/journeys'
    // The build comes first because the tests get the same folder through `WEB_ROOT`.
    await buildForBrowsers(WEB_ROOT)
    return run('npx', ['playwright', 'test'], {env: {...process.env, CHROMIUM, WEB_ROOT}})
  },
  phones() {
    checkPhoneProjects()
    buildForJourneys()
    return run('npx', ['playwright', 'test', '--config', 'journeys/phone/playwright.config.ts'], {env: process.env})
  },
}

await install()
/**
 * Without names, all steps run.
 */
const wanted = process.argv.slice(2)
for (const [name, step] of Object.entries(steps)) {
  if (wanted.length && !wanted.includes(name)) continue
  console.log(`\n— ${name}`)
  const began = Date.now()
  // `await` also takes the plain results of steps that aren't async. The first failure ends the
  // run with status 1, and later steps don't start.
  if (await step()) {
    console.error(`${name}: failed`)
    process.exit(1)
  }
  console.log(`${name}: passed, ${((Date.now() - began) / 1000).toFixed(0)} s`)
}
