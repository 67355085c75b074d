import {File, Paths} from 'expo-file-system'
import {deleteDatabaseAsync, openDatabaseAsync, type SQLiteDatabase} from 'expo-sqlite'
import {connect, type Connection, type DatabaseFile} from './sqlConnection'

/** Made when it is not there yet. */
export async function openFile(name: string, folder: string): Promise<DatabaseFile> {
  const database = await openDatabaseAsync(name, {}, folder)
  // Of a row that was deleted nothing stays in the file.
  await database.execAsync('PRAGMA secure_delete = ON;')
  return {
    ...connect(database),
    async discard() {
      await database.closeAsync()
      await deleteDatabaseAsync(name, folder)
    },
  }
}

export const documents = () => Paths.join(Paths.document)

/** An iPhone keeps what the app needs apart from the person's documents. Before iOS 17 an address has no blanks. */
const support = () => documents().replace(/\/Documents\/?$/, '/Library/Application%20Support')

export type Folder = 'documents' | 'support'

const placeOf = (folder: Folder) => (folder === 'support' ? support() : documents())

/** A database file of this app, where earlier versions have left it. */
export const openDatabase = (name: string, folder: Folder = 'documents'): Promise<DatabaseFile> =>
  openFile(name, placeOf(folder))

/** Whether this version or an earlier one has made it. Browsers keep that to themselves. */
export const isMade = (name: string, folder: Folder = 'documents'): boolean => new File(placeOf(folder), name).exists

/** Only browsers have tabs that work on copies of a file. */
export const leaveDatabase = async (_file: string): Promise<void> => {}
export const emptyLeftDatabases = async (): Promise<void> => {}

const received = new Map<string, SQLiteDatabase>()

/** Puts a whole database file from the back end in the place of the last one of this name. */
export async function replaceDatabase(name: string, content: Uint8Array): Promise<Connection> {
  await received.get(name)?.closeAsync()
  received.delete(name)
  const file = new File(support(), name)
  // A new iPhone app does not have this folder yet.
  file.create({intermediates: true, overwrite: true})
  file.write(content)
  const database = await openDatabaseAsync(name, {useNewConnection: true}, support())
  received.set(name, database)
  return connect(database)
}
