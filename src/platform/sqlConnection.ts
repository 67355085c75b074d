import type {SQLiteBindParams, SQLiteDatabase} from 'expo-sqlite'

export type Connection = {
  /** The rows of the answer, each a list of values. */
  query(text: string, values: unknown[]): Promise<unknown[][]>
}

export const connect = (database: SQLiteDatabase): Connection => ({
  async query(text, values) {
    const statement = await database.prepareAsync(text)
    try {
      const answer = await statement.executeForRawResultAsync(values as SQLiteBindParams)
      return (await answer.getAllAsync()) as unknown[][]
    } finally {
      await statement.finalizeAsync()
    }
  },
})
