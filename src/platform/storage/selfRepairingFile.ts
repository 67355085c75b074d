import type {Connection, DatabaseFile} from './sqlConnection'

type Declaration = {
  open: () => Promise<DatabaseFile>
  /** Creates the missing tables. */
  prepare: (file: Connection) => Promise<unknown>
}

type Opening = {file: Promise<DatabaseFile>; ready: Promise<Connection>}

/**
 * Runs tasks on a database file that is opened on first use. A damaged file is deleted and created again: its data is
 * lost either way, but new data can be stored.
 */
export function selfRepairingFile({open, prepare}: Declaration) {
  let opening: Opening | undefined

  function begin(file = open()): Opening {
    return {file, ready: file.then(file => prepare(file).then(() => file))}
  }

  async function openAnew(damaged: Promise<DatabaseFile>) {
    await (await damaged).discard()
    return open()
  }

  async function ask<Result>(task: (file: Connection) => Promise<Result>, isAnew: boolean): Promise<Result> {
    const used = (opening ??= begin())
    let file: Connection | undefined
    try {
      file = await used.ready
      return await task(file)
    } catch (error) {
      const isMended = !isAnew && isDamage(error)
      // A concurrent task may have replaced the file already. If the file did not open, the next task tries again.
      if (opening === used) opening = isMended ? begin(openAnew(used.file)) : file && used
      if (!isMended) throw error
      return ask(task, true)
    }
  }

  return <Result>(task: (file: Connection) => Promise<Result>): Promise<Result> => ask(task, false)
}

const isDamage = (error: unknown): boolean =>
  /file is not a database|disk image is malformed|malformed database schema/.test(String(error)) ||
  (error instanceof Error && isDamage(error.cause))
