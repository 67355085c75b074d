import {Changes} from './changes'
import {Clock} from './clock'
import {Codes} from './codes'
import type {Connections} from './connections'
import {Devices} from './devices'
import {Faults} from './faults'
import type {Feature, UserCall} from './feature'
import {Ledger} from './ledger'
import {Outbox, type Message} from './outbox'
import {settle, type People} from './people'
import {Sessions} from './sessions'
import {Tries} from './tries'
import {Users} from './users'

/** All stored data of this back end. Features add their own keys by merging into this interface, and seed them. */
export interface World {
  clock: Clock
  users: Users
  people: People
  devices: Devices
  sessions: Sessions
  codes: Codes
  tries: Tries
  outbox: Outbox
  ledger: Ledger
  faults: Faults
  changes: Changes
  /** The open connections, which a reset keeps. */
  connections: Connections
  /** Settings with which the app finds this back end. */
  settings: Record<string, string>
  /** Returns a user's record, to which all features contribute. */
  userRecord(call: UserCall): object
  /** Resets all data to the seed. */
  restart(options: {keepSessions: boolean}): void
}

interface Surroundings extends Pick<World, 'connections' | 'restart'> {
  settings?: World['settings']
  onMessage?: (message: Message) => void
}

export function createWorld(
  features: Feature[],
  {connections, restart, settings = {}, onMessage}: Surroundings,
): World {
  const clock = new Clock()
  const users = new Users(user => Object.assign({}, ...features.map(feature => feature.newUser?.(user, world))))
  const tries = new Tries(clock.now)
  const outbox = new Outbox(clock.now, onMessage)
  const world = {
    clock,
    users,
    devices: new Devices(),
    sessions: new Sessions(clock.now),
    codes: new Codes(clock.now, tries, outbox),
    tries,
    outbox: new Outbox(clock.now),
    ledger: new Ledger(clock.now),
    faults: new Faults(),
    changes: new Changes(),
    connections,
    settings,
    userRecord: call => features.map(feature => feature.userRecord?.(call) ?? {}).reduce(joined),
    restart,
  } as World
  world.people = settle(users)
  for (const feature of features) feature.seed?.(world)
  // The seed writes to a throwaway outbox, because its messages lie in the past.
  world.outbox = outbox
  return world
}

/** Merges nested objects, because several features may add to the same one. */
function joined(told: object, more: object): object {
  const known = told as Record<string, unknown>
  const added = Object.entries(more).map(([key, value]) => [
    key,
    isObject(known[key]) ? {...known[key], ...value} : value,
  ])
  return {...told, ...Object.fromEntries(added)}
}

const isObject = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
