import {readFileSync} from 'node:fs'
import phones from '../phone/playwright.config'

type Loss = {operation: string; file: string; title: string}

const {LOSSES, REPORT} = process.env
const losses: Loss[] | undefined = LOSSES ? JSON.parse(readFileSync(LOSSES, 'utf8')) : undefined
const exactly = (title: string) => new RegExp(`${title.replace(/[^\p{L}\d ]/gu, '.')}$`, 'u')

/** Runs all journeys unchanged, or with `LOSSES` one journey for each lost response. */
export default {
  ...phones,
  timeout: 300_000,
  outputDir: '../../test-results/truth',
  reporter: [['json', {outputFile: REPORT}]],
  projects: losses
    ? losses.map(({operation, file, title}) => ({
        name: 'android',
        metadata: {loses: operation},
        testMatch: file,
        grep: exactly(title),
      }))
    : [{name: 'android'}],
}
