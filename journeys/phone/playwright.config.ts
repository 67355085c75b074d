import base from '../../playwright.config'

// Whoever loads the journeys finds phones in the place of the browser.
process.env.PHONES = 'yes'

export default {
  ...base,
  testDir: '..',
  outputDir: '../../test-results/phones',
  // What a phone cannot show here: pages of others inside the app, keys, tabs, how a browser asks for permission, a new
  // release of its scripts, and a clock that is set forward.
  grepInvert: /@(clock|frames|keys|permission|release|tabs)\b/,
  projects: [{name: 'android'}, {name: 'ios'}],
}
