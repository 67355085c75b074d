import {documents} from './database'
import {keyValueFile} from './keyValueFile'

/** The encrypted secrets of the app. */
export const secureDatabase = keyValueFile('s59fb41yjh896_nbcwo.wy', 'secure', documents())

/** Do nothing: on phones no other tab changes the storage. */
export function whenWrittenElsewhere(_key: string, _listener: () => void) {}
export function whenTakenElsewhere(_key: string, _listener: () => void) {}
