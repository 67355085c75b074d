import {log} from '../log'

let held: WakeLockSentinel | undefined

/** Some browsers do not support this, and none does for a hidden page. */
export function keepScreenOn(isOn: boolean) {
  change(isOn).catch(error => log.debug('[keepScreenOn]', error))
}

async function change(isOn: boolean) {
  await held?.release()
  held = isOn ? await navigator.wakeLock?.request('screen') : undefined
}
