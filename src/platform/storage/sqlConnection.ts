import type {SQLiteBindParams, SQLiteDatabase} from 'expo-sqlite'

export type Statement = [text: string, values: unknown[]]

export type Connection = {
  /** Returns the rows, each as a list of values. */
  all(text: string, values: unknown[]): Promise<unknown[][]>
  /** Runs statements without a result. Without `values`, the text may contain several. */
  run(text: string, values?: unknown[]): Promise<void>
  /** Runs statements in order until one fails. */
  runAll(statements: Statement[]): Promise<void>
}

export type DatabaseFile = Connection & {
  /** Closes the file and deletes it. */
  discard(): Promise<void>
}

export function connect(database: SQLiteDatabase): Connection {
  // Without values, `execAsync` is quicker: each message to the database's thread takes longer than most statements.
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
