import {activateKeepAwakeAsync, deactivateKeepAwake} from 'expo-keep-awake'
import {log} from '../log'

/** Whether the screen stays on while nobody touches it. */
export function keepScreenOn(isOn: boolean) {
  const change = isOn ? activateKeepAwakeAsync() : deactivateKeepAwake()
  Promise.resolve(change).catch(error => log.debug('[keepScreenOn]', error))
}
