/*
 * Runs the app's SQL against better-sqlite3, wrapping its synchronous calls in promises. Rows come
 * back as arrays of column values, not as objects.
 */
import Database from 'better-sqlite3'
import type {Connection} from '@/platform/storage/sqlConnection'

/** Returns a real database in memory, which replaces the phone's. */
export function memoryDatabase(file = new Database(':memory:')): Connection {
  // Only a text without values goes to `exec`, which accepts several statements at once; `prepare`
  // takes just one.
  const run = async (text: string, values: unknown[] = []) => {
    if (values.length) file.prepare(text).run(...values)
    else file.exec(text)
  }
  return {
    all: async (text, values) =>
      file
        .prepare(text)
        .raw()
        .all(...values) as unknown[][],
    run,
    async runAll(statements) {
      for (const [text, values] of statements) await run(text, values)
    },
  }
}
