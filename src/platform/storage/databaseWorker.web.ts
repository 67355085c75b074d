import {MemoryVFS} from 'wa-sqlite/MemoryVFS'
import {Factory} from 'wa-sqlite/sqlite-api'
import loadModule from 'wa-sqlite/wa-sqlite'
import wasm from 'wa-sqlite/wa-sqlite.wasm?url'
import {pause} from '@/values/pause'
import {DatabaseFiles} from './databaseFiles.web'
import type {Statement} from './sqlConnection'

/*
 * Runs SQLite in a worker. The worker of Expo's SQLite cannot be used by two tabs at once, and needs five messages for
 * each statement.
 */

export type Question = {
  id: number
  file: string
  /** Run in order until one fails. */
  statements: Statement[]
  /** Id of the last request before the caller opened the file. */
  openedAfter?: number
  /** A complete file that replaces the one of this name. It is kept in memory. */
  content?: Uint8Array
  /** Deletes all rows before the statements run. Tables stay. */
  isEmptied?: boolean
  /** Deletes the file, and does nothing else. */
  isDiscarded?: boolean
}
export type Answer = {
  id: number
  rows?: unknown[][]
  error?: string
  /** Another tab has the files open, so this one works on copies in memory. */
  isCopy: boolean
}

/** Part of SQLite's error message for a failed write. */
const writeError = 'disk I/O error'
/** `SQLITE_ROW` */
const rowReady = 100

let module: unknown

async function begin() {
  module = await loadModule({locateFile: () => wasm})
  const api = Factory(module)
  api.vfs_register(await openFiles(), true)
  return api
}

type Sqlite = Awaited<ReturnType<typeof begin>>

let beginning: Promise<Sqlite> | undefined

/** Loads SQLite. After a failed download, the next request tries again. */
function sqlite(): Promise<Sqlite> {
  beginning ??= begin().catch(error => {
    beginning = undefined
    throw error
  })
  return beginning
}

let isCopy = false

/** Four databases with their journals, and some in reserve. */
const maxFiles = 12
let lasting: DatabaseFiles | undefined

/**
 * Opens the files. Waits briefly for a tab that has just been closed; if another tab stays open, this one works in
 * memory.
 */
async function openFiles() {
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
  lasting = undefined
  return MemoryVFS.create('memory', module)
}

const databases = new Map<string, Promise<number>>()
/** The databases that are files. Those from the back end are in memory. */
const inFiles = new Set<string>()
/** Id of the request that found the files closed. */
let closedBefore = 0

/**
 * Opens the files again if the browser has closed them. Earlier connections fail from then on, because they may be in
 * the middle of a transaction: the caller opens a new one and repeats its task.
 */
async function keepFilesOpen(api: Sqlite, {id, file, openedAfter = id}: Question) {
  if (lasting && !lasting.areOpen()) {
    closedBefore = id
    for (const name of inFiles) await close(api, name)
    api.vfs_register(await openFiles(), true)
  }
  if (inFiles.has(file) && openedAfter < closedBefore) throw new Error('The browser has closed the file')
}

/**
 * No other process can use the file, and it must survive a crash of the app, but not a power failure. Access to files
 * is slow in browsers, so new files have larger pages, and a cache holds all changed pages until the commit.
 */
const forSpeed = `
  PRAGMA page_size = 8192; PRAGMA cache_size = -32768; PRAGMA cache_spill = OFF; PRAGMA temp_store = MEMORY;
  PRAGMA locking_mode = EXCLUSIVE; PRAGMA synchronous = OFF;`
/** Removes deleted rows from the file and its journal. */
const forPrivacy = 'PRAGMA secure_delete = ON; PRAGMA journal_mode = TRUNCATE;'

async function open(api: Sqlite, file: string) {
  inFiles.add(file)
  const database = await api.open_v2(file)
  try {
    await api.exec(database, forSpeed + forPrivacy)
  } catch (error) {
    await api.close(database)
    throw error
  }
  return database
}

async function close(api: Sqlite, file: string) {
  const database = await databases.get(file)
  databases.delete(file)
  if (database !== undefined) await api.close(database)
}

async function discard(api: Sqlite, file: string) {
  await close(api, file)
  lasting?.jDelete(file, 1)
}

async function empty(api: Sqlite, database: number) {
  const tables: string[] = []
  const listed = "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'"
  await api.exec(database, listed, ([name]) => void tables.push(String(name)))
  // The journal is in memory, because a full phone has no room for a journal file.
  const deletions = tables.map(name => `DELETE FROM "${name}";`).join('')
  await api.exec(database, `PRAGMA journal_mode = MEMORY; ${deletions} ${forPrivacy}`)
}

async function carryOut(question: Question): Promise<unknown[][]> {
  const api = await sqlite()
  await keepFilesOpen(api, question)
  try {
    return await query(api, question)
  } catch (error) {
    // SQLite learns of a failed write too late, so its cache may differ from the file. The next request opens the file
    // again.
    if (String(error).includes(writeError)) await close(api, question.file)
    throw error
  }
}

async function query(api: Sqlite, {file, statements, content, isEmptied, isDiscarded}: Question): Promise<unknown[][]> {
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
  // After a failure, the next request opens the file again.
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
  if (lasting?.settle()) throw new Error(writeError)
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
