import {resolve} from 'node:path'
import {pathToFileURL} from 'node:url'
import Fastify from 'fastify'
import {isApiPath} from './server/bases'
import {Connections} from './server/connections'
import {findFeatures} from './server/findFeatures'
import {maxBytes} from './server/limits'
import type {Message} from './server/outbox'
import {openOwnPorts} from './server/ownPorts'
import {passToBundler, passUpgradeToBundler} from './server/passToBundler'
import {signInHelp} from './server/people'
import {serveApi} from './server/serveApi'
import {serveSockets} from './server/serveSockets'
import {serveWeb} from './server/serveWeb'
import {createWorld} from './server/world'

export {signInHelp}

interface Options {
  /** 0 takes any free port. */
  port: number
  /** The production build; not needed with `bundlerPort`. */
  webRoot?: string
  /** Port of the development bundler, which receives all requests that are not for an API. */
  bundlerPort?: number
  /** Opens a port for each service, under a path of its own, so that the app finds them as in a release. */
  hasOwnPorts?: boolean
  /** Called with each SMS, call and e-mail that a real back end would send. */
  onMessage?: (message: Message) => void
}

export async function startBackend({port, webRoot = 'dist/web', bundlerPort, hasOwnPorts, onMessage}: Options) {
  const features = await findFeatures()
  const connections = new Connections()
  const settings: Record<string, string> = {}
  const surroundings = {connections, settings, onMessage, restart}
  let world = createWorld(features, surroundings)

  function restart({keepSessions}: {keepSessions: boolean}) {
    const former = world
    former.clock.stop()
    world = createWorld(features, surroundings)
    if (!keepSessions) return
    Object.assign(world, {devices: former.devices, sessions: former.sessions.movedTo(world.clock.now)})
    for (const feature of features) feature.keepSessions?.(world, former)
  }

  const app = Fastify({bodyLimit: maxBytes})
  app.removeAllContentTypeParsers()
  // Bodies stay unparsed at first, because signatures cover the exact bytes that were sent.
  app.addContentTypeParser('*', {parseAs: 'buffer'}, (_request, body, done) => done(null, body))
  serveApi(app, features, () => world)
  const serveRest = bundlerPort ? passToBundler(bundlerPort) : serveWeb(resolve(webRoot))
  app.setNotFoundHandler((request, reply) =>
    isApiPath(request.url) ? reply.code(404).send({statusCode: '404'}) : serveRest(request, reply),
  )
  const openSocket = serveSockets(features, connections, () => world)
  app.server.on('upgrade', (request, socket, head) => {
    socket.on('error', () => socket.destroy())
    // An error that an event handler throws would end the process.
    try {
      if (openSocket(request, socket, head)) return
      if (bundlerPort) passUpgradeToBundler(bundlerPort, request, socket, head)
      else socket.destroy()
    } catch (error) {
      console.error('A live connection could not be opened:', error)
      socket.destroy()
    }
  })

  await app.listen({port, host: '0.0.0.0'})
  const {port: taken} = app.server.address() as {port: number}
  const url = `http://localhost:${taken}`
  Object.assign(settings, hasOwnPorts ? await openOwnPorts(app.server, url) : {BACKEND_URL: url})
  return {
    url,
    async close() {
      world.clock.stop()
      connections.closeAll()
      app.server.closeAllConnections()
      await app.close()
    },
  }
}

if (process.argv[1] && import.meta.url === pathToFileURL(process.argv[1]).href) {
  const {PORT, BUNDLER_PORT, WEB_ROOT, SERVICES} = process.env
  const {url} = await startBackend({
    port: Number(PORT ?? 8080),
    webRoot: WEB_ROOT,
    bundlerPort: BUNDLER_PORT ? Number(BUNDLER_PORT) : undefined,
    hasOwnPorts: SERVICES === 'apart',
    onMessage: ({via, to, text}) => console.log(`${via} to ${to}: ${text}`),
  })
  console.log(`Back end at ${url}\n${signInHelp()}`)
}
