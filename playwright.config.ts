import {defineConfig} from '@playwright/test'

// Phones and the local back end run in Node, and need the time zone of the browser below.
process.env.TZ = 'America/Santiago'

export default defineConfig({
  testDir: 'journeys',
  outputDir: 'test-results',
  timeout: 120_000,
  expect: {timeout: 30_000},
  fullyParallel: true,
  workers: process.env.WORKERS ? Number(process.env.WORKERS) : 4,
  reporter: [['list']],
  use: {
    viewport: {width: 375, height: 667},
    locale: 'es-CL',
    timezoneId: 'America/Santiago',
    hasTouch: true,
    contextOptions: {reducedMotion: 'reduce'},
    screenshot: 'only-on-failure',
    launchOptions: {executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium'},
  },
})
