import {createServer, type IncomingMessage, type Server} from 'node:http'
import addresses from '../settings.json'

/**
 * Opens a port for each service, with its own path, like the company's real services. Returns the settings with these
 * addresses.
 */
export async function openOwnPorts(main: Server, url: string): Promise<Record<string, string>> {
  const services = Object.entries(addresses).filter(([, path]) => /^\/[^{]+$/.test(path))
  const ports: Server[] = []
  main.on('close', () => ports.forEach(port => port.close().closeAllConnections()))

  async function open([name, path]: [string, string]) {
    const own = `/api/${name.toLowerCase()}`
    const port = createServer()
    ports.push(port)
    for (const event of ['request', 'upgrade'])
      port.on(event, (request: IncomingMessage, ...rest) => {
        const {url: asked = ''} = request
        request.url = asked.startsWith(own) ? path + asked.slice(own.length) : '/local/nowhere'
        // Links in responses lead to the main port.
        request.headers.host = new URL(url).host
        main.emit(event, request, ...rest)
      })
    await new Promise<void>(resolve => port.listen(0, '0.0.0.0', resolve))
    return [name, `http://localhost:${(port.address() as {port: number}).port}${own}`]
  }
  return {BACKEND_URL: '', ...Object.fromEntries(await Promise.all(services.map(open)))}
}
