import {log} from '../log'
import {sendToSink} from './sinks'

/** Triggers the in-app messages of a Firebase campaign. */
export function triggerInAppMessage(moment: string): void {
  log.debug(`[triggerInAppMessage] ${moment}`)
  sendToSink('firebase', {inAppMessageTrigger: moment}).catch(error => log.debug('[triggerInAppMessage] error ', error))
}
