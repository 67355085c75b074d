/*
 * Keeps the WebSocket connections that are open now, so that they can be found by path or ended
 * together.
 */
import type {IncomingHttpHeaders} from 'node:http'
import type {WebSocket} from 'ws'
import type {World} from './world'

export interface Connection {
  path: string
  query: Record<string, string>
  headers: IncomingHttpHeaders
  socket: WebSocket
  /** Returns the current data, which a reset replaces. */
  world(): World
  send(message: object): void
}

/** All open WebSocket connections. */
export class Connections {
  private open = new Set<Connection>()

  add(connection: Connection) {
    this.open.add(connection)
    connection.socket.once('close', () => this.open.delete(connection))
  }

  on = (path: string) => [...this.open].filter(connection => connection.path === path)

  closeAll() {
    // `terminate` skips the closing handshake, so a silent client can't delay this. The handlers
    // from `add` then empty the set.
    for (const {socket} of this.open) socket.terminate()
  }
}
