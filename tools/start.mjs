// Starts the whole system at one address: the local back end, which passes all requests but those of the app to Vite.
import {spawn} from 'node:child_process'
import './endWithParent.mjs'
import {environment, install, root} from './install.mjs'

await install()

const port = Number(process.env.PORT ?? 8080)
/** The port after the back end's stays free for Metro, which `npm run android` and `npm run ios` start. */
const bundlerPort = Number(process.env.BUNDLER_PORT ?? port + 2)

const endWithParent = `--import=${new URL('endWithParent.mjs', import.meta.url).href}`
const NODE_OPTIONS = [process.env.NODE_OPTIONS, endWithParent].filter(Boolean).join(' ')

const children = []
/** Runs Node itself, because `npx` does not pass signals on. */
function start(args, env = {}, stdio = 'inherit') {
  const child = spawn(process.execPath, args, {cwd: root, env: {...environment, NODE_OPTIONS, ...env}, stdio})
  children.push(child)
  child.on('exit', status => stop(status ?? 0))
}

/** This process exits after its children, so that their ports are free again. */
function stop(status) {
  process.exitCode ??= status
  for (const child of children) child.kill()
}
process.on('SIGINT', () => stop(0))
process.on('SIGTERM', () => stop(0))

start(['node_modules/vite/bin/vite.js', '--port', String(bundlerPort), '--strictPort'], {}, [
  'ignore',
  'ignore',
  'inherit',
])
start(['node_modules/tsx/dist/cli.mjs', 'watch', '--clear-screen=false', 'backend/main.ts'], {
  PORT: String(port),
  BUNDLER_PORT: String(bundlerPort),
})
