import {activateKeepAwakeAsync, deactivateKeepAwake} from 'expo-keep-awake'
import {log} from '../log'

let count = 0

/** Keeps the screen on without touches, until all callers have called the returned function. */
export function keepScreenOn(): () => void {
  const tag = `orvel-${++count}`
  const change = (act: (tag: string) => Promise<void>) =>
    void act(tag).catch(error => log.debug('[keepScreenOn]', error))
  change(activateKeepAwakeAsync)
  return () => change(deactivateKeepAwake)
}
