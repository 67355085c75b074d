import {openFile} from './database'
import {selfRepairingFile} from './selfRepairingFile'
import type {Connection} from './sqlConnection'

/** A key-value store in a database file with one table. */
export function keyValueFile(name: string, table: string, folder: string) {
  const reach = selfRepairingFile({
    open: () => openFile(name, folder),
    prepare: file => file.run(`create table if not exists ${table} (key text primary key not null, value text)`),
  })
  let lastTask: Promise<unknown> = Promise.resolve()

  /** Runs tasks in order, so that the last value written is the one that stays. */
  function inOrder<Result>(task: (file: Connection) => Promise<Result>): Promise<Result> {
    const result = lastTask.then(() => reach(task))
    lastTask = result.catch(() => undefined)
    return result
  }

  return {
    read: (key: string): Promise<string | undefined> =>
      inOrder(async file => {
        const [row] = await file.all(`select value from ${table} where key = ?`, [key])
        return row?.[0] as string | undefined
      }),
    has: (key: string): Promise<boolean> =>
      inOrder(async file => (await file.all(`select 1 from ${table} where key = ?`, [key])).length > 0),
    write: (key: string, value: string): Promise<void> =>
      inOrder(file => file.run(`insert or replace into ${table} (key, value) values (?, ?)`, [key, value])),
    remove: (key: string): Promise<void> => inOrder(file => file.run(`delete from ${table} where key = ?`, [key])),
  }
}
