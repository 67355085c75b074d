import {File} from 'expo-file-system'
import {openDatabaseAsync} from 'expo-sqlite'
import {log} from '../log'

const directory = '/data/data/cl.orvel.Zumbra/databases/'
const name = 'Zumbra101.db'

/** The company's earlier payment app. The first start of this app takes over its session. */
export const earlierApp = {
  async readToken(): Promise<string | undefined> {
    try {
      if (!new File(`file://${directory}${name}`).exists) return undefined
      const database = await openDatabaseAsync(name, {}, directory)
      const row = await database.getFirstAsync<{authorization_token: string}>('SELECT authorization_token from user;')
      await database.closeAsync()
      return row?.authorization_token
    } catch (error) {
      log.debug('[readEarlierAppToken] error ', error)
      return undefined
    }
  },

  /** Call this only after its session has been taken over: until then this is the only copy. */
  deleteDatabase(): void {
    try {
      new File(`file://${directory}${name}`).delete()
    } catch (error) {
      log.debug('Eliminando DB=> ', error)
    }
  },
}
