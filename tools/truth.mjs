// Looks for untruths: each call that changes something is carried out, its answer is lost, and nobody may read that it
// failed, or nothing at all. `npm run truth` plays all of them; `npm run truth parking_usuario_post …` some, in the
// journeys that were found the last time.
import {existsSync, mkdirSync, readFileSync, writeFileSync} from 'node:fs'
import {join} from 'node:path'
import {buildForJourneys} from './build.mjs'
import {install, root, run} from './install.mjs'

const folder = join(root, 'test-results')

const failure =
  /no se (realiz|hizo|complet|pudo)|no fue posible|no (hemos )?pud(?!imos actualizar)|rechazad|fall[oó]|ocurri|un problema|error|ups|lo sentimos|incorrect|\bint[eé]nta/i
const notKnown = /no pudimos saber|a[uú]n no (lo )?sabemos|sigue en proceso|parece que no tienes conexión/i
/** These are asked, and what they note meanwhile is nobody's deed. */
const question = /_get$|consulta|simular|leeqr|motorqrinicio|sesiones$/

/** Plays all journeys, or each loss in its own. */
function play(REPORT, env = {}) {
  const config = ['--config', 'journeys/truth/playwright.config.ts']
  const options = {env: {...process.env, TRUTH: 'yes', REPORT, ...env}, stdio: ['ignore', 'ignore', 'inherit']}
  run('npx', ['playwright', 'test', ...config], options)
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

const isDisturbed = ({disturbed}, operation) => disturbed.includes(operation)

/** The shortest journey in which each changing call is made, if possible one that does not disturb it itself. */
function plan(journeys) {
  const good = journeys
    .filter(({status}) => status === 'passed')
    .toSorted((one, other) => one.duration - other.duration)
  const changes = new Set(good.flatMap(journey => journey.changes.map(({operation}) => operation)))
  return new Map(
    [...changes]
      .filter(operation => !question.test(operation))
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
  if (untruths.length) return `The person reads: ${untruths.map(text => `«${text}»`).join(' ')}`
  if (status !== 'passed' && !isDisturbed(journey, loses) && !told.some(text => notKnown.test(text)))
    return `Nobody says how it ended. ${last}`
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
