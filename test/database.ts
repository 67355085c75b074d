import Database from 'better-sqlite3'
import type {Connection} from '../src/platform/sqlConnection'

/** A real database in memory, in the place of the phone's. */
export function memoryDatabase(file = new Database(':memory:')): Connection {
  return {
    all: async (text, values) =>
      file
        .prepare(text)
        .raw()
        .all(...values) as unknown[][],
    async run(text, values = []) {
      if (values.length) file.prepare(text).run(...values)
      else file.exec(text)
    },
  }
}
