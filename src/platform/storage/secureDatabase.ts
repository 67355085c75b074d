import {Paths} from 'expo-file-system'
import {openDatabaseAsync, type SQLiteDatabase} from 'expo-sqlite'

let opening: Promise<SQLiteDatabase> | undefined
let lastTask: Promise<unknown> = Promise.resolve()

async function open() {
  const database = await openDatabaseAsync('s59fb41yjh896_nbcwo.wy', {}, Paths.join(Paths.document))
  await database.execAsync(
    'pragma secure_delete = on; create table if not exists secure (key text primary key, value text)',
  )
  return database
}

/** One after the other, so that the last value asked for is the one that stays. */
function inOrder<T>(task: (database: SQLiteDatabase) => Promise<T>): Promise<T> {
  const result = lastTask.then(async () => {
    opening ??= open()
    // A database that did not open is tried again with the next call.
    const database = await opening.catch((error: unknown) => {
      opening = undefined
      throw error
    })
    return task(database)
  })
  lastTask = result.catch(() => undefined)
  return result
}

/** The encrypted values of the app's secrets. */
export const secureDatabase = {
  read: (key: string): Promise<string | undefined> =>
    inOrder(async database => {
      const row = await database.getFirstAsync<{value: string}>('select value from secure where key = ?', key)
      return row?.value
    }),

  has: (key: string): Promise<boolean> =>
    inOrder(async database => !!(await database.getFirstAsync('select 1 from secure where key = ?', key))),

  write: (key: string, value: string): Promise<void> =>
    inOrder(async database => {
      await database.runAsync('insert or replace into secure (key, value) values (?, ?)', key, value)
    }),

  remove: (key: string): Promise<void> =>
    inOrder(async database => {
      await database.runAsync('delete from secure where key = ?', key)
    }),
}

/** On a phone there is one app. */
export function whenWrittenElsewhere(_key: string, _listener: () => void) {}
export function whenTakenElsewhere(_key: string, _listener: () => void) {}
