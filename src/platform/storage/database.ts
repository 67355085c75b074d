import {File, Paths} from 'expo-file-system'
import {deleteDatabaseAsync, openDatabaseAsync, type SQLiteDatabase} from 'expo-sqlite'
import {connect, type Connection, type DatabaseFile} from './sqlConnection'

/** Opens a database file and creates it if it is missing. */
export async function openFile(name: string, folder: string): Promise<DatabaseFile> {
  const database = await openDatabaseAsync(name, {}, folder)
  // Overwrites deleted rows with zeros.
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

/** iOS keeps app data apart from the user's documents. Before iOS 17 a URL must not contain spaces. */
const support = () => documents().replace(/\/Documents\/?$/, '/Library/Application%20Support')

export type Folder = 'documents' | 'support'

const placeOf = (folder: Folder) => (folder === 'support' ? support() : documents())

/** Opens a database file in the folder that earlier versions of the app used. */
export const openDatabase = (name: string, folder: Folder = 'documents'): Promise<DatabaseFile> =>
  openFile(name, placeOf(folder))

/** Whether the file exists. In a browser always `false`. */
export const isMade = (name: string, folder: Folder = 'documents'): boolean => new File(placeOf(folder), name).exists

/** Does nothing: only browsers have several tabs, which may work on copies of a file. */
export const leaveDatabase = async (_file: string): Promise<void> => {}
export const emptyLeftDatabases = async (): Promise<void> => {}

const received = new Map<string, SQLiteDatabase>()

/** Replaces a database file with one from the back end. */
export async function replaceDatabase(name: string, content: Uint8Array): Promise<Connection> {
  await received.get(name)?.closeAsync()
  received.delete(name)
  const file = new File(support(), name)
  // The folder does not exist yet in a newly installed app on iOS.
  file.create({intermediates: true, overwrite: true})
  file.write(content)
  const database = await openDatabaseAsync(name, {useNewConnection: true}, support())
  received.set(name, database)
  return connect(database)
}
