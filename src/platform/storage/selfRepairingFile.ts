import type {Connection, DatabaseFile} from './sqlConnection'

type Declaration = {
  open: () => Promise<DatabaseFile>
  /** Makes what is missing in it. */
  prepare: (file: Connection) => Promise<unknown>
}

type Opening = {file: Promise<DatabaseFile>; ready: Promise<Connection>}

/**
 * Asks a database file, which the first question opens. One that can no longer be read is made anew: what it held is lost
 * either way, and what is stored from then on lasts again.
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
      // Others may have found the same meanwhile. A file that did not open is tried again with the next question.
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
