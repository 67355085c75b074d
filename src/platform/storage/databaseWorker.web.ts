import {AccessHandlePoolVFS} from '../../../node_modules/expo-sqlite/web/wa-sqlite/AccessHandlePoolVFS'
import {MemoryVFS} from '../../../node_modules/expo-sqlite/web/wa-sqlite/MemoryVFS'
import {Factory} from '../../../node_modules/expo-sqlite/web/wa-sqlite/sqlite-api'
import loadModule from '../../../node_modules/expo-sqlite/web/wa-sqlite/wa-sqlite'
import wasm from '../../../node_modules/expo-sqlite/web/wa-sqlite/wa-sqlite.wasm'
import {pause} from '../../values/pause'
import type {Statement} from './sqlConnection'

/*
 * SQLite on a thread of its own. The toolkit's own thread cannot be used by two tabs at once, and takes five messages
 * for each statement.
 */

export type Question = {
  id: number
  file: string
  /** One after the other, up to the first that fails. */
  statements: Statement[]
  /** A whole file that comes in the place of the last one of this name; it is kept in memory. */
  content?: Uint8Array
}
export type Answer = {id: number; rows?: unknown[][]; error?: string}

const rowReady = 100

const sqlite = (async () => {
  const module = await loadModule({locateFile: () => wasm})
  const api = Factory(module)
  api.vfs_register(await openFiles(module), true)
  return api
})()

/** A tab that was closed a moment ago may still hold them; one that stays open leaves a second tab to its memory. */
async function openFiles(module: unknown) {
  for (const wait of [0, 100, 400]) {
    await pause(wait)
    const files = new AccessHandlePoolVFS('databases', module)
    try {
      await files.isReady()
      return files
    } catch {
      files.close()
    }
  }
  return MemoryVFS.create('memory', module)
}

const databases = new Map<string, Promise<number>>()

/** Nobody else can have the file, and it has to outlive the app, not a power cut: both save most of the waiting. */
async function open(api: Awaited<typeof sqlite>, file: string) {
  const database = await api.open_v2(file)
  await api.exec(database, 'PRAGMA locking_mode = EXCLUSIVE; PRAGMA synchronous = OFF;')
  return database
}

async function carryOut({file, statements, content}: Question): Promise<unknown[][]> {
  const api = await sqlite
  if (content) {
    const last = databases.get(file)
    const database = await api.open_v2(':memory:')
    api.deserialize(database, 'main', content)
    databases.set(file, Promise.resolve(database))
    if (last) await api.close(await last)
  }
  if (!databases.has(file)) databases.set(file, open(api, file))
  const database = await databases.get(file)!
  const rows: unknown[][] = []
  for (const [text, values] of statements) {
    for await (const statement of api.statements(database, text)) {
      api.bind_collection(statement, values)
      while ((await api.step(statement)) === rowReady) rows.push(api.row(statement))
    }
  }
  return rows
}

let last: Promise<unknown> = Promise.resolve()

self.onmessage = ({data: question}: MessageEvent<Question>) => {
  const {id} = question
  last = last
    .then(() => carryOut(question))
    .then(
      rows => self.postMessage({id, rows} satisfies Answer),
      error => self.postMessage({id, error: String(error)} satisfies Answer),
    )
}
