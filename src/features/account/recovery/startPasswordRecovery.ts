/*
 * Logs a debug line that carries neither of the two arguments.
 */
import {log} from '../../../platform/log'

export function startPasswordRecovery(_mail: string, _ownerName: string) {
  log.debug('[startPasswordRecovery]')
}
