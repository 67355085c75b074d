import {log} from '../log'
import {sendToSink} from './sinks'

/** A moment for which a campaign of the in-app messaging platform may be waiting. */
export function triggerInAppMessage(moment: string): void {
  log.debug(`[triggerInAppMessage] ${moment}`)
  sendToSink('firebase', {inAppMessageTrigger: moment}).catch(error => log.debug('[triggerInAppMessage] error ', error))
}
