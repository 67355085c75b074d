import {openDatabaseAsync} from 'expo-sqlite'
import {connect, type Connection} from './sqlConnection'

/** A database file of this app, made when it is not there yet. */
export const openDatabase = async (name: string): Promise<Connection> => connect(await openDatabaseAsync(name))
