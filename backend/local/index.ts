import {flag, map, or, real, text, whole} from '@/values/records'
import {HttpError} from '../server/answers'
import type {Fault} from '../server/faults'
import type {Call, Feature} from '../server/feature'
import {addYears} from './years'

/** Controls for developers and journeys. */
export default {
  open: {
    'GET local outbox': listMessages,
    'GET local ledger': listMovements,
    'POST local faults': addFault,
    'DELETE local faults': clearFaults,
    'POST local changes': listChanges,
    'POST local clock': moveClock,
    'POST local reset': reset,
    'POST local years': addYears,
    'GET local settings': ({world}) => world.settings,
  },
} satisfies Feature

/** Returns the messages, newest first. "?to=911111111" or "?to=ana@correo.cl" returns those of one user. */
function listMessages({world, query}: Call) {
  return world.outbox.messages.filter(({to}) => query.to === undefined || to.endsWith(query.to))
}

/** Returns all transactions of money, and the points that were spent. */
function listMovements({world}: Call) {
  const money = world.ledger.all().map(({id, kind, movements}) => ({id, kind, moved: movements[1]?.pesos}))
  const points = world.users.all().flatMap(({pointsMovements}) => pointsMovements.filter(({points}) => points < 0))
  return [...money, ...points.map(({id, title: kind, points}) => ({id, kind, moved: -points}))]
}

const kinds: Fault['kind'][] = ['timeout', 'refuse', 'lose', 'hide', 'status', 'offline', 'late', 'cut', 'swallow']

function addFault({world, read}: Call) {
  const {kind: asked, ...fault} = read({
    operation: text,
    kind: text,
    status: or(whole, 500),
    seconds: or(real, 5),
    answer: or(map, undefined),
    times: or(whole, 1),
  })
  const kind = kinds.find(known => known === asked)
  if (!kind) throw new HttpError(400)
  world.faults.add({...fault, kind})
  return {}
}

function clearFaults({world}: Call) {
  world.faults.clear()
  return {}
}

/** Returns the operations that have changed stored data since the last request. */
function listChanges({world}: Call) {
  return world.changes.take()
}

/** Ten years. Moving the clock further would take too long, because it runs the tasks of each night. */
const maxSeconds = 10 * 366 * 24 * 3600

/** Moves the clock: {"forward": 180} by three minutes. After {"isPaused": true} only `forward` moves it. */
function moveClock({world, read}: Call) {
  const {forward, isPaused} = read({forward: or(real, 0), isPaused: or(flag, undefined)})
  if (forward < 0 || forward > maxSeconds) throw new HttpError(400)
  if (isPaused !== undefined) world.clock.pause(isPaused)
  world.clock.forward(forward)
  return {now: new Date(world.clock.now()).toISOString()}
}

function reset({world, read}: Call) {
  world.restart(read({keepSessions: or(flag, false)}))
  return {}
}
