import {map, or, record, text} from '@/values/records'
import {setting} from '@/platform/settings'
import {HttpError} from '../server/answers'
import {bases} from '../server/bases'
import type {Connection} from '../server/connections'
import type {Call, Feature} from '../server/feature'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {enrolAtPump, serveNextAtPump} from './pumps'

export interface Enrolment {
  connection: Connection
  user: User
  /** The scanned code. */
  code: string
  eventId: string
}

interface LivePlace {
  /** Returns the keys of the reply to a scan, or `undefined` to stay silent. */
  enrol: (enrolment: Enrolment) => object | undefined
  /** The customer pays in cash, and the sale of the next one begins. Returns `false` for an unknown code. */
  serveNext: (world: World, code: string) => boolean
}

/** Pumps, and the tills that the stores add, by the first character of their codes. */
export const livePlaces: Record<string, LivePlace> = {'1': {enrol: enrolAtPump, serveNext: serveNextAtPump}}

/** WebSocket on which pumps and tills send their state. */
export const live: Feature = {
  sockets: {[bases.live]: listen},
  open: {'POST local next-customer': serveNext},
}

function serveNext({world, read}: Call) {
  const {code} = read({code: text})
  if (!livePlaces[code.charAt(0)]?.serveNext(world, code)) throw new HttpError(404)
  return {}
}

const frame = record({
  tipoMensaje: text,
  idMensaje: text,
  idCliente: text,
  valorQr: or(text, ''),
  evento_id: or(text, ''),
})

function listen(connection: Connection) {
  const {socket, query} = connection
  const user = userOf(connection)
  if (!user || query.token !== setting('LIVE_SOCKET_TOKEN')) return socket.close(1008)
  socket.on('message', data => {
    try {
      answer(connection, user, map(JSON.parse(String(data as Buffer))))
    } catch (error) {
      console.error('A live message could not be read:', error)
    }
  })
}

/** Browsers can't send headers with a WebSocket, so their token is one of its protocols. */
function userOf({headers, world}: Connection): User | undefined {
  const token = headers.access_token ?? headers['sec-websocket-protocol']?.split(', ')[1]
  return world().users.find(world().sessions.find(String(token))?.userId)
}

function answer(connection: Connection, user: User, message: Record<string, unknown>) {
  const {tipoMensaje, idMensaje, valorQr, evento_id} = frame(message)
  if (tipoMensaje === 'keepAlive') return connection.send({tipoMensaje: 'keepAliveResponse', idMensaje})
  if (tipoMensaje !== 'inscribeSurtidor') return
  const reply = livePlaces[valorQr.charAt(0)]?.enrol({connection, user, code: valorQr, eventId: evento_id})
  if (reply) connection.send({tipoMensaje: 'respuestaInscripcion', idMensaje, ...reply})
}
