import {log} from '../log'

let held: WakeLockSentinel | undefined

/** Not every browser can, and none does for a page that is out of sight. */
export function keepScreenOn(isOn: boolean) {
  change(isOn).catch(error => log.debug('[keepScreenOn]', error))
}

async function change(isOn: boolean) {
  await held?.release()
  held = isOn ? await navigator.wakeLock?.request('screen') : undefined
}
