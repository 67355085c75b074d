/*
 * Passes plain requests and WebSocket upgrades on to a bundler that listens on a port of the same
 * machine. Fastify only hands over the request; from then on the raw streams are connected
 * directly. When the bundler can't be reached, the client's connection is closed.
 */
import {request as httpRequest, type IncomingMessage} from 'node:http'
import type {Duplex} from 'node:stream'
import type {FastifyReply, FastifyRequest} from 'fastify'
import {ownPage} from './serveWeb'

/** In development the bundler responds to everything that is no API request. */
export const passToBundler = (port: number) => (request: FastifyRequest, reply: FastifyReply) => {
  // Fastify would otherwise try to send a reply of its own.
  reply.hijack()
  const {method, url: path, headers} = request
  const passed = httpRequest({port, method, path, headers}, answer => {
    reply.raw.writeHead(answer.statusCode ?? 502, {...answer.headers, ...ownPage})
    answer.pipe(reply.raw)
  })
  passed.on('error', () => reply.raw.destroy())
  passed.end(request.body as Buffer | undefined)
}

/** Forwards the upgrade to the bundler and connects both sockets, for hot reload. */
export function passUpgradeToBundler(port: number, request: IncomingMessage, socket: Duplex, head: Buffer) {
  const passed = httpRequest({port, path: request.url, headers: request.headers})
  passed.on('upgrade', (answer, other, otherHead) => {
    // `rawHeaders` alternates names and values: ['Upgrade', 'websocket'] becomes 'Upgrade:
    // websocket'.
    const headers = answer.rawHeaders.flatMap((name, index, all) => (index % 2 ? [] : [`${name}: ${all[index + 1]}`]))
    socket.write(['HTTP/1.1 101 Switching Protocols', ...headers, '', ''].join('\r\n'))
    // Bytes that arrived together with the headers go back in front, before the pipes start.
    other.unshift(otherHead)
    socket.unshift(head)
    socket.pipe(other).pipe(socket)
    other.on('error', () => socket.destroy())
    socket.on('error', () => other.destroy())
  })
  // An ordinary response means that the bundler has refused the upgrade.
  passed.on('response', () => socket.destroy())
  passed.on('error', () => socket.destroy())
  passed.end()
}
