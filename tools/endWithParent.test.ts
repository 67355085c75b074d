/*
 * Starts a process that starts another one with the script preloaded, kills the first and waits
 * for the second to end.
 */
import {spawn} from 'node:child_process'
import {once} from 'node:events'
import {expect, test} from 'vitest'

const script = new URL('endWithParent.mjs', import.meta.url).href

function isRunning(pid: number) {
  try {
    // Signal 0 only checks that the process exists, and throws if it doesn't.
    return process.kill(pid, 0)
  } catch {
    return false
  }
}

test('a process ends with its parent, even if that is killed', async () => {
  const options = [`--import=${script}`, '-e', 'console.log(process.pid); setInterval(() => {}, 1000)']
  const spawnChild = `spawn(process.execPath, ${JSON.stringify(options)}, {stdio: 'inherit'})`
  const parent = spawn(process.execPath, ['-e', `require('node:child_process').${spawnChild}`])
  // The grandchild inherits its parent's output, so the number read here is its own.
  const [pid] = (await once(parent.stdout, 'data')).map(Number) as [number]
  expect(isRunning(pid)).toBe(true)
  parent.kill('SIGKILL')
  await expect.poll(() => isRunning(pid), {timeout: 4000}).toBe(false)
})
