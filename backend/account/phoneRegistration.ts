import {randomBytes} from 'node:crypto'
import {or, text} from '@/values/records'
import {HttpError, step} from '../server/answers'
import type {Call, Feature, PhoneCall} from '../server/feature'
import {openRegistrationSecret} from '../server/registrationSecret'
import type {Session} from '../server/sessions'
import type {User} from '../server/users'
import type {World} from '../server/world'

declare module '../server/world' {
  interface World {
    /** Tokens of the earlier payment app, whose users stay signed in. Each token is valid for one phone. */
    earlierTokens: Map<string, User>
    /** The sessions that were begun last, oldest first. */
    newSessions: Session[]
  }
}

export const phoneRegistration: Feature = {
  open: {'POST security ingreso/equipo': registerPhone},
  phone: {'POST security ingreso/tokendelete': signOut},
  seed: world =>
    void Object.assign(world, {earlierTokens: new Map([['earlier-token-of-ana', world.people.ana]]), newSessions: []}),
}

/**
 * Limits the memory for phones on which no user has signed in, because anybody can register phones. After this many later
 * registrations such a phone has to register again.
 */
const maxNewSessions = 10_000

const mustSignIn = 2
const signedIn = 3

/**
 * Registers a phone. A new phone sends its half of the session secret and receives the other half. A known phone sends its
 * token instead.
 */
function registerPhone({world, read}: Call) {
  const said = read({
    idEquipo: text,
    pushToken: text,
    versionAplicacion: text,
    dataEquipo_SO: text,
    secretA: or(text, undefined),
    access_token: or(text, ''),
  })
  const device = {id: said.idEquipo, pushToken: said.pushToken}
  if (said.secretA === undefined) {
    const session = world.sessions.find(said.access_token)
    if (session?.deviceId !== device.id) throw new HttpError(401)
    return welcome(session)
  }
  const clientSecret = openRegistrationSecret(said.secretA)
  if (clientSecret === undefined) throw new HttpError(400)
  const secretB = randomBytes(10).toString('hex')
  const session = world.sessions.begin(device.id, clientSecret + secretB)
  session.userId = world.earlierTokens.get(said.access_token)?.id
  world.earlierTokens.delete(said.access_token)
  forgetOldest(world, session)
  return welcome(session, {secretB})

  function welcome(session: Session, more = {}) {
    world.devices.save({...device, sessionId: session.id})
    const access_token = world.sessions.newToken(session)
    return step(session.userId ? signedIn : mustSignIn, {access_token, contactId: session.userId, ...more})
  }
}

function forgetOldest({newSessions, sessions, devices}: World, begun: Session) {
  newSessions.push(begun)
  const oldest = newSessions.length > maxNewSessions ? newSessions.shift() : undefined
  if (!oldest || oldest.userId) return
  sessions.end(oldest)
  devices.forget(oldest.deviceId, oldest.id)
}

function signOut({world, session}: PhoneCall) {
  world.sessions.end(session)
  return step(1)
}
