import {File, Paths} from 'expo-file-system'
import {openDatabaseAsync, type SQLiteDatabase} from 'expo-sqlite'
import {connect, type Connection} from './sqlConnection'

/** A database file of this app, made when it is not there yet. */
export async function openDatabase(name: string): Promise<Connection> {
  const database = await openDatabaseAsync(name, {}, supportDirectory())
  // Of a row that was deleted nothing stays in the file.
  await database.execAsync('PRAGMA secure_delete = ON;')
  return connect(database)
}

/** Only browsers have tabs that work on copies of a file. */
export const leaveDatabase = async (_file: string): Promise<void> => {}
export const emptyLeftDatabases = async (): Promise<void> => {}

/** An iPhone keeps what the app needs apart from the person's documents. Before iOS 17 an address has no blanks. */
const supportDirectory = () => Paths.join(Paths.document).replace(/\/Documents\/?$/, '/Library/Application%20Support')

const received = new Map<string, SQLiteDatabase>()

/** Puts a whole database file from the back end in the place of the last one of this name. */
export async function replaceDatabase(name: string, content: Uint8Array): Promise<Connection> {
  await received.get(name)?.closeAsync()
  received.delete(name)
  const file = new File(supportDirectory(), name)
  // A new iPhone app does not have this folder yet.
  file.create({intermediates: true, overwrite: true})
  file.write(content)
  const database = await openDatabaseAsync(name, {useNewConnection: true}, supportDirectory())
  received.set(name, database)
  return connect(database)
}
