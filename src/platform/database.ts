import {Paths} from 'expo-file-system'
import {openDatabaseAsync} from 'expo-sqlite'
import {connect, type Connection} from './sqlConnection'

/** A database file of this app, made when it is not there yet. */
export const openDatabase = async (name: string): Promise<Connection> =>
  connect(await openDatabaseAsync(name, {}, supportDirectory()))

/** An iPhone keeps what the app needs apart from the person's documents. */
const supportDirectory = () => Paths.join(Paths.document).replace(/\/Documents\/?$/, '/Library/Application Support')
