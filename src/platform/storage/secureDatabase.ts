import {documents} from './database'
import {keyValueFile} from './keyValueFile'

/** The encrypted values of the app's secrets. */
export const secureDatabase = keyValueFile('s59fb41yjh896_nbcwo.wy', 'secure', documents())

/** On a phone there is one app. */
export function whenWrittenElsewhere(_key: string, _listener: () => void) {}
export function whenTakenElsewhere(_key: string, _listener: () => void) {}
