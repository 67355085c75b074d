// Starts the whole system at one address: the local back end, which handles API requests and passes all others to Vite.
import {spawn} from 'node:child_process'
import './endWithParent.mjs'
import {environment, install, root} from './install.mjs'

await install()

const port = Number(process.env.PORT ?? 8080)
/** The port after the back end's stays free for Metro, which `npm run android` and `npm run ios` start. */
const bundlerPort = Number(process.env.BUNDLER_PORT ?? port + 2)

/** The script in `package.json` begins with `exec`: otherwise a shell, which outlives npm, would be the parent. */
const endWithParent = `--import=${new URL('endWithParent.mjs', import.meta.url).href}`
const NODE_OPTIONS = [process.env.NODE_OPTIONS, endWithParent].filter(Boolean).join(' ')

const children = []
/** Runs Node itself, because `npx` does not pass signals on. Detached, so that Ctrl-C does not reach the child twice. */
function start(args, env = {}, output = 'inherit') {
  const child = spawn(process.execPath, args, {
    cwd: root,
    env: {...environment, NODE_OPTIONS, ...env},
    stdio: ['ignore', output, 'inherit'],
    detached: true,
  })
  children.push(child)
  child.on('exit', status => stop(status ?? 0))
}

/** This process exits after its children, so that their ports are free again. */
function stop(status) {
  if (process.exitCode !== undefined) return
  process.exitCode = status
  for (const child of children) child.kill()
}
process.on('SIGINT', () => stop(0))
process.on('SIGTERM', () => stop(0))

start(['node_modules/vite/bin/vite.js', '--port', String(bundlerPort), '--strictPort'], {}, 'ignore')
start(['node_modules/tsx/dist/cli.mjs', 'watch', '--clear-screen=false', 'backend/main.ts'], {
  PORT: String(port),
  BUNDLER_PORT: String(bundlerPort),
})
