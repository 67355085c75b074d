import {log} from './log'

let held: WakeLockSentinel | undefined

/** Not every browser can, and none does for a page that is out of sight. */
export async function keepScreenOn(isOn: boolean): Promise<void> {
  try {
    await held?.release()
    held = isOn ? await navigator.wakeLock?.request('screen') : undefined
  } catch (error) {
    log.debug('[keepScreenOn]', error)
  }
}
