import {availableParallelism} from 'node:os'
import base from '../../playwright.config'

// `journey.ts` then uses phones in place of the browser.
process.env.PHONES = 'yes'

export default {
  ...base,
  testDir: '..',
  outputDir: '../../test-results/phones',
  // Without a browser, each processor can run a phone.
  workers: Number(process.env.WORKERS) || Math.max(4, availableParallelism()),
  // Only browsers have these: the system's high contrast, frames with pages of other companies, a hardware keyboard, tabs,
  // the browser's own questions for permission, and releases that replace scripts.
  grepInvert: /@(contrast|frames|keys|permission|release|tabs)\b/,
  projects: [{name: 'android'}, {name: 'ios'}],
}
