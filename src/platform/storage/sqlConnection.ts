import type {SQLiteBindParams, SQLiteDatabase} from 'expo-sqlite'

export type Statement = [text: string, values: unknown[]]

export type Connection = {
  /** The rows of the answer, each a list of values. */
  all(text: string, values: unknown[]): Promise<unknown[][]>
  /** For statements that answer nothing; without values there may be several in one text. */
  run(text: string, values?: unknown[]): Promise<void>
  /** One after the other, up to the first that fails. */
  runAll(statements: Statement[]): Promise<void>
}

export type DatabaseFile = Connection & {
  /** Closes the file and deletes it. */
  discard(): Promise<void>
}

export function connect(database: SQLiteDatabase): Connection {
  // Each word with the database's thread costs more than most statements do.
  const run = async (text: string, values: unknown[] = []) => {
    if (values.length) await database.runAsync(text, values as SQLiteBindParams)
    else await database.execAsync(text)
  }
  return {
    async all(text, values) {
      const statement = await database.prepareAsync(text)
      try {
        const answer = await statement.executeForRawResultAsync(values as SQLiteBindParams)
        return (await answer.getAllAsync()) as unknown[][]
      } finally {
        await statement.finalizeAsync()
      }
    },
    run,
    async runAll(statements) {
      for (const [text, values] of statements) await run(text, values)
    },
  }
}
