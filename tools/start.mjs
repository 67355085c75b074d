// The whole system at one address: the local back end, which passes everything that is no call on to Metro.
import {spawn} from 'node:child_process'
import {environment, install, root} from './install.mjs'

await install()

const port = Number(process.env.PORT ?? 8080)
const metroPort = Number(process.env.METRO_PORT ?? port + 1)

const children = []
function start(command, args, env = {}, stdio = 'inherit') {
  const child = spawn(command, args, {cwd: root, env: {...environment, ...env}, stdio})
  children.push(child)
  child.on('exit', status => stop(status ?? 0))
  return child
}

function stop(status) {
  for (const child of children) child.kill()
  process.exit(status)
}
process.on('SIGINT', () => stop(0))
process.on('SIGTERM', () => stop(0))

// Metro does not watch files when it believes that it runs in CI.
start('npx', ['expo', 'start', '--port', String(metroPort)], {CI: ''}, ['ignore', 'ignore', 'inherit'])
start('npx', ['tsx', 'watch', '--clear-screen=false', 'backend/main.ts'], {
  PORT: String(port),
  METRO_PORT: String(metroPort),
})
