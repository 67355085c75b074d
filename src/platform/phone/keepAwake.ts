import {activateKeepAwakeAsync, deactivateKeepAwake} from 'expo-keep-awake'
import {log} from '../log'

/** Sets whether the screen stays on without touches. */
export function keepScreenOn(isOn: boolean) {
  const change = isOn ? activateKeepAwakeAsync() : deactivateKeepAwake()
  Promise.resolve(change).catch(error => log.debug('[keepScreenOn]', error))
}
