import {defaultDatabaseDirectory} from 'expo-sqlite'
import {keyValueFile} from './keyValueFile'

/** The file and table of Expo's own key-value store. */
export const storedPreferences = keyValueFile('ExpoSQLiteStorage', 'storage', String(defaultDatabaseDirectory))
