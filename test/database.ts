import Database from 'better-sqlite3'
import type {Connection} from '../src/platform/sqlConnection'

/** A real database in memory, in the place of the phone's. */
export function memoryDatabase(file = new Database(':memory:')): Connection {
  return {
    async query(text, values) {
      const statement = file.prepare(text)
      if (statement.reader) return statement.raw().all(...values) as unknown[][]
      statement.run(...values)
      return []
    },
  }
}
