// Starts the whole system at one address: the local back end, which passes all requests but those of the app to Vite.
import {spawn} from 'node:child_process'
import {environment, install, root} from './install.mjs'

await install()

const port = Number(process.env.PORT ?? 8080)
/** The port after the back end's stays free for Metro, which `npm run android` and `npm run ios` start. */
const bundlerPort = Number(process.env.BUNDLER_PORT ?? port + 2)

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

start('npx', ['vite', '--port', String(bundlerPort), '--strictPort'], {}, ['ignore', 'ignore', 'inherit'])
start('npx', ['tsx', 'watch', '--clear-screen=false', 'backend/main.ts'], {
  PORT: String(port),
  BUNDLER_PORT: String(bundlerPort),
})
