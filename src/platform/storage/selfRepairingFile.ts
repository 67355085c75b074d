import type {Connection, DatabaseFile} from './sqlConnection'

type Declaration = {
  open: () => Promise<DatabaseFile>
  /** Creates the missing tables. */
  prepare: (file: Connection) => Promise<unknown>
}

type Opening = {file: Promise<DatabaseFile>; ready: Promise<Connection>}

/**
 * Runs tasks on a database file that is opened on first use. A damaged file is deleted and created again: its data is
 * lost either way, but new data can be stored. A file that the browser has closed is opened again. With full storage,
 * rows can still be changed and deleted.
 */
export function selfRepairingFile({open, prepare}: Declaration) {
  let opening: Opening | undefined

  function begin(file = open()): Opening {
    return {file, ready: file.then(file => runInLittleRoom(file, prepare).then(() => file))}
  }

  async function openAnew(last: Promise<DatabaseFile>, error: unknown) {
    if (isDamage(error)) await (await last).discard()
    return open()
  }

  async function ask<Result>(task: (file: Connection) => Promise<Result>, isAnew: boolean): Promise<Result> {
    const used = (opening ??= begin())
    let file: Connection | undefined
    try {
      file = await used.ready
      return await runInLittleRoom(file, task)
    } catch (error) {
      const isMended = !isAnew && (isDamage(error) || isClosed(error))
      // A concurrent task may have replaced the file already. If the file did not open, the next task tries again.
      if (opening === used) opening = isMended ? begin(openAnew(used.file, error)) : file && used
      if (!isMended) throw error
      return ask(task, true)
    }
  }

  return <Result>(task: (file: Connection) => Promise<Result>): Promise<Result> => ask(task, false)
}

/**
 * SQLite can't even delete a row when there is no room for its journal. The task then runs again with the journal in
 * memory, and only new rows need room. Otherwise the journal is a file, because one in memory is lost when the app is
 * closed during a write, and the database is damaged.
 */
async function runInLittleRoom<Result>(file: Connection, task: (file: Connection) => Promise<Result>): Promise<Result> {
  try {
    return await task(file)
  } catch (error) {
    if (!isFull(error)) throw error
    await file.run('PRAGMA journal_mode = MEMORY;')
    try {
      return await task(file)
    } finally {
      await file.run('PRAGMA journal_mode = TRUNCATE;')
    }
  }
}

const says =
  (pattern: RegExp) =>
  (error: unknown): boolean =>
    pattern.test(String(error)) || (error instanceof Error && says(pattern)(error.cause))

const isDamage = says(/file is not a database|disk image is malformed|malformed database schema/)
const isClosed = says(/browser has closed the file/)
/** Systems that limit the storage of each app report the limit as an I/O error. */
const isFull = says(/disk is full|disk I\/O error|unable to open database file/)
