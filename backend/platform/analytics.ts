/*
 * Collects the events that are posted to the known sinks in one list in memory, and lists them
 * again for local requests. Seeding creates the list, so it must run before the first event
 * arrives.
 */
import {HttpError} from '../server/answers'
import type {Call, Feature} from '../server/feature'

const sinks = ['firebase', 'amplitude', 'social', 'crash'] as const

interface Event {
  sink: (typeof sinks)[number]
  at: number
  [key: string]: unknown
}

declare module '../server/world' {
  interface World {
    analytics: Event[]
  }
}

const kept = 5000

export const analytics: Feature = {
  open: {
    'POST platform analytics/:sink': receiveEvent,
    'GET local analytics': listEvents,
  },
  seed: world => void (world.analytics = []),
}

function receiveEvent({world, params, body, now}: Call) {
  const sink = sinks.find(name => name === params.sink)
  if (!sink) throw new HttpError(404)
  // `sink` and `at` follow the spread so that fields of the same name in the body can't replace
  // them.
  world.analytics.push({...body, sink, at: now()})
  // One event leaves for each one that enters above the limit: the 5001st pushes out the oldest.
  if (world.analytics.length > kept) world.analytics.shift()
  return {}
}

/** Returns the events, oldest first. "?sink=firebase" returns those of one service. */
function listEvents({world, query}: Call) {
  return world.analytics.filter(event => query.sink === undefined || event.sink === query.sink)
}
