// Looks for untruths: each call that changes something is carried out, its answer is lost, and nobody may read that it
// failed, or nothing at all. `npm run truth` plays all of them; `npm run truth parking_usuario_post …` some, in the
// journeys that were found the last time.
import {existsSync, mkdirSync, readFileSync, writeFileSync} from 'node:fs'
import {join} from 'node:path'
import {buildForJourneys} from './build.mjs'
import {install, root, run} from './install.mjs'

const folder = join(root, 'test-results')

const failure =
  /no se (realiz|hizo|complet|pudo)|no fue posible|no (hemos )?pud|no pudimos|rechazad|fall[oó]|ocurri|problema|error|ups|lo sentimos|incorrect|int[eé]nta/i
const notKnown = /no pudimos saber|a[uú]n no (lo )?sabemos|sigue en proceso|parece que no tienes conexión/i

/** Plays all journeys, or each loss in its own. */
function play(REPORT, env = {}) {
  const config = ['--config', 'journeys/truth/playwright.config.ts']
  run('npx', ['playwright', 'test', ...config], {env: {...process.env, TRUTH: 'yes', REPORT, ...env}})
}

/** What was changed and read in each. */
const hear = report => journeysOf(JSON.parse(readFileSync(report, 'utf8')))

function journeysOf({suites = [], specs = []}) {
  const here = specs.flatMap(({title, file, tests}) =>
    tests.flatMap(({results}) => {
      const {status, duration, attachments} = results.at(-1)
      const heard = attachments.find(({name}) => name === 'heard')
      return heard ? [{title, file, status, duration, ...JSON.parse(Buffer.from(heard.body, 'base64'))}] : []
    }),
  )
  return [...here, ...suites.flatMap(journeysOf)]
}

/** The shortest journey in which each changing call is made. */
function plan(journeys) {
  const shortest = new Map()
  for (const journey of journeys.filter(({status}) => status === 'passed').toSorted((a, b) => a.duration - b.duration))
    for (const {operation} of journey.changes) if (!shortest.has(operation)) shortest.set(operation, journey)
  return shortest
}

function judge({loses, status, changes, read, last}, usual) {
  const lostAt = changes.find(({operation}) => operation === loses)?.at
  if (lostAt === undefined) return undefined
  const usually = new Set(usual.read.map(([text]) => text))
  const told = read.filter(([text, at]) => at >= lostAt && !usually.has(text)).map(([text]) => text)
  const untruths = told.filter(text => failure.test(text) && !notKnown.test(text))
  if (untruths.length) return `The person reads: ${untruths.map(text => `«${text}»`).join(' ')}`
  if (status !== 'passed' && !told.some(text => notKnown.test(text))) return `Nobody says how it ended. ${last}`
  return undefined
}

await install()
buildForJourneys()
mkdirSync(folder, {recursive: true})
const [usual, lost, LOSSES] = ['usual', 'lost', 'losses'].map(name => join(folder, `truth-${name}.json`))
const wanted = process.argv.slice(2)
if (!wanted.length || !existsSync(usual)) play(usual)
const journeys = plan(hear(usual))
const losses = [...journeys].filter(([operation]) => !wanted.length || wanted.includes(operation))
writeFileSync(LOSSES, JSON.stringify(losses.map(([operation, {file, title}]) => ({operation, file, title}))))
play(lost, {LOSSES})
const found = hear(lost).flatMap(journey => {
  const verdict = judge(journey, journeys.get(journey.loses))
  return verdict ? [`\n${journey.loses} was carried out (${journey.title})\n${verdict}`] : []
})
console.log(found.join('\n'))
console.log(`\n${losses.length} changes lost their answer, ${found.length} are told untruly`)
process.exit(found.length ? 1 : 0)
