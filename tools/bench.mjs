// Measures the first screen on a slow processor, the signed call, the wallet's envelope and a full catalogue of stations.
import {chromium} from 'playwright-core'
import {build, checkSize} from './build.mjs'
import {install, installChromium, root, run} from './install.mjs'

await install()
const folder = build('web')
checkSize(folder)
process.chdir(root)
await start()
run('npx', ['vitest', 'bench', '--run', '--project', 'logic'])

async function start(runs = 7, slowdown = 4) {
  const {spawn} = await import('node:child_process')
  const backend = spawn('npx', ['tsx', 'backend/main.ts'], {env: {...process.env, PORT: '0'}, detached: true})
  const url = await new Promise(resolve =>
    backend.stdout.on('data', data => {
      const found = /Back end at (\S+)/.exec(data)
      if (found) resolve(found[1])
    }),
  )
  const times = []
  for (let count = 0; count <= runs; count++) {
    const browser = await chromium.launch({executablePath: installChromium()})
    const page = await browser.newPage({viewport: {width: 375, height: 667}})
    const devtools = await page.context().newCDPSession(page)
    await devtools.send('Emulation.setCPUThrottlingRate', {rate: slowdown})
    await page.goto(url, {waitUntil: 'commit'})
    await page.getByRole('textbox').waitFor()
    const usable = await page.evaluate(() => performance.now())
    const paint = await page.evaluate(() => performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0)
    // The first run compresses the files and counts for nothing.
    if (count) times.push({usable, paint})
    await browser.close()
  }
  process.kill(-Number(backend.pid))
  const median = key =>
    times
      .map(time => time[key])
      .sort((a, b) => a - b)
      [runs >> 1].toFixed(0)
  console.log(
    `First paint ${median('paint')} ms, first usable screen ${median('usable')} ms (${slowdown} times slower, median of ${runs})`,
  )
}
