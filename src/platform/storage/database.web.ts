import type {Answer, Question} from './databaseWorker.web'
import type {Connection, Statement} from './sqlConnection'

type Waiting = {resolve: (rows: unknown[][]) => void; reject: (error: Error) => void}

const waiting = new Map<number, Waiting>()
let worker: Worker | undefined
let asked = 0

function start(): Worker {
  // The production build loses a worker whose address is made in any other way.
  const started = new Worker(require.unstable_resolveWorker('./databaseWorker'))
  started.onmessage = ({data: {id, rows = [], error}}: MessageEvent<Answer>) => {
    if (error === undefined) waiting.get(id)?.resolve(rows)
    else waiting.get(id)?.reject(new Error(error))
    waiting.delete(id)
  }
  // It could not be loaded: the next question tries again.
  started.onerror = () => {
    worker = undefined
    for (const {reject} of waiting.values()) reject(new Error('The database cannot be reached'))
    waiting.clear()
  }
  return started
}

function ask(file: string, statements: Statement[], content?: Uint8Array): Promise<unknown[][]> {
  worker ??= start()
  const id = ++asked
  return new Promise((resolve, reject) => {
    waiting.set(id, {resolve, reject})
    worker!.postMessage({id, file, statements, content} satisfies Question)
  })
}

/** A database file of this app, made when it is not there yet. */
export const openDatabase = async (file: string): Promise<Connection> => ({
  all: (text, values) => ask(file, [[text, values]]),
  async run(text, values = []) {
    await ask(file, [[text, values]])
  },
  async runAll(statements) {
    await ask(file, statements)
  },
})

/** Puts a whole database file from the back end in the place of the last one of this name. */
export async function replaceDatabase(file: string, content: Uint8Array): Promise<Connection> {
  await ask(file, [], content)
  return openDatabase(file)
}
