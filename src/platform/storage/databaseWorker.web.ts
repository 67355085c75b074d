import {MemoryVFS} from 'wa-sqlite/MemoryVFS'
import {Factory} from 'wa-sqlite/sqlite-api'
import loadModule from 'wa-sqlite/wa-sqlite'
import wasm from 'wa-sqlite/wa-sqlite.wasm?url'
import {pause} from '@/values/pause'
import {DatabaseFiles} from './databaseFiles.web'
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
  /** All rows go before anything else is done; the tables stay. */
  isEmptied?: boolean
  /** The file is deleted, and nothing else is done. */
  isDiscarded?: boolean
}
export type Answer = {
  id: number
  rows?: unknown[][]
  error?: string
  /** Another tab has the files: this one works on copies in memory. */
  isCopy: boolean
}

const rowReady = 100

async function begin() {
  const module = await loadModule({locateFile: () => wasm})
  const api = Factory(module)
  api.vfs_register(await openFiles(module), true)
  return api
}

type Sqlite = Awaited<ReturnType<typeof begin>>

let beginning: Promise<Sqlite> | undefined

/** A program file that did not come is fetched again with the next question. */
function sqlite(): Promise<Sqlite> {
  beginning ??= begin().catch(error => {
    beginning = undefined
    throw error
  })
  return beginning
}

let isCopy = false

/** Four databases, each with its journal, and some to spare. */
const maxFiles = 12
let lasting: DatabaseFiles | undefined

/** A tab that was closed a moment ago may still hold them; one that stays open leaves a second tab to its memory. */
async function openFiles(module: unknown) {
  for (const wait of [0, 100, 400]) {
    await pause(wait)
    const files = new DatabaseFiles('databases', module)
    try {
      await files.isReady()
      const missing = maxFiles - files.getCapacity()
      if (missing > 0) await files.addCapacity(missing)
      return (lasting = files)
    } catch {
      files.close()
    }
  }
  isCopy = true
  return MemoryVFS.create('memory', module)
}

const databases = new Map<string, Promise<number>>()

/**
 * Nobody else can have the file, and it has to outlive the app, not a power cut. Browsers take their time for each
 * access to it: larger pages (of new files) and a cache that holds all of them until the end make these few.
 */
const forSpeed = `
  PRAGMA page_size = 8192; PRAGMA cache_size = -32768; PRAGMA cache_spill = OFF; PRAGMA temp_store = MEMORY;
  PRAGMA locking_mode = EXCLUSIVE; PRAGMA synchronous = OFF;`
/** Of a row that was deleted nothing stays, neither in the file nor in its journal. */
const forPrivacy = 'PRAGMA secure_delete = ON; PRAGMA journal_mode = TRUNCATE;'

async function open(api: Sqlite, file: string) {
  const database = await api.open_v2(file)
  try {
    await api.exec(database, forSpeed + forPrivacy)
  } catch (error) {
    await api.close(database)
    throw error
  }
  return database
}

async function discard(api: Sqlite, file: string) {
  const database = await databases.get(file)
  databases.delete(file)
  if (database !== undefined) await api.close(database)
  lasting?.jDelete(file, 1)
}

async function empty(api: Sqlite, database: number) {
  const tables: string[] = []
  const listed = "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'"
  await api.exec(database, listed, ([name]) => void tables.push(String(name)))
  await api.exec(database, tables.map(name => `DELETE FROM "${name}";`).join(''))
}

async function carryOut({file, statements, content, isEmptied, isDiscarded}: Question): Promise<unknown[][]> {
  const api = await sqlite()
  if (isDiscarded) {
    await discard(api, file)
    return []
  }
  if (content) {
    const last = databases.get(file)
    const database = await api.open_v2(':memory:')
    api.deserialize(database, 'main', content)
    databases.set(file, Promise.resolve(database))
    if (last) await api.close(await last)
  }
  const opening = databases.get(file) ?? open(api, file)
  databases.set(file, opening)
  // One that did not open is tried again with the next question.
  opening.catch(() => databases.delete(file))
  const database = await opening
  if (isEmptied) await empty(api, database)
  const rows: unknown[][] = []
  for (const [text, values] of statements) {
    for await (const statement of api.statements(database, text)) {
      api.bind_collection(statement, values)
      while ((await api.step(statement)) === rowReady) rows.push(api.row(statement))
    }
  }
  if (lasting?.settle()) throw new Error('The file could not be written')
  return rows
}

let last: Promise<unknown> = Promise.resolve()

self.onmessage = ({data: questions}: MessageEvent<Question[]>) => {
  last = last.then(async () => {
    const answers: Answer[] = []
    for (const question of questions) {
      const {id} = question
      try {
        answers.push({id, rows: await carryOut(question), isCopy})
      } catch (error) {
        answers.push({id, error: String(error), isCopy})
      }
    }
    self.postMessage(answers)
  })
}
