import {spawn} from 'node:child_process'
import {join} from 'node:path'

export type Fault = {
  /** A path such as "ingreso/token", or the name of an operation. */
  operation: string
  kind: 'timeout' | 'refuse' | 'lose' | 'hide' | 'status' | 'offline' | 'late' | 'cut' | 'swallow'
  status?: number
  seconds?: number
  answer?: object
  times?: number
}

type Message = {via: string; to: string; text: string; code?: string}
type SalesPoint = {code: string; state: string}

/** Starts a separate local back end, which also serves the production build. Returns its controls. */
export async function startBackend(env: Record<string, string> = {}) {
  const root = join(__dirname, '..')
  const child = spawn(process.execPath, [join(root, 'node_modules/tsx/dist/cli.mjs'), 'backend/main.ts'], {
    cwd: root,
    env: {...process.env, ...env, PORT: '0'},
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  const url = await new Promise<string>((resolve, reject) => {
    child.stdout.on('data', data => {
      const found = /Back end at (\S+)/.exec(String(data))
      if (found) resolve(found[1]!)
    })
    child.on('exit', status => reject(new Error(`The back end ended with ${status}`)))
  })

  const local = async <T>(path: string, body?: object, method = body ? 'POST' : 'GET'): Promise<T> => {
    const answer = await fetch(`${url}/local/${path}`, {
      method,
      headers: {'Content-Type': 'application/json'},
      body: body && JSON.stringify(body),
    })
    if (!answer.ok) throw new Error(`/local/${path}: HTTP ${answer.status}`)
    return (await answer.json()) as T
  }

  /** How many codes a journey has read, by phone or e-mail. */
  const codesRead = new Map<string, number>()

  return {
    url,
    stop: () => child.kill(),
    local,
    /** Makes the next request of an operation fail. */
    fail: (fault: Fault) => local('faults', fault),
    /** Removes all faults. */
    mend: () => local('faults', {}, 'DELETE'),
    /** Moves the clock of the back end forward, and lets it run again. */
    hurry: (seconds: number) => local('clock', {forward: seconds, isPaused: false}),
    /** Moves the clock of the back end forward, and stops it there until the next `hurry`. */
    hurryAndPause: (seconds: number) => local('clock', {forward: seconds, isPaused: true}),
    /** Stops the clock of the back end until the next `hurry`, so that nothing ends there before the journey is ready. */
    pauseClock: () => local('clock', {isPaused: true}),
    /** Returns whether the pump or till with this code waits for a customer. */
    async isIdle(code: string) {
      const {pumps} = await local<{pumps: SalesPoint[]}>('codes')
      const found = [...pumps, ...(await local<SalesPoint[]>('tills'))].find(point => point.code === code)
      return !!found?.state.endsWith('DISPONIBLE')
    },
    reset() {
      codesRead.clear()
      return local('reset', {})
    },
    /** Waits for a new code to this phone number or e-mail. A code that was read before may no longer be valid. */
    async code(to: string): Promise<string> {
      for (let wait = 0; wait < 100; wait++) {
        const sent = (await local<Message[]>(`outbox?to=${encodeURIComponent(to)}`)).filter(({code}) => code)
        if (sent.length > (codesRead.get(to) ?? 0)) {
          codesRead.set(to, sent.length)
          return sent[0]!.code!
        }
        await new Promise(resolve => setTimeout(resolve, 100))
      }
      throw new Error(`No new code for ${to}`)
    },
    /**
     * Sends a push notification to this user, or to all, as soon as an app is connected: after a start this takes a
     * moment.
     */
    async push(message: {phone?: number; notification: {title: string; body: string}; data: object}) {
      for (let wait = 0; wait < 100; wait++) {
        if ((await local<{openApps: number}>('push', message)).openApps) return
        await new Promise(resolve => setTimeout(resolve, 100))
      }
      throw new Error(`No app of ${message.phone ?? 'any user'} is open`)
    },
    /** Returns the events that reached the analytics services. */
    analytics: () => local<{sink: string; name?: string; parameters?: Record<string, unknown>}[]>('analytics'),
  }
}

export type Backend = Awaited<ReturnType<typeof startBackend>>
