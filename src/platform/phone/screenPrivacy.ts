import {
  allowScreenCaptureAsync,
  disableAppSwitcherProtectionAsync,
  enableAppSwitcherProtectionAsync,
  preventScreenCaptureAsync,
} from 'expo-screen-capture'
import {Platform} from 'react-native'
import {log} from '../log'

/** Sets whether screenshots and the list of open apps hide the screen. */
export function keepScreenPrivate(isOn: boolean) {
  change(isOn).catch(error => log.error('[keepScreenPrivate] error: ', error))
}

async function change(isOn: boolean) {
  await (isOn ? preventScreenCaptureAsync() : allowScreenCaptureAsync())
  // On Android, `preventScreenCaptureAsync` also covers the list of open apps.
  if (Platform.OS === 'ios') await (isOn ? enableAppSwitcherProtectionAsync(1) : disableAppSwitcherProtectionAsync())
}
