/*
 * Lets a user see and revoke the browsers and connections that have access to the account, and
 * sign in a browser by scanning its code. `openBrowser` puts a code into `waitingBrowsers`,
 * `nameBrowser` looks up which browser shows it, and `signBrowserIn` turns the entry into a linked
 * session of the user.
 */
import {randomBytes} from 'node:crypto'
import {setting} from '@/platform/settings'
import {or, text} from '@/values/records'
import {step} from '../server/answers'
import type {Call, Feature, UserCall} from '../server/feature'
import {signedOver} from '../server/feature'
import {appLink, picture} from '../server/links'

interface LinkedSession {
  id: string
  browser: string
  name: string
  /**
   * In milliseconds, while the app receives whole seconds.
   */
  lastUsedAt: number
}

interface LinkedConnection {
  id: string
  alias: string
  shares: string[]
  icon: string
}

declare module '../server/users' {
  interface User {
    linkedSessions: LinkedSession[]
    linkedConnections: LinkedConnection[]
  }
}
declare module '../server/world' {
  interface World {
    /** Browsers that show a code and wait for a phone to scan it. */
    waitingBrowsers: Map<string, {browser: string; expiresAt: number}>
  }
}

const login = 'oidcpersonas/telefonopersonas'

export const linkedDevices: Feature = {
  user: {
    [`POST login ${login}/telefonotokens`]: listAccess,
    [`POST login ${login}/telefonotokenrevoke`]: revokeAccess,
    // The app signs an empty object here, not the query with the code.
    [`GET login ${login}/telefonosesionqr`]: signedOver(() => '{}', nameBrowser),
    [`POST login ${login}/telefonosesionqr`]: signBrowserIn,
  },
  open: {'POST local browser': openBrowser},
  // Creates new arrays for each user, because they are changed in place: shared ones would mix the
  // sessions of different users.
  newUser: () => ({linkedSessions: [], linkedConnections: []}),
  seed(world) {
    world.waitingBrowsers = new Map()
    const hour = 60 * 60 * 1000
    world.people.ana.linkedSessions = [
      {id: 'sesion-1', browser: 'Chrome', name: 'Chrome en Windows', lastUsedAt: world.clock.now() - 3 * hour},
      {id: 'sesion-2', browser: 'Safari', name: 'Safari en Mac', lastUsedAt: world.clock.now() - 50 * hour},
    ]
    world.people.ana.linkedConnections = [
      {id: 'conexion-1', alias: 'Club de Viajes', shares: ['Nombre y apellido', 'Correo'], icon: picture('plane')},
    ]
  },
}

function listAccess({user}: UserCall) {
  return step(1, {
    sesiones: user.linkedSessions.map(({id, browser, name, lastUsedAt}) => ({
      browser,
      browser_tag: name,
      id,
      ultimaSesion: Math.floor(lastUsedAt / 1000),
    })),
    conexiones: user.linkedConnections.map(({id, alias, shares, icon}) => ({
      alias,
      id,
      datos_compartidos: shares,
      icono: icon,
    })),
  })
}

function revokeAccess({user, read}: UserCall) {
  const {tipo, id} = read({tipo: text, id: text})
  // Both lists have ids, so the same search serves them. Any `tipo` other than `sesion` means a
  // connection.
  const list: {id: string}[] = tipo === 'sesion' ? user.linkedSessions : user.linkedConnections
  const index = list.findIndex(one => one.id === id)
  // Without this check, `splice(-1, 1)` would remove the last entry for an unknown id.
  if (index < 0) return step(2)
  list.splice(index, 1)
  return step(1)
}

function findBrowser({world, now}: UserCall, code: string | undefined) {
  const waiting = world.waitingBrowsers.get(code ?? '')
  // A code is already expired at the very millisecond of `expiresAt`.
  return waiting && waiting.expiresAt > now() ? waiting : undefined
}

function nameBrowser(call: UserCall) {
  // Only looks the browser up: the code must remain for the confirmation that follows.
  const waiting = findBrowser(call, call.query.qr)
  return waiting ? step(1, {navegador: waiting.browser}) : expired()
}

/**
 * Unknown, used and expired codes all get this answer.
 */
const expired = () => step(2, {user_message: 'El código caducó. Actualiza la página y escanéalo otra vez.'})

function signBrowserIn(call: UserCall) {
  const {world, user, read, now} = call
  const {qr} = read({qr: text})
  const waiting = findBrowser(call, qr)
  if (!waiting) return expired()
  // Makes the code work only once.
  world.waitingBrowsers.delete(qr)
  // The code becomes the id by which `revokeAccess` finds the session. New sessions go first in
  // the list.
  user.linkedSessions.unshift({id: qr, browser: waiting.browser, name: waiting.browser, lastUsedAt: now()})
  return step(1)
}

/** Returns the text of the QR code that a browser would show, for example for {"browser": "Firefox"}. */
function openBrowser({world, read, now}: Call) {
  const {browser} = read({browser: or(text, 'Chrome')})
  // 12 random bytes give 24 hexadecimal characters, which need no encoding in a link.
  const code = randomBytes(12).toString('hex')
  // The browser waits for two minutes: 120,000 milliseconds.
  world.waitingBrowsers.set(code, {browser, expiresAt: now() + 120_000})
  // Encoded as a whole, so that its own `?` and `=` stay inside the `link` parameter.
  const link = encodeURIComponent(appLink(`/loginqr?qr=${code}`))
  return {qr: code, text: `${setting('DYNAMIC_LINK_DOMAIN')}/loginqr?link=${link}`}
}
