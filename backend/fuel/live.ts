import {map, or, record, text} from '@/values/records'
import {setting} from '@/platform/settings'
import {bases} from '../server/bases'
import type {Connection} from '../server/connections'
import type {Feature} from '../server/feature'
import type {User} from '../server/users'
import {enrolAtPump} from './pumps'

export interface Enrolment {
  connection: Connection
  user: User
  /** The scanned code. */
  code: string
  eventId: string
}

/**
 * Handlers by the first character of the scanned code. They return the keys of the reply, or `undefined` to stay
 * silent. Tills add their own.
 */
export const enrolments: Record<string, (enrolment: Enrolment) => object | undefined> = {'1': enrolAtPump}

/** WebSocket on which pumps and tills send their state. */
export const live: Feature = {sockets: {[bases.live]: listen}}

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
  const enrol = enrolments[valorQr.charAt(0)]
  const reply = enrol?.({connection, user, code: valorQr, eventId: evento_id})
  if (reply) connection.send({tipoMensaje: 'respuestaInscripcion', idMensaje, ...reply})
}
