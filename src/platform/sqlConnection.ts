import type {SQLiteBindParams, SQLiteDatabase} from 'expo-sqlite'

export type Connection = {
  /** The rows of the answer, each a list of values. */
  all(text: string, values: unknown[]): Promise<unknown[][]>
  /** For statements that answer nothing; without values there may be several in one text. */
  run(text: string, values?: unknown[]): Promise<void>
}

export const connect = (database: SQLiteDatabase): Connection => ({
  async all(text, values) {
    const statement = await database.prepareAsync(text)
    try {
      const answer = await statement.executeForRawResultAsync(values as SQLiteBindParams)
      return (await answer.getAllAsync()) as unknown[][]
    } finally {
      await statement.finalizeAsync()
    }
  },
  // Each word with the database's thread costs more than most statements do.
  async run(text, values = []) {
    if (values.length) await database.runAsync(text, values as SQLiteBindParams)
    else await database.execAsync(text)
  },
})
