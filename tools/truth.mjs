// Checks what the app says after a lost response. Each operation that changes data is carried out without a response: the
// app must neither report a failure nor say nothing. `npm run truth` checks all operations, and
// `npm run truth parking_usuario_post …` some, in the journeys that the last full run found.
import {existsSync, mkdirSync, readFileSync, writeFileSync} from 'node:fs'
import {join} from 'node:path'
import {buildForJourneys} from './build.mjs'
import {install, root, run} from './install.mjs'

/** Not in `test-results`, which Playwright empties before each run. */
const folder = join(root, '.local', 'truth')

/** Texts that report a failure. */
const failure =
  /no se (realiz|hizo|complet|pudo)|no fue posible|no (hemos )?pud(?!imos actualizar)|rechazad|fall[oó]|ocurri|un problema|error|ups|lo sentimos|incorrect|\bint[eé]nta/i
/** Texts that say that the result is unknown. */
const notKnown = /no pudimos saber|a[uú]n no (lo )?sabemos|sigue en proceso|parece que no tienes conexión/i
/** Operations that do not change the user's data, although some of them store something. */
const readOnly = /_get$|consulta|simular|leeqr|motorqrinicio|sesiones$/

/** Runs all journeys, or with LOSSES one for each lost response. */
function play(REPORT, env = {}) {
  const config = ['--config', 'journeys/truth/playwright.config.ts']
  const options = {env: {...process.env, TRUTH: 'yes', REPORT, ...env}, stdio: ['ignore', 'ignore', 'inherit']}
  run('npx', ['playwright', 'test', ...config], options)
}

/** Returns what `journeys/truth/listen.ts` has recorded in each journey. */
const readReport = report => journeysOf(JSON.parse(readFileSync(report, 'utf8')))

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

const isDisturbed = ({disturbed}, operation) => disturbed.includes(operation)

/** Returns the shortest journey for each operation that changes data, if possible one that does not test its failure. */
function plan(journeys) {
  const good = journeys
    .filter(({status}) => status === 'passed')
    .toSorted((one, other) => one.duration - other.duration)
  const changes = new Set(good.flatMap(journey => journey.changes.map(({operation}) => operation)))
  return new Map(
    [...changes]
      .filter(operation => !readOnly.test(operation))
      .map(operation => {
        const those = good.filter(journey => journey.changes.some(change => change.operation === operation))
        return [operation, those.find(journey => !isDisturbed(journey, operation)) ?? those[0]]
      }),
  )
}

function judge(journey, usual) {
  const {loses, status, changes, read, last} = journey
  const lostAt = changes.find(({operation}) => operation === loses)?.at
  if (lostAt === undefined) return undefined
  const usually = new Set(usual.read.map(([text]) => text))
  const told = read.filter(([text, at]) => at >= lostAt && !usually.has(text)).map(([text]) => text)
  const untruths = told.filter(text => failure.test(text) && !notKnown.test(text))
  if (untruths.length) return `The user reads: ${untruths.map(text => `«${text}»`).join(' ')}`
  if (status !== 'passed' && !isDisturbed(journey, loses) && !told.some(text => notKnown.test(text)))
    return `The app does not say how it ended. ${last}`
  return undefined
}

await install()
buildForJourneys()
mkdirSync(folder, {recursive: true})
const [usual, lost, LOSSES] = ['usual', 'lost', 'losses'].map(name => join(folder, `${name}.json`))
const wanted = process.argv.slice(2)
if (!wanted.length || !existsSync(usual)) play(usual)
const journeys = plan(readReport(usual))
const losses = [...journeys].filter(([operation]) => !wanted.length || wanted.includes(operation))
writeFileSync(LOSSES, JSON.stringify(losses.map(([operation, {file, title}]) => ({operation, file, title}))))
play(lost, {LOSSES})
const found = readReport(lost).flatMap(journey => {
  const verdict = judge(journey, journeys.get(journey.loses))
  return verdict ? [`\n${journey.loses} was carried out (${journey.title})\n${verdict}`] : []
})
console.log(found.join('\n'))
console.log(
  `\n${losses.length} responses were lost, and the app was wrong or silent about ${found.length} of the changes`,
)
process.exit(found.length ? 1 : 0)
