/*
 * Builds the function that handles upgrade requests. It looks up the path among the features'
 * sockets and returns false before touching the socket if there is none, so the caller can still
 * use it.
 */
import type {IncomingMessage} from 'node:http'
import type {Duplex} from 'node:stream'
import {WebSocketServer} from 'ws'
import type {Connections} from './connections'
import type {Feature} from './feature'
import {maxBytes} from './limits'
import {toJson} from './links'
import {entryOf} from './tables'
import type {World} from './world'

/** Accepts a WebSocket connection if a feature handles its path. Returns whether one does. */
export function serveSockets(features: Feature[], connections: Connections, world: () => World) {
  // If two features name the same path, the later one wins.
  const listeners = Object.assign({}, ...features.map(feature => feature.sockets)) as NonNullable<Feature['sockets']>
  const server = new WebSocketServer({noServer: true, perMessageDeflate: true, maxPayload: maxBytes})

  return (request: IncomingMessage, socket: Duplex, head: Buffer): boolean => {
    const here = 'http://localhost'
    if (!URL.canParse(request.url ?? '', here)) return false
    const {pathname: path, searchParams} = new URL(request.url ?? '', here)
    const onOpen = entryOf(listeners, path)
    if (!onOpen) return false
    server.handleUpgrade(request, socket, head, accepted => {
      // An `error` event without a listener would be thrown and could end the process.
      accepted.on('error', () => accepted.terminate())
      const connection = {
        path,
        query: Object.fromEntries(searchParams),
        headers: request.headers,
        socket: accepted,
        world,
        // Links in messages lead to the host that the client connected to.
        send: (message: object) => accepted.send(toJson(message, `http://${request.headers.host}`)),
      }
      // Added first, so that `onOpen` runs with the connection already registered.
      connections.add(connection)
      onOpen(connection)
    })
    return true
  }
}
